import { createDeviceResourceFixture, deviceDisplayStatusFixtures } from './device-resource-fixtures';
import {
  getDisplayContentActionStatus,
  isDisplayContentPending,
  isDisplayNotRetryableError,
  resolveDisplayContentPreviewImage,
} from './display-content';
import { getDisplayContentDetailViewModel } from './display-content-detail';

const device = createDeviceResourceFixture();

it('uses `is_pending` only when `status` is undefined', () => {
  expect([
    isDisplayContentPending({ status: 'success', is_pending: true }),
    isDisplayContentPending({ status: null, is_pending: true }),
    isDisplayContentPending({ is_pending: true }),
    isDisplayContentPending({ status: 'pending' }),
    isDisplayContentPending(null),
  ]).toEqual([false, false, true, true, false]);
});

it('previews the pending image during an update, otherwise the current one', () => {
  const current = { preview_url: '', preview_thumbnail_url: 'small' };
  const both = { imageUrl: 'small', thumbnailUrl: 'small' };
  expect(resolveDisplayContentPreviewImage(current)).toEqual(both);
  expect(resolveDisplayContentPreviewImage({ ...current, status: 'pending' })).toEqual(both);
  const next = { pending_preview_url: 'next', pending_preview_thumbnail_url: 'next-small' };
  expect(resolveDisplayContentPreviewImage({ ...current, ...next })).toEqual(both);
  expect(resolveDisplayContentPreviewImage({ ...current, ...next, status: 'pending' })).toEqual({
    imageUrl: 'next',
    thumbnailUrl: 'next-small',
  });
});

it('disables content updates for offline and upgrading devices, with a banner only for offline ones', () => {
  const offline = { ...device, status: 'offline', running_status: 'rebooting' } as const;
  expect(getDisplayContentActionStatus(offline)).toEqual({ disabled: true, reason: 'offline' });
  expect(getDisplayContentDetailViewModel({ device: offline }).bannerReason).toBe('offline');

  const upgrading = { ...device, running_status: 'upgrading' } as const;
  expect(getDisplayContentActionStatus(upgrading)).toEqual({ disabled: true, reason: 'upgrading' });
  expect(getDisplayContentDetailViewModel({ device: upgrading }).bannerReason).toBeNull();

  expect(getDisplayContentActionStatus({ status: 'alarm' })).toEqual({ disabled: false });
  expect(getDisplayContentActionStatus({})).toEqual({ disabled: false });
});

it('shows a failed update until the user dismisses it', () => {
  const failed = deviceDisplayStatusFixtures.displayFailed;
  const { state, failureCard } = getDisplayContentDetailViewModel({ device: failed });
  expect(state).toBe('failed');
  expect(failureCard).toEqual({
    key: 'image:12|error:display.refresh_failed',
    imageId: 12,
    imageUrl: 'https://example.com/displays/13-small.png',
    thumbnailUrl: 'https://example.com/displays/13-small.png',
    errorMessage: 'display.refresh_failed',
  });
  const dismissed = getDisplayContentDetailViewModel({
    device: failed,
    dismissedFailureKey: failureCard?.key,
  });
  expect(dismissed).toMatchObject({ state: 'failed', failureCard: null });

  const failureKey = (display: typeof device.display) =>
    getDisplayContentDetailViewModel({ device: { ...device, display } }).failureCard?.key;
  expect(failureKey({ status: 'timed_out', image_id: 0 })).toBe('image:0|error:');
  expect(failureKey({ status: 'failed', pending_preview_url: 'x', error_message: 'e' })).toBe('fallback:x|e');
});

it('describes a device without display content', () => {
  const model = getDisplayContentDetailViewModel({ device: { ...device, display: undefined } });
  expect(model).toMatchObject({ state: 'normal', failureCard: null, preview: { pending: false } });
  expect(model.preview.contentKey).toBe('["current",null,null,null]');
});

it('recognizes the error of an update that cannot be retried', () => {
  expect(isDisplayNotRetryableError({ statusCode: 409, originalMessage: 'display.not_retryable' })).toBe(
    true,
  );
  expect(isDisplayNotRetryableError(new Error('display.not_retryable'))).toBe(false);
});
