import { useTranslation } from '@/i18n/use-translation';
import type { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Loading } from '@/ui/feedback/loading';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { MyIcon } from '@/ui/icons/my-icon';
import { ButtonText } from '@/ui/kit/button';
import { Center } from '@/ui/kit/center';
import { ListEmpty } from '@/ui/widgets/list-empty';

interface GatewayDeviceListEmptyProps {
  list: Pick<
    ReturnType<typeof usePaginatedFlatList>,
    'hasLoadedData' | 'hasLoadError' | 'loadErrorMessage' | 'retryLoad'
  >;
  isSearching: boolean;
  isFilterActive: boolean;
}

/** Why a gateway has no device to show. */
export function GatewayDeviceListEmpty({ list, isSearching, isFilterActive }: GatewayDeviceListEmptyProps) {
  const { t } = useTranslation();
  if (list.hasLoadError) {
    return (
      <ListEmpty
        isEmpty
        centered
        message={list.loadErrorMessage}
        icon={<FeatherIcon name="x-circle" size={40} action="error" />}
      >
        <HapticButton size="lg" className="mt-6 h-12 min-w-40" onPress={list.retryLoad}>
          <ButtonText>{t('common.buttons.retry')}</ButtonText>
        </HapticButton>
      </ListEmpty>
    );
  }
  if (!list.hasLoadedData) {
    return (
      <Center className="flex-1">
        <Loading size="2xl" />
      </Center>
    );
  }
  const message = isSearching
    ? t('gateway.detail.noAssociatedDevicesForSearch')
    : t(
        isFilterActive ? 'gateway.detail.noAssociatedDevicesForFilter' : 'gateway.detail.noAssociatedDevices',
      );
  return <ListEmpty isEmpty message={message} icon={<MyIcon name="ipad" size={56} action="disabled" />} />;
}
