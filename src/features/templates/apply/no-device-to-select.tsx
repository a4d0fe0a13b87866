import { useTranslation } from '@/i18n/use-translation';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { DeviceEmptyImage } from '@/ui/list/device-empty-image';
import { ListEmpty } from '@/ui/list/list-empty';

export function NoDeviceToSelect({ isSearchEmpty }: { isSearchEmpty: boolean }) {
  const { t } = useTranslation();
  return isSearchEmpty ? (
    <ListEmpty
      isEmpty
      centered
      message={t('template.apply.noMatchingDevices')}
      icon={<FeatherIcon name="search" size="2xl" action="disabled" />}
    />
  ) : (
    <ListEmpty
      isEmpty
      centered
      message={t('template.apply.noAvailableDevices')}
      icon={<DeviceEmptyImage />}
      iconClassName="mb-4 h-auto w-auto"
    />
  );
}
