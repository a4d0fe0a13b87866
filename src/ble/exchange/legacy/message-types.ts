export const DataMessageType = { data: 0, disconnect: 1 } as const;
export type DataMessageTypeKey = keyof typeof DataMessageType;
export const DataMessageTypeKey = Object.keys(DataMessageType) as DataMessageTypeKey[];

export const RequestAction = { read: 1, write: 2 } as const;
export type RequestActionKey = keyof typeof RequestAction;

export const ReadType = {
  readFlash: 5,
  collect: 6,
  readLog: 16,
  readHistory: 9,
  readTemplate: 160,
  readDistanceRadar: 23,
  getProductInfo: 52,
  readVerificationImage: 55,
  pirStatus: 57,
  WE2Version: 58,
  lightSensorValue: 59,
} as const;
export type ReadTypeKey = keyof typeof ReadType;

/** Three types share the code 23. They differ in the first byte of their payloads. */
export const WriteType = {
  writeFlash: 1,
  powerOn: 2,
  powerOff: 3,
  upgrade: 4,
  reset: 7,
  password: 8,
  reload: 10,
  restart: 11,
  distanceCalibration: 23,
  distanceBlindZoneCalibration: 23,
  distanceManualDiagnose: 23,
  syncTime: 12,
  relativeInitialSurface: 16,
  clear: 32,
  test: 33,
  writeTemplate: 160,
  writeFirmware: 161,
  writeSensorPassword: 162,
  deleteTemplate: 163,
  readyPatch: 53,
  sendPatch: 54,
  atDebugger: 38,
  writeCertificate: 39,
  exposure: 64,
} as const;
export type WriteTypeKey = keyof typeof WriteType;

export const ResponseStatus = {
  success: 0,
  failed: 1,
  timeout: 2,
  password_error: 3,
  crc_error: 4,
  bootloader: 9,
  patchOutOfMemory: 10,
  patchHeaderError: 11,
  patchCrcError: 12,
  patchModelError: 13,
  invalid: 255,
} as const;
export type ResponseStatusKey = keyof typeof ResponseStatus;
export const ResponseStatusKey = Object.keys(ResponseStatus) as ResponseStatusKey[];

/** Returns the first key when several share the code. */
export function keyOfCode<K extends string>(table: Readonly<Record<K, number>>, code: number): K | undefined {
  return (Object.keys(table) as K[]).find((key) => table[key] === code);
}
