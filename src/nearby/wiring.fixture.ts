import { createFleetDevice } from '@dev/devices/fleet';
import { FLEET_IDENTITIES, type FleetIdentity } from '@dev/devices/fleet-identities';
import { SimulatedRadio } from '@dev/devices/radio';
import type { BleManager as BleManagerClass } from '@/ble/ble-manager';
import { createBleStack } from '@/ble/ble-stack.fixture';

const [a, b, c] = FLEET_IDENTITIES as readonly [FleetIdentity, FleetIdentity, FleetIdentity];

export { a as A, b as B, c as C };

/** Replaces the app's `BleManager`. Set by `replaceBleManager`. */
export let BleManager: BleManagerClass;

export function replaceBleManager(radio: SimulatedRadio): void {
  BleManager = createBleStack(radio).ble;
}

/** Creates a Bluetooth layer with three devices nearby. A has the strongest signal, B the weakest. */
export async function startBle() {
  const identities = [a, b, c];
  const devices = identities.map(createFleetDevice);
  const radio = new SimulatedRadio(devices);
  replaceBleManager(radio);
  await BleManager.init();
  const deviceOf = ({ peripheralId }: FleetIdentity) => {
    const device = devices.find(({ id }) => id === peripheralId);
    if (!device) throw new Error(`No device ${peripheralId}`);
    return device;
  };
  return { ble: BleManager, radio, deviceOf };
}
