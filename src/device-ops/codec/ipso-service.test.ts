import { IPSOServiceResourceLoader } from '../resources/service-resource-loader';
import { IpsoCodecError } from './ipso-codec-error';
import { IpsoService } from './ipso-service';
import { FULL_READ_ACCEPTED, fromHex, identity, LORA_SN, textField, toHex, WIFI_SN } from './payload.fixture';

let codec: IpsoService;
const read = (text: string) => codec.read(fromHex(text));
const write = (...args: Parameters<IpsoService['write']>) => toHex(codec.write(...args));
const failureOf = (work: () => unknown) => {
  try {
    work();
  } catch (error) {
    return error instanceof IpsoCodecError ? error.failure : error;
  }
  return undefined;
};

beforeEach(() => {
  codec = new IpsoService((wanted) => IPSOServiceResourceLoader.load(wanted));
});

describe('the connected device determines the resource table', () => {
  test('already within the reply that identifies it', () => {
    const reply = read(`${FULL_READ_ACCEPTED} ${identity(LORA_SN)} B7 CD 04 B7 07 78 56 34 12`);
    expect(reply).toEqual({
      check_password_reply: { result: 0 },
      ans: [{ length: 1, res: 0, id: 'request_query_all_configurations' }],
      tsl_version: 'v1.0',
      product_sn: LORA_SN,
      lorawan_configuration_settings: { frequency_band: 4, devaddr: '12345678' },
    });
    expect(failureOf(() => write({ wifi_scan: 1 }))).toBe('encode');
    read(identity(WIFI_SN));
    expect(write({ wifi_scan: 1 })).toBe('C5');
  });

  test('until a reset', () => {
    read(identity(LORA_SN));
    codec.reset();
    expect(write({ wifi_scan: 1 })).toBe('C5');
  });

  test('an unknown TSL version is a "resource" failure, also when only common objects follow', () => {
    expect(failureOf(() => read(`${identity(WIFI_SN, '02 00')} D2 01`))).toBe('resource');
    expect(failureOf(() => read(`${identity(WIFI_SN, '02 00')} 02 EB 00`))).toBe('resource');
  });

  test('a damaged reply does not change the table', () => {
    read(identity(WIFI_SN));
    expect(failureOf(() => read(`${identity(LORA_SN)} C3 01 41`))).toBe('decode');
    expect(write({ wifi_scan: 1 })).toBe('C5');
  });
});

test('objects of the same record in one reply are merged', () => {
  expect(read(`C3 01 ${textField('office', 32)} C3 A4 02`)).toEqual({
    wifi_settings: { ssid: 'office', security_mode: 2 },
  });
  expect(read('EF 01 CA EF 51 C6').ans).toEqual([
    { length: 1, res: 0, id: 'reboot' },
    { length: 1, res: 5, id: 'mqtt_reload' },
  ]);
});

describe('scanned networks', () => {
  const network = (ssid: string, rssi = '3C') => `00 02 ${rssi} ${ssid} 0A 0B 0C 0D 0E 0F`;
  const decoded = (ssid: string, rssi = -60) => ({
    band: 0,
    security_mode: 2,
    rssi,
    ssid,
    bssid: '0a0b0c0d0e0f',
  });

  test('reads a short list at the end of the payload, also with names that are not valid UTF-8', () => {
    const foreign = `B0 EC${' 00'.repeat(30)}`;
    expect(read(`C2 49 ${network(textField('办公室', 32))} ${network(foreign, '00')}`)).toEqual({
      wifi_status: { scanned_wifi: [decoded('办公室'), decoded('\ufffd\ufffd', 0)] },
    });
  });

  test('reads the objects after a full list of 64 networks', () => {
    const reply = read(`C2 49 ${`${network(textField('a', 32))} `.repeat(64)} C2 48 00`);
    expect(reply).toMatchObject({ wifi_status: { scan_result: 0 } });
    expect((reply.wifi_status as { scanned_wifi: unknown[] }).scanned_wifi).toHaveLength(64);
  });

  test('fails for a reply that is truncated within a network, and reads the next reply correctly', () => {
    const whole = `C2 49 ${network(textField('a', 32))}`;
    expect(failureOf(() => read(`${whole} 00 02 3C 41`))).toBe('decode');
    expect(read(whole)).toEqual({ wifi_status: { scanned_wifi: [decoded('a')] } });
  });
});

test.each([
  ['FB 01', { check_password_reply: { result: 1 } }],
  ['FD 00', { check_password_reply_new: { result: 0, success: {} } }],
  ['FD 01 10 27 00 00', { check_password_reply_new: { result: 1, timeout: { value: 10000 } } }],
  ['DD 06 54 44 34 31 32 41', { product_model: { length: 6, value: 'TD412A' } }],
  ['D9 01 02 01 02 03 00 00 00', { version: { hardware_version: 'v1.2', firmware_version: 'v1.2.3' } }],
  ['D0 05', { log_level: { debug: 1, info: 0, warn: 1, error: 0, reserved: 0 } }],
  ['03 FF', { alarm_event: { low_battery_1: 1, low_battery_2: 1, low_temperature: 1, high_temperature: 1 } }],
  ['C2 47 00', { wifi_status: { rssi: 0 } }],
  ['02 C9 FF', { temperature: -5.5 }],
  ['02 EB 00', { temperature: 23.5 }],
  ['61 FF FF FF FF', { reporting_interval: 4294967295 }],
])('%s is read as %j', (bytes, expected) => {
  expect(read(bytes)).toStrictEqual(expected);
});

