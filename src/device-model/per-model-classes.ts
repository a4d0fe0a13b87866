import type { ModelCode } from '@/domain/model/models';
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

const CODES: [DeviceModelClass, ModelCode[]][] = [
  [UnknownDeviceModel, ['-']],
  [TD412CellularDeviceModel, ['TD412C', 'TD412F']],
  [TD412LoRaDeviceModel, ['TD412B', 'TD412E']],
  [TD412WiFiDeviceModel, ['TD412A', 'TD412D']],
  [TD527CellularDeviceModel, ['TD527C', 'TD527F']],
  [TD527LoRaDeviceModel, ['TD527B', 'TD527E']],
  [TD527WiFiDeviceModel, ['TD527A', 'TD527D']],
  [TF412LoRaDeviceModel, ['TF412B', 'TF412E']],
  [TF412WiFiDeviceModel, ['TF412A', 'TF412D']],
  [TK385WiFiDeviceModel, ['TK385A']],
  [TK436CellularDeviceModel, ['TK436C', 'TK436F']],
  [TK436LoRaDeviceModel, ['TK436B', 'TK436E']],
  [TK436WiFiDeviceModel, ['TK436A', 'TK436D']],
  [TK527CellularDeviceModel, ['TK527C', 'TK527F']],
  [TK527LoRaDeviceModel, ['TK527B', 'TK527E']],
  [TK527WiFiDeviceModel, ['TK527A', 'TK527D']],
  [TK739WiFiDeviceModel, ['TK739A']],
];

for (const [modelClass, codes] of CODES) RegisterModel(codes)(modelClass);
