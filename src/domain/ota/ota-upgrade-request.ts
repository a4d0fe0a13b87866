import type { OtaUpgradeError } from './ota-upgrade-response';

/** Maximum number of devices per upgrade request. */
export const OTA_UPGRADE_REQUEST_LIMIT = 100;
export const OTA_FIRMWARE_SELECTION_LIMIT = 100;

export interface OtaUpgradeRequest {
  devices: { device_id: string }[];
}

const DEVICE_PATH = /^devices(?:\.(\d+)|\[(\d+)\])(?:\.|$)/;

export function buildOtaUpgradeRequest(rows: readonly { device_id: string }[]): OtaUpgradeRequest {
  return { devices: rows.map(({ device_id }) => ({ device_id })) };
}

/** Finds the row by its index in the request, otherwise by its device id. */
export function findOtaUpgradeErrorResource<Row extends { device_id: string }>(
  error: OtaUpgradeError,
  sentRows: readonly Row[],
): Row | undefined {
  const match = DEVICE_PATH.exec(error.field_path ?? '');
  const atPath = match ? sentRows[Number(match[1] ?? match[2])] : undefined;
  return atPath ?? sentRows.find((row) => row.device_id === error.field_value);
}
