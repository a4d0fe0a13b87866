import { BaseDeviceModel } from './base-device-model';

/** For devices of which neither the model nor the way to the server is known. */
export class UnknownDeviceModel extends BaseDeviceModel {}
