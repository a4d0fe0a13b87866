import { FrameReader, writeFrame } from './frames';
import {
  FILE_TRANSFER,
  IPSO_NOTIFY,
  IPSO_SERVICE,
  IPSO_WRITE,
  JSON_NOTIFY,
  JSON_SERVICE,
  JSON_WRITE,
} from './gatt';
import type { DeviceBehaviour, DeviceLink, Packet, ReplyFaults } from './simulated-device';

type PayloadType = 'ipso' | 'json';

type Answer = number[] | null;

/** The language that a device speaks inside the frames. */
export interface DeviceProtocol {
  /** Gives the payload of the answer, or null to stay silent. */
  answer(request: number[], payloadType: PayloadType, link: DeviceLink): Answer | Promise<Answer>;
  /** Part of a firmware file, as it comes. */
  receivedFile?(bytes: number[], link: DeviceLink): void;
}

/** Where requests come in, and where their answers go out. */
const DOORS: Record<string, { payloadType: PayloadType; service: string; notify: string }> = {
  [IPSO_WRITE]: { payloadType: 'ipso', service: IPSO_SERVICE, notify: IPSO_NOTIFY },
  [JSON_WRITE]: { payloadType: 'json', service: JSON_SERVICE, notify: JSON_NOTIFY },
};

/** Longer answers go out in several frames, as the devices' small memory makes them do. */
const FRAME_PAYLOAD_BYTES = 1024;

function writeAnswer(answer: number[], { wrongChecksum }: ReplyFaults): number[][] {
  const frames: number[][] = [];
  for (let start = 0; start === 0 || start < answer.length; start += FRAME_PAYLOAD_BYTES) {
    const end = start + FRAME_PAYLOAD_BYTES;
    frames.push(writeFrame(answer.slice(start, end), { isLast: end >= answer.length, wrongChecksum }));
  }
  return frames;
}

/** A device that takes framed requests and answers them in frames. */
export class FramedBehaviour<P extends DeviceProtocol = DeviceProtocol> implements DeviceBehaviour {
  readonly protocol: P;
  private readers = new Map<string, FrameReader>();
  private answerCount = 0;

  constructor(protocol: P) {
    this.protocol = protocol;
  }

  connected(): void {
    this.readers.clear();
  }

  received({ characteristic, bytes }: Packet, link: DeviceLink): void {
    if (characteristic === FILE_TRANSFER) {
      this.protocol.receivedFile?.(bytes, link);
      return;
    }
    const request = this.readerOf(characteristic).add(bytes);
    if (request) void this.answer(request, characteristic, link);
  }

  private readerOf(characteristic: string): FrameReader {
    const reader = this.readers.get(characteristic) ?? new FrameReader();
    this.readers.set(characteristic, reader);
    return reader;
  }

  private async answer(request: number[], characteristic: string, link: DeviceLink): Promise<void> {
    const door = DOORS[characteristic];
    if (!door) return;
    const answer = await this.protocol.answer(request, door.payloadType, link);
    const faults = link.device.faults.reply ?? {};
    this.answerCount += 1;
    if (!answer || faults.never || this.answerCount % (faults.loseEvery ?? Infinity) === 0) return;
    const send = () => {
      for (const frame of writeAnswer(answer, faults)) link.notify(door.service, door.notify, frame);
    };
    const sendAll = () => {
      send();
      if (faults.twice) send();
    };
    if (faults.lateMs) setTimeout(sendAll, faults.lateMs);
    else sendAll();
  }
}

/** Sends every request back as it came. */
export const echoProtocol: DeviceProtocol = { answer: (request) => request };
