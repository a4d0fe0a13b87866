import { useEffect, useRef } from 'react';
import { useStableCallback } from '@/core/react/use-stable-callback';
import { useAuthSession } from '@/shell/session/use-auth-session';

/**
 * Returns a function that starts a submission. It is aborted when `place`, the current step or screen, changes, because
 * the user may then sign in with another account.
 */
export function useSubmission(place: unknown): () => AbortSignal {
  const { status } = useAuthSession();
  const submission = useRef<AbortController>(undefined);
  const giveUp = useStableCallback(() => {
    // A successful sign-in leaves the place as well, but must not abort the submission.
    if (status !== 'authenticated') submission.current?.abort();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the cleanup has to run when the place changes.
  useEffect(() => giveUp, [place, giveUp]);
  return () => {
    submission.current = new AbortController();
    return submission.current.signal;
  };
}
