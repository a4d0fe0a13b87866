import { BaseDeviceModel } from './base-device-model';

export class CellularDeviceModel extends BaseDeviceModel {}
