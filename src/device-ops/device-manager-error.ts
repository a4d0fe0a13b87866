import { lookup } from '@/domain/lookup';

interface DeviceManagerErrorEntry {
  name: string;
  code: number;
  message: string;
}

export const DEVICE_MANAGER_ERROR = {
  UNKNOWN_ERROR: { name: 'UNKNOWN_ERROR', code: 0, message: 'Unknown error' },
  DATA_ERROR: { name: 'DATA_ERROR', code: -1, message: 'Data error' },
  ACK_ERROR: { name: 'ACK_ERROR', code: -2, message: 'Ack error' },
  TIMEOUT: { name: 'TIMEOUT', code: 2, message: 'Timeout' },
  WRONG_PASSWORD: { name: 'WRONG_PASSWORD', code: 3, message: 'Wrong password' },
  WRITE_FAILED: { name: 'WRITE_FAILED', code: 4, message: 'Write failed' },
  UNMATCH_DEVICE: { name: 'UNMATCH_DEVICE', code: 5, message: 'Unmatch device' },
  CRC_ERROR: { name: 'CRC_ERROR', code: 6, message: 'Crc error' },
  IN_BOOT_LOADER: { name: 'IN_BOOT_LOADER', code: 9, message: 'In boot loader' },
  INVALID_MODE: { name: 'INVALID_MODE', code: 10, message: 'Invalid mode' },
  PASSWORD_ERROR: { name: 'PASSWORD_ERROR', code: 11, message: 'Password error' },
  PASSWORD_ERROR_MANY_TIMES: {
    name: 'PASSWORD_ERROR_MANY_TIMES',
    code: 12,
    message: 'Password error many times',
  },
} as const satisfies Record<string, DeviceManagerErrorEntry>;

export type DeviceManagerErrorName = keyof typeof DEVICE_MANAGER_ERROR;

const entries: Readonly<Record<string, DeviceManagerErrorEntry>> = DEVICE_MANAGER_ERROR;

export class DeviceManagerError extends Error {
  override readonly name: string;
  readonly code: number;
  override readonly cause?: unknown;

  constructor({ name, code, message, cause }: DeviceManagerErrorEntry & { cause?: unknown }) {
    super(message);
    this.name = name;
    this.code = code;
    this.cause = cause;
  }

  static create(name: DeviceManagerErrorName, cause?: unknown): DeviceManagerError {
    return new DeviceManagerError({ ...DeviceManagerError.getError({ type: name }), cause });
  }

  static throw(name: string): never {
    throw new DeviceManagerError(DeviceManagerError.getError({ type: name }));
  }

  /** Finds an entry by `code` or, without a code, by its name in `type`. Defaults to UNKNOWN_ERROR. */
  static getError({ type, code }: { type?: string; code?: number } = {}): DeviceManagerErrorEntry {
    const entry =
      code === undefined
        ? lookup(entries, type)
        : Object.values(entries).find((candidate) => candidate.code === code);
    return entry ?? DEVICE_MANAGER_ERROR.UNKNOWN_ERROR;
  }
}
