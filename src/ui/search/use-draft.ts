import { useState } from 'react';

/**
 * State that is reset to `original` whenever `original` changes. It stays the same when `original` becomes undefined.
 */
export function useDraft<Value>(original: Value | undefined, initialValue: Value) {
  const [copied, setCopied] = useState(original);
  const [draft, setDraft] = useState(original ?? initialValue);
  if (original !== copied) {
    setCopied(original);
    if (original !== undefined) setDraft(original);
  }
  return [draft, setDraft] as const;
}
