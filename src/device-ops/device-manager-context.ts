import type { KeyValueStorage } from '@/core/storage/key-value-storage';
import { type DeviceManagerConfig, defaultDeviceManagerConfig } from './device-manager-config';

/** Holds the configuration. Changes are not persisted: the app always starts with the defaults. */
export class DeviceManagerContext {
  config: DeviceManagerConfig = defaultDeviceManagerConfig;
  /** For data that has to survive an app restart. Unused so far. */
  readonly storage: KeyValueStorage;

  constructor(Storage: typeof KeyValueStorage) {
    this.storage = new Storage({ id: 'device-manager-context' });
  }

  /** Merges shallowly: a nested object replaces the old one completely. */
  setConfig(partial: Partial<DeviceManagerConfig>): void {
    this.config = { ...this.config, ...partial };
  }

  getConfig(): DeviceManagerConfig {
    return this.config;
  }
}
