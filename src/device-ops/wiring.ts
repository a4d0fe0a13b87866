import { createDeviceOperations } from './create-device-operations';

const { bleManager, deviceManager, gatewayManager } = createDeviceOperations();

export const BleManager = bleManager;
export const DeviceManager = deviceManager;
export const GatewayManagerInstance = gatewayManager;
