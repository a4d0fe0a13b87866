export type PermissionAnswer = 'granted' | 'unavailable' | 'denied' | 'blocked' | 'limited';

/** Permissions and location services, which Android requires for a Bluetooth scan. */
export interface BleAccess {
  /** Resolves with the states of exact location, Bluetooth scan and Bluetooth connect, without asking the user. */
  checkPermissions(): Promise<PermissionAnswer[]>;
  /** Asks the user for the permissions, then resolves like `checkPermissions`. */
  requestPermissions(): Promise<PermissionAnswer[]>;
  isLocationOn(): Promise<boolean>;
  /**
   * Shows the system's prompt to switch location services on. Resolves with whether they are on, and
   * rejects with the code "ERR00" when the user declined or the phone has no such prompt.
   */
  askToSwitchLocationOn(): Promise<boolean>;
}
