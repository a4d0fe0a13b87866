import type { RootLogger } from '@/core/log/create-logger';
import { type DeviceKey, useDevicesStore } from '@/core/stores/devices-store';
import type { DeviceInfo } from '@/domain/device/device-info';
import type { DeviceDataCodecManager } from '../codec/device-data-codec-manager';
import type { IPSOProtocol } from '../codec/ipso-protocol';
import type { JsonProtocol } from './json-protocol';

export interface BaseActionApiParts {
  dataCodecManager: DeviceDataCodecManager;
  ipsoProtocol: IPSOProtocol;
  jsonProtocol: JsonProtocol;
  logger: RootLogger;
}

/** The part of the action API that doesn't depend on the transport. */
export class BaseActionApi {
  readonly dataCodecManager: DeviceDataCodecManager;
  readonly ipsoProtocol: IPSOProtocol;
  readonly jsonProtocol: JsonProtocol;
  readonly logger: RootLogger;

  constructor({ dataCodecManager, ipsoProtocol, jsonProtocol, logger }: BaseActionApiParts) {
    this.dataCodecManager = dataCodecManager;
    this.ipsoProtocol = ipsoProtocol;
    this.jsonProtocol = jsonProtocol;
    this.logger = logger;
  }

  getDeviceInfo(key: DeviceKey): DeviceInfo | undefined {
    return useDevicesStore.getState().getDeviceInfo(key);
  }

  setDeviceInfo(key: DeviceKey, patch: DeviceInfo): void {
    useDevicesStore.getState().updateDevice(key, patch);
  }
}
