import type { Locator, Page } from 'playwright-core';
import type { AccessPoint } from '../dev/devices/display/access-points.ts';
import type { SimulatedDisplay } from '../dev/devices/display/simulated-display.ts';
import { FLEET_IDENTITIES, type FleetIdentity } from '../dev/devices/fleet-identities.ts';
import type { FramedBehaviour } from '../dev/devices/framed-behaviour.ts';
import type { SimulatedGateway } from '../dev/devices/gateway/simulated-gateway.ts';
import type { SimulatedRadio } from '../dev/devices/radio.ts';
import type { DeviceFaults } from '../dev/devices/simulated-device.ts';

/** What the app's page in the browser has. */
declare const qelRadio: SimulatedRadio;

/** The first device of a kind that stands around. */
export function nearby(kind: FleetIdentity['kind']): FleetIdentity {
  const identity = FLEET_IDENTITIES.find((one) => one.kind === kind);
  if (!identity) throw new Error(`No ${kind} around`);
  return identity;
}

/** A device's row in the list of those nearby. Its name is followed by what it is and how well it is heard. */
export const nearbyRow = (page: Page, name: string): Locator =>
  page.getByRole('button', { name: new RegExp(`^${name}, .*signal`) }).filter({ visible: true });

/** The gateway that stands around and is on the account already. */
export const [registeredGateway] = FLEET_IDENTITIES.filter((one) => one.isRegistered) as [FleetIdentity];

/** Has the simulated phone and the devices around it misbehave. Loading the page anew makes all well again. */
export class Radio {
  private readonly page: Page;

  constructor(page: Page) {
    this.page = page;
  }

  /** As somebody does it in the phone's settings. */
  async switchBluetooth(state: 'on' | 'off'): Promise<void> {
    await this.load();
    await this.page.evaluate((wanted) => qelRadio.setState(wanted), state);
  }

  /** Replaces the device's faults; without any it is a good device again. */
  async misbehave({ sn }: FleetIdentity, faults: DeviceFaults = {}): Promise<void> {
    await this.load();
    await this.page.evaluate(
      (order) => {
        qelRadio.device(order.sn).faults = order.faults;
      },
      { sn, faults },
    );
  }

  /** Has a device advertise another name, or none. */
  async rename({ sn }: FleetIdentity, name?: string): Promise<void> {
    await this.load();
    await this.page.evaluate(
      (order) => {
        qelRadio.device(order.sn).name = order.name;
      },
      { sn, name },
    );
  }

  /** The device hangs up, or goes out of reach. */
  async cutLink({ sn }: FleetIdentity): Promise<void> {
    await this.load();
    await this.page.evaluate((name) => qelRadio.device(name).link?.drop(), sn);
  }

  async isConnected({ sn }: FleetIdentity): Promise<boolean> {
    await this.load();
    return this.page.evaluate((name) => qelRadio.device(name).link !== null, sn);
  }

  /** Has a display refuse commands and settings, each with the result that it gives: { reset: 7 }. */
  async refuse({ sn }: FleetIdentity, refused: SimulatedDisplay['refused']): Promise<void> {
    await this.load();
    await this.page.evaluate(
      (order) => {
        const { protocol } = qelRadio.device(order.sn).behaviour as FramedBehaviour<SimulatedDisplay>;
        Object.assign(protocol.refused, order.refused);
      },
      { sn, refused },
    );
  }

  /** What a display has stored, and the commands that it carried out. */
  async lookInto({ sn }: FleetIdentity): Promise<Pick<SimulatedDisplay, 'memory' | 'performed'>> {
    await this.load();
    return this.page.evaluate((name) => {
      const { protocol } = qelRadio.device(name).behaviour as FramedBehaviour<SimulatedDisplay>;
      return { memory: protocol.memory, performed: protocol.performed };
    }, sn);
  }

  /** Changes a network that a display finds: its password, or whether it leads to the server. */
  async changeNetwork({ sn }: FleetIdentity, ssid: string, change: Partial<AccessPoint>): Promise<void> {
    await this.load();
    await this.page.evaluate(
      (order) => {
        const { protocol } = qelRadio.device(order.sn).behaviour as FramedBehaviour<SimulatedDisplay>;
        for (const network of protocol.accessPoints)
          if (network.ssid === order.ssid) Object.assign(network, order.change);
      },
      { sn, ssid, change },
    );
  }

  /** Whether the network of a gateway lets it through to the platform. */
  async setServerReachable({ sn }: FleetIdentity, isReachable: boolean): Promise<void> {
    await this.load();
    await this.page.evaluate(
      (order) => {
        const { protocol } = qelRadio.device(order.sn).behaviour as FramedBehaviour<SimulatedGateway>;
        protocol.isServerReachable = order.isReachable;
      },
      { sn, isReachable },
    );
  }

  /** The network that a gateway has been given. */
  async lookIntoGateway({ sn }: FleetIdentity): Promise<SimulatedGateway['memory']['network_info']> {
    await this.load();
    return this.page.evaluate((name) => {
      const { protocol } = qelRadio.device(name).behaviour as FramedBehaviour<SimulatedGateway>;
      return protocol.memory.network_info;
    }, sn);
  }

  /** The app may only just have been opened. */
  private async load(): Promise<void> {
    await this.page.waitForFunction('globalThis.qelRadio');
  }
}
