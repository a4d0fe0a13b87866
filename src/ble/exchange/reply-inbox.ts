import type { CharacteristicValue } from '@/platform/ble-radio';
import { BleEvent } from '../ble-event';
import type { BleEventManager } from '../ble-event-manager';

/** Takes one notification; true ends the reading. */
type Reader = (update: CharacteristicValue) => boolean;

/** More than any gap between two reads lets through: a device that chatters must not fill the memory. */
const HELD_LIMIT = 512;

/**
 * Gives notifications to whoever waits for them. A device may answer while the last write is still being
 * confirmed, or between two waits of one exchange: those notifications are held for the next reader.
 */
export class ReplyInbox {
  private readonly readers = new Set<Reader>();
  private held: CharacteristicValue[] = [];
  private isReplyExpected = false;

  constructor(event: BleEventManager) {
    event.on(BleEvent.updateCharacteristic, (update) => this.deliver(update));
  }

  /** To be called before each write of a request: what came until then answers an earlier one. */
  expectReply(): void {
    this.held = [];
    this.isReplyExpected = true;
  }

  /** Reads what is held, then what comes. The result ends the reading before its time. */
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
      if (this.isReplyExpected && this.held.length < HELD_LIMIT) this.held.push(update);
      return;
    }
    for (const reader of [...this.readers]) {
      if (reader(update)) this.readers.delete(reader);
    }
  }
}
