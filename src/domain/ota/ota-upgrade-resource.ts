import type { ServerDeviceStatus } from '../device/device-display-status';

export interface OtaTargetFirmware {
  firmware_id: string | number;
  version?: string;
  /** Bytes. */
  size?: number;
  release_notes_cn?: string | null;
  release_notes_en?: string | null;
}

/** One row of the upgrade list: a device or gateway and the firmware it could get. */
export interface OtaUpgradeResource {
  device_id: string;
  name?: string;
  sn?: string;
  model?: string;
  status?: ServerDeviceStatus;
  /** `gateway`; anything else is a display. */
  device_type?: string;
  /** `available`, `waiting`, `upgrading`, `failed`, `blocked`, or a word this version doesn't know. */
  ota_status: string;
  can_upgrade_now: boolean;
  /** An error code for `resolveOtaErrorMessage`. */
  blocked_reason?: string | null;
  current_firmware_version?: string;
  /** Missing when there is none for it. */
  target_firmware?: OtaTargetFirmware | null;
  /** The last upgrade. */
  upgrade_job?: { status?: string; result?: string | null } | null;
}
