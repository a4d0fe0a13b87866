import type { OtaUpgradeResource } from '@/domain/ota/ota-upgrade-resource';
import { canRetryOtaUpgradeResource, isOtaUpgradeSelectable } from '@/domain/ota/ota-upgrade-selection';
import type { TextKey } from '@/i18n/resources';

export interface OtaActionPresentation {
  type: 'loading' | 'retry' | 'upgrade' | 'disabled';
  labelKey: TextKey;
}

/** Returns null when the row has no action, e.g. after a failure that can't be retried. */
export function getOtaActionPresentation(row: OtaUpgradeResource): OtaActionPresentation | null {
  const { ota_status: status } = row;
  if (status === 'waiting') return { type: 'loading', labelKey: 'ota.status.waiting' };
  if (status === 'upgrading') return { type: 'loading', labelKey: 'ota.status.upgrading' };
  if (canRetryOtaUpgradeResource(row)) {
    return { type: 'retry', labelKey: 'ota.mobile.operations.retryUpgrade' };
  }
  if (isOtaUpgradeSelectable(row)) return { type: 'upgrade', labelKey: 'ota.actions.upgrade' };
  const isWaitingForBetter = status === 'blocked' || status === 'available';
  return isWaitingForBetter ? { type: 'disabled', labelKey: 'ota.actions.upgrade' } : null;
}

export const isOtaUpgradeUnavailable = ({
  ota_status: status,
  can_upgrade_now: canUpgrade,
}: OtaUpgradeResource): boolean => status === 'blocked' || (status === 'available' && !canUpgrade);
