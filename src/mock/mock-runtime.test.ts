import { BleEvent } from '@/ble/ble-event';
import { run } from '@/ble/ble-stack.fixture';
import { Logger } from '@/core/log/logger';
import type { BleActionApi } from '@/device-ops/actions/ble-action-api';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { GATEWAY_ENDPOINTS } from '@/domain/endpoints/gateway-endpoints';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { getDeviceSnNetworkType } from '@/domain/model/network-type';
import { isGatewaySn } from '@/domain/model/resolve-model';
import { initializeMockRuntime } from './initialize-mock-runtime';
import { MockBleManager } from './mock-ble-manager';
import { MockConfigService } from './mock-config-service';
import { MockDataStore } from './mock-data-store';
import { MockDeviceManager } from './mock-device-manager';
import { MockGatewayManager } from './mock-gateway-manager';
import { MockHttpRouter } from './mock-http-router';
import type { MockScenario } from './mock-scenario-resolver';

jest.useFakeTimers();

const request = (method: string, path: string, body?: unknown) =>
  MockHttpRouter.handle({ method, path, body })?.body as Record<string, unknown>;

function play(scenario: MockScenario) {
  initializeMockRuntime();
  MockConfigService.setConfig({ scenario });
  return new MockDeviceManager();
}

async function addGateway(id: string, sn: string) {
  const gateways = new MockGatewayManager({} as BleActionApi, Logger);
  const { network_info } = await gateways.read(id);
  const { activation_token } = request('POST', GATEWAY_ENDPOINTS.create, { sn, name: 'New' });
  await gateways.write({ qel_info: { auth_token: String(activation_token) } });
  const polls = [await gateways.read(), await gateways.read(), await gateways.read()];
  return { wan: network_info?.wan_ip, polls: polls.map(({ qel_info }) => qel_info?.connect_status) };
}

async function addDevice(manager: MockDeviceManager, id: string, sn: string, steps: string[]) {
  const { tslInfo } = await manager.read(id);
  const isWifi = getDeviceSnNetworkType(String(tslInfo.product_sn)) === 'wifi';
  if (isWifi) {
    steps.push('join');
    await manager.reloadWiFi();
  }
  const [gateway] = request('GET', GATEWAY_ENDPOINTS.list()).data as GatewayResource[];
  const gateway_sn = isWifi ? undefined : gateway?.sn;
  const { device_id } = request('POST', DEVICE_ENDPOINTS.create, { sn, gateway_sn });
  await manager.reloadMqtt();
  await jest.advanceTimersByTimeAsync(2000);
  const { wifiStatus, mqttStatus } = MockDataStore.getDevice(id) ?? {};
  return {
    status: [wifiStatus?.connectStatus, mqttStatus?.connectStatus],
    binding: request('GET', DEVICE_ENDPOINTS.detail(String(device_id))).gateway_association_status,
    boundDevices: gateway && request('GET', GATEWAY_ENDPOINTS.detail(gateway.gateway_id)).device_count,
  };
}

/** Adds each step to `steps`, so that a test can check which step failed. */
async function addFirstTarget(scenario: MockScenario, steps: string[] = []) {
  const manager = play(scenario);
  const ble = manager.mockBleManager;
  await ble.init();
  steps.push('scan');
  await ble.scan([], 2);
  const { id = '', sn = '' } = ble.getAllScannedPeripherals()[0] ?? {};
  steps.push('connect');
  await ble.connect(id);
  return isGatewaySn(sn) ? addGateway(id, sn) : addDevice(manager, id, sn, steps);
}

describe('adding the first target that a scan finds', () => {
  it.each<[MockScenario, object]>([
    ['add_device_wifi_happy', { status: [2, 2], binding: undefined }],
    ['add_device_lora_with_gateway', { binding: 'bound', boundDevices: 1 }],
    ['add_device_lora_without_gateway', { binding: 'unbound', boundDevices: undefined }],
    ['add_device_gateway_dhcp_happy', { wan: undefined, polls: [1, 2, 2] }],
    ['add_device_gateway_static_happy', { wan: '192.168.1.88', polls: [1, 2, 2] }],
    ['add_device_gateway_poll_timeout', { polls: [1, 1, 1] }],
    ['add_device_scan_mixed_targets', { status: [2, 2], boundDevices: 0 }],
  ])('reaches the expected state in %s', async (scenario, end) => {
    await expect(run(addFirstTarget(scenario))).resolves.toMatchObject(end);
  });

  it.each<[MockScenario, string, object]>([
    ['add_device_wifi_auth_fail', 'join', { name: 'UNKNOWN_ERROR', cause: 'WiFi authentication failed' }],
    ['add_device_ble_off', 'scan', { name: 'BLE_NOT_ENABLED' }],
  ])('fails in %s at the step "%s"', async (scenario, step, failure) => {
    const steps: string[] = [];
    await expect(run(addFirstTarget(scenario, steps))).rejects.toMatchObject(failure);
    expect(steps.at(-1)).toBe(step);
  });
});

