import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import type { ScannedWifiItem } from '@/domain/device/device-info';
import type { DeviceResource } from '@/domain/device/device-resource';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { createDeviceResource, type NewDevice } from './create-device-resource';
import type { MockDevice } from './generate-mock-device';
import type { MockPeripheral } from './generate-mock-peripheral';
import { createGatewayDetailResource, createGatewayResource } from './mock-gateway-records';
import { randomInteger } from './mock-random';
import type { MockNetwork, MockRuntimeConfig } from './mock-runtime-config';
import { buildMockWorld, type MockWorld, toScannedWifi } from './mock-world';

const normalizeSn = (sn: string): string => sn.trim().toUpperCase();
const nowInSeconds = (): number => Math.floor(Date.now() / 1000);

/** Replaces the record instead of changing it, so that references to the old record stay unchanged. */
function patchRecord<Item extends object>(
  records: Map<string, Item>,
  isWanted: (record: Item, key: string) => boolean,
  patch: Partial<Item>,
): Item | undefined {
  const [key, record] = [...records].find(([id, candidate]) => isWanted(candidate, id)) ?? [];
  if (key === undefined || !record) return undefined;
  const patched = { ...record, ...patch };
  records.set(key, patched);
  return patched;
}

/** Data of the simulation: devices near the phone for the mock managers, server records for the mock router. */
export class MockDataStoreImpl {
  private static instance?: MockDataStoreImpl;

  static getInstance(): MockDataStoreImpl {
    MockDataStoreImpl.instance ??= new MockDataStoreImpl();
    return MockDataStoreImpl.instance;
  }

  private runtimeConfig?: MockRuntimeConfig;
  private world?: MockWorld;

  reset(runtimeConfig: MockRuntimeConfig): void {
    this.runtimeConfig = runtimeConfig;
    this.world = undefined;
  }

  init(): MockWorld {
    this.world = buildMockWorld(this.requireRuntimeConfig());
    return this.world;
  }

  ensureInitialized(): MockWorld {
    return this.world ?? this.init();
  }

  requireRuntimeConfig(): MockRuntimeConfig {
    if (!this.runtimeConfig) throw new Error('MockDataStore runtime config is not initialized');
    return this.runtimeConfig;
  }

  // Near the phone

  getPeripherals(): MockPeripheral[] {
    return [...this.ensureInitialized().peripherals.values()];
  }

  getPeripheral(id: string): MockPeripheral | undefined {
    return this.ensureInitialized().peripherals.get(id);
  }

  getPeripheralBySn(sn: string): MockPeripheral | undefined {
    return this.getPeripherals().find((peripheral) => peripheral.sn === normalizeSn(sn));
  }

  getFirstGatewayPeripheral(): MockPeripheral | undefined {
    const { gatewayTslInfos } = this.ensureInitialized();
    return this.getPeripherals().find(({ id }) => gatewayTslInfos.has(id));
  }

  updatePeripheralConnection(id: string, connected: boolean): void {
    const patch = { connected, connectedTime: connected ? Date.now() : null };
    patchRecord(this.ensureInitialized().peripherals, (_, key) => key === id, patch);
  }

  getDevice(peripheralId: string): MockDevice | undefined {
    return this.ensureInitialized().devices.get(peripheralId);
  }

  getDeviceBySn(sn: string): MockDevice | undefined {
    return [...this.ensureInitialized().devices.values()].find((device) => device.sn === normalizeSn(sn));
  }

  updateDevice(peripheralId: string, patch: Partial<MockDevice>): MockDevice | undefined {
    return patchRecord(this.ensureInitialized().devices, (_, id) => id === peripheralId, patch);
  }

  updateDeviceBySn(sn: string, patch: Partial<MockDevice>): MockDevice | undefined {
    return patchRecord(this.ensureInitialized().devices, (device) => device.sn === normalizeSn(sn), patch);
  }

  updateWiFiStatus(peripheralId: string, ssid: string, connected: boolean): void {
    const ipv4 = `192.168.1.${randomInteger(1, 254)}`;
    this.patchWifiStatus(
      peripheralId,
      connected
        ? { connectStatus: 2, ssid, ipv4, rssi: -55 }
        : { connectStatus: 0, ssid: '', ipv4: '', rssi: 0 },
    );
  }

  simulateWiFiConnected(peripheralId: string): void {
    this.patchWifiStatus(peripheralId, { connectStatus: 2 });
  }

  simulateServerConnected(peripheralId: string): void {
    const device = this.getDevice(peripheralId);
    this.updateDevice(peripheralId, {
      mqttStatus: { ...device?.mqttStatus, connectStatus: 2 },
      httpStatus: { ...device?.httpStatus, activateStatus: 2 },
    });
  }

  private patchWifiStatus(peripheralId: string, patch: MockDevice['wifiStatus']): void {
    const wifiStatus = this.getDevice(peripheralId)?.wifiStatus;
    if (wifiStatus) this.updateDevice(peripheralId, { wifiStatus: { ipv6: '', ...wifiStatus, ...patch } });
  }

