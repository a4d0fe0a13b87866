import { useState } from 'react';

interface FailureTarget {
  deviceId: string;
  failureKey: string;
}

const keyOf = ({ deviceId, failureKey }: FailureTarget) => JSON.stringify([deviceId, failureKey]);

/** Stores the failures for which the server has rejected a retry. */
export function useDisplayFailureRetryState({ currentTarget }: { currentTarget: FailureTarget | null }) {
  const [marks, setMarks] = useState<readonly string[]>([]);
  return {
    isRetryDisabled: currentTarget !== null && marks.includes(keyOf(currentTarget)),
    markRetryUnavailable: (target: FailureTarget) => setMarks((last) => [...last, keyOf(target)]),
    resetRetryAvailability: () => setMarks([]),
  };
}
