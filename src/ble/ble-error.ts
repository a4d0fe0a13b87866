import { defineErrors, type ErrorRow } from './define-errors';

export const BLE_ERRORS = defineErrors({
  UNKNOWN_ERROR: [1000, 'error.unknownError'],
  PERIPHERAL_NOT_FOUND: [1001, 'error.peripheralNotFound'],
  NOT_CONNECTED_PERIPHERAL: [1002, 'error.deviceNotConnected'],
  BLE_NOT_ENABLED: [1003, 'ble.status.poweredOff'],
  PERMISSION_NOT_GRANTED: [1004, 'ble.status.unauthorizedDesc'],
  TIMEOUT: [1005, 'error.deviceNotResponding'],
  CONNECT_FAILED: [1006, 'device.add.locate.bluetoothFailed'],
  SCAN_FAILED: [1007, 'ble.scanFailedMessage'],
  TRANSFER_IN_PROGRESS: [1008, 'ota.errors.upgradeInProgress'],
});

export type BleErrorName = keyof typeof BLE_ERRORS;

export class BleError extends Error {
  override readonly name: string;
  readonly code: number;
  override readonly cause?: unknown;

  constructor({ name, code, message, cause }: ErrorRow & { cause?: unknown }) {
    super(message);
    this.name = name;
    this.code = code;
    this.cause = cause;
  }

  static getError(key: string): ErrorRow {
    return Object.hasOwn(BLE_ERRORS, key) ? BLE_ERRORS[key as BleErrorName] : BLE_ERRORS.UNKNOWN_ERROR;
  }

  /** The message always comes from `BLE_ERRORS`. `cause` holds the details of the failure. */
  static create(key: BleErrorName, cause?: unknown): BleError {
    return new BleError({ ...BleError.getError(key), cause });
  }

  static throw(key: BleErrorName, cause?: unknown): never {
    throw BleError.create(key, cause);
  }
}

function hasName(error: unknown, names: readonly BleErrorName[]): boolean {
  return error instanceof BleError && (names as readonly string[]).includes(error.name);
}

/** Returns true when Bluetooth is off or the app has no permission to use it. */
export function isBleUnavailableError(error: unknown): boolean {
  return hasName(error, ['BLE_NOT_ENABLED', 'PERMISSION_NOT_GRANTED']);
}

/** Returns true when the phone could not connect to the device, so polling it should stop. */
export function isUnreachableError(error: unknown): boolean {
  return isBleUnavailableError(error) || hasName(error, ['CONNECT_FAILED']);
}

const LINK_ERRORS = [
  'TIMEOUT',
  'CONNECT_FAILED',
  'NOT_CONNECTED_PERIPHERAL',
  'PERIPHERAL_NOT_FOUND',
] as const;

/** Messages of timeouts and of the Bluetooth library when a connection is lost or unresponsive. */
const LINK_FAILURE =
  /timeout|not connected|no connected peripheral|disconnect|connection failed|peripheral not found|gatt is null|error writing descriptor|write failed/i;

/** Returns true when reconnecting and retrying the operation once may help. */
export function isRecoverableBleConnectionError(error: unknown): boolean {
  if (error instanceof BleError) return hasName(error, LINK_ERRORS);
  const text = error instanceof Error ? error.message : error;
  return typeof text === 'string' && LINK_FAILURE.test(text);
}
