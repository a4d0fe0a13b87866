import { RETRY_ABORTED } from '../helpers/constants';
import { timer } from './timer';

/**
 * Waits for a running operation no longer than `ms`, or until the signal aborts. The operation itself runs
 * on; only the waiting ends. A signal that has already aborted is the caller's to check.
 */
export async function runWithTimeout<T>(
  operation: Promise<T>,
  ms: number,
  message = 'Timeout',
  signal?: AbortSignal,
): Promise<T> {
  let onAbort = () => {};
  const abortion = new Promise<never>((_, reject) => {
    onAbort = () => reject(new Error(RETRY_ABORTED));
  });
  signal?.addEventListener('abort', onAbort);
  const { timeoutPromise, cancel } = timer(ms, message);
  try {
    return await Promise.race([operation, timeoutPromise, abortion]);
  } finally {
    // A firmware transfer waits thousands of times on one signal: nothing may stay behind on it.
    cancel();
    signal?.removeEventListener('abort', onAbort);
  }
}
