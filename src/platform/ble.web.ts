import { createFleet } from '@dev/devices/fleet';
import { SimulatedRadio } from '@dev/devices/radio';
import type { BleRadio } from './ble-radio';

export const bleRadio: BleRadio = new SimulatedRadio(createFleet());
