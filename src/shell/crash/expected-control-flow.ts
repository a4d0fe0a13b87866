import type { ErrorEvent } from '@sentry/react-native';
import { isBleUnavailableError } from '@/ble/ble-error';
import { RETRY_ABORTED } from '@/core/helpers/constants';
import type { EventHint } from '@/platform/sentry';

const EXPECTED_TYPES = ['BLE_NOT_ENABLED', 'PERMISSION_NOT_GRANTED', 'AbortError'];

const isCancellation = (error: unknown) =>
  error instanceof Error && (error.name === 'AbortError' || error.message === RETRY_ABORTED);

/** Returns true when Bluetooth is off, a permission is missing or an operation was cancelled: these aren't faults. */
export function isExpectedControlFlow(event: ErrorEvent, hint?: EventHint): boolean {
  const thrown = hint?.originalException;
  if (thrown !== undefined && thrown !== null) return isBleUnavailableError(thrown) || isCancellation(thrown);
  const [exception, ...others] = event.exception?.values ?? [];
  if (!exception || others.length) return false;
  return EXPECTED_TYPES.includes(exception.type ?? '') || exception.value === RETRY_ABORTED;
}
