import type { BlePeripheral } from '@/ble/ble-peripheral';
import type { BaseDeviceModel } from '@/device-model/base-device-model';
import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import type { DeviceInfo, ScannedWifiItem } from '@/domain/device/device-info';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import type { GatewayNetworkConfig } from '@/features/gateways/data/gateway-network-config';
import type { ProgressStepStatus } from '@/nearby/phased-run/progress-step';
import type { AddDeviceTarget } from '../target/add-device-target';
import type { AddDeviceStep } from './add-device-steps';

export interface AddDeviceWifiConfig {
  wifi: ScannedWifiItem;
  password: string;
  band?: number;
}

interface TargetScopedState {
  selectedPeripheral: BlePeripheral | null;
  deviceInfo: DeviceInfo | null;
  deviceModel: BaseDeviceModel | null;
  platformDeviceId: string | null;
  platformDeviceName: string | null;
  platformDeviceDescription: string | null;
  wifiConfig: AddDeviceWifiConfig | null;
  loraSelectedGateway: GatewayResource | null;
  gatewayNetworkConfig: GatewayNetworkConfig | null;
  gatewayActivationToken: string | null;
  gatewayTslInfo: GatewayTslInfo | null;
  platformGatewayId: string | null;
  platformGatewayName: string | null;
  platformGatewayDescription: string | null;
}

export interface AddDeviceSharedState extends TargetScopedState {
  currentStep: AddDeviceStep;
  bleState: string | null;
  isBleReady: boolean;
  target: AddDeviceTarget | null;
}

/** Has to be set together with a new target, to clear the state of the previous one. */
export const TARGET_SCOPED_RESET_STATE: Readonly<TargetScopedState> = {
  selectedPeripheral: null,
  deviceInfo: null,
  deviceModel: null,
  platformDeviceId: null,
  platformDeviceName: null,
  platformDeviceDescription: null,
  wifiConfig: null,
  loraSelectedGateway: null,
  gatewayNetworkConfig: null,
  gatewayActivationToken: null,
  gatewayTslInfo: null,
  platformGatewayId: null,
  platformGatewayName: null,
  platformGatewayDescription: null,
};

export const INITIAL_SHARED_STATE: Readonly<AddDeviceSharedState> = {
  ...TARGET_SCOPED_RESET_STATE,
  currentStep: 'bleCheck',
  bleState: null,
  isBleReady: false,
  target: null,
};

export const INITIAL_FLOW_STATE = INITIAL_SHARED_STATE;

export interface ConfigStep {
  phase: 'connectingWifi' | 'writingConfig' | 'connectingServer';
  status: ProgressStepStatus;
  errorMessage?: string;
}

/** For WiFi devices. */
export const INITIAL_CONFIG_STEPS: readonly Readonly<ConfigStep>[] = [
  { phase: 'connectingWifi', status: 'pending' },
  { phase: 'writingConfig', status: 'pending' },
  { phase: 'connectingServer', status: 'pending' },
];

const TARGET_TYPES = new Map<string | undefined, AddDeviceTarget['targetType']>([
  ['wifi', 'wifiDevice'],
  ['lora', 'loraDevice'],
]);

/** Replaces the type that was derived from the serial number with the one that the device reports. */
export function confirmAddDeviceTargetType(
  target: AddDeviceTarget,
  { communicateType }: DeviceInfo,
): AddDeviceTarget {
  const targetType = TARGET_TYPES.get(communicateType);
  if (target.targetType === 'gateway' || !targetType || targetType === target.targetType) return target;
  return { ...target, targetType };
}
