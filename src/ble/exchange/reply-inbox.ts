import type { CharacteristicValue } from '@/platform/ble-radio';
import { BleEvent } from '../ble-event';
import type { BleEventManager } from '../ble-event-manager';

/** Returns true to stop reading. */
type Reader = (update: CharacteristicValue) => boolean;

/** More than can arrive between two reads. Keeps a device that sends endlessly from filling the memory. */
const BUFFER_LIMIT = 512;

/**
 * Passes notifications to the current readers. Without a reader, notifications are buffered for the next one: a device
 * may reply before the last write is confirmed, or between two reads of one exchange.
 */
export class ReplyInbox {
  private readonly readers = new Set<Reader>();
  private held: CharacteristicValue[] = [];
  private isReplyExpected = false;

  constructor(event: BleEventManager) {
    event.on(BleEvent.updateCharacteristic, (update) => this.deliver(update));
  }

  /** Must be called before each write: notifications received until then belong to an earlier request. */
  expectReply(): void {
    this.held = [];
    this.isReplyExpected = true;
  }

  /** Reads the buffered notifications, then new ones. Returns a function that stops reading. */
  read(reader: Reader): () => void {
    const stop = () => {
      this.readers.delete(reader);
    };
    while (this.held.length > 0) {
      const update = this.held.shift();
      if (update && reader(update)) return stop;
    }
    this.readers.add(reader);
    return stop;
  }

  private deliver(update: CharacteristicValue): void {
    if (this.readers.size === 0) {
      if (this.isReplyExpected && this.held.length < BUFFER_LIMIT) this.held.push(update);
      return;
    }
    for (const reader of [...this.readers]) {
      if (reader(update)) this.readers.delete(reader);
    }
  }
}
