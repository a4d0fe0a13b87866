import { BaseDeviceModel } from './base-device-model';

/** For devices whose model and network type are unknown. */
export class UnknownDeviceModel extends BaseDeviceModel {}
