import { useTranslation } from '@/i18n/use-translation';
import { MyIcon } from '@/ui/icons/my-icon';
import { ListEmpty } from '@/ui/list/list-empty';

interface NoGatewayDevicesProps {
  isSearching: boolean;
  isFilterActive: boolean;
}

export function NoGatewayDevices({ isSearching, isFilterActive }: NoGatewayDevicesProps) {
  const { t } = useTranslation();
  const message = isSearching
    ? t('gateway.detail.noAssociatedDevicesForSearch')
    : t(
        isFilterActive ? 'gateway.detail.noAssociatedDevicesForFilter' : 'gateway.detail.noAssociatedDevices',
      );
  return <ListEmpty isEmpty message={message} icon={<MyIcon name="ipad" size={56} action="disabled" />} />;
}
