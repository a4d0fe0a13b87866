import { useState } from 'react';

/** A working copy, taken anew whenever `original` is another one than before; without one it stays. */
export function useDraft<Value>(original: Value | undefined, initialValue: Value) {
  const [copied, setCopied] = useState(original);
  const [draft, setDraft] = useState(original ?? initialValue);
  if (original !== copied) {
    setCopied(original);
    if (original !== undefined) setDraft(original);
  }
  return [draft, setDraft] as const;
}
