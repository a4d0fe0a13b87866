import type { OtaUpgradeResource } from './ota-upgrade-resource';

/** Selected rows by selection key, in the order of selection. */
export type OtaUpgradeSelection = ReadonlyMap<string, OtaUpgradeResource>;

/** Identifies a device together with the firmware available for it. */
export function createOtaUpgradeSelectionKey(row: OtaUpgradeResource): string {
  return `${row.device_id}:${row.target_firmware?.firmware_id ?? ''}`;
}

/** Row key of the upgrade list. It changes when other firmware becomes available for the device. */
export const getOtaResourceSelectionKey = createOtaUpgradeSelectionKey;

export function canRetryOtaUpgradeResource(row: OtaUpgradeResource): boolean {
  const { status, result } = row.upgrade_job ?? {};
  const failedInTheEnd = status === 'finished' && (result === 'failed' || result === 'timed_out');
  return row.ota_status === 'failed' && row.can_upgrade_now && failedInTheEnd;
}

export function isOtaUpgradeSelectable(row: OtaUpgradeResource): boolean {
  return (row.ota_status === 'available' && row.can_upgrade_now) || canRetryOtaUpgradeResource(row);
}

export const isOtaUpgradeActive = (row?: OtaUpgradeResource): boolean =>
  row?.ota_status === 'waiting' || row?.ota_status === 'upgrading';

/** Returns true when the list must be polled. */
export const hasActiveOtaUpgrade = (rows: readonly OtaUpgradeResource[]): boolean =>
  rows.some(isOtaUpgradeActive);

/**
 * Updates the selection after the list was refetched: replaces each row with its latest version and removes rows that
 * can no longer be upgraded to the selected firmware. Returns `selection` itself when nothing changed.
 */
export function reconcileOtaUpgradeSelection<Selection extends OtaUpgradeSelection>(
  selection: Selection,
  latestRows: readonly OtaUpgradeResource[],
): Selection | Map<string, OtaUpgradeResource> {
  if (!selection.size) return selection;
  const latestByDevice = new Map(latestRows.map((row) => [row.device_id, row]));
  const reconciled = new Map<string, OtaUpgradeResource>();
  let changed = false;
  for (const [key, row] of selection) {
    const latest = latestByDevice.get(row.device_id);
    const stays = latest && isOtaUpgradeSelectable(latest) && createOtaUpgradeSelectionKey(latest) === key;
    if (stays) reconciled.set(key, latest);
    changed ||= !stays || latest !== row;
  }
  return changed ? reconciled : selection;
}

/** Like `reconcileOtaUpgradeSelection`, but for an array of rows. Always returns a new array. */
export function reconcileOtaUpgradeResources(
  selectedRows: readonly OtaUpgradeResource[],
  latestRows: readonly OtaUpgradeResource[],
): OtaUpgradeResource[] {
  const selection = new Map(selectedRows.map((row) => [createOtaUpgradeSelectionKey(row), row]));
  return [...reconcileOtaUpgradeSelection(selection, latestRows).values()];
}
