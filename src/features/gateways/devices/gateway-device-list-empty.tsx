import { useTranslation } from '@/i18n/use-translation';
import type { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';
import { PageLoading } from '@/ui/feedback/page-loading';
import { MyIcon } from '@/ui/icons/my-icon';
import { ListEmpty } from '@/ui/list/list-empty';
import { ListLoadError } from '@/ui/list/list-load-error';

interface GatewayDeviceListEmptyProps {
  list: Pick<ReturnType<typeof usePaginatedFlatList>, 'hasLoadedData' | 'hasLoadError' | 'loadErrorMessage'>;
  isSearching: boolean;
  isFilterActive: boolean;
  onRetry: () => void;
}

/** Why a gateway has no device to show. */
export function GatewayDeviceListEmpty(props: GatewayDeviceListEmptyProps) {
  const { list, isSearching, isFilterActive, onRetry } = props;
  const { t } = useTranslation();
  if (list.hasLoadError) {
    return <ListLoadError message={list.loadErrorMessage} onRetry={onRetry} />;
  }
  if (!list.hasLoadedData) return <PageLoading />;
  const message = isSearching
    ? t('gateway.detail.noAssociatedDevicesForSearch')
    : t(
        isFilterActive ? 'gateway.detail.noAssociatedDevicesForFilter' : 'gateway.detail.noAssociatedDevices',
      );
  return <ListEmpty isEmpty message={message} icon={<MyIcon name="ipad" size={56} action="disabled" />} />;
}
