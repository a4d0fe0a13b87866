import type { BleManager } from '@/ble/ble-manager';
import { BleCommanderV2 } from '@/ble/exchange/ble-commander-v2';
import { BleProtocolV2 } from '@/ble/exchange/ble-protocol-v2';
import type { RootLogger } from '@/core/log/create-logger';
import { Logger } from '@/core/log/logger';
import { BleActionApi } from './actions/ble-action-api';
import { JsonProtocol } from './actions/json-protocol';
import { DataCodecManager } from './codec/device-data-codec-manager';
import { IPSOProtocol } from './codec/ipso-protocol';
import { DevicePasswordManager } from './device-password-manager';

export function createBleActionApi(
  manager: BleManager,
  { logger = Logger }: { logger?: RootLogger } = {},
): BleActionApi {
  const protocol = new BleProtocolV2();
  // Functions instead of values, because the connected device changes.
  const getPasswordId = () => manager.getCurrentConnectedPeripheral()?.id ?? '';
  const getPassword = () => DevicePasswordManager.getPasswordById(getPasswordId()).password;
  return new BleActionApi({
    dataCodecManager: DataCodecManager,
    ipsoProtocol: new IPSOProtocol({ getPassword, getPasswordId }),
    jsonProtocol: new JsonProtocol(),
    logger,
    manager,
    commander: new BleCommanderV2(manager, protocol, logger),
    protocol,
  });
}
