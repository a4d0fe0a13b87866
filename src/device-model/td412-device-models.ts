import { CellularDeviceModel } from './cellular-device-model';
import { declareFields, Property } from './fields/property';
import { LoRaDeviceModel } from './lora-device-model';
import { WiFiDeviceModel } from './wifi-device-model';

const td412Fields = {
  temperature: Property({ tsl: 'temperature' }),
  reportingInterval: Property({ tsl: 'reporting_interval' }),
  networkConnectionType: Property({ tsl: 'network_connection_type' }),
};

export class TD412CellularDeviceModel extends CellularDeviceModel {
  /** Degrees Celsius. */
  temperature?: number;
  reportingInterval?: number;
  networkConnectionType?: number;
}

export class TD412LoRaDeviceModel extends LoRaDeviceModel {
  /** Degrees Celsius. */
  temperature?: number;
  reportingInterval?: number;
  networkConnectionType?: number;
}

export class TD412WiFiDeviceModel extends WiFiDeviceModel {
  /** Degrees Celsius. */
  temperature?: number;
  reportingInterval?: number;
  networkConnectionType?: number;
}

declareFields(TD412CellularDeviceModel, td412Fields);
declareFields(TD412LoRaDeviceModel, td412Fields);
declareFields(TD412WiFiDeviceModel, td412Fields);
