import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import type { ScannedWifiItem } from '@/domain/device/device-info';
import type { DeviceResource } from '@/domain/device/device-resource';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { generateSnByModel } from '@/domain/model/generate-sn';
import { createDeviceResource } from './create-device-resource';
import { generateMockDevice, type MockDevice } from './generate-mock-device';
import { generateMockPeripheral, type MockPeripheral } from './generate-mock-peripheral';
import { createGatewayResource, createGatewayTslInfo } from './mock-gateway-records';
import type { MockNetwork, MockRuntimeConfig, MockSnRef } from './mock-runtime-config';

/** Data of a scenario. Devices near the phone are keyed by peripheral id, server records by serial number. */
export interface MockWorld {
  peripherals: Map<string, MockPeripheral>;
  devices: Map<string, MockDevice>;
  wifiLists: Map<string, ScannedWifiItem[]>;
  gatewayTslInfos: Map<string, GatewayTslInfo>;
  /** Number of reads since the gateway received its token. */
  gatewayPollCounts: Map<string, number>;
  platformDevices: Map<string, DeviceResource>;
  platformGateways: Map<string, GatewayResource>;
}

const generateSn = (model: string, seed: number): string =>
  generateSnByModel(model, seed) ?? `MOCK${String(seed).padStart(12, '0')}`;

function resolveSnRef(ref: MockSnRef, targetSns: ReadonlyMap<string, string>): string {
  if (ref.kind === 'literal') return ref.sn.trim().toUpperCase();
  if (ref.kind === 'target') return targetSns.get(ref.targetKey) ?? ref.targetKey;
  return generateSn(ref.model, ref.snSeed);
}

export const toScannedWifi = (networks: readonly MockNetwork[]): ScannedWifiItem[] =>
  networks.map(({ ssid, rssi, securityMode, band = 0 }, index) => ({
    ssid,
    bssid: `02:00:00:00:00:${index.toString(16).padStart(2, '0')}`,
    rssi,
    security_mode: securityMode,
    band,
  }));

function createTargets(world: MockWorld, { targets, wifi, gateway }: MockRuntimeConfig): Map<string, string> {
  const wifiList = toScannedWifi(wifi.scannedNetworks);
  const snByKey = new Map<string, string>();
  for (const [index, { key, kind, model, snSeed, name }] of targets.entries()) {
    const sn = generateSn(model, snSeed);
    const peripheral = generateMockPeripheral(index, { model, name, sn });
    snByKey.set(key, sn);
    world.peripherals.set(peripheral.id, peripheral);
    world.wifiLists.set(peripheral.id, wifiList);
    if (kind === 'gateway') {
      world.gatewayTslInfos.set(peripheral.id, createGatewayTslInfo(sn, model, gateway.initialNetwork));
    } else {
      world.devices.set(peripheral.id, generateMockDevice(peripheral, snSeed, { model }));
    }
  }
  return snByKey;
}

export function buildMockWorld(config: MockRuntimeConfig): MockWorld {
  const world: MockWorld = {
    peripherals: new Map(),
    devices: new Map(),
    wifiLists: new Map(),
    gatewayTslInfos: new Map(),
    gatewayPollCounts: new Map(),
    platformDevices: new Map(),
    platformGateways: new Map(),
  };
  const targetSns = createTargets(world, config);
  for (const { sn, gatewaySn, ...texts } of config.platform.devices) {
    const device = createDeviceResource({
      ...texts,
      sn: resolveSnRef(sn, targetSns),
      gatewaySn: gatewaySn && resolveSnRef(gatewaySn, targetSns),
    });
    world.platformDevices.set(device.sn, device);
  }
  for (const { sn, name, deviceCount, description } of config.platform.gateways) {
    const gateway = createGatewayResource(resolveSnRef(sn, targetSns), name, deviceCount, description);
    world.platformGateways.set(gateway.sn, gateway);
  }
  return world;
}
