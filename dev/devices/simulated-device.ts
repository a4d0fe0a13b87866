import { DISPLAY_SERVICES, type GattService } from './gatt';

/** The key under which the maker's devices advertise their serial number. */
export const COMPANY_KEY = '4f56';

/** Bytes that went over the air in one piece, and the characteristic they were written to. */
export interface Packet {
  service: string;
  characteristic: string;
  bytes: number[];
}

/** A device's end of a connection. */
export interface DeviceLink {
  readonly device: SimulatedDevice;
  /** The largest packet that the phone and the device agreed on. */
  readonly packetBytes: number;
  /** Sends the bytes in as many notifications as they need. Nobody hears them unless the phone listens. */
  notify(service: string, characteristic: string, bytes: number[]): void;
  /** Ends the connection from the device's side. */
  drop(): void;
}

/** What a device does with what it is sent. Exchangeable at any time. */
export interface DeviceBehaviour {
  connected?(): void;
  received(packet: Packet, link: DeviceLink): void;
}

/** How a device misbehaves. All of it can be changed at any time; nothing set means a good device. */
export interface DeviceFaults {
  /** That many connection attempts fail. */
  refuseConnects?: number;
  /** Connection attempts never end by themselves. */
  ignoreConnects?: boolean;
  /** No scan hears the device, and nobody can connect to it; a connection that is up stays. */
  hidden?: boolean;
  /** The link is lost after that many more packets, counted in both directions. */
  dropAfterPackets?: number;
  /** The phone never reports that the link is gone, and leaves unanswered what was under way on it. */
  hideDisconnects?: boolean;
  reply?: ReplyFaults;
}

export interface ReplyFaults {
  /** No answer at all. */
  never?: boolean;
  /** Of so many answers the last is lost on the way. */
  loseEvery?: number;
  lateMs?: number;
  /** The whole answer comes a second time. */
  twice?: boolean;
  /** The answer comes in pieces of that many bytes. */
  pieceBytes?: number;
  wrongChecksum?: boolean;
}

export interface SimulatedDeviceOptions {
  /** The Bluetooth address. */
  id: string;
  name?: string;
  rssi: number;
  /** By company key, four lower-case hexadecimal digits. */
  manufacturerData?: Record<string, number[]>;
  services?: GattService[];
  behaviour: DeviceBehaviour;
  /** The largest packet, headers included, that the device takes. */
  mtu?: number;
  advertisesWhileConnected?: boolean;
}

/** A peripheral on the simulated radio. */
export class SimulatedDevice {
  readonly id: string;
  name: string | undefined;
  rssi: number;
  readonly manufacturerData: Record<string, number[]>;
  readonly services: GattService[];
  behaviour: DeviceBehaviour;
  readonly mtu: number;
  readonly advertisesWhileConnected: boolean;
  faults: DeviceFaults = {};
  /** Kept by the radio: the connection that is up, if any. */
  link: DeviceLink | null = null;
  isAwake = true;

  constructor(options: SimulatedDeviceOptions) {
    this.id = options.id;
    this.name = options.name;
    this.rssi = options.rssi;
    this.manufacturerData = options.manufacturerData ?? {};
    this.services = options.services ?? DISPLAY_SERVICES;
    this.behaviour = options.behaviour;
    this.mtu = options.mtu ?? 240;
    this.advertisesWhileConnected = options.advertisesWhileConnected ?? false;
  }

  /** The serial number of one of the maker's devices, in upper case. */
  get sn(): string | undefined {
    return this.manufacturerData[COMPANY_KEY]
      ?.map((byte) => byte.toString(16).padStart(2, '0'))
      .join('')
      .toUpperCase();
  }

  get isAdvertising(): boolean {
    return this.isAwake && !this.faults.hidden && (!this.link || this.advertisesWhileConnected);
  }

  /** The device goes away, its connection with it, and comes back after that time. */
  restart(awayMs: number): void {
    this.isAwake = false;
    this.link?.drop();
    setTimeout(() => {
      this.isAwake = true;
    }, awayMs);
  }
}
