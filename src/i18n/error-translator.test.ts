import { backendErrorMapping } from './backend-error-mapping';
import { createErrorTranslator } from './error-translator';
import { changeLanguage, i18n } from './i18n';

const { translate } = createErrorTranslator();

afterEach(() => changeLanguage('en-US'));

test.each([
  ['device.not_found', undefined, 'Device not found'],
  ['device.not_found', 'given', 'Device not found'],
  ['Network Error', undefined, 'Network error, please try again later'],
  ['ota.firmware_file_missing', undefined, 'The uploaded firmware file is missing'],
  ['error.somethingWrong', 'given', 'Sorry, something went wrong.'],
  ['error.noSuchKey', 'given', 'given'],
  ['error.noSuchKey', undefined, 'error.noSuchKey'],
  ['common.buttons.save', undefined, 'common.buttons.save'],
  ['DEVICE.NOT_FOUND', undefined, 'DEVICE.NOT_FOUND'],
  ['constructor', undefined, 'constructor'],
  ['Battery: 5%. Retry.', '', ''],
  ['', undefined, 'Unknown error'],
  [undefined, '', ''],
  [{ code: 1 }, 7, 'Unknown error'],
])('code %j with the fallback %j returns %j', (code, fallback, text) => {
  expect(translate(code, fallback)).toBe(text);
});

test('an existing translator uses the new language after a change', () => {
  changeLanguage('zh-CN');
  expect(translate('device.not_found')).toBe('未找到设备');
});

test('every mapped code has a text', () => {
  expect(Object.values(backendErrorMapping).filter((key) => !i18n.exists(key))).toEqual([]);
});
