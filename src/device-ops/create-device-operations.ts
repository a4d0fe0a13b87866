import { BleAdapterManager } from '@/ble/ble-adapter-manager';
import { BleConnectionManager } from '@/ble/ble-connection-manager';
import { BleDataManager } from '@/ble/ble-data-manager';
import { BleEventManager } from '@/ble/ble-event-manager';
import { BleManager } from '@/ble/ble-manager';
import { BlePeripheralManager } from '@/ble/ble-peripheral-manager';
import { BleProtocol } from '@/ble/ble-protocol';
import { BleProtocolV2 } from '@/ble/ble-protocol-v2';
import { BleScanManager } from '@/ble/ble-scan-manager';
import { BleStateManager } from '@/ble/ble-state-manager';
import { NativeAdapter } from '@/ble/native-adapter';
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

/** The Bluetooth layer, each part with the parts that it builds on. */
function createBleManager(context: DeviceManagerContext, logger: RootLogger, radio?: BleRadio): BleManager {
  const native = new NativeAdapter(logger, radio);
  const legacy = new BleProtocol();
  const state = new BleStateManager(native, logger);
  const peripheral = new BlePeripheralManager(logger);
  const event = new BleEventManager(logger);
  const scan = new BleScanManager(native, context, state, peripheral, event, logger);
  const connection = new BleConnectionManager(native, context, state, peripheral, event, scan, logger);
  const data = new BleDataManager(native, context, state, peripheral, connection, event, legacy, logger);
  const adapter = new BleAdapterManager(native, state, peripheral, event, data, connection, legacy, logger);
  const managers = { state, peripheral, scan, connection, data, event, adapter };
  return new BleManager({ managers, context, logger });
}

interface DeviceOperationsOptions {
  logger?: RootLogger;
  /** The phone's own when left out. */
  radio?: BleRadio;
}

/** Everything between the radio and the screens. The app has one; tests make their own, each on its own radio. */
export function createDeviceOperations({ logger = Logger, radio }: DeviceOperationsOptions = {}) {
  registerDeviceActions();
  const context = new DeviceManagerContext(KeyValueStorage);
  const bleManager = createBleManager(context, logger, radio);
  const actionApi = createBleActionApi(bleManager, { protocol: new BleProtocolV2(), logger });
  return {
    bleManager,
    deviceManager: new DeviceManager(context, EventEmitter, logger, actionApi),
    gatewayManager: new GatewayManager(actionApi, logger),
  };
}
