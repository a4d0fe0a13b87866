import { useEffect, useState } from 'react';
import { getDeviceSelectionKey } from '@/domain/device/device-resource';
import type { GatewayDeviceStatusFilter } from '@/domain/gateways/gateway-device-filters';
import { useManualRefresh } from '@/shell/queries/use-manual-refresh';
import { useBackPress } from '@/ui/modal/use-back-press';
import { useAppliedSearchKey } from '@/ui/search/use-applied-search-key';
import { useBatchSelection } from '@/ui/selection/use-batch-selection';
import { useGatewayDetail } from '../data/use-gateway-detail';
import { useGatewayManagedDevices } from '../data/use-gateway-managed-devices';
import { useGatewayDeviceFilters } from './use-gateway-device-filters';

const SEARCH_DEBOUNCE_MS = 500;

export function useGatewayDevices(gatewayId: string, linkedStatus: GatewayDeviceStatusFilter) {
  const gateway = useGatewayDetail(gatewayId);
  const [searchText, setSearchText] = useState('');
  const searchKey = useAppliedSearchKey(searchText, SEARCH_DEBOUNCE_MS);
  const filtering = useGatewayDeviceFilters(gatewayId, linkedStatus);
  const { status, signalQualities } = filtering.filters;
  const list = useGatewayManagedDevices(
    gatewayId,
    status,
    signalQualities,
    searchKey,
    !filtering.options.isLoading,
  );
  const selection = useBatchSelection(list.allData, { itemKey: getDeviceSelectionKey });
  const { selectionMode, exitSelection } = selection;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new search or filter ends the selection.
  useEffect(() => exitSelection(), [searchKey, status, signalQualities, exitSelection]);
  useBackPress(() => {
    exitSelection();
    return true;
  }, selectionMode);

  const reload = () => Promise.all([gateway.refetch(), list.refetch()]);
  const { isRefreshing, refresh } = useManualRefresh(reload);
  return {
    gateway: gateway.data,
    searchText,
    setSearchText,
    searchKey,
    ...filtering,
    list,
    /** Like `list.source`, but `onRetry` and `refresh` also refetch the gateway. */
    source: {
      ...list.source,
      onRetry: reload,
      isRefreshing: isRefreshing && list.hasLoadedData,
      refresh,
    },
    selection,
    reload,
  };
}
