import type { DeviceInfo } from '@/domain/device/device-info';
import type { ClassWith } from './base-device-model';
import { CellularDeviceModel } from './cellular-device-model';
import { declareFields, Property } from './fields/property';
import { LoRaDeviceModel } from './lora-device-model';
import { WiFiDeviceModel } from './wifi-device-model';

const td412Fields = {
  temperature: Property({ tsl: 'temperature' }),
  reportingInterval: Property({ tsl: 'reporting_interval' }),
  networkConnectionType: Property({ tsl: 'network_connection_type' }),
};

const withTD412Fields = <Class>(modelClass: Class) =>
  modelClass as ClassWith<Class, Pick<DeviceInfo, keyof typeof td412Fields>>;

export class TD412CellularDeviceModel extends withTD412Fields(CellularDeviceModel) {}
export class TD412LoRaDeviceModel extends withTD412Fields(LoRaDeviceModel) {}
export class TD412WiFiDeviceModel extends withTD412Fields(WiFiDeviceModel) {}

declareFields(TD412CellularDeviceModel, td412Fields);
declareFields(TD412LoRaDeviceModel, td412Fields);
declareFields(TD412WiFiDeviceModel, td412Fields);
