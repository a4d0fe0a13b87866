import type { useDeviceList } from '@/features/devices/data/use-device-list';
import { useTranslation } from '@/i18n/use-translation';
import { PageLoading } from '@/ui/feedback/page-loading';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { DeviceEmptyImage } from '@/ui/list/device-empty-image';
import { ListEmpty } from '@/ui/list/list-empty';
import { ListLoadError } from '@/ui/list/list-load-error';

interface NoDeviceToSelectProps {
  list: ReturnType<typeof useDeviceList>;
  isSearchEmpty: boolean;
}

/** Why there is no device to pick. */
export function NoDeviceToSelect({ list, isSearchEmpty }: NoDeviceToSelectProps) {
  const { t } = useTranslation();
  if (isSearchEmpty) {
    return (
      <ListEmpty
        isEmpty
        centered
        message={t('template.apply.noMatchingDevices')}
        icon={<FeatherIcon name="search" size="2xl" action="disabled" />}
      />
    );
  }
  if (list.hasLoadError) return <ListLoadError message={list.loadErrorMessage} onRetry={list.retryLoad} />;
  if (!list.hasLoadedData) return <PageLoading />;
  return (
    <ListEmpty
      isEmpty
      centered
      message={t('template.apply.noAvailableDevices')}
      icon={<DeviceEmptyImage />}
      iconClassName="mb-4 h-auto w-auto"
    />
  );
}
