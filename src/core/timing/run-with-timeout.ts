import { RETRY_ABORTED } from '../helpers/constants';
import { timer } from './timer';

/**
 * Rejects after `ms` or when the signal aborts, but doesn't stop the operation itself. Ignores a signal that has
 * already aborted: callers must check it themselves.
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
    // A firmware transfer makes thousands of calls with the same signal, so listeners must not accumulate.
    cancel();
    signal?.removeEventListener('abort', onAbort);
  }
}
