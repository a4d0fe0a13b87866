import { isRecoverableBleConnectionError } from '@/ble/ble-error';
import type { ChildLogger } from '@/core/log/create-logger';
import { throwIfAborted } from '@/core/timing/cancellation';

interface ReconnectOptions {
  /** Left out when there is no way to find the device again. */
  reconnect?: (signal: AbortSignal) => Promise<unknown>;
  /** The message of the error that ends an aborted run. */
  abortMessage: string;
  logger: ChildLogger;
}

export type RunWithBleReconnect = <Result>(
  operation: () => Promise<Result>,
  signal: AbortSignal,
) => Promise<Result>;

/** For the exchanges of one run: the first one that a lost link ends is repeated over a new connection. */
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
