import type { BleAccess, PermissionAnswer } from '@/platform/ble-access-types';
import { BleError } from '../ble-error';

/** The code with which the location prompt reports that the user declined. */
const USER_DENIED = 'ERR00';

export function isLocationEnableUserDenied(error: unknown): boolean {
  return typeof error === 'object' && error !== null && 'code' in error && error.code === USER_DENIED;
}

/** A permission that this version of the system does not know needs no granting. */
const isSettled = (answers: PermissionAnswer[]) =>
  answers.every((answer) => answer === 'granted' || answer === 'unavailable');

async function askForLocation(access: BleAccess): Promise<boolean> {
  try {
    return await access.askToSwitchLocationOn();
  } catch (error) {
    if (isLocationEnableUserDenied(error)) BleError.throw('PERMISSION_NOT_GRANTED', error);
    throw error;
  }
}

/** Asks for whatever is missing before the phone lets the app scan, and fails when the user refuses. */
export async function ensureBleAccess(access: BleAccess): Promise<void> {
  const isPermitted =
    isSettled(await access.checkPermissions()) || isSettled(await access.requestPermissions());
  if (!isPermitted) BleError.throw('PERMISSION_NOT_GRANTED');
  if (await access.isLocationOn()) return;
  if (!(await askForLocation(access))) BleError.throw('PERMISSION_NOT_GRANTED');
}
