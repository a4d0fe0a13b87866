import { type DeviceNetworkType, MODELS } from '@/domain/model/models';
import { getDeviceModelNetworkType } from '@/domain/model/network-type';
import { CellularDeviceModel } from './cellular-device-model';
import { LoRaDeviceModel } from './lora-device-model';
import { type DeviceModelClass, RegisterModel } from './model-registry';
import { TD412CellularDeviceModel, TD412LoRaDeviceModel, TD412WiFiDeviceModel } from './td412-device-models';
import { UnknownDeviceModel } from './unknown-device-model';
import { WiFiDeviceModel } from './wifi-device-model';

export class TD527CellularDeviceModel extends CellularDeviceModel {}
export class TD527LoRaDeviceModel extends LoRaDeviceModel {}
export class TD527WiFiDeviceModel extends WiFiDeviceModel {}

export class TF412LoRaDeviceModel extends LoRaDeviceModel {}
export class TF412WiFiDeviceModel extends WiFiDeviceModel {}

export class TK385WiFiDeviceModel extends WiFiDeviceModel {}

export class TK436CellularDeviceModel extends CellularDeviceModel {}
export class TK436LoRaDeviceModel extends LoRaDeviceModel {}
export class TK436WiFiDeviceModel extends WiFiDeviceModel {}

export class TK527CellularDeviceModel extends CellularDeviceModel {}
export class TK527LoRaDeviceModel extends LoRaDeviceModel {}
export class TK527WiFiDeviceModel extends WiFiDeviceModel {}

export class TK739WiFiDeviceModel extends WiFiDeviceModel {}

/** Keyed by series (the first five characters of a model code), then by network type. */
const CLASSES: Record<string, Partial<Record<DeviceNetworkType, DeviceModelClass>>> = {
  TD412: {
    wifi: TD412WiFiDeviceModel,
    lora: TD412LoRaDeviceModel,
    cellular: TD412CellularDeviceModel,
  },
  TD527: {
    wifi: TD527WiFiDeviceModel,
    lora: TD527LoRaDeviceModel,
    cellular: TD527CellularDeviceModel,
  },
  TF412: { wifi: TF412WiFiDeviceModel, lora: TF412LoRaDeviceModel },
  TK385: { wifi: TK385WiFiDeviceModel },
  TK436: {
    wifi: TK436WiFiDeviceModel,
    lora: TK436LoRaDeviceModel,
    cellular: TK436CellularDeviceModel,
  },
  TK527: {
    wifi: TK527WiFiDeviceModel,
    lora: TK527LoRaDeviceModel,
    cellular: TK527CellularDeviceModel,
  },
  TK739: { wifi: TK739WiFiDeviceModel },
};

RegisterModel(MODELS.UNKNOWN)(UnknownDeviceModel);
for (const code of Object.values(MODELS)) {
  const modelClass = CLASSES[code.slice(0, 5)]?.[getDeviceModelNetworkType(code)];
  if (modelClass) RegisterModel(code)(modelClass);
}
