import { DataCodecManager } from './device-data-codec-manager';
import { IPSODataCodec } from './ipso-data-codec';
import { IPSOService } from './ipso-service';
import { fromHex, identity, LORA_SN, toHex, WIFI_SN } from './payload.fixture';

const codec = new IPSODataCodec(IPSOService);

beforeEach(() => {
  IPSOService.reset();
  IPSOService.read(fromHex(identity(WIFI_SN)));
});

test('setInfo encodes writable keys in one chunk and omits the others', async () => {
  const result = await codec.setInfo({ reporting_interval: 600, product_sn: WIFI_SN, constructor: 1 }, []);
  expect(result).toEqual({
    code: 1,
    data: [fromHex('61 58 02 00 00')],
    dataSize: 5,
    info: { reporting_interval: 600 },
  });
});

test.each([
  ['a read-only key', { product_sn: WIFI_SN }, 'NOT_SUPPORT_WRITE'],
  ['a command', { reboot: 1 }, 'NOT_SUPPORT_WRITE'],
  ['a value that is too long', { wifi_settings: { password: 'x'.repeat(33) } }, 'INVALID_DATA'],
  ['null', { device_status: null }, 'INVALID_DATA'],
])('setInfo rejects %s', async (_, info, name) => {
  await expect(codec.setInfo(info, [])).rejects.toMatchObject({ name });
});

test('setInfo returns no chunks for unknown keys and undefined values', async () => {
  const nothing = { code: 1, data: [], dataSize: 0, info: {} };
  await expect(codec.setInfo({ cellular_settings: {}, device_status: undefined }, [])).resolves.toEqual(
    nothing,
  );
  IPSOService.read(fromHex(identity(LORA_SN)));
  await expect(codec.setInfo({ wifi_settings: { ssid: 'a' } }, [])).resolves.toEqual(nothing);
});

test('setInfo completes a partial record from the full settings, or from raw device data without them', async () => {
  const change = { low_temp_alarm_settings: { threshold: 0 } };
  const raw = fromHex('64 01 EB 00');
  const full = { low_temp_alarm_settings: { enable: 0, threshold: 1 } };
  const chunks = async (...args: Parameters<IPSODataCodec['setInfo']>) =>
    (await codec.setInfo(...args)).data.map(toHex);
  expect(await chunks(change, raw)).toEqual(['64 01 00 00']);
  expect(await chunks(change, raw, full)).toEqual(['64 00 00 00']);
});

test('setCodecContext selects the tables of a model, and throws when there are none', () => {
  codec.setCodecContext({ model: 'TD412E', tslVersion: 'V1.0' });
  expect(IPSOService.getAbilities()).toHaveProperty('lorawan_configuration_settings');
  expect(() => codec.setCodecContext({ model: 'TD412A', tslVersion: 'V2.0' })).toThrow(
    expect.objectContaining({ name: 'DEVICE_RESOURCE_NOT_SUPPORTED' }),
  );
});

test('DataCodecManager contains only the IPSO codec', () => {
  expect(DataCodecManager.get('ipso')).toBeInstanceOf(IPSODataCodec);
  expect(DataCodecManager.get('json')).toBeUndefined();
});
