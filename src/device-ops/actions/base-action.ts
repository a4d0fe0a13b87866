import type { ChildLogger } from '@/core/log/create-logger';
import type { BleActionApi } from './ble-action-api';

export interface ErrorLogOptions {
  logError?: boolean;
  logContent?: string;
}

/** One operation on a device. An instance serves one call. */
export abstract class BaseAction {
  /** Written out in each class: the packed app shortens the names of classes, and people read the log. */
  abstract readonly name: string;

  constructor(readonly api: BleActionApi) {}

  get logger(): ChildLogger {
    return this.api.logger.extend(this.name);
  }

  async canExecute(): Promise<boolean> {
    return true;
  }

  /** Sends a payload and resolves with that of the reply. Without an id it goes to the connected peripheral. */
  protected send(payload: readonly number[], peripheralId?: string): Promise<number[]> {
    return this.api.bleCommander.send(this.api.bleProtocol.encodeFrame(payload), { peripheralId });
  }

  /** Logs the error and passes it on. */
  async handleError(error: unknown, options: ErrorLogOptions = {}): Promise<never> {
    const { logError = true, logContent = `execute ${this.name} error: ` } = options;
    if (logError) this.logger.error(logContent, error);
    throw error;
  }
}
