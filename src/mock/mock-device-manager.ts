import { Logger } from '@/core/log/logger';
import { throwIfAborted } from '@/core/timing/cancellation';
import { sleep } from '@/core/timing/sleep';
import { DeviceModel } from '@/device-model/device-model';
import type { DeviceUpgradeOptions } from '@/device-ops/actions/ble-device-upgrade-action';
import type { TransmissionTestResult } from '@/device-ops/actions/ble-transmission-test-action';
import type { WiFiScanResult } from '@/device-ops/actions/ble-wifi-scan-action';
import type { DeviceReadResult } from '@/device-ops/actions/device-read-result';
import type { IPSOResponse } from '@/device-ops/codec/ipso-message';
import type { DeviceManager } from '@/device-ops/device-manager';
import type { DeviceManagerConfig } from '@/device-ops/device-manager-config';
import { DeviceManagerError } from '@/device-ops/device-manager-error';
import type { MockDevice } from './generate-mock-device';
import { MOCK_DEVICE_PASSWORD, MockBleManager } from './mock-ble-manager';
import { MockConfigService } from './mock-config-service';
import { MockDataStore } from './mock-data-store';
import { pauseForOperation } from './pause-for-operation';

type ConfigListener = (config: DeviceManagerConfig) => void;

type Facade = Pick<
  DeviceManager,
  | 'config'
  | 'getMode'
  | 'setConfig'
  | 'subscribeConfig'
  | 'getConfigSnapshot'
  | 'read'
  | 'query'
  | 'write'
  | 'auth'
  | 'reset'
  | 'restart'
  | 'refreshScreen'
  | 'reloadLoRaWAN'
  | 'reloadWiFi'
  | 'reloadMqtt'
  | 'scanWiFi'
  | 'transmissionTest'
  | 'upgradeDevice'
>;

const WIFI_SCAN_MS = 4000;

/** Time from a reload until the device reports the connection. */
const WIFI_CONNECTED_AFTER_MS = 1000;
const SERVER_CONNECTED_AFTER_MS = 2000;

const SERVICE_UUID = '0000fff0-0000-1000-8000-00805f9b34fb';
const WRITE_UUID = '0000fff1-0000-1000-8000-00805f9b34fb';

const logger = Logger.extend('MockDeviceManager');

const fail = (cause: string): never => {
  throw DeviceManagerError.create('UNKNOWN_ERROR', cause);
};

const throwTimeout = (): never => {
  throw DeviceManagerError.create('TIMEOUT');
};

const isUnreadable = () => MockConfigService.getRuntimeConfig().ble.readDeviceInfoResult === 'fail';

function report(device: MockDevice): Pick<DeviceReadResult, 'rawData' | 'tslInfo'> {
  return { rawData: [], tslInfo: DeviceModel.fromDeviceInfo(device).toTSL() };
}

/** Simulates the operations on a nearby device with the devices of the current scenario. */
export class MockDeviceManager implements Facade {
  readonly mockBleManager = new MockBleManager();
  config = this.getDefaultConfig();
  private readonly configListeners = new Set<ConfigListener>();

  getDefaultConfig(): DeviceManagerConfig {
    return {
      mode: 'ble',
      nfc: { maxByteSize: 20 },
      ble: {
        scanSeconds: 10,
        serviceUUID: SERVICE_UUID,
        writeCharacteristicUUID: WRITE_UUID,
        notifyCharacteristicUUID: '0000fff2-0000-1000-8000-00805f9b34fb',
        pinCode: MOCK_DEVICE_PASSWORD,
        mtu: 24,
        maxByteSize: 20,
        fileTransferServiceUUID: SERVICE_UUID,
        fileTransferCharacteristicUUID: WRITE_UUID,
        fileTransferPacketByteSize: 20,
        fileTransferPacketIntervalMs: 20,
      },
      password: MOCK_DEVICE_PASSWORD,
    };
  }

  getMode(): DeviceManagerConfig['mode'] {
    return this.config.mode;
  }

  setConfig(partial: Partial<DeviceManagerConfig>): void {
    this.config = { ...this.config, ...partial };
    for (const listener of [...this.configListeners]) {
      try {
        listener(this.config);
      } catch (error) {
        logger.error('Config listener error:', error);
      }
    }
  }

  subscribeConfig(listener: ConfigListener): () => void {
    this.configListeners.add(listener);
    return () => void this.configListeners.delete(listener);
  }

  getConfigSnapshot(): DeviceManagerConfig {
    return { ...this.config };
  }

  /** Returns the connected device, otherwise the first one of the scenario. */
  getCurrentPeripheralId(): string {
    const connected = this.mockBleManager.getCurrentConnectedPeripheral();
    const current = connected ?? MockDataStore.getPeripherals()[0];
    return current?.id ?? fail('No connected or available device');
  }

  async read(peripheralId = MockDataStore.getPeripherals()[0]?.id): Promise<DeviceReadResult> {
    const startedAt = Date.now();
    await pauseForOperation();
    if (isUnreadable()) throwTimeout();
    const isReadNow = { connected: true, updateTime: Date.now() };
    const device = MockDataStore.updateDevice(peripheralId ?? '', isReadNow) ?? fail('Mock device not found');
    return { ...report(device), readTime: Date.now() - startedAt };
  }