  getWiFiList(peripheralId: string): ScannedWifiItem[] {
    const known = this.ensureInitialized().wifiLists.get(peripheralId);
    return known ?? toScannedWifi(this.requireRuntimeConfig().wifi.scannedNetworks);
  }

  getWifiHistoryNetworks(): MockNetwork[] {
    return this.requireRuntimeConfig().wifi.historyNetworks.map((network) => ({ ...network }));
  }

  /** Counts the reads since the gateway received its token: from `successAfterPolls` on, it is connected. */
  getGatewayTslInfo(peripheralId?: string): GatewayTslInfo | undefined {
    const { gatewayTslInfos, gatewayPollCounts } = this.ensureInitialized();
    const { qelConnectResult, successAfterPolls } = this.requireRuntimeConfig().gateway;
    const id = this.resolveGatewayPeripheralId(peripheralId);
    const info = id === undefined ? undefined : gatewayTslInfos.get(id);
    if (id === undefined || !info?.qel_info?.auth_token || qelConnectResult !== 'successAfterPolls')
      return info;
    const count = (gatewayPollCounts.get(id) ?? 0) + 1;
    const connect_status = count >= successAfterPolls ? 2 : 1;
    const polled = { ...info, qel_info: { ...info.qel_info, connect_status } };
    gatewayPollCounts.set(id, count);
    gatewayTslInfos.set(id, polled);
    return polled;
  }

  writeGatewayTslInfo({ network_info, qel_info }: GatewayTslInfo, peripheralId?: string): void {
    const { gatewayTslInfos, gatewayPollCounts } = this.ensureInitialized();
    const id = this.resolveGatewayPeripheralId(peripheralId);
    if (id === undefined) return;
    const info = gatewayTslInfos.get(id);
    const connect_status = qel_info?.auth_token ? 1 : info?.qel_info?.connect_status;
    if (qel_info?.auth_token) gatewayPollCounts.set(id, 0);
    gatewayTslInfos.set(id, {
      ...info,
      ...(network_info && { network_info: { ...info?.network_info, ...network_info } }),
      ...(qel_info && { qel_info: { ...info?.qel_info, ...qel_info, connect_status } }),
    });
  }

  private resolveGatewayPeripheralId(peripheralId = ''): string | undefined {
    const isGateway = this.ensureInitialized().gatewayTslInfos.has(peripheralId);
    return isGateway ? peripheralId : this.getFirstGatewayPeripheral()?.id;
  }

  // On the server

  getPlatformDevices(): DeviceResource[] {
    return [...this.ensureInitialized().platformDevices.values()];
  }

  getPlatformGateways(): GatewayResource[] {
    return [...this.ensureInitialized().platformGateways.values()];
  }

  getPlatformDeviceById(deviceId: string): DeviceResource | undefined {
    return this.getPlatformDevices().find(({ device_id }) => device_id === deviceId);
  }

  getPlatformGatewayById(gatewayId: string): GatewayResource | undefined {
    const gateway = this.getPlatformGateways().find(({ gateway_id }) => gateway_id === gatewayId);
    return gateway && createGatewayDetailResource(gateway);
  }

  searchPlatformDeviceBySn(sn: string): DeviceResource | undefined {
    return this.ensureInitialized().platformDevices.get(normalizeSn(sn));
  }

  searchPlatformGatewayBySn(sn: string): GatewayResource | undefined {
    return this.ensureInitialized().platformGateways.get(normalizeSn(sn));
  }

  createPlatformDevice(input: NewDevice) {
    const { platformDevices, platformGateways } = this.ensureInitialized();
    const device = createDeviceResource(input);
    platformDevices.set(device.sn, device);
    const gateway = input.gatewaySn && this.searchPlatformGatewayBySn(input.gatewaySn);
    if (gateway) {
      const device_count = (gateway.device_count ?? 0) + 1;
      platformGateways.set(gateway.sn, { ...gateway, device_count, updated_at: nowInSeconds() });
    }
    const { device_id, sn, name, model, description } = device;
    return { device_id, sn, name, model, description, token: `mock-device-token-${sn.toLowerCase()}` };
  }

  createPlatformGateway({ sn, name, description }: Omit<NewDevice, 'gatewaySn'>) {
    const gateway = createGatewayResource(sn, name || normalizeSn(sn), 0, description);
    this.ensureInitialized().platformGateways.set(gateway.sn, gateway);
    return { ...gateway, activation_token: `mock-gateway-token-${gateway.sn.toLowerCase()}` };
  }

  updatePlatformDevice(deviceId: string, patch: Partial<DeviceResource>): DeviceResource | undefined {
    return patchRecord(this.ensureInitialized().platformDevices, ({ device_id }) => device_id === deviceId, {
      ...patch,
      updated_at: nowInSeconds(),
    });
  }

  updatePlatformGateway(gatewayId: string, patch: Partial<GatewayResource>): GatewayResource | undefined {
    return patchRecord(
      this.ensureInitialized().platformGateways,
      ({ gateway_id }) => gateway_id === gatewayId,
      { ...patch, updated_at: nowInSeconds() },
    );
  }
}

export const MockDataStore = MockDataStoreImpl.getInstance();
