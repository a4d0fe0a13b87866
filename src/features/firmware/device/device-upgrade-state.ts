import type { FirmwareInfo, LocalFirmwareFile } from './firmware-info';

export type DeviceUpgradeStatus =
  | 'idle'
  | 'checking'
  | 'up-to-date'
  | 'available'
  | 'selected-local'
  | 'downloading'
  | 'transferring'
  | 'rebooting'
  | 'verifying'
  | 'success'
  | 'error';

export interface DeviceUpgradeState {
  status: DeviceUpgradeStatus;
  /** Release found by the last check. */
  firmwareInfo: FirmwareInfo | null;
  /** Rounded percentage. */
  downloadProgress: number;
  transferProgress: number;
  /** Firmware file to send. Null until it has been downloaded or opened. */
  cachedFileUri: string | null;
  /** Message for the user. */
  error: string | null;
  /** `remote`: a release from the server. `local`: a file picked on the phone. */
  source: 'remote' | 'local';
  localFirmwareFile: LocalFirmwareFile | null;
  /** Version before the upgrade. Only set for a local file. */
  baselineVersion: string | null;
  /** Version that the device reports after the upgrade. */
  verifiedVersion: string | null;
}

export type StatePatch = Partial<DeviceUpgradeState>;

export type WriteState = (patch: StatePatch) => void;

export const INITIAL_UPGRADE_STATE: DeviceUpgradeState = {
  status: 'idle',
  firmwareInfo: null,
  downloadProgress: 0,
  transferProgress: 0,
  cachedFileUri: null,
  error: null,
  source: 'remote',
  localFirmwareFile: null,
  baselineVersion: null,
  verifiedVersion: null,
};

const RUNNING: readonly DeviceUpgradeStatus[] = ['downloading', 'transferring', 'rebooting', 'verifying'];

export const isUpgradeRunning = (status: DeviceUpgradeStatus): boolean => RUNNING.includes(status);

export const isBusyStatus = (status: DeviceUpgradeStatus): boolean =>
  status === 'checking' || isUpgradeRunning(status);