it('reports the end of each scan once, and keeps a scan running when the stopped one before it resolves', async () => {
  play('add_device_scan_mixed_targets');
  const ble = new MockBleManager();
  await run(ble.init());
  const heard: unknown[] = [];
  ble.on(BleEvent.discover, ({ name }) => heard.push(name));
  ble.on(BleEvent.stopScan, () => heard.push('stopped'));
  const first = ble.scan([], 10);
  await ble.stopScan();
  await jest.advanceTimersByTimeAsync(5000);
  const second = ble.scan([], 10);
  expect(heard).toEqual(['Mock WiFi Device', 'stopped', 'Mock WiFi Device']);
  await jest.advanceTimersByTimeAsync(5000);
  await first;
  expect(ble.isScanning).toBe(true);
  await run(second);
  expect(heard.slice(3)).toEqual(['Mock LoRa Device', 'Mock LoRa Gateway', 'stopped']);
  expect(ble.isScanning).toBe(false);

  const third = ble.scan();
  MockConfigService.setConfig({});
  expect([ble.isScanning, ble.getAllPeripherals()]).toEqual([false, []]);
  await run(third);
  expect(heard.at(-1)).toBe('Mock WiFi Device');
  ble.destroy();
});

it('sends firmware packet by packet, and rejects when the upgrade is cancelled', async () => {
  const manager = play('add_device_wifi_happy');
  const firmwareData = new Array(50).fill(0);
  const onProgress = jest.fn();
  await run(manager.upgradeDevice({ firmwareData, onProgress, targetVersion: 'v2.0' }));
  expect(onProgress.mock.calls).toEqual([
    [20, 50],
    [40, 50],
    [50, 50],
  ]);
  expect(MockDataStore.getDevice(manager.getCurrentPeripheralId())?.firmwareVersion).toBe('v2.0');
  const controller = new AbortController();
  const cancelled = manager.upgradeDevice({ firmwareData, signal: controller.signal });
  controller.abort();
  await expect(run(cancelled)).rejects.toThrow('Transfer cancelled');
});

describe('the simulated server', () => {
  const OFFICE = 'Mock Office Display';
  const BADGE = 'Mock Meeting Room Badge';
  const like = (field: string, value: unknown) => ({ field, operator: 'like', value });

  it.each([
    ['no conditions', {}, [OFFICE, BADGE]],
    [
      'a serial number surrounded by spaces',
      { conditions: [{ field: 'sn', value: ' 3105000000200010 ' }] },
      [OFFICE],
    ],
    [
      'conditions that must all match',
      { conditions: [like('name', 'mock'), like('name', 'badge ')] },
      [BADGE],
    ],
    [
      'conditions of which one must match',
      { logic: 'or', conditions: [like('name', 'office'), like('name', 'badge')] },
      [OFFICE, BADGE],
    ],
    [
      'a string where the operator expects an array',
      { conditions: [{ field: 'name', operator: 'in', value: OFFICE }] },
      [],
    ],
    ['the second page', { pagination: { page: '2', limit: '1' } }, [BADGE]],
  ])('searches with %s', (_, body, names) => {
    play('add_device_wifi_happy');
    const { data } = request('post', `${DEVICE_ENDPOINTS.search}/`, body) as { data: { name: string }[] };
    expect(data.map(({ name }) => name)).toEqual(names);
  });

  it('handles unknown ids, requests that are not simulated and a missing serial number', () => {
    play('add_device_wifi_happy');
    const answer = (method: string, path: string) => MockHttpRouter.handle({ method, path });
    expect(answer('GET', '/gateways/available')).toMatchObject({ status: 404 });
    expect(answer('PUT', '/devices/none')).toEqual({ status: 200, body: {} });
    expect(answer('DELETE', '/devices/batch')).toBeNull();
    expect(() => answer('POST', '/devices')).toThrow('Mock device SN is required');
  });
});
