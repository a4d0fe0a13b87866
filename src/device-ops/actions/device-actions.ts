import { type ActionClass, ActionManager } from './action-manager';
import { BleAuthAction } from './ble-auth-action';
import { BleDeviceUpgradeAction } from './ble-device-upgrade-action';
import { BleQueryIPSODataAction } from './ble-query-ipso-data-action';
import { BleReadGatewayAction } from './ble-read-gateway-action';
import { BleReadIPSODataAction } from './ble-read-ipso-data-action';
import { BleTransmissionTestAction } from './ble-transmission-test-action';
import { BleWiFiScanAction } from './ble-wifi-scan-action';
import { BleWriteGatewayAction } from './ble-write-gateway-action';
import { BleWriteIPSODataAction } from './ble-write-ipso-data-action';
import {
  BleLoRaWANReloadAction,
  BleMqttReloadAction,
  BleRebootAction,
  BleResetAction,
  BleScreenRefreshAction,
  BleWiFiReloadAction,
} from './command-actions';

const DEVICE_ACTIONS = {
  BleAuth: BleAuthAction,
  BleReadIPSOData: BleReadIPSODataAction,
  BleQueryIPSOData: BleQueryIPSODataAction,
  BleWriteIPSOData: BleWriteIPSODataAction,
  BleReboot: BleRebootAction,
  BleReset: BleResetAction,
  BleScreenRefresh: BleScreenRefreshAction,
  BleWiFiReload: BleWiFiReloadAction,
  BleMqttReload: BleMqttReloadAction,
  BleLoRaWANReload: BleLoRaWANReloadAction,
  BleWiFiScan: BleWiFiScanAction,
  BleTransmissionTest: BleTransmissionTestAction,
  BleDeviceUpgrade: BleDeviceUpgradeAction,
  BleReadGateway: BleReadGatewayAction,
  BleWriteGateway: BleWriteGatewayAction,
} satisfies Record<string, ActionClass>;

export type DeviceActionName = keyof typeof DEVICE_ACTIONS;

type Execute<Name extends DeviceActionName> = InstanceType<(typeof DEVICE_ACTIONS)[Name]>['execute'];
export type ActionArguments<Name extends DeviceActionName> = Parameters<Execute<Name>>;
export type ActionResult<Name extends DeviceActionName> = Awaited<ReturnType<Execute<Name>>>;

export function registerDeviceActions(): void {
  for (const [name, actionClass] of Object.entries(DEVICE_ACTIONS)) {
    ActionManager.registerAction(name)(actionClass);
  }
}
