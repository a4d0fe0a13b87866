import type { DisplayContentActionStatus } from '@/domain/device/display-content';
import type { TextKey } from '@/i18n/resources';

type BlockedReason = Extract<DisplayContentActionStatus, { disabled: true }>['reason'];

const TEXTS: Record<BlockedReason, TextKey> = {
  offline: 'device.displayContent.unavailableReason.offline',
  inactive: 'device.displayContent.unavailableReason.inactive',
  revoked: 'device.displayContent.unavailableReason.revoked',
  gateway_revoked: 'device.displayContent.unavailableReason.gatewayRevoked',
  unbound: 'device.displayContent.unavailableReason.unbound',
  rebooting: 'device.displayContent.unavailableReason.rebooting',
  upgrading: 'device.displayContent.unavailableReason.upgrading',
};

export const getDisplayContentBannerKey = (reason: BlockedReason): TextKey => TEXTS[reason];

export const getDisplayContentBlockedToastKey = getDisplayContentBannerKey;
