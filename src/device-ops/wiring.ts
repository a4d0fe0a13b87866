import { createDeviceOperations } from './create-device-operations';

const { bleManager, deviceManager, gatewayManager } = createDeviceOperations();

/** The app's one way to the radio, to devices and to gateways. */
export const BleManager = bleManager;
export const DeviceManager = deviceManager;
export const GatewayManagerInstance = gatewayManager;
