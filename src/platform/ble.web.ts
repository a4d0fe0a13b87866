import { createFleet } from '@dev/devices/fleet';
import { SimulatedRadio } from '@dev/devices/radio';
import type { BleRadio } from './ble-radio';

const radio = new SimulatedRadio(createFleet());

/** A browser reaches no devices, so it gets simulated ones. */
export const bleRadio: BleRadio = radio;

// The browser's console and the end-to-end tests tell the devices from here what to do wrong.
Object.assign(globalThis, { qelRadio: radio });
