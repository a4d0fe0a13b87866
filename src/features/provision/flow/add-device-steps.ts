import type { AddTargetType } from '../target/add-device-target';

export type AddDeviceStep =
  | 'bleCheck'
  | 'scanDevice'
  | 'scanQr'
  | 'locatePeripheral'
  | 'deviceInfo'
  | 'wifiConfiguration'
  | 'deviceConfiguration'
  | 'loraGatewaySelect'
  | 'loraDeviceConfiguration'
  | 'gatewayNetworkConfig'
  | 'gatewayConfiguration'
  | 'deviceProfile';

interface StepContext {
  connectOnly: boolean;
  isBleReady: boolean;
  targetType?: AddTargetType;
}

type Way = AddDeviceStep | ((context: StepContext) => AddDeviceStep);

interface StepWays {
  next: Way;
  /** Used when the history is empty. */
  back?: Way;
  /** Skipped when the user goes back. */
  isTransient?: true;
}

const SETUP_STARTS: Partial<Record<AddTargetType, AddDeviceStep>> = {
  gateway: 'gatewayNetworkConfig',
  loraDevice: 'loraGatewaySelect',
};

/** The last step has itself as `next`. */
const STEPS: Record<AddDeviceStep, StepWays> = {
  bleCheck: { next: 'scanDevice' },
  scanDevice: {
    next: ({ connectOnly }) => (connectOnly ? 'scanDevice' : 'locatePeripheral'),
    back: ({ isBleReady }) => (isBleReady ? 'scanDevice' : 'bleCheck'),
  },
  scanQr: { next: 'locatePeripheral', back: 'scanDevice' },
  locatePeripheral: { next: 'deviceInfo', back: 'scanQr', isTransient: true },
  deviceInfo: {
    next: ({ targetType = 'unknown' }) => SETUP_STARTS[targetType] ?? 'wifiConfiguration',
    back: 'scanDevice',
  },
  wifiConfiguration: { next: 'deviceConfiguration', back: 'deviceInfo' },
  deviceConfiguration: { next: 'deviceProfile', back: 'wifiConfiguration' },
  loraGatewaySelect: { next: 'loraDeviceConfiguration', back: 'deviceInfo' },
  loraDeviceConfiguration: { next: 'deviceProfile', back: 'loraGatewaySelect' },
  gatewayNetworkConfig: { next: 'gatewayConfiguration', back: 'deviceInfo' },
  gatewayConfiguration: { next: 'deviceProfile', back: 'gatewayNetworkConfig' },
  deviceProfile: { next: 'deviceProfile' },
};

/** An unknown step has no next and no previous step. */
const waysOf = (step: AddDeviceStep): StepWays => STEPS[step] ?? { next: step };

const resolveWay = (way: Way, context: StepContext) => (typeof way === 'function' ? way(context) : way);

export const resolveNextStep = (step: AddDeviceStep, context: StepContext): AddDeviceStep =>
  resolveWay(waysOf(step).next, context);

export function resolveBackStep(step: AddDeviceStep, context: StepContext): AddDeviceStep | undefined {
  const { back } = waysOf(step);
  return back && resolveWay(back, context);
}

export const isTransientStep = (step: AddDeviceStep): boolean => waysOf(step).isTransient === true;
