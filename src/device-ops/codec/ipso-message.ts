import type { TslInfo } from '@/domain/device/tsl-info';

/** What the device answered to one command; `res` 0 is success. */
interface CommandResult {
  length: number;
  res: number;
  /** The resource id of the command; absent when no table knows it. */
  id?: string;
}

/** What a reply holds. */
export interface IPSOResponse extends TslInfo {
  ans?: CommandResult[];
  check_password_reply?: { result: number };
  check_password_reply_new?: { result: number; timeout?: { value: number } };
}

/** What to send, by resource id: 1 for a command, else a value or a record. `req` lists what to ask for. */
export interface IPSORequest extends TslInfo {
  req?: readonly string[];
}
