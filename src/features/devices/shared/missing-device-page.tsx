import type { NormalizedHttpError } from '@/core/http/normalized-http-error';
import { useTranslation } from '@/i18n/use-translation';
import { shouldHideStaleStoreDevice } from '../data/device-detail-errors';
import { DevicePageFallback } from './device-page-fallback';

interface MissingDevicePageProps {
  title: string;
  /** In its place when there is no such device. */
  notFoundTitle?: string;
  notFoundMessage?: string;
  /** None when nothing was asked for. */
  error: NormalizedHttpError | null;
  onRetry: () => unknown;
}

/** Stands in place of a device or gateway: the server denies it, or it could not be loaded and may be there yet. */
export function MissingDevicePage({
  title,
  notFoundTitle = title,
  notFoundMessage,
  error,
  onRetry,
}: MissingDevicePageProps) {
  const { t } = useTranslation();
  const message = error?.message || notFoundMessage || t('error.deviceNotFound');
  return error && !shouldHideStaleStoreDevice(error) ? (
    <DevicePageFallback title={title} message={message} onRetry={onRetry} />
  ) : (
    <DevicePageFallback title={notFoundTitle} message={message} />
  );
}
