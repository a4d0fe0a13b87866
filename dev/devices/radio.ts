import type {
  BleRadio,
  PeripheralInfo,
  RadioEvent,
  RadioEvents,
  RadioState,
  ScanRecord,
} from '@/platform/ble-radio';
import { RadioEventHub } from '@/platform/radio-event-hub';
import { cut, RadioLink } from './radio-link';
import { RadioScan, toScanRecord } from './radio-scan';
import type { SimulatedDevice } from './simulated-device';

/** What a phone asks for at the first request, whatever the app wants. */
const PHONE_MTU = 517;
const GATT_SUCCESS = 0;
const GATT_CONNECTION_TIMEOUT = 8;
const GATT_ERROR = 133;

interface RadioTiming {
  /** The time that one packet takes. */
  packetMs?: number;
  connectMs?: number;
}

interface Attempt {
  fail(reason: string): void;
}

/**
 * A phone's Bluetooth, simulated: the same operations, events and failure texts as the real one,
 * with the devices given. It reads the time from the global timers only, so fake timers hold it still.
 */
export class SimulatedRadio implements BleRadio {
  readonly devices: SimulatedDevice[];
  readonly events = new RadioEventHub();
  private state: RadioState = 'on';
  private isStarted = false;
  private readonly scanning: RadioScan;
  private readonly attempts = new Map<string, Attempt>();
  private readonly links = new Map<string, RadioLink>();
  private readonly bonded = new Set<string>();
  private readonly packetMs: number;
  private readonly connectMs: number;

  constructor(devices: SimulatedDevice[], { packetMs = 2, connectMs = 80 }: RadioTiming = {}) {
    this.devices = devices;
    this.packetMs = packetMs;
    this.connectMs = connectMs;
    this.scanning = new RadioScan(devices, this.events);
  }

  /** What the person holding the phone does in its settings. */
  setState(state: RadioState): void {
    this.state = state;
    this.events.emit('DidUpdateState', { state });
    if (state === 'on') return;
    this.scanning.clear();
    for (const id of [...this.attempts.keys(), ...this.links.keys()]) this.hangUp(id, GATT_SUCCESS);
  }

  on<E extends RadioEvent>(event: E, handler: (payload: RadioEvents[E]) => void) {
    return this.events.on(event, handler);
  }

  async start(): Promise<void> {
    this.isStarted = true;
  }

  async checkState(): Promise<void> {
    this.events.emit('DidUpdateState', { state: this.state });
  }

  async enableBluetooth(): Promise<void> {
    if (this.state !== 'on') this.setState('on');
  }

  async scan(serviceUUIDs: string[], seconds: number): Promise<void> {
    if (!this.isStarted) throw 'Bluetooth is not started';
    // The phone's library never answers in this case.
    if (this.state !== 'on') return new Promise(() => {});
    this.scanning.start(serviceUUIDs, seconds);
  }

  async stopScan(): Promise<void> {
    if (this.state === 'on') this.scanning.stop();
  }

  async connect(id: string): Promise<void> {
    if (this.links.has(id)) return;
    await new Promise<void>((resolve, reject) => {
      const timer = setTimeout(() => this.reach(id, resolve), this.connectMs);
      this.attempts.set(id, {
        fail: (reason) => {
          clearTimeout(timer);
          reject(reason);
        },
      });
    });
  }

  private reach(id: string, resolve: () => void): void {
    const device = this.devices.find((candidate) => candidate.id === id);
    if (!device?.isAwake || device.faults.ignoreConnects) return;
    if (device.faults.refuseConnects) {
      device.faults.refuseConnects -= 1;
      this.hangUp(id, GATT_ERROR);
      return;
    }
    const link = new RadioLink(device, this.packetMs, {
      notified: (value) => this.events.emit('DidUpdateValueForCharacteristic', value),
      lost: () => this.hangUp(id, GATT_CONNECTION_TIMEOUT),
    });
    this.attempts.delete(id);
    this.links.set(id, link);
    device.link = link;
    device.behaviour.connected?.();
    this.events.emit('ConnectPeripheral', { peripheral: id });
    resolve();
  }

  /** Ends the connection or the attempt at one, and reports it as the phone does. */
  private hangUp(id: string, status: number): void {
    const device = this.devices.find((candidate) => candidate.id === id);
    const link = this.links.get(id);
    const attempt = this.attempts.get(id);
    this.links.delete(id);
    this.attempts.delete(id);
    if (link) {
      link.isUp = false;
      link.device.link = null;
    }
    if (device?.faults.hideDisconnects) return;
    attempt?.fail('Device disconnected');
    if (link || attempt) this.events.emit('DisconnectPeripheral', { peripheral: id, status });
  }

