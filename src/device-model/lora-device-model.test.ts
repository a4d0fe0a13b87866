import type { ApiData } from './base-device-model';
import { LoRaDeviceModel } from './lora-device-model';
import { LoRaWANSettingModel } from './lorawan-setting-model';

const fromAPI = (api: ApiData) => LoRaDeviceModel.fromAPI(api);

it.each([
  [{ lora_rssi: -80, lora_snr: 5 }, 'good', '-80 dBm', '5 dB'],
  [{ lora_rssi: -95, lora_snr: -7 }, 'poor', '-95 dBm', '-7 dB'],
  [{}, 'none', '-', '-'],
])('rates the signal %j', (telemetry, level, rssiText, snrText) => {
  const model = fromAPI({ telemetry });
  expect([model.getDeviceSignalLevel(), model.getRssiText(), model.getSnrText()]).toEqual([
    level,
    rssiText,
    snrText,
  ]);
});

it('uses the WiFi signal when the server reports the device as a WiFi device', () => {
  const model = fromAPI({
    communicate_type: 'wifi',
    telemetry: { wifi_rssi: -50, lora_rssi: -120 },
    attributes: { lora_freqband: 'EU868' },
  });
  expect([model.communicateType, model.getDeviceSignalLevel(), model.getFrequencyBand()]).toEqual([
    'wifi',
    'good',
    '-',
  ]);
});

it('allows selecting a gateway only for an unbound device', () => {
  const states = (['bound', 'unbound', 'gateway_revoked'] as const).map((status) => {
    const model = fromAPI({ gateway_association_status: status, gateway_id: 'g' });
    return [model.isGatewayBound(), model.isGatewaySelectable(), model.status];
  });
  expect(states).toEqual([
    [true, false, 'unknown'],
    [false, true, 'unbound'],
    [false, false, 'gateway_revoked'],
  ]);
  expect(fromAPI({ gateway_association_status: 'bound' }).isGatewayBound()).toBe(false);
});

it.each([
  [{ frequency_band: 0 }, 'CN470'],
  [{ frequency_band: 1 }, 'EU868 (server)'],
  [{ frequency_band: 2, AS923_frequency_band_in_use: 1 }, 'AS923-2'],
  [{ frequency_band: 2, AS923_frequency_band_in_use: 7 }, 'AS923'],
  [{ frequency_band: 2 }, 'AS923'],
  [{ mode: 3, join_type: 1 }, 'EU868 (server)'],
])('shows the frequency band of %j', (settings, band) => {
  const model = LoRaDeviceModel.fromTSL({ lorawan_configuration_settings: settings });
  model.attributes = { lora_freqband: 'EU868 (server)' };
  expect(model.getFrequencyBand()).toBe(band);
});

it('drops LoRaWAN settings that the app does not use, such as keys', () => {
  const settings = { mode: 3, join_type: 1, deveui: 'ff', AS923_frequency_band_in_use: 0, version: 4 };
  const model = LoRaDeviceModel.fromTSL({
    lorawan_configuration_settings: { ...settings, appkey: 'secret' },
  });
  expect([model.getDeviceClassText(), model.getJoinTypeText()]).toEqual(['Class C to B', 'OTAA']);
  expect(model.toTSL()).toEqual({ lorawan_configuration_settings: settings });

  const narrowed = LoRaWANSettingModel.fromPlain({ mode: 2, frequency_band: 4, extra: 1 });
  expect(narrowed.toPlain()).toEqual({ mode: 2 });
});
