import { createErrorTranslator } from '@/i18n/error-translator';
import { useTranslation } from '@/i18n/use-translation';
import { buildPictureKey } from '@/ui/pictures/picture-key';
import { DisplayFailureCard } from './display-failure-card';
import type { DeviceDisplay } from './use-device-display';
import { useDisplayFailure } from './use-display-failure';

interface FailureNoticeProps {
  deviceId: string;
  display: DeviceDisplay;
  /** The device takes no content now. */
  isBlocked: boolean;
  /** Runs an action if the device takes content, and else says why not. */
  whenReady: (action: () => void) => void;
}

const errorTranslator = createErrorTranslator();

/** What didn't reach the device, and why. */
export function FailureNotice({ deviceId, display, isBlocked, whenReady }: FailureNoticeProps) {
  const { t } = useTranslation();
  const failure = useDisplayFailure(deviceId, display);
  const { card } = failure;
  if (!card) return null;
  return (
    <DisplayFailureCard
      title={t('device.displayContent.failureTitle')}
      reason={errorTranslator.translate(card.errorMessage, t('device.displayContent.failureUnknownReason'))}
      imageUrl={card.imageUrl}
      thumbnailUrl={card.thumbnailUrl}
      cacheKey={buildPictureKey(card.thumbnailUrl, card.key)}
      retryText={t('common.buttons.retry')}
      operating={failure.isOperating}
      retryUnavailable={isBlocked}
      retryDisabled={failure.isRetryDisabled}
      onRetry={() => whenReady(failure.retry)}
      onClose={failure.dismiss}
    />
  );
}
