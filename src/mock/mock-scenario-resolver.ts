import { lookup } from '@/domain/lookup';
import type { MockPlatformGateway, MockRuntimeConfig, MockSnRef, MockTarget } from './mock-runtime-config';

export const MOCK_SCENARIOS = [
  'add_device_wifi_happy',
  'add_device_wifi_auth_fail',
  'add_device_lora_with_gateway',
  'add_device_lora_without_gateway',
  'add_device_gateway_dhcp_happy',
  'add_device_gateway_static_happy',
  'add_device_gateway_poll_timeout',
  'add_device_scan_mixed_targets',
  'add_device_ble_off',
] as const;

export type MockScenario = (typeof MOCK_SCENARIOS)[number];

export const DEFAULT_MOCK_SCENARIO: MockScenario = 'add_device_wifi_happy';

const WIFI_DEVICE: MockTarget = {
  key: 'wifi-device',
  kind: 'device',
  network: 'wifi',
  model: 'TD412D',
  snSeed: 0,
  name: 'Mock WiFi Device',
};

const LORA_DEVICE: MockTarget = {
  key: 'lora-device',
  kind: 'device',
  network: 'lora',
  model: 'TD412B',
  snSeed: 0,
  name: 'Mock LoRa Device',
};

const GATEWAY: MockTarget = {
  key: 'gateway',
  kind: 'gateway',
  model: 'PX70',
  snSeed: 0,
  name: 'Mock LoRa Gateway',
};

const generated = (model: string, snSeed: number): MockSnRef => ({ kind: 'generated', model, snSeed });

const PLATFORM_GATEWAYS: MockPlatformGateway[] = [
  { sn: generated('PX70', 90), name: 'Mock Gateway A', deviceCount: 0 },
  { sn: generated('PX70', 91), name: 'Mock Gateway B', deviceCount: 0 },
];

const BASE: MockRuntimeConfig = {
  timing: { scanDelayMs: 300, operationDelayMs: 800, gatewayPollDelayMs: 1000 },
  targets: [WIFI_DEVICE],
  platform: {
    devices: [
      {
        sn: generated('TD412D', 20),
        name: 'Mock Office Display',
        description: 'Default mock WiFi device',
      },
      {
        sn: generated('TD412B', 21),
        name: 'Mock Meeting Room Badge',
        description: 'Default mock LoRa device',
      },
    ],
    gateways: [],
  },
  ble: {
    adapterState: 'poweredOn',
    scanResult: 'success',
    connectResult: 'success',
    readDeviceInfoResult: 'success',
    readGatewayTslResult: 'success',
  },
  wifi: {
    scannedNetworks: [
      { ssid: 'Saved_Office_1', password: 'demo-branch-phrase01', securityMode: 2, rssi: -58 },
      { ssid: 'Saved_Open_3', securityMode: 0, rssi: -64 },
      { ssid: 'Nearby_WiFi_1', securityMode: 2, rssi: -42 },
      { ssid: 'Studio_WiFi_2', securityMode: 2, rssi: -55 },
      { ssid: 'Guest_Open_3', securityMode: 0, rssi: -68 },
      { ssid: 'Test_Open_4', securityMode: 0, rssi: -80 },
    ],
    historyNetworks: [
      { ssid: 'WiFi44 2', password: 'demo-branch-phrase01', securityMode: 7, band: 0, rssi: -58 },
      { ssid: 'Brenmoor Lab 2G', password: 'demo-shop-phrase2', securityMode: 2, band: 0, rssi: -64 },
      { ssid: 'VORQ Guest', securityMode: 0, band: 0, rssi: -64 },
      { ssid: 'Saved Without Band', password: 'trial-wifi-phrase-07', securityMode: 2, rssi: -64 },
    ],
    connectResult: 'success',
  },
  gateway: {
    initialNetwork: { mode: 'dhcp' },
    qelConnectResult: 'successAfterPolls',
    successAfterPolls: 2,
  },
  http: {
    search: 'success',
    createDevice: 'success',
    createGateway: 'success',
    updateProfile: 'success',
    listGateways: 'success',
  },
};

const WITH_PLATFORM_GATEWAYS = { platform: { ...BASE.platform, gateways: PLATFORM_GATEWAYS } };

/** The properties of `BASE` that each scenario replaces. */
const CHANGES: Record<MockScenario, Partial<MockRuntimeConfig>> = {
  add_device_wifi_happy: {},
  add_device_wifi_auth_fail: { wifi: { ...BASE.wifi, connectResult: 'authFail' } },
  add_device_lora_with_gateway: { targets: [LORA_DEVICE], ...WITH_PLATFORM_GATEWAYS },
  add_device_lora_without_gateway: { targets: [LORA_DEVICE] },
  add_device_gateway_dhcp_happy: { targets: [GATEWAY] },
  add_device_gateway_static_happy: {
    targets: [GATEWAY],
    gateway: {
      ...BASE.gateway,
      initialNetwork: {
        mode: 'static',
        ip: '192.168.1.88',
        mask: '255.255.255.0',
        gateway: '192.168.1.1',
        primaryDns: '8.8.8.8',
        secondaryDns: '1.1.1.1',
      },
    },
  },
  add_device_gateway_poll_timeout: {
    targets: [GATEWAY],
    gateway: { ...BASE.gateway, qelConnectResult: 'timeout' },
  },
  add_device_scan_mixed_targets: {
    targets: [WIFI_DEVICE, LORA_DEVICE, GATEWAY],
    ...WITH_PLATFORM_GATEWAYS,
  },
  add_device_ble_off: { ble: { ...BASE.ble, adapterState: 'poweredOff' } },
};

export const MockScenarioResolver = {
  isScenario: (name: unknown): name is MockScenario => MOCK_SCENARIOS.some((scenario) => scenario === name),

  /** Returns a new copy, which the caller may change. An unknown name resolves to `BASE`. */
  resolve: (name: string): MockRuntimeConfig =>
    JSON.parse(JSON.stringify({ ...BASE, ...lookup(CHANGES, name) })),
};
