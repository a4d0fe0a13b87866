import type { ScanRecord } from '@/platform/ble-radio';
import type { SimulatedDevice } from './simulated-device';

const FIRST_ADVERTISEMENT_MS = 100;
const ADVERTISING_INTERVAL_MS = 1000;

const STOPPED_BY_APP = 0;
const TIME_OVER = 10;
const TOO_FREQUENT = 6;

/** Android refuses another scan while the fifth last one began less than 30 s ago. */
const REMEMBERED_SCANS = 5;
const REMEMBERED_MS = 30_000;

export interface ScanEvents {
  heard(device: SimulatedDevice): void;
  ended(status: number): void;
}

export function toScanRecord(device: SimulatedDevice): ScanRecord {
  const manufacturerData = Object.fromEntries(
    Object.entries(device.manufacturerData).map(([key, bytes]) => [key, { bytes }]),
  );
  return {
    id: device.id,
    name: device.name,
    rssi: device.rssi,
    advertising: {
      localName: device.name,
      manufacturerData,
      serviceUUIDs: device.services.map(({ uuid }) => uuid),
      isConnectable: true,
    },
  };
}

function isWanted(device: SimulatedDevice, serviceUUIDs: string[]): boolean {
  return serviceUUIDs.length === 0 || device.services.some(({ uuid }) => serviceUUIDs.includes(uuid));
}

/** The phone's scan: every device around is heard once a second. */
export class RadioScan {
  private readonly devices: SimulatedDevice[];
  private readonly events: ScanEvents;
  private listening: ReturnType<typeof setTimeout> | undefined;
  private timeOver: ReturnType<typeof setTimeout> | undefined;
  private startedAt: number | null = null;
  private recentStarts: number[] = [];

  constructor(devices: SimulatedDevice[], events: ScanEvents) {
    this.devices = devices;
    this.events = events;
  }

  /** A scan that was running ends without a word. */
  start(serviceUUIDs: string[], seconds: number): void {
    this.goDeaf();
    clearTimeout(this.timeOver);
    if (seconds > 0) this.timeOver = setTimeout(() => this.end(TIME_OVER), seconds * 1000);
    if (this.isTooFrequent()) {
      this.tell(TOO_FREQUENT);
      return;
    }
    this.startedAt = Date.now();
    this.listen(
      serviceUUIDs.map((uuid) => uuid.toLowerCase()),
      FIRST_ADVERTISEMENT_MS,
    );
  }

  /** The end is reported after the answer to who stopped the scan, also when there was none to stop. */
  stop(): void {
    this.goDeaf();
    clearTimeout(this.timeOver);
    this.tell(STOPPED_BY_APP);
  }

  /** Hears nothing from now on; a scan whose time is limited still reports its end. */
  goDeaf(): void {
    clearTimeout(this.listening);
    if (this.startedAt === null) return;
    this.recentStarts = [...this.recentStarts, this.startedAt].slice(-REMEMBERED_SCANS);
    this.startedAt = null;
  }

  private isTooFrequent(): boolean {
    const [fifthLast = 0] = this.recentStarts;
    return this.recentStarts.length === REMEMBERED_SCANS && Date.now() - fifthLast < REMEMBERED_MS;
  }

  private listen(serviceUUIDs: string[], afterMs: number): void {
    this.listening = setTimeout(() => {
      this.listen(serviceUUIDs, ADVERTISING_INTERVAL_MS);
      for (const device of this.devices) {
        if (device.isAdvertising && isWanted(device, serviceUUIDs)) this.events.heard(device);
      }
    }, afterMs);
  }

  private end(status: number): void {
    this.goDeaf();
    this.events.ended(status);
  }

  private tell(status: number): void {
    setTimeout(() => this.events.ended(status), 0);
  }
}
