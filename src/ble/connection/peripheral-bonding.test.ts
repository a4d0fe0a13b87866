import { SimulatedRadio } from '@dev/devices/radio';
import * as device from 'expo-device';
import { createBleStack } from '../ble-stack.fixture';

jest.mock('expo-device', () => ({ __esModule: true, modelName: 'Some phone' }));

function start() {
  const radio = new SimulatedRadio([]);
  const { ble, managers } = createBleStack(radio);
  managers.peripheral.addScannedPeripheral({ id: 'a', rssi: -50, advertising: {} });
  return { ble, createBond: jest.spyOn(radio, 'createBond') };
}

it('bonds once, with the configured pin code', async () => {
  const { ble, createBond } = start();
  await ble.bondPeripheral('a');
  await ble.bondPeripheral('a');
  expect(createBond.mock.calls).toEqual([['a', ble.config.pinCode]]);
  await ble.unbondPeripheral('a');
  expect(ble.getPeripheral('a')?.bondState).toBe('unbond');
});

it('does not bond on phone models that handle bonding badly', async () => {
  jest.replaceProperty(device, 'modelName', 'CLK-AN00');
  const { ble, createBond } = start();
  await ble.bondPeripheral('a');
  expect(createBond).not.toHaveBeenCalled();
});
