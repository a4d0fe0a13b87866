import { MODELS } from '@/domain/model/models';
import { BaseDeviceModel } from './base-device-model';
import { RegisterModel } from './model-registry';

/** For devices of which neither the model nor the way to the server is known. */
export class UnknownDeviceModel extends BaseDeviceModel {}

RegisterModel(MODELS.UNKNOWN)(UnknownDeviceModel);
