import { SimulatedDisplay } from '@dev/devices/display/simulated-display';
import { createFleetDevice } from '@dev/devices/fleet';
import { FLEET_IDENTITIES, type FleetIdentity } from '@dev/devices/fleet-identities';
import { type DeviceProtocol, FramedBehaviour } from '@dev/devices/framed-behaviour';
import { SimulatedGateway } from '@dev/devices/gateway/simulated-gateway';
import { SimulatedRadio } from '@dev/devices/radio';
import { createLogRecorder, run } from '@/ble/ble-stack.fixture';
import type { TslInfo } from '@/domain/device/tsl-info';
import { DataCodecManager } from './codec/device-data-codec-manager';
import { createDeviceOperations } from './create-device-operations';

export const PASSWORD = '807190';

type Kind = FleetIdentity['kind'];

const identityOf = (kind: Kind) =>
  FLEET_IDENTITIES.find((identity) => identity.kind === kind) as FleetIdentity;

/** Creates the device operations and connects them to one simulated device. */
async function connect(identity: FleetIdentity, protocol: DeviceProtocol) {
  const device = createFleetDevice(identity);
  device.behaviour = new FramedBehaviour(protocol);
  const { logger, logged } = createLogRecorder();
  const radio = new SimulatedRadio([device]);
  const operations = createDeviceOperations({ logger, radio });
  await operations.bleManager.init();
  const reconnect = () => run(operations.bleManager.connectBySn(identity.sn));
  await reconnect();
  return { ...operations, identity, device, radio, logged, reconnect };
}

export async function connectDisplay(kind: Exclude<Kind, 'gateway'> = 'wifi') {
  const identity = identityOf(kind);
  const display = new SimulatedDisplay(identity, { password: PASSWORD });
  const answer = jest.spyOn(display, 'answer');
  const connected = await connect(identity, display);
  const write = async (settings: TslInfo) => {
    const { info, data } = await DataCodecManager.get('ipso').setInfo(settings, []);
    return connected.deviceManager.write(info, data);
  };
  /** Returns the first byte of each request so far. */
  const requestCodes = () => answer.mock.calls.map(([[code]]) => code);
  return { ...connected, display, write, requestCodes };
}

export async function connectGateway() {
  const identity = identityOf('gateway');
  const gateway = new SimulatedGateway(identity);
  return { ...(await connect(identity, gateway)), gateway };
}
