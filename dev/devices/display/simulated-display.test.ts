import { FLEET_IDENTITIES, type FleetIdentity } from '../fleet-identities';
import type { DeviceLink } from '../simulated-device';
import { SimulatedDisplay } from './simulated-display';

const PASSWORD = '807190';
const SIGNED = 'FC 06 38 30 37 31 39 30';

const toHex = (bytes: number[]) =>
  bytes.map((byte) => byte.toString(16).padStart(2, '0').toUpperCase()).join(' ');
const fromHex = (text: string) => text.split(' ').map((pair) => Number.parseInt(pair, 16));
const zeros = (count: number) => Array(count).fill('00').join(' ');

function createDisplay(kind: FleetIdentity['kind'] = 'wifi') {
  const identity = FLEET_IDENTITIES.find((candidate) => candidate.kind === kind) as FleetIdentity;
  const display = new SimulatedDisplay(identity, { password: PASSWORD });
  const ask = (request: string) => toHex(display.answer(fromHex(request), 'ipso', {} as DeviceLink));
  return { display, ask, before: structuredClone(display.memory) };
}

it.each([
  ['accepts its password', 'FB 38 30 37 31 39 30', 'FB 00'],
  ['refuses another password', 'FB 38 30 37 31 39 31', 'FB 01'],
  ['acknowledges a command', 'C9', 'EF 01 C9'],
  ['rejects an unknown code', '42', 'EF 11 42'],
  ['reports a property once when it is requested twice', 'EF 03 D2 DF D2', 'EF 01 EF DF 01 00 D2 01'],
  ['reports its serial number', 'EF 01 DB', 'EF 01 EF DB 31 05 24 C1 A7 F1 00 01'],
  ['reports its versions', 'EF 01 D9', 'EF 01 EF D9 01 01 01 00 05 00 00 00'],
  ['reports a temperature below zero', 'EF 01 64', 'EF 01 EF 64 00 C9 FF'],
  ['reports flags of one byte', 'EF 01 D0', 'EF 01 EF D0 0E'],
  ['reports each entry of a record', 'EF 01 B8', 'EF 01 EF B8 00 00'],
])('%s', (_, request, answer) => {
  expect(createDisplay().ask(request)).toBe(answer);
});

it('starts a full read with the properties that identify its resource table', () => {
  expect(createDisplay().ask('EE')).toMatch(
    /^FB 00 EF 01 EE DF 01 00 DE 01 DD 06 54 44 34 31 32 41 .*DB 31 05/,
  );
});

it('changes only the written settings', () => {
  const { display, ask, before } = createDisplay();
  const written = ask(`${SIGNED} C3 01 E5 8A 9E E5 85 AC E5 AE A4 ${zeros(23)} C3 A4 02 64 01 C9 FF`);
  expect(written).toBe('FC 00 EF 01 C3 EF 01 C3 EF 01 64');
  expect(display.memory).toEqual({
    ...before,
    wifi_settings: { ...before.wifi_settings, ssid: '办公室', security_mode: 2 },
    low_temp_alarm_settings: { enable: 1, threshold: -5.5 },
  });
});

it.each([
  ['with a wrong password', 'FC 06 31 31 31 31 31 31 D2 00', 'EF 31 FC'],
  ['without a password', 'D2 00', 'EF 31 D2'],
  ['with one value out of range', `${SIGNED} D2 00 63 01 65 0A`, 'EF 51 63'],
  ['that is truncated', `${SIGNED} D2 00 C3 01 41`, 'EF 51 C3'],
  ['to a read-only field', `${SIGNED} D2 00 C3 A5 ${zeros(6)}`, 'EF 51 C3'],
])('changes nothing for a write %s', (_, request, answer) => {
  const { display, ask, before } = createDisplay();
  expect(ask(request)).toBe(answer);
  expect(display.memory).toEqual(before);
});

it('changes one channel and one multicast group of a LoRa display', () => {
  const { display, ask, before } = createDisplay('lora');
  expect(ask(`${SIGNED} B7 6A 02 00 A0 27 BE 33 31 B7 F9 0D 01 B7 F9 14 04 03 02 01`)).toBe(
    'FC 00 EF 01 B7 EF 01 B7 EF 01 B7',
  );
  const settings = before.lorawan_configuration_settings as Record<string, unknown[]>;
  expect(display.memory.lorawan_configuration_settings).toEqual({
    ...settings,
    channels_settings: [
      settings.channels_settings?.[0],
      { index: 2, enable: 0, frequency: 868.1, data_rate_max: 3, data_rate_min: 1 },
      settings.channels_settings?.[2],
    ],
    multicast_group_settings: { group_1_enable: 1, group_1_devaddr: '01020304', group_1_frequency: 869.525 },
  });
  expect(ask('EF 01 B7')).toContain('B7 6A 02 00 A0 27 BE 33 31');
});
