import type { CharacteristicValue } from '@/platform/ble-radio';
import type { DeviceLink, SimulatedDevice } from './simulated-device';

/** Until both sides agree on more, a packet holds 23 bytes, 3 of them headers. */
const DEFAULT_MTU = 23;
const PACKET_HEADER_BYTES = 3;

export interface LinkEvents {
  notified(value: CharacteristicValue): void;
  /** The link ended from the device's side or through a fault. */
  lost(): void;
}

export function cut(bytes: readonly number[], size: number): number[][] {
  const pieces: number[][] = [];
  for (let start = 0; start < bytes.length; start += size) pieces.push(bytes.slice(start, start + size));
  return pieces;
}

/** One connection between the simulated phone and a device. Every packet takes its time on the air. */
export class RadioLink implements DeviceLink {
  isUp = true;
  servicesKnown = false;
  mtu = DEFAULT_MTU;
  readonly listening = new Set<string>();
  readonly device: SimulatedDevice;
  private readonly packetMs: number;
  private readonly events: LinkEvents;
  private air: Promise<void> = Promise.resolve();

  constructor(device: SimulatedDevice, packetMs: number, events: LinkEvents) {
    this.device = device;
    this.packetMs = packetMs;
    this.events = events;
  }

  get packetBytes(): number {
    return this.mtu - PACKET_HEADER_BYTES;
  }

  notify(service: string, characteristic: string, bytes: number[]): void {
    const size = Math.min(this.packetBytes, this.device.faults.reply?.pieceBytes ?? this.packetBytes);
    for (const value of cut(bytes, size)) {
      void this.transmit(() => {
        if (!this.listening.has(characteristic)) return;
        this.events.notified({ value, peripheral: this.device.id, service, characteristic });
      });
    }
  }

  /** Delivers one packet after those before it. Resolves with false when the link was lost meanwhile. */
  transmit(deliver: () => void): Promise<boolean> {
    const sent = this.air.then(() => this.cross(deliver));
    this.air = sent.then(() => {});
    return sent;
  }

  drop(): void {
    if (this.isUp) this.events.lost();
  }

  private async cross(deliver: () => void): Promise<boolean> {
    if (!this.isUp) return false;
    await new Promise((resolve) => setTimeout(resolve, this.packetMs));
    if (!this.isUp) return false;
    const { faults } = this.device;
    if (faults.dropAfterPackets === 0) {
      faults.dropAfterPackets = undefined;
      this.drop();
      return false;
    }
    if (faults.dropAfterPackets) faults.dropAfterPackets -= 1;
    deliver();
    return true;
  }
}
