import { FLEET_IDENTITIES } from '@dev/devices/fleet-identities';
import type { BlePeripheral } from '@/ble/ble-peripheral';
import { resolveAddDeviceTarget } from './add-device-target';
import { parseAddDeviceQrUrl } from './parse-add-device-qr-url';
import { checkAddTargetAdmission } from './use-add-target-admission';

const mockPost = jest.fn();
jest.mock('@/shell/services/services', () => ({
  httpClient: { post: (...request: unknown[]) => mockPost(...request) },
}));

test.each([
  ['HTTPS://any.example/x?a=1&sn=%2031a+&sn=2#y', '31a'],
  ['310524C1A7F10001', 'invalidUrl'],
  ['ftp://qel.example?sn=31', 'invalidUrl'],
  ['https://qel.example?SN=31', 'missingSn'],
  ['https://qel.example?sn=%20', 'missingSn'],
])('parseAddDeviceQrUrl("%s") returns %s', (text, expected) => {
  const result = parseAddDeviceQrUrl(text);
  expect(result.ok ? result.sn : result.reason).toBe(expected);
  expect(result.rawQrUrl).toBe(text);
});

const scanned = (sn: string) =>
  resolveAddDeviceTarget({ source: 'qr', qr: { sn, rawQrUrl: `https://qel.example?sn=${sn}` } });

test('recognizes type and model by the serial number, in upper or lower case', () => {
  const types = { wifi: 'wifiDevice', lora: 'loraDevice', gateway: 'gateway', cellular: 'unknown' };
  for (const { sn, kind, model } of FLEET_IDENTITIES) {
    const target = scanned(sn.toLowerCase());
    expect(target).toMatchObject({ sn, targetType: types[kind] });
    expect(target.model).toBe(kind === 'cellular' ? undefined : model);
  }
  const nameless = { id: 'D4', name: 'N/A' } as BlePeripheral;
  expect(resolveAddDeviceTarget({ source: 'ble', peripheral: nameless })).toEqual({
    source: 'ble',
    sn: '',
    targetType: 'unknown',
    peripheralId: 'D4',
  });
});

const [wifi, lora, gateway] = ['wifi', 'lora', 'gateway'].map(
  (kind) => FLEET_IDENTITIES.find((identity) => identity.kind === kind)?.sn ?? '',
) as [string, string, string];

test.each([
  ['a device that is not registered can be added', wifi, [], { type: 'continue' }],
  [
    'a device can be added when the server returns another serial number',
    wifi,
    [{ sn: 'ANOTHER', device_id: '7' }],
    { type: 'continue' },
  ],
  [
    'a registered device is reported as existing',
    wifi.toLowerCase(),
    [{ sn: wifi, device_id: '7', status: 'online' }],
    { type: 'existing', kind: 'device', id: '7' },
  ],
  [
    'a WiFi device that was never activated can be added',
    wifi,
    [{ sn: wifi, device_id: '7', status: 'inactive' }],
    { type: 'continue' },
  ],
  [
    'a LoRa device that was never activated is reported as existing, because it needs no token',
    lora,
    [{ sn: lora, device_id: '7', status: 'inactive' }],
    { type: 'existing', kind: 'device', id: '7' },
  ],
  [
    'a gateway that was never activated can be added',
    gateway,
    [{ sn: gateway, gateway_id: '3', activation_status: 'inactive' }],
    { type: 'continue' },
  ],
  [
    'a device with a revoked gateway is reported as existing',
    wifi,
    [{ sn: wifi, device_id: '7', status: 'gateway_revoked' }],
    { type: 'existing', kind: 'device', id: '7' },
  ],
  [
    'a revoked device needs a confirmation',
    wifi,
    [{ sn: wifi, device_id: '7', status: 'revoked' }],
    { type: 'confirm-readd', kind: 'device', id: '7' },
  ],
  [
    'a revoked device can be added if the user has already confirmed this',
    wifi,
    [{ sn: wifi, device_id: 'again', status: 'revoked' }],
    { type: 'continue' },
  ],
  [
    'a registered gateway is reported as existing, even if its id equals reAddDeviceId',
    gateway,
    [{ sn: gateway, gateway_id: 'again', status: 'offline' }],
    { type: 'existing', kind: 'gateway', id: 'again' },
  ],
  [
    'a revoked gateway needs a confirmation',
    gateway,
    [{ sn: gateway, gateway_id: '3', activation_status: 'revoked' }],
    { type: 'confirm-readd', kind: 'gateway', id: '3' },
  ],
])('%s', async (_, sn, data, decision) => {
  mockPost.mockResolvedValue({ data: { data } });
  const options = { reAddDeviceId: 'again', resumesSetup: true };
  await expect(checkAddTargetAdmission(scanned(sn), options)).resolves.toEqual(decision);
  expect(mockPost).toHaveBeenCalledWith(sn === gateway ? '/gateways/search' : '/devices/search', {
    conditions: [{ field: 'sn', operator: 'eq', value: sn.toUpperCase() }],
    pagination: { page: 1, limit: 1 },
  });
});

test('a target can be added when the check fails, and is not checked without a serial number', async () => {
  mockPost.mockRejectedValue({ statusCode: 500, message: 'down' });
  await expect(checkAddTargetAdmission(scanned(wifi))).resolves.toEqual({ type: 'continue' });
  mockPost.mockClear();
  await checkAddTargetAdmission({ source: 'ble', sn: '', targetType: 'unknown' });
  expect(mockPost).not.toHaveBeenCalled();
});
