import type { ChildLogger } from '@/core/log/create-logger';
import type { CharacteristicValue } from '@/platform/ble-radio';
import type { NativeAdapter } from '../adapter/native-adapter';
import { BleError } from '../ble-error';
import { BleEvent } from '../ble-event';
import type { BleEventManager } from '../ble-event-manager';
import { onLinkLost } from './on-link-lost';
import { ReplyInbox } from './reply-inbox';

export interface NotificationSource {
  peripheralId: string;
  serviceUUID: string;
  characteristicUUID: string;
}

/** Receives the latest notification and all bytes collected so far. Returns true to end the wait. */
export type CheckDone = (bytes: number[], collected: number[]) => boolean;

export interface CollectOptions {
  checkDone: CheckDone;
  /** Longest wait for the next notification (ms). */
  timeout: number;
  timeoutMessage?: string;
  transform?: (bytes: number[]) => number[];
  onReceive?: (bytes: number[]) => void;
}

function describe({ peripheralId, serviceUUID, characteristicUUID }: NotificationSource): string {
  return [peripheralId, serviceUUID, characteristicUUID].join(' ').toLowerCase();
}

/** Waits for a device's notifications. A wait rejects when the connection is lost. */
export class NotificationWaits {
  readonly inbox: ReplyInbox;

  constructor(
    private readonly event: BleEventManager,
    private readonly adapter: NativeAdapter,
    private readonly logger: ChildLogger,
  ) {
    this.inbox = new ReplyInbox(event);
  }

  /** Collects notifications until `checkDone` returns true. */
  until(source: NotificationSource, options: CollectOptions): Promise<number[]> {
    const { checkDone, timeout, timeoutMessage, transform, onReceive } = options;
    return new Promise((resolve, reject) => {
      const collected: number[] = [];
      let timer: ReturnType<typeof setTimeout>;
      let stopReading = () => {};
      const end = () => {
        clearTimeout(timer);
        stopReading();
        stopWatching();
      };
      const fail = (reason: BleError) => {
        end();
        reject(reason);
      };
      const stopWatching = onLinkLost(this.adapter, source.peripheralId, fail);
      const restartTimer = () => {
        clearTimeout(timer);
        timer = setTimeout(() => fail(BleError.create('TIMEOUT', timeoutMessage)), timeout);
      };
      restartTimer();
      stopReading = this.inbox.read((update) => {
        if (!this.isFrom(source, update, 'listenNotificationUntil')) return false;
        this.event.emit(BleEvent.receiveData, update.value);
        onReceive?.(update.value);
        collected.push(...(transform ? transform(update.value) : update.value));
        const isDone = checkDone(update.value, collected);
        restartTimer();
        if (!isDone) return false;
        end();
        resolve(collected);
        return true;
      });
    });
  }

  /** Resolves with the next notification, and rejects if it comes from another source. `stop` removes the listeners. */
  once(source: NotificationSource): { bytes: Promise<number[]>; stop: () => void } {
    let stopReading = () => {};
    let stopWatching = () => {};
    const stop = () => {
      stopReading();
      stopWatching();
    };
    const bytes = new Promise<number[]>((resolve, reject) => {
      stopWatching = onLinkLost(this.adapter, source.peripheralId, reject);
      stopReading = this.inbox.read((update) => {
        if (this.isFrom(source, update, 'listenNotificationOnce')) {
          this.event.emit(BleEvent.receiveData, update.value);
          resolve(update.value);
        } else {
          reject('receive data not same characteristic');
        }
        return true;
      });
    });
    return { bytes: bytes.finally(stop), stop };
  }

  private isFrom(source: NotificationSource, update: CharacteristicValue, wait: string): boolean {
    const expected = describe(source);
    const received = describe({
      peripheralId: update.peripheral,
      serviceUUID: update.service,
      characteristicUUID: update.characteristic,
    });
    if (expected === received) return true;
    this.logger.debug(`${wait} receive data not same characteristic`, { expected, received });
    return false;
  }
}
