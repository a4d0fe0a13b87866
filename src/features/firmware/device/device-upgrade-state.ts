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
  /** The release that the last check found. */
  firmwareInfo: FirmwareInfo | null;
  /** Whole percents. */
  downloadProgress: number;
  transferProgress: number;
  /** The file that is sent, or would be. */
  cachedFileUri: string | null;
  /** What the user is told of the last failure. */
  error: string | null;
  /** The server's release, or a file from the phone. */
  source: 'remote' | 'local';
  localFirmwareFile: LocalFirmwareFile | null;
  /** The device's version before a file from the phone was sent. */
  baselineVersion: string | null;
  /** The device's version after the upgrade. */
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
