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

  private use?: AbortSignal;

  constructor(readonly api: BleActionApi) {}

  get logger(): ChildLogger {
    return this.api.logger.extend(this.name);
  }

  async canExecute(): Promise<boolean> {
    return true;
  }

  /**
   * Sends a payload and resolves with that of the reply. Without an id it goes to the connected peripheral. Whoever
   * disconnects that one ends the whole operation, which would else connect it again.
   */
  protected send(payload: readonly number[], peripheralId?: string): Promise<number[]> {
    this.use ??= this.api.getUseSignal(peripheralId);
    const frame = this.api.bleProtocol.encodeFrame(payload);
    return this.api.bleCommander.send(frame, { peripheralId, signal: this.use });
  }

  /** Logs the error and passes it on. */
  async handleError(error: unknown, options: ErrorLogOptions = {}): Promise<never> {
    const { logError = true, logContent = `execute ${this.name} error: ` } = options;
    if (logError) this.logger.error(logContent, error);
    throw error;
  }
}
