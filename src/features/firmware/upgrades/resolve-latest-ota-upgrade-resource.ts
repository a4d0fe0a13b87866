import type { OtaUpgradeResource } from '@/domain/ota/ota-upgrade-resource';
import { createOtaUpgradeSelectionKey, isOtaUpgradeSelectable } from '@/domain/ota/ota-upgrade-selection';

/** Returns the latest version of the row, or undefined when the firmware shown to the user can't be installed now. */
export function resolveLatestOtaUpgradeResource(
  row: OtaUpgradeResource,
  rowsByDevice: ReadonlyMap<string, OtaUpgradeResource>,
): OtaUpgradeResource | undefined {
  const latest = rowsByDevice.get(row.device_id);
  const isSame = latest && createOtaUpgradeSelectionKey(latest) === createOtaUpgradeSelectionKey(row);
  return isSame && isOtaUpgradeSelectable(latest) ? latest : undefined;
}