  /** Always returns all properties, regardless of `_keys`. */
  async query(_keys?: readonly string[]): Promise<DeviceReadResult> {
    const startedAt = Date.now();
    await pauseForOperation(0.5);
    if (isUnreadable()) throwTimeout();
    const device = MockDataStore.getDevice(this.getCurrentPeripheralId()) ?? fail('Device not found');
    return { ...report(device), queryTime: Date.now() - startedAt };
  }

  async write(): Promise<number[]> {
    await pauseForOperation();
    return [];
  }

  async auth(password: string): Promise<IPSOResponse> {
    await pauseForOperation(0.5);
    if (password !== this.config.password && password !== MOCK_DEVICE_PASSWORD) {
      throw DeviceManagerError.create('PASSWORD_ERROR');
    }
    return {};
  }

  async reset(): Promise<void> {
    await pauseForOperation();
  }

  async restart(): Promise<void> {
    await pauseForOperation(0.5);
  }

  async refreshScreen(): Promise<void> {
    await pauseForOperation(0.5);
  }

  async reloadLoRaWAN(_peripheralId?: string): Promise<void> {
    await pauseForOperation();
  }

  async reloadWiFi(): Promise<void> {
    await this.joinWiFi();
    const peripheralId = this.getCurrentPeripheralId();
    setTimeout(() => MockDataStore.simulateWiFiConnected(peripheralId), WIFI_CONNECTED_AFTER_MS);
  }

  async reloadMqtt(): Promise<void> {
    await pauseForOperation();
    const peripheralId = this.getCurrentPeripheralId();
    setTimeout(() => MockDataStore.simulateServerConnected(peripheralId), SERVER_CONNECTED_AFTER_MS);
  }

  async scanWiFi(peripheralId = MockDataStore.getPeripherals()[0]?.id): Promise<WiFiScanResult> {
    await sleep(WIFI_SCAN_MS);
    return {
      scanResult: 0,
      scannedWifi: peripheralId === undefined ? [] : MockDataStore.getWiFiList(peripheralId),
    };
  }

  async connectWiFi(peripheralId: string, { ssid }: { ssid: string }): Promise<void> {
    await this.joinWiFi();
    MockDataStore.updateWiFiStatus(peripheralId, ssid, true);
  }

  async disconnectWiFi(peripheralId: string): Promise<void> {
    await pauseForOperation(0.5);
    MockDataStore.updateWiFiStatus(peripheralId, '', false);
  }

  private async joinWiFi(): Promise<void> {
    const { connectResult } = MockConfigService.getRuntimeConfig().wifi;
    await pauseForOperation();
    if (connectResult === 'authFail') fail('WiFi authentication failed');
    if (connectResult === 'timeout') throwTimeout();
  }

  async writeDevice(peripheralId: string, patch: Partial<MockDevice>): Promise<void> {
    await pauseForOperation();
    MockDataStore.updateDevice(peripheralId, { ...patch, updateTime: Date.now() });
  }

  async writeDeviceBySn(sn: string, patch: Partial<MockDevice>): Promise<void> {
    await pauseForOperation();
    MockDataStore.updateDeviceBySn(sn, { ...patch, updateTime: Date.now() });
  }

  async transmissionTest(): Promise<TransmissionTestResult> {
    const startedAt = Date.now();
    await pauseForOperation(2);
    const duration = Date.now() - startedAt;
    if (isUnreadable()) {
      const nothing = { rssi: 0, signal: 0, sentBytes: 5, receivedBytes: 0 };
      return { success: false, duration, ...nothing, errorMessage: '模拟轻量查询失败' };
    }
    this.getCurrentPeripheralId();
    return { success: true, duration, rssi: -55, signal: 3, sentBytes: 5, receivedBytes: 24 };
  }

  async upgradeDevice({ firmwareData, onProgress, signal, ...options }: DeviceUpgradeOptions): Promise<void> {
    const { ble } = this.config;
    const packetByteSize = options.packetByteSize ?? ble.fileTransferPacketByteSize ?? ble.maxByteSize;
    const intervalMs = options.packetIntervalMs ?? ble.fileTransferPacketIntervalMs ?? 20;
    const { operationDelayMs } = MockConfigService.getRuntimeConfig().timing;
    const packetMs = Math.max(intervalMs, Math.floor(operationDelayMs / 4));
    const total = firmwareData.length;
    throwIfAborted(signal);
    if (packetByteSize <= 0) throw new Error('packetByteSize must be greater than 0');
    if (total === 0) return onProgress?.(0, 0);
    for (let sent = 0; sent < total; ) {
      throwIfAborted(signal);
      await sleep(packetMs);
      sent = Math.min(sent + packetByteSize, total);
      onProgress?.(sent, total);
    }
    const { targetVersion } = options;
    if (!targetVersion) return;
    const installed = { firmwareVersion: targetVersion, updateTime: Date.now() };
    MockDataStore.updateDevice(this.getCurrentPeripheralId(), installed);
  }
}
