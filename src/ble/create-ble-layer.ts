import type { RootLogger } from '@/core/log/create-logger';
import type { BleRadio } from '@/platform/ble-radio';
import { BleAdapterManager } from './adapter/ble-adapter-manager';
import { BleStateManager } from './adapter/ble-state-manager';
import { NativeAdapter } from './adapter/native-adapter';
import type { BleConfigSource } from './ble-config';
import { BleEventManager } from './ble-event-manager';
import { BleManager } from './ble-manager';
import { BlePeripheralManager } from './ble-peripheral-manager';
import { BleConnectionManager } from './connection/ble-connection-manager';
import { BleScanManager } from './connection/ble-scan-manager';
import { BleDataManager } from './exchange/ble-data-manager';
import { BleProtocol } from './exchange/ble-protocol';
import { toBleError } from './to-ble-error';

interface BleLayerOptions {
  context: BleConfigSource;
  logger: RootLogger;
  /** Default: the phone's Bluetooth. */
  radio?: BleRadio;
}

export function createBleLayer({ context, logger, radio }: BleLayerOptions) {
  const native = new NativeAdapter(logger, radio);
  const legacy = new BleProtocol();
  const state = new BleStateManager(native, logger);
  const peripheral = new BlePeripheralManager(logger);
  const event = new BleEventManager(logger);
  const scan = new BleScanManager(native, context, state, peripheral, event, logger);
  const explain = (error: unknown) => toBleError(error, 'CONNECT_FAILED', state.bleState);
  const connection = new BleConnectionManager(
    native,
    context,
    state,
    peripheral,
    event,
    scan,
    logger,
    explain,
  );
  const data = new BleDataManager(native, context, state, peripheral, connection, event, legacy, logger);
  const adapter = new BleAdapterManager(native, state, peripheral, event, data, connection, legacy, logger);
  const managers = { state, peripheral, scan, connection, data, event, adapter };
  return { ble: new BleManager({ managers, context, logger }), native, managers };
}
