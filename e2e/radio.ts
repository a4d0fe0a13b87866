import type { Locator, Page } from 'playwright-core';
import type { AccessPoint } from '../dev/devices/display/access-points.ts';
import type { SimulatedDisplay } from '../dev/devices/display/simulated-display.ts';
import { FLEET_IDENTITIES, type FleetIdentity } from '../dev/devices/fleet-identities.ts';
import type { FramedBehaviour } from '../dev/devices/framed-behaviour.ts';
import type { SimulatedGateway } from '../dev/devices/gateway/simulated-gateway.ts';
import type { SimulatedRadio } from '../dev/devices/radio.ts';
import type { DeviceFaults } from '../dev/devices/simulated-device.ts';

/** A global variable of the app's page. */
declare const qelRadio: SimulatedRadio;

/** Returns the first simulated device of this kind. */
export function getNearbyDevice(kind: FleetIdentity['kind']): FleetIdentity {
  const identity = FLEET_IDENTITIES.find((one) => one.kind === kind);
  if (!identity) throw new Error(`No ${kind} around`);
  return identity;
}

/** A row in the list of devices nearby. Its accessible name is like "Reception, Device, Strong signal". */
export const nearbyRow = (page: Page, name: string): Locator =>
  page.getByRole('button', { name: new RegExp(`^${name}, .*signal`) }).filter({ visible: true });

export const [registeredGateway] = FLEET_IDENTITIES.filter((one) => one.isRegistered) as [FleetIdentity];

/** Controls the simulated Bluetooth of the phone and of the devices nearby. Reloading the page resets them. */
export class Radio {
  private readonly page: Page;

  constructor(page: Page) {
    this.page = page;
  }

  async switchBluetooth(state: 'on' | 'off'): Promise<void> {
    await this.waitForRadio();
    await this.page.evaluate((wanted) => qelRadio.setState(wanted), state);
  }

  /** Replaces all simulated faults of the device. Without `faults`, it works normally again. */
  async setFaults({ sn }: FleetIdentity, faults: DeviceFaults = {}): Promise<void> {
    await this.waitForRadio();
    await this.page.evaluate(
      (order) => {
        qelRadio.device(order.sn).faults = order.faults;
      },
      { sn, faults },
    );
  }

  async setAdvertisedName({ sn }: FleetIdentity, name?: string): Promise<void> {
    await this.waitForRadio();
    await this.page.evaluate(
      (order) => {
        qelRadio.device(order.sn).name = order.name;
      },
      { sn, name },
    );
  }

  /** Ends the connection from the device's side. */
  async dropConnection({ sn }: FleetIdentity): Promise<void> {
    await this.waitForRadio();
    await this.page.evaluate((name) => qelRadio.device(name).link?.drop(), sn);
  }

  async isConnected({ sn }: FleetIdentity): Promise<boolean> {
    await this.waitForRadio();
    return this.page.evaluate((name) => qelRadio.device(name).link !== null, sn);
  }

  /** Returns the data that a display has stored, and the commands that it has executed. */
  async readDisplay({ sn }: FleetIdentity): Promise<Pick<SimulatedDisplay, 'memory' | 'performed'>> {
    await this.waitForRadio();
    return this.page.evaluate((name) => {
      const { protocol } = qelRadio.device(name).behaviour as FramedBehaviour<SimulatedDisplay>;
      return { memory: protocol.memory, performed: protocol.performed };
    }, sn);
  }

  /** Changes all access points of a network, for example their password or whether they reach the server. */
  async changeNetwork({ sn }: FleetIdentity, ssid: string, change: Partial<AccessPoint>): Promise<void> {
    await this.waitForRadio();
    await this.page.evaluate(
      (order) => {
        const { protocol } = qelRadio.device(order.sn).behaviour as FramedBehaviour<SimulatedDisplay>;
        for (const network of protocol.accessPoints)
          if (network.ssid === order.ssid) Object.assign(network, order.change);
      },
      { sn, ssid, change },
    );
  }

  async setServerReachable({ sn }: FleetIdentity, isReachable: boolean): Promise<void> {
    await this.waitForRadio();
    await this.page.evaluate(
      (order) => {
        const { protocol } = qelRadio.device(order.sn).behaviour as FramedBehaviour<SimulatedGateway>;
        protocol.isServerReachable = order.isReachable;
      },
      { sn, isReachable },
    );
  }

  async readGatewayNetwork({ sn }: FleetIdentity): Promise<SimulatedGateway['memory']['network_info']> {
    await this.waitForRadio();
    return this.page.evaluate((name) => {
      const { protocol } = qelRadio.device(name).behaviour as FramedBehaviour<SimulatedGateway>;
      return protocol.memory.network_info;
    }, sn);
  }

  private async waitForRadio(): Promise<void> {
    await this.page.waitForFunction('globalThis.qelRadio');
  }
}
