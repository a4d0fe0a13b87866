import type { KeyValueStorage } from '@/core/storage/key-value-storage';
import { type DeviceManagerConfig, defaultDeviceManagerConfig } from './device-manager-config';

/** Holds the configuration, which begins with the defaults at every start of the app. */
export class DeviceManagerContext {
  config: DeviceManagerConfig = defaultDeviceManagerConfig;
  /** For what should outlast the app's run; nothing does so far. */
  readonly storage: KeyValueStorage;

  constructor(Storage: typeof KeyValueStorage) {
    this.storage = new Storage({ id: 'device-manager-context' });
  }

  /** A member that is given replaces the whole member, nested records included. */
  setConfig(partial: Partial<DeviceManagerConfig>): void {
    this.config = { ...this.config, ...partial };
  }

  getConfig(): DeviceManagerConfig {
    return this.config;
  }
}