  async disconnect(id: string, _force: boolean): Promise<void> {
    this.hangUp(id, GATT_SUCCESS);
  }

  async isPeripheralConnected(id: string): Promise<boolean> {
    return this.links.has(id);
  }

  async getConnectedPeripherals(_serviceUUIDs: string[]): Promise<ScanRecord[]> {
    return [...this.links.values()].map(({ device }) => toScanRecord(device));
  }

  async retrieveServices(id: string, _serviceUUIDs: string[]): Promise<PeripheralInfo> {
    const link = this.linkOf(id);
    await this.exchange(link);
    link.servicesKnown = true;
    const { services } = link.device;
    return {
      ...toScanRecord(link.device),
      services: services.map(({ uuid }) => ({ uuid })),
      characteristics: services.flatMap(({ uuid, characteristics }) =>
        characteristics.map((characteristic) => ({ service: uuid, characteristic })),
      ),
    };
  }

  async requestMtu(id: string, _mtu: number): Promise<number> {
    const link = this.linkOf(id);
    await this.exchange(link);
    link.mtu = Math.min(PHONE_MTU, link.device.mtu);
    return link.mtu;
  }

  async requestBalancedPriority(id: string): Promise<void> {
    this.linkOf(id);
  }

  async refreshCache(id: string): Promise<void> {
    this.linkOf(id).servicesKnown = false;
  }

  async startNotification(id: string, service: string, characteristic: string): Promise<void> {
    const link = this.linkOf(id, service, characteristic);
    await this.exchange(link);
    link.listening.add(characteristic.toLowerCase());
  }

  async stopNotification(id: string, service: string, characteristic: string): Promise<void> {
    this.linkOf(id, service, characteristic).listening.delete(characteristic.toLowerCase());
  }

  async read(id: string, service: string, characteristic: string): Promise<number[]> {
    const link = this.linkOf(id, service, characteristic);
    await this.exchange(link);
    return [];
  }

  async write(id: string, service: string, characteristic: string, data: number[], maxByteSize: number) {
    const arrived = await this.send(id, service, characteristic, data, maxByteSize);
    if (!arrived) throw 'Device disconnected';
  }

  /** Like the phone, it cannot tell whether the last packet arrived. */
  async writeWithoutResponse(
    id: string,
    service: string,
    characteristic: string,
    data: number[],
    maxByteSize: number,
  ): Promise<void> {
    await this.send(id, service, characteristic, data, maxByteSize);
  }

  async readRSSI(id: string): Promise<number> {
    const link = this.linkOf(id);
    await this.exchange(link);
    return link.device.rssi;
  }

  async createBond(id: string, _pinCode?: string): Promise<void> {
    this.bonded.add(id);
  }

  async removeBond(id: string): Promise<void> {
    this.bonded.delete(id);
  }

  async getBondedPeripherals(): Promise<{ id: string }[]> {
    return [...this.bonded].map((id) => ({ id }));
  }

  private async send(
    id: string,
    service: string,
    characteristic: string,
    data: number[],
    maxByteSize: number,
  ) {
    const link = this.linkOf(id, service, characteristic);
    let arrived = true;
    for (const bytes of cut(data, maxByteSize)) {
      if (bytes.length > link.packetBytes) throw 'Write failed';
      const packet = { service: service.toLowerCase(), characteristic: characteristic.toLowerCase(), bytes };
      arrived = await link.transmit(() => link.device.behaviour.received(packet, link));
    }
    return arrived;
  }

  private async exchange(link: RadioLink): Promise<void> {
    if (!(await link.transmit(() => {}))) throw 'Device disconnected';
  }

  /** The link, with its services known when one of them is named. */
  private linkOf(id: string, service?: string, characteristic?: string): RadioLink {
    const link = this.links.get(id);
    if (!link) throw 'Peripheral not connected';
    if (!service || !characteristic) return link;
    const isOffered = link.device.services.some(
      ({ uuid, characteristics }) =>
        uuid === service.toLowerCase() && characteristics.includes(characteristic.toLowerCase()),
    );
    if (!link.servicesKnown || !isOffered) throw `Characteristic ${characteristic} not found.`;
    return link;
  }
}
