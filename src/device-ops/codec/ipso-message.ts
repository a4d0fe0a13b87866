import type { TslInfo } from '@/domain/device/tsl-info';

/** Acknowledgement of one command. `res` 0 means success. */
interface CommandResult {
  length: number;
  res: number;
  /** Resource id of the command. Undefined when no table contains the command. */
  id?: string;
}

export interface IPSOResponse extends TslInfo {
  ans?: CommandResult[];
  check_password_reply?: { result: number };
  check_password_reply_new?: { result: number; timeout?: { value: number } };
}

/** Values to write by resource id, with the value 1 for a command. `req` lists the resources to query. */
export interface IPSORequest extends TslInfo {
  req?: readonly string[];
}
