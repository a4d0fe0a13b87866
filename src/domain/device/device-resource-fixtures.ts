import type { DeviceResource } from './device-resource';

const SAMPLE: DeviceResource = {
  device_id: 'device-1',
  sn: '3105000000010010',
  name: 'Lobby display',
  model: 'TD412D',
  product_id: 'product-1',
  description: 'Next to the reception desk',
  hardware_version: 'v1.0',
  firmware_version: 'v1.2',
  communicate_type: 'wifi',
  status: 'online',
  signal_level: 'good',
  activation_status: 'active',
  online_status: 'online',
  alarm_status: 'normal',
  running_status: 'normal',
  telemetry: { battery: 88, wifi_rssi: -48, wifi_ssid: 'Office', wifi_ipv4: '192.168.1.20' },
  display: {
    status: 'success',
    is_pending: false,
    image_id: 12,
    preview_url: 'https://example.com/displays/12.png',
    preview_thumbnail_url: 'https://example.com/displays/12-small.png',
    refresh_count: 3,
    display_updated_at: 1_735_700_000,
  },
  attributes: {},
  created_at: 1_735_600_000,
  updated_at: 1_735_700_000,
  last_sync_at: 1_735_700_000,
};

/** Overrides of `display` are merged with the sample; every other property is replaced as a whole. */
export function createDeviceResourceFixture(overrides: Partial<DeviceResource> = {}): DeviceResource {
  return { ...SAMPLE, ...overrides, display: { ...SAMPLE.display, ...overrides.display } };
}

const LORA: Partial<DeviceResource> = {
  model: 'TD412B',
  sn: '3106000000010000',
  communicate_type: 'lora',
  gateway_association_status: 'bound',
  gateway_id: 'gateway-1',
  telemetry: { battery: 88, lora_rssi: -82, lora_snr: 4 },
  attributes: { lora_freqband: 'EU868' },
};

export const deviceDisplayStatusFixtures = {
  wifiOnline: createDeviceResourceFixture(),
  wifiRevoked: createDeviceResourceFixture({
    status: 'revoked',
    activation_status: 'revoked',
    online_status: 'offline',
    last_offline_at: 1_735_650_000,
  }),
  loraBoundOnline: createDeviceResourceFixture(LORA),
  loraUnbound: createDeviceResourceFixture({
    ...LORA,
    status: 'unbound',
    gateway_association_status: 'unbound',
    gateway_id: undefined,
  }),
  loraGatewayRevoked: createDeviceResourceFixture({
    ...LORA,
    status: 'gateway_revoked',
    gateway_association_status: 'gateway_revoked',
    last_offline_at: 1_735_650_000,
  }),
  displayPending: createDeviceResourceFixture({
    display: {
      status: 'pending',
      is_pending: true,
      pending_preview_url: 'https://example.com/displays/13.png',
      pending_preview_thumbnail_url: 'https://example.com/displays/13-small.png',
    },
  }),
  displayFailed: createDeviceResourceFixture({
    display: {
      status: 'failed',
      error_message: 'display.refresh_failed',
      pending_preview_url: 'https://example.com/displays/13.png',
      pending_preview_thumbnail_url: 'https://example.com/displays/13-small.png',
    },
  }),
} satisfies Record<string, DeviceResource>;
