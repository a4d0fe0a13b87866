import type { ServerDeviceStatus } from '../device/device-display-status';

export interface OtaTargetFirmware {
  firmware_id: string | number;
  version?: string;
  /** Bytes. */
  size?: number;
  release_notes_cn?: string | null;
  release_notes_en?: string | null;
}

/** A row of the upgrade list: a device or gateway with the firmware available for it. */
export interface OtaUpgradeResource {
  device_id: string;
  name?: string;
  sn?: string;
  model?: string;
  status?: ServerDeviceStatus;
  /** `gateway`; every other value is a display. */
  device_type?: string;
  /** `available`, `waiting`, `upgrading`, `failed`, `blocked`, or a value unknown to this app version. */
  ota_status: string;
  can_upgrade_now: boolean;
  /** An error code for `resolveOtaErrorMessage`. */
  blocked_reason?: string | null;
  current_firmware_version?: string;
  /** Undefined or null when no firmware is available. */
  target_firmware?: OtaTargetFirmware | null;
  /** The last upgrade. */
  upgrade_job?: { status?: string; result?: string | null } | null;
}
