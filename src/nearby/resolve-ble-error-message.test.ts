import { BleError } from '@/ble/ble-error';
import { IPSOProtocolError } from '@/device-ops/codec/ipso-protocol-error';
import { translate } from '@/i18n/i18n';
import { resolveBleErrorMessage } from './resolve-ble-error-message';

it.each([
  [IPSOProtocolError.create('DEVICE_RESOURCE_NOT_SUPPORTED'), 'This device model is not supported'],
  [IPSOProtocolError.create('PARSE_ERROR'), 'Failed to read device information. Please try again.'],
  [
    IPSOProtocolError.create('CHECK_PASSWORD_ERROR'),
    "Device password doesn't match. The device's settings can't be changed.",
  ],
  [BleError.create('PERIPHERAL_NOT_FOUND', 'SN 1'), 'Connection failed, Bluetooth device not found'],
  [BleError.create('BLE_NOT_ENABLED'), 'Bluetooth is off'],
  [new Error('oldProtocolResponse'), 'This device model is not supported'],
  [new Error(''), 'Unknown error'],
  ['Device disconnected', 'Unknown error'],
])('shows %s as "%s"', (failure, text) => {
  expect(resolveBleErrorMessage(failure, translate)).toBe(text);
});
