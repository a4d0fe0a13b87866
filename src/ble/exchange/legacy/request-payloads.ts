import { ByteWriter, textBytes } from './byte-writer';
import type { ReadTypeKey, WriteTypeKey } from './message-types';

export interface RequestFields {
  startTime?: number;
  endTime?: number;
  currentTime?: number;
  type?: number | string;
  size?: number;
  reboot?: boolean;
  moduleId?: number;
  name?: string;
  crc?: number;
  password?: string;
  phoneModel?: string;
  timestamp?: number;
  timezone?: number;
  mode?: number;
  checkData?: number;
  sensitivity?: number;
  signalQuality?: number;
  peakOrder?: number;
  value?: number;
}

/** Makes a device stay in its bootloader after the transfer. */
const NO_REBOOT = 0x5a5a;
const TEMPLATE_NAME_BYTES = 80;
const FIRMWARE_NAME_BYTES = 48;

const SURFACE_CODES: Record<string, number> = {
  setting: 255,
  clear: 254,
  'zero-setting': 253,
  'zero-clear': 252,
};
const CLEAR_CODES: Record<string, number> = { rainfall: 0, history: 1 };

const rebootCode = (reboot?: boolean) => (reboot ? 0 : NO_REBOOT);
const templateName = ({ name = '' }: RequestFields) =>
  new ByteWriter(TEMPLATE_NAME_BYTES).text(name, TEMPLATE_NAME_BYTES).toData();
const typeByte = ({ type }: RequestFields) => [Number(type ?? 0)];

function passwordPayload({ password = '', phoneModel = '' }: RequestFields): number[] {
  const secret = textBytes(password);
  const phone = textBytes(phoneModel);
  return [...secret, phone.length, ...phone, secret.length];
}

type Builder = (fields: RequestFields) => number[];

/** Types that are not listed have no payload. */
export const REQUEST_PAYLOADS: Partial<Record<ReadTypeKey | WriteTypeKey, Builder>> = {
  readHistory: ({ startTime = 0, endTime = 0, currentTime = 0, type = 0 }) =>
    new ByteWriter(15).u8(1).u8(1).u32(endTime).u32(startTime).u32(currentTime).u8(Number(type)).toData(),
  upgrade: ({ size = 0, reboot, moduleId = 0 }) =>
    new ByteWriter(22).u32(size).u32(0).u32(0).u32(0).u16(0).u16(rebootCode(reboot)).u16(moduleId).toData(),
  readTemplate: templateName,
  deleteTemplate: templateName,
  writeTemplate: ({ size = 0, name = '', crc = 0 }) =>
    new ByteWriter(88).i32(crc).u32(size).text(name, TEMPLATE_NAME_BYTES).toData(),
  writeFirmware: ({ size = 0, name = '', crc = 0 }) =>
    new ByteWriter(56).i32(crc).u32(size).text(name, FIRMWARE_NAME_BYTES).toData(),
  writeSensorPassword: ({ password = '' }) => new ByteWriter(6).text(password, 6).toData(),
  password: passwordPayload,
  syncTime: ({ timestamp = 0, timezone = 0 }) => new ByteWriter(6).u32(timestamp).i16(timezone).toData(),
  sendPatch: ({ size = 0, reboot }) => new ByteWriter(4).u16(size).u16(rebootCode(reboot)).toData(),
  atDebugger: ({ size = 0 }) => new ByteWriter(2).u16(size).toData(),
  writeCertificate: ({ size = 0, mode = 0, type = 0, checkData = 0 }) =>
    new ByteWriter(11).u32(size).u8(mode).u8(Number(type)).u8(0).i32(checkData).toData(),
  relativeInitialSurface: ({ type = '' }) => new ByteWriter(2).u8(SURFACE_CODES[type] ?? 0).toData(),
  clear: ({ type = '' }) => new ByteWriter(2).u8(CLEAR_CODES[type] ?? 0).toData(),
  distanceCalibration: () => [1],
  distanceBlindZoneCalibration: () => [2],
  distanceManualDiagnose: ({ signalQuality = 0, sensitivity = 0, peakOrder = 0 }) =>
    new ByteWriter(7)
      .u8(3)
      .i16(signalQuality)
      .i16(sensitivity * 10)
      .i16(peakOrder)
      .toData(),
  readVerificationImage: typeByte,
  pirStatus: typeByte,
  exposure: ({ value = 0 }) => [value],
};