test('reads the bit fields, channels and multicast groups of a LoRa device', () => {
  read(identity(LORA_SN));
  expect(
    read('03 31 B7 6A 01 01 A0 27 BE 33 50 B7 6A 02 00 00 00 00 00 00 B7 F9 0D 01 B7 4B E8 03 00 00'),
  ).toEqual({
    alarm_event: {
      low_battery_1: 1,
      low_battery_2: 0,
      reserved_1: 0,
      low_temperature: 1,
      high_temperature: 1,
      reserved_2: 0,
    },
    lorawan_configuration_settings: {
      channels_settings: [
        { index: 1, enable: 1, frequency: 868.1, data_rate_max: 5, data_rate_min: 0 },
        { index: 2, enable: 0, frequency: 0, data_rate_max: 0, data_rate_min: 0 },
      ],
      multicast_group_settings: { group_1_enable: 1 },
      rx1_open_delay: 1,
    },
  });
});

test.each([
  [{ reboot: 1 }, 'CA'],
  [{ request_query_all_configurations: 1 }, 'EE'],
  [{ request_check_password: { password: '807190' } }, 'FB 38 30 37 31 39 30'],
  [{ request_check_password_new: { len: 6, password: '807190' } }, 'FD 06 38 30 37 31 39 30'],
  [{ req: ['product_sn', 'wifi_status.scan_result', 'wifi_status.scanned_wifi'] }, 'EF 03 DB C2 C2'],
  [{ log_level: { debug: 1, info: 1, warn: 1, error: 1, reserved: 0 } }, 'D0 0F'],
  [{ device_status: 0 }, 'D2 00'],
  [{ high_temp_alarm_settings: { enable: 1, threshold: 23.5 } }, '65 01 EB 00'],
  [{ wifi_settings: { ssid: '办公室', mac: '00' } }, `C3 01 ${textField('办公室', 32)}`],
  [
    { wifi_settings: { security_mode: 0, password: '', ssid: undefined } },
    `C3 22 ${textField('', 32)} C3 A4 00`,
  ],
  [{ reboot: 1, request_check_password: { password: '807190' } }, 'FB 38 30 37 31 39 30 CA'],
])('%j is sent as %s', (request, expected) => {
  expect(write(request)).toBe(expected);
});

test('decoded LoRaWAN settings are encoded to the same bytes', () => {
  read(identity(LORA_SN));
  const bytes =
    'B7 07 78 56 34 12 B7 6A 01 01 A0 27 BE 33 50 B7 6A 02 00 E0 34 C1 33 50 B7 BB A0 27 BE 33 B7 F9 3A 01';
  expect(write(read(bytes))).toBe(bytes);
});

describe('a partially written record', () => {
  const settings = { low_temp_alarm_settings: { enable: 1, threshold: -5 }, device_status: 1 };

  test('is completed from the current settings, without writing any other setting', () => {
    expect(write({ low_temp_alarm_settings: { threshold: -5.5 } }, settings)).toBe('64 01 C9 FF');
  });

  test('is refused when the current settings lack the missing fields', () => {
    expect(
      failureOf(() => write({ low_temp_alarm_settings: { threshold: -5.5 } }, { device_status: 1 })),
    ).toBe('encode');
  });
});

test.each([
  ['a text longer than its field', { wifi_settings: { password: 'x'.repeat(33) } }],
  ['a text that is too long only in UTF-8 bytes', { wifi_settings: { ssid: '办'.repeat(11) } }],
  ['a device password of seven digits', { request_check_password: { password: '8071901' } }],
  ['a number that does not fit its byte', { wifi_settings: { security_mode: 300 } }],
  [
    'a number that does not fit its bits',
    { log_level: { debug: 2, info: 0, warn: 0, error: 0, reserved: 0 } },
  ],
  ['a negative number for an unsigned field', { reporting_interval: -1 }],
  ['a fraction for an integer field', { reporting_interval: 1.5 }],
  ['a text for a numeric field', { reporting_interval: '600' }],
  ['null', { device_status: null }],
  ['a command with the value 0', { reboot: 0 }],
  ['a record without writable fields', { wifi_settings: { mac: '0a0b0c0d0e0f' } }],
  ['an unknown id', { cellular_settings: {} }],
  ['a read-only id', { product_sn: '00' }],
  ['an empty query', { req: [] }],
  ['a query for sixteen resources', { req: Array(16).fill('product_sn') }],
  ['a query for an unknown id', { req: ['constructor'] }],
])('%s is refused, without its value in the message', (_, request) => {
  expect(failureOf(() => write(request))).toBe('encode');
  expect(() => write(request)).not.toThrow(/x{33}|8071901/);
});

test('getAbilities combines the reported and the sent object of a resource', () => {
  expect(codec.getAbilities()).toMatchObject({
    ble_settings: { type: 'property', access: 'rw' },
    reporting_interval: { type: 'property', access: 'rw' },
    product_sn: { type: 'property', access: 'read' },
    reboot: { type: 'service', access: 'write' },
  });
});
