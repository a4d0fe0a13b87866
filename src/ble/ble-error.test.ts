import { changeLanguage } from '@/i18n/i18n';
import { BLE_ERRORS, BleError } from './ble-error';

afterEach(() => changeLanguage('en-US'));

test('an error message is in the language that was selected when the error was created', () => {
  const english = BleError.create('BLE_NOT_ENABLED');
  changeLanguage('zh-CN');
  expect([english.message, BleError.create('BLE_NOT_ENABLED').message]).toEqual([
    'Bluetooth is off',
    '蓝牙已关闭',
  ]);
  for (const { message } of Object.values(BLE_ERRORS)) expect(message).toMatch(/^\p{Script=Han}/u);
});
