import { isRecoverableBleConnectionError } from '@/ble/ble-error';
import type { ChildLogger } from '@/core/log/create-logger';
import { throwIfAborted } from '@/core/timing/cancellation';

interface ReconnectOptions {
  /** Undefined when the device can't be found again. */
  reconnect?: (signal: AbortSignal) => Promise<unknown>;
  /** Message of the error that an aborted run rejects with. */
  abortMessage: string;
  logger: ChildLogger;
}

export type RunWithBleReconnect = <Result>(
  operation: () => Promise<Result>,
  signal: AbortSignal,
) => Promise<Result>;

/** Returns a function that runs device operations. It reconnects after the first lost connection, and retries once. */
export function createRunWithBleReconnect(options: ReconnectOptions): RunWithBleReconnect {
  const { reconnect, abortMessage, logger } = options;
  let hasReconnected = false;

  return async (operation, signal) => {
    throwIfAborted(signal, abortMessage);
    try {
      return await operation();
    } catch (error) {
      const mayReconnect = reconnect && !hasReconnected && !signal.aborted;
      if (!mayReconnect || !isRecoverableBleConnectionError(error)) throw error;
      hasReconnected = true;
      logger.warn('device BLE operation failed, reconnect once', error);
      await reconnect(signal);
    }
    throwIfAborted(signal, abortMessage);
    return operation();
  };
}
