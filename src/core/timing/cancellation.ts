import { RETRY_ABORTED, TRANSFER_CANCELLED } from '../helpers/constants';

/** Recognizes errors of cancelled or aborted operations, which aren't shown to the user. */
export function isTransferCancelledError(value: unknown): boolean {
  if (!(value instanceof Error)) return false;
  return (
    value.message === TRANSFER_CANCELLED || value.message === RETRY_ABORTED || value.name === 'AbortError'
  );
}

export function throwIfAborted(signal?: AbortSignal, message = TRANSFER_CANCELLED): void {
  if (signal?.aborted) throw new Error(message);
}
