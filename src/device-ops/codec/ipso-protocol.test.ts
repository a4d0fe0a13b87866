import { createBasicStringifyFunc } from '@/core/log/stringify-func';
import { changeLanguage } from '@/i18n/i18n';
import { IPSOProtocol } from './ipso-protocol';
import { IPSOProtocolError } from './ipso-protocol-error';
import { fromHex, identity, textField, toHex, WIFI_SN } from './payload.fixture';

const protocol = new IPSOProtocol({ getPassword: () => '807190', getPasswordId: () => 'AA:BB' });
const decode = (text: string) => protocol.decodeResponse(fromHex(text));

function failureOf(work: () => unknown): IPSOProtocolError {
  try {
    work();
  } catch (error) {
    if (IPSOProtocolError.isIPSOProtocolError(error)) return error;
    if (IPSOProtocolError.isIotIpsoProtocolError(error)) {
      return IPSOProtocolError.getErrorByIotIpsoProtocolError(error);
    }
  }
  throw new Error('no failure');
}

beforeEach(() => protocol.resetIPSOServiceContext());

test.each([
  ['a wrong password among other failures', 'EF 51 C6 EF 31 FC', 'CHECK_PASSWORD_ERROR', 'Wrong password'],
  ['a refused password check', 'FB 01', 'CHECK_PASSWORD_ERROR', 'Wrong password'],
  ['a refused check in the newer format', 'FD 01 00 00 00 00', 'CHECK_PASSWORD_ERROR', 'Wrong password'],
  ['a refused command', 'EF 01 CA EF 51 C6', 'COMMAND_RESPONSE_ERROR', 'Write params error'],
  ['an unknown result', 'EF F1 C6', 'COMMAND_RESPONSE_ERROR', 'Command Response error'],
  ['a truncated object', 'C3 01 41', 'PARSE_ERROR', 'Parse error'],
  [
    'a TSL version without a table',
    identity(WIFI_SN, '02 00'),
    'DEVICE_RESOURCE_NOT_SUPPORTED',
    'Device resource not supported',
  ],
])('decodeResponse throws the matching error for %s', (_, reply, name, message) => {
  expect(failureOf(() => decode(reply))).toMatchObject({ name, message });
});

test('error messages are in the selected language', () => {
  changeLanguage('zh-CN');
  expect(failureOf(() => decode('FB 01')).message).toBe('设备密码错误');
  expect(failureOf(() => decode('EF 51 C6')).message).toBe('设备不接受设置参数');
  changeLanguage('en-US');
});

test('decodeResponse returns replies whose password result is "accepted" or unknown', () => {
  expect(decode('FB 00 EF 01 EE')).toMatchObject({ check_password_reply: { result: 0 } });
  expect(decode('FB 02')).toEqual({ check_password_reply: { result: 2 } });
});

test('the error details contain the whole reply, but are not logged with the error', () => {
  const error = failureOf(() => decode(`EF 31 FC C3 22 ${textField('secret123', 32)}`));
  expect(error.details).toMatchObject({ wifi_settings: { password: 'secret123' }, passwordId: 'AA:BB' });
  const logged = [error, { error }, [error]].map(createBasicStringifyFunc());
  expect([...logged, error.stack].join()).not.toContain('secret123');
});

test('autoAddCheckPassword adds a password check to the request, unless it has one', () => {
  const request: Record<string, unknown> = { reboot: 1 };
  expect(toHex(protocol.encodeRequest(request, { autoAddCheckPassword: true }))).toBe(
    'FD 06 38 30 37 31 39 30 CA',
  );
  expect(request.request_check_password_new).toEqual({ len: 6, password: '807190' });
  const own = { reboot: 1, request_check_password_new: { len: 1, password: '1' } };
  expect(toHex(protocol.encodeRequest(own, { autoAddCheckPassword: true }))).toBe('FD 01 31 CA');
  expect(toHex(protocol.encodeRequest({ reboot: 1 }))).toBe('CA');
});

test.each([
  ['FB 00 EF 01 EE', true],
  ['FB 00 EF 01 EE DB', true],
  ['FB 00 EF 01', false],
  ['FB 00 EF 11 EE', false],
  ['', false],
])('isIPSOData of "%s" is %s', (bytes, expected) => {
  expect(protocol.isIPSOData(fromHex(bytes))).toBe(expected);
  expect(protocol.isIPSOData(undefined)).toBe(false);
});
