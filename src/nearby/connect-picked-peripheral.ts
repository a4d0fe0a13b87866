import { BleError } from '@/ble/ble-error';
import { RETRY_ABORTED } from '@/core/helpers/constants';
import { Logger } from '@/core/log/logger';
import { isTransferCancelledError, throwIfAborted } from '@/core/timing/cancellation';
import { BleManager } from '@/device-ops/wiring';

const logger = Logger.extend('connectPickedPeripheral');

const stopOtherAttempts = () =>
  BleManager.stopConnectBySn().catch((error) => logger.warn('stop connecting failed', error));

/**
 * Connects the peripheral that the user picked. Disconnects all others only after that, so that a failed attempt
 * doesn't cost the current connection.
 */
export async function connectPickedPeripheral(
  id: string,
  signal: AbortSignal,
  ...options: [withRetry?: boolean]
): Promise<void> {
  await stopOtherAttempts();
  throwIfAborted(signal, RETRY_ABORTED);
  signal.addEventListener('abort', stopOtherAttempts, { once: true });
  try {
    const current = BleManager.getCurrentConnectedPeripheral();
    if (!current?.connected || current.id !== id) await BleManager.connect(id, ...options);
    await BleManager.disconnectOthers(id);
    throwIfAborted(signal, RETRY_ABORTED);
  } catch (error) {
    // Another caller has stopped all attempts. For this caller, that is a failure and not a cancellation.
    throw !signal.aborted && isTransferCancelledError(error)
      ? BleError.create('CONNECT_FAILED', error)
      : error;
  } finally {
    signal.removeEventListener('abort', stopOtherAttempts);
  }
}
