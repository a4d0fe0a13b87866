import { findOtaUpgradeErrorResource } from '@/domain/ota/ota-upgrade-request';
import type { OtaUpgradeResponse } from '@/domain/ota/ota-upgrade-response';

/**
 * The server may count more accepted devices than it lists. In this case, all submitted devices without an error have
 * been accepted.
 */
export function resolveAcceptedRetryDeviceIds(
  { accepted, errors, results }: OtaUpgradeResponse,
  submitted: readonly { device_id: string }[],
): string[] {
  const ids = new Set(accepted);
  if (results.accepted <= ids.size) return [...ids];
  const refused = new Set(errors.map((error) => findOtaUpgradeErrorResource(error, submitted)?.device_id));
  for (const { device_id } of submitted) if (!refused.has(device_id)) ids.add(device_id);
  return [...ids];
}
