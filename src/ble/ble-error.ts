interface BleErrorEntry {
  name: string;
  code: number;
  message: string;
}

/** Users read the messages as they stand. */
export const BLE_ERRORS = {
  UNKNOWN_ERROR: { name: 'UNKNOWN_ERROR', code: 1000, message: 'Unknown Bluetooth error' },
  PERIPHERAL_NOT_FOUND: { name: 'PERIPHERAL_NOT_FOUND', code: 1001, message: 'Bluetooth device not found' },
  NOT_CONNECTED_PERIPHERAL: {
    name: 'NOT_CONNECTED_PERIPHERAL',
    code: 1002,
    message: 'No Bluetooth device is connected',
  },
  BLE_NOT_ENABLED: { name: 'BLE_NOT_ENABLED', code: 1003, message: 'Bluetooth is switched off' },
  PERMISSION_NOT_GRANTED: {
    name: 'PERMISSION_NOT_GRANTED',
    code: 1004,
    message: 'Bluetooth and location permission are needed',
  },
  TIMEOUT: { name: 'TIMEOUT', code: 1005, message: 'The device did not answer in time' },
  CONNECT_FAILED: { name: 'CONNECT_FAILED', code: 1006, message: 'Could not connect to the device' },
} as const satisfies Record<string, BleErrorEntry>;

export type BleErrorName = keyof typeof BLE_ERRORS;

export class BleError extends Error {
  override readonly name: string;
  readonly code: number;
  override readonly cause?: unknown;

  constructor({ name, code, message, cause }: BleErrorEntry & { cause?: unknown }) {
    super(message);
    this.name = name;
    this.code = code;
    this.cause = cause;
  }

  static getError(key: string): BleErrorEntry {
    return Object.hasOwn(BLE_ERRORS, key) ? BLE_ERRORS[key as BleErrorName] : BLE_ERRORS.UNKNOWN_ERROR;
  }

  /** `cause` says more about this very failure; the message always is the table's. */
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

/** True when Bluetooth itself cannot be used: it is off, or the app may not use it. */
export function isBleUnavailableError(error: unknown): boolean {
  return hasName(error, ['BLE_NOT_ENABLED', 'PERMISSION_NOT_GRANTED']);
}

const LINK_ERRORS = [
  'TIMEOUT',
  'CONNECT_FAILED',
  'NOT_CONNECTED_PERIPHERAL',
  'PERIPHERAL_NOT_FOUND',
] as const;

/** What the transport's time limits and the Bluetooth library say when a link is gone or stuck. */
const LINK_FAILURE =
  /timeout|not connected|disconnect|peripheral not found|gatt is null|error writing descriptor|write failed/i;

/** True when connecting anew and repeating the operation once is worth a try. */
export function isRecoverableBleConnectionError(error: unknown): boolean {
  if (error instanceof BleError) return hasName(error, LINK_ERRORS);
  const text = error instanceof Error ? error.message : error;
  return typeof text === 'string' && LINK_FAILURE.test(text);
}
