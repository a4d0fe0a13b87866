import type { DeviceDisplayContent } from './device-display-content';
import { type DeviceDisplayStatus, getDeviceDisplayStatus } from './device-display-status';
import type { DeviceResource } from './device-resource';
import {
  type BlockingDisplayStatus,
  type DisplayContentActionStatus,
  type DisplayPreviewImage,
  getDisplayContentActionStatus,
  getFirstNonEmptyDisplayPreviewUrl,
  isDisplayContentFailed,
  isDisplayContentPending,
  isDisplayContentRunningStatusDisabled,
  resolveDisplayContentPreviewImage,
} from './display-content';

export interface DisplayContentPreview extends DisplayPreviewImage {
  /** Changes with the content, even when the image URL stays the same. */
  contentKey: string;
  pending: boolean;
  /** Unix seconds. */
  updatedAt?: number | null;
}

export interface DisplayFailureCard {
  /** Identifies the failure, so that a dismissed failure stays hidden but a new one is shown. */
  key: string;
  imageId?: string | number | null;
  imageUrl?: string;
  thumbnailUrl?: string;
  errorMessage?: string | null;
}

export interface DisplayContentDetailViewModel {
  state: 'pending' | 'failed' | 'normal';
  deviceStatus: DeviceDisplayStatus;
  actionStatus: DisplayContentActionStatus;
  bannerReason: BlockingDisplayStatus | null;
  preview: DisplayContentPreview;
  failureCard: DisplayFailureCard | null;
}

export function createDisplayContentPreviewKey(display: DeviceDisplayContent): string {
  const { image_id: imageId, refresh_count: refreshCount, display_updated_at: updatedAt } = display;
  const phase = isDisplayContentPending(display) ? 'pending' : 'current';
  return JSON.stringify([phase, imageId ?? null, refreshCount ?? null, updatedAt ?? null]);
}

/** The image of a failed update is still in the `pending_…` properties. */
function resolveDisplayFailureImage(display: DeviceDisplayContent): string | undefined {
  return getFirstNonEmptyDisplayPreviewUrl(
    display.pending_preview_thumbnail_url,
    display.pending_preview_url,
  );
}

function createDisplayFailureKey(display: DeviceDisplayContent): string {
  const error = display.error_message ?? '';
  // 0 is a valid image id.
  return display.image_id === undefined || display.image_id === null
    ? `fallback:${resolveDisplayFailureImage(display) ?? ''}|${error}`
    : `image:${display.image_id}|error:${error}`;
}

function createDisplayFailureCard(
  display: DeviceDisplayContent,
  dismissedKey: string | null | undefined,
): DisplayFailureCard | null {
  const key = createDisplayFailureKey(display);
  if (!isDisplayContentFailed(display) || key === dismissedKey) return null;
  const image = resolveDisplayFailureImage(display);
  return {
    key,
    imageId: display.image_id,
    imageUrl: image,
    thumbnailUrl: image,
    errorMessage: display.error_message,
  };
}

/** Returns null during a reboot or upgrade, which ends without any action of the user. */
function getDisplayContentBannerReason(status: DisplayContentActionStatus): BlockingDisplayStatus | null {
  return status.disabled && !isDisplayContentRunningStatusDisabled(status.reason) ? status.reason : null;
}

export function getDisplayContentDetailViewModel(input: {
  device: DeviceResource;
  /** The `key` of the failure card that the user dismissed last. */
  dismissedFailureKey?: string | null;
}): DisplayContentDetailViewModel {
  const { device, dismissedFailureKey } = input;
  const display = device.display ?? {};
  const actionStatus = getDisplayContentActionStatus(device);
  const pending = isDisplayContentPending(display);
  const settledState = isDisplayContentFailed(display) ? 'failed' : 'normal';
  return {
    state: pending ? 'pending' : settledState,
    deviceStatus: getDeviceDisplayStatus(device),
    actionStatus,
    bannerReason: getDisplayContentBannerReason(actionStatus),
    preview: {
      ...resolveDisplayContentPreviewImage(display),
      contentKey: createDisplayContentPreviewKey(display),
      pending,
      updatedAt: display.display_updated_at,
    },
    failureCard: createDisplayFailureCard(display, dismissedFailureKey),
  };
}
