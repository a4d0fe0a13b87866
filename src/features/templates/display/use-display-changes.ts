import { useMutation } from '@tanstack/react-query';
import { Logger } from '@/core/log/logger';
import { isDisplayNotRetryableError } from '@/domain/device/display-content';
import type { DisplayFailureCard } from '@/domain/device/display-content-detail';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import type { TemplateResource } from '@/domain/templates/template-resource';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { httpClient } from '@/shell/services/services';
import { useToast } from '@/ui/feedback/use-toast';
import type { useDeviceDisplay } from './use-device-display';
import { useDisplayFailureRetryState } from './use-display-failure-retry-state';

interface Failure {
  imageId: string | number;
  failureKey: string;
}

const log = Logger.extend('DeviceTemplate');

/** What the user can do about the content of a device's screen. */
export function useDisplayChanges(deviceId: string, display: ReturnType<typeof useDeviceDisplay>) {
  const { viewModel, setIsAwaiting, setDismissedFailureKey } = display;
  const { t } = useTranslation();
  const toast = useToast();
  const card = viewModel?.failureCard;
  const retryState = useDisplayFailureRetryState(card ? { deviceId, failureKey: card.key } : null);
  const displayUrl = `${DEVICE_ENDPOINTS.detail(deviceId)}/display`;

  /** Ends when the page shows the outcome. */
  const settle = async (event: string, isOnItsWay?: boolean) => {
    log.info(event, { deviceId });
    if (isOnItsWay !== undefined) setIsAwaiting(isOnItsWay);
    await display.page.refetchDeviceDetail();
  };
  const showFailure = (fallback: TextKey) => (error: { message?: string }) =>
    void toast.error(error.message || t(fallback));

  const apply = useMutation({
    mutationFn: ({ template_id, preview_url, preview_thumbnail_url }: TemplateResource) =>
      httpClient.put(displayUrl, { template_id, preview_url, preview_thumbnail_url }),
    onSuccess: () => {
      toast.success(t('template.messages.applySuccess'));
      void settle('apply template success', true);
    },
    onError: showFailure('error.updateFailed'),
  });

  const cancel = useMutation({
    mutationFn: () => httpClient.put(`${displayUrl}/cancel`),
    onSuccess: () => {
      toast.success(t('common.messages.success'));
      void settle('cancel device display template success', false);
    },
    onError: showFailure('common.messages.failed'),
  });

  const retry = useMutation({
    mutationFn: ({ imageId }: Failure) => httpClient.post(DEVICE_ENDPOINTS.displayRetry(deviceId, imageId)),
    onSuccess: () => {
      toast.success(t('device.displayContent.retrySuccess'));
      retryState.resetRetryAvailability();
      setDismissedFailureKey(null);
      // Until then the card shows the failure that is no more, and a press would retry it in vain.
      return settle('retry device display success', true);
    },
    onError: (error, { failureKey }) => {
      if (isDisplayNotRetryableError(error)) retryState.markRetryUnavailable({ deviceId, failureKey });
    },
  });

  const dismiss = useMutation({
    mutationFn: ({ imageId }: Failure) => httpClient.post(DEVICE_ENDPOINTS.displayAbolish(deviceId, imageId)),
    onSuccess: (_reply, { failureKey }) => {
      retryState.resetRetryAvailability();
      setDismissedFailureKey(failureKey);
      return settle('abolish failed device display success');
    },
    onError: showFailure('common.messages.failed'),
  });

  /** Only content that the server names can be sent again or let be. */
  const withFailure = (card: DisplayFailureCard, change: (failure: Failure) => void) => {
    const { imageId, key } = card;
    if (imageId !== undefined && imageId !== null) return change({ imageId, failureKey: key });
    toast.error(t('common.messages.failed'));
    log.warn('failed device display image id missing', { deviceId });
  };

  return {
    applyTemplate: apply.mutate,
    followImage: () => settle('upload image success', true),
    cancelSending: (onSuccess: () => void) => cancel.mutate(undefined, { onSuccess }),
    isCancelling: cancel.isPending,
    retryFailure: () => card && withFailure(card, retry.mutate),
    dismissFailure: () => card && withFailure(card, dismiss.mutate),
    isFailureOperating: retry.isPending || dismiss.isPending,
    isRetryDisabled: retryState.isRetryDisabled,
  };
}
