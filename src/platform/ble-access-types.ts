export type PermissionAnswer = 'granted' | 'unavailable' | 'denied' | 'blocked' | 'limited';

/** What a phone wants settled before it lets an app scan. */
export interface BleAccess {
  /** The answers for exact location, Bluetooth scan and Bluetooth connect, without asking the user. */
  checkPermissions(): Promise<PermissionAnswer[]>;
  /** The same after asking the user once for all of them. */
  requestPermissions(): Promise<PermissionAnswer[]>;
  isLocationOn(): Promise<boolean>;
  /**
   * Shows the system's prompt to switch location services on. Resolves with whether they are on, and
   * rejects with the code "ERR00" when the user declined or the phone has no such prompt.
   */
  askToSwitchLocationOn(): Promise<boolean>;
}
