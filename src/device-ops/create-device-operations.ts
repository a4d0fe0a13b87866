import { createBleLayer } from '@/ble/create-ble-layer';
import { EventEmitter } from '@/core/helpers/event-emitter';
import type { RootLogger } from '@/core/log/create-logger';
import { Logger } from '@/core/log/logger';
import { KeyValueStorage } from '@/core/storage/key-value-storage';
import type { BleRadio } from '@/platform/ble-radio';
import { registerDeviceActions } from './actions/device-actions';
import { createBleActionApi } from './create-ble-action-api';
import { DeviceManager } from './device-manager';
import { DeviceManagerContext } from './device-manager-context';
import { GatewayManager } from './gateway-manager';

interface DeviceOperationsOptions {
  logger?: RootLogger;
  /** Default: the phone's Bluetooth. */
  radio?: BleRadio;
}

/** The app uses the single instance in `wiring.ts`. Tests create their own, with a simulated radio. */
export function createDeviceOperations({ logger = Logger, radio }: DeviceOperationsOptions = {}) {
  registerDeviceActions();
  const context = new DeviceManagerContext(KeyValueStorage);
  const { ble: bleManager } = createBleLayer({ context, logger, radio });
  const actionApi = createBleActionApi(bleManager, { logger });
  return {
    bleManager,
    deviceManager: new DeviceManager(context, EventEmitter, logger, actionApi),
    gatewayManager: new GatewayManager(actionApi, logger),
  };
}
