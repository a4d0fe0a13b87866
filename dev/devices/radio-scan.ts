import type { ScanRecord } from '@/platform/ble-radio';
import type { RadioEventHub } from '@/platform/radio-event-hub';
import type { SimulatedDevice } from './simulated-device';

const FIRST_ADVERTISEMENT_MS = 100;
const ADVERTISING_INTERVAL_MS = 1000;

const STOPPED_BY_APP = 0;
const TIME_OVER = 10;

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

function isHeard(device: SimulatedDevice, serviceUUIDs: string[]): boolean {
  const isAdvertising = device.isAwake && (!device.link || device.advertisesWhileConnected);
  const isWanted =
    serviceUUIDs.length === 0 ||
    device.services.some(({ uuid }) => serviceUUIDs.includes(uuid.toLowerCase()));
  return isAdvertising && isWanted;
}

/** The phone's scan: every device around is heard once a second. */
export class RadioScan {
  private readonly devices: SimulatedDevice[];
  private readonly events: RadioEventHub;
  private timers: ReturnType<typeof setTimeout>[] = [];

  constructor(devices: SimulatedDevice[], events: RadioEventHub) {
    this.devices = devices;
    this.events = events;
  }

  start(serviceUUIDs: string[], seconds: number): void {
    this.clear();
    const wanted = serviceUUIDs.map((uuid) => uuid.toLowerCase());
    const listen = (afterMs: number) => {
      this.timers[0] = setTimeout(() => {
        listen(ADVERTISING_INTERVAL_MS);
        for (const device of this.devices) {
          if (isHeard(device, wanted)) this.events.emit('DiscoverPeripheral', toScanRecord(device));
        }
      }, afterMs);
    };
    listen(FIRST_ADVERTISEMENT_MS);
    if (seconds > 0) this.timers[1] = setTimeout(() => this.end(TIME_OVER), seconds * 1000);
  }

  stop(): void {
    this.end(STOPPED_BY_APP);
  }

  clear(): void {
    for (const timer of this.timers) clearTimeout(timer);
    this.timers = [];
  }

  private end(status: number): void {
    this.clear();
    this.events.emit('StopScan', { status });
  }
}
