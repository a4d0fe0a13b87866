import type { OtaUpgradeResource } from './ota-upgrade-resource';

/** The selected rows by selection key, in the order of selecting. */
export type OtaUpgradeSelection = ReadonlyMap<string, OtaUpgradeResource>;

/** Names a device together with the firmware it would get. */
export function createOtaUpgradeSelectionKey(row: OtaUpgradeResource): string {
  return `${row.device_id}:${row.target_firmware?.firmware_id ?? ''}`;
}

/** What a list knows its rows by: with other firmware on offer a device has another row. */
export const getOtaResourceSelectionKey = createOtaUpgradeSelectionKey;

export function canRetryOtaUpgradeResource(row: OtaUpgradeResource): boolean {
  const { status, result } = row.upgrade_job ?? {};
  const failedInTheEnd = status === 'finished' && (result === 'failed' || result === 'timed_out');
  return row.ota_status === 'failed' && row.can_upgrade_now && failedInTheEnd;
}

export function isOtaUpgradeSelectable(row: OtaUpgradeResource): boolean {
  const isAvailable = row.ota_status === 'available' && row.can_upgrade_now;
  return !!row.target_firmware && (isAvailable || canRetryOtaUpgradeResource(row));
}

export const isOtaUpgradeActive = (row?: OtaUpgradeResource): boolean =>
  row?.ota_status === 'waiting' || row?.ota_status === 'upgrading';

/** Whether a list is worth asking for again soon. */
export const hasActiveOtaUpgrade = (rows: readonly OtaUpgradeResource[]): boolean =>
  rows.some(isOtaUpgradeActive);

/**
 * The selection after a refresh of the list: each entry with its latest row, without those that can no
 * longer get the firmware they were selected for. The very same selection when nothing changed.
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

/** The same for a list of selected rows. Always a new list. */
export function reconcileOtaUpgradeResources(
  selectedRows: readonly OtaUpgradeResource[],
  latestRows: readonly OtaUpgradeResource[],
): OtaUpgradeResource[] {
  const selection = new Map(selectedRows.map((row) => [createOtaUpgradeSelectionKey(row), row]));
  return [...reconcileOtaUpgradeSelection(selection, latestRows).values()];
}
