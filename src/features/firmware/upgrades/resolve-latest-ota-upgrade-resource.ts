import type { OtaUpgradeResource } from '@/domain/ota/ota-upgrade-resource';
import { createOtaUpgradeSelectionKey, isOtaUpgradeSelectable } from '@/domain/ota/ota-upgrade-selection';

/** The row as the list has it now, if it can still get the firmware that the user has seen. */
export function resolveLatestOtaUpgradeResource(
  row: OtaUpgradeResource,
  rowsByDevice: ReadonlyMap<string, OtaUpgradeResource>,
): OtaUpgradeResource | undefined {
  const latest = rowsByDevice.get(row.device_id);
  const isSame = latest && createOtaUpgradeSelectionKey(latest) === createOtaUpgradeSelectionKey(row);
  return isSame && isOtaUpgradeSelectable(latest) ? latest : undefined;
}
