import { createFleet } from '@dev/devices/fleet';
import { SimulatedRadio } from '@dev/devices/radio';
import type { BleRadio } from './ble-radio';

/** A browser reaches no devices, so it gets simulated ones. */
export const bleRadio: BleRadio = new SimulatedRadio(createFleet());
