import type { ReactNode } from 'react';
import { FlatList } from 'react-native';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { useTranslation } from '@/i18n/use-translation';
import type { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';
import { useSpacedEndReports } from '@/shell/queries/use-spaced-end-reports';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Loading } from '@/ui/feedback/loading';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';
import { RefreshControl } from '@/ui/list/refresh-control';
import { RefreshIndicator } from '@/ui/list/refresh-indicator';
import { GatewaySelectCell } from './gateway-select-cell';

type GatewayList = ReturnType<typeof usePaginatedFlatList<GatewayResource>>;

interface LoraGatewayListProps {
  list: GatewayList;
  selectedSn?: string;
  onSelect: (gateway: GatewayResource) => void;
}

const getGatewaySn = ({ sn }: GatewayResource) => sn;

/** The gateways that can take a new device. */
export function LoraGatewayList({ list, selectedSn, onSelect }: LoraGatewayListProps) {
  const reportEnd = useSpacedEndReports(list.onEndReached);
  const hasRows = list.allData.length > 0;
  return (
    <FlatList
      accessibilityRole={hasRows ? 'radiogroup' : undefined}
      data={list.allData}
      keyExtractor={getGatewaySn}
      renderItem={({ item }) => (
        <GatewaySelectCell gateway={item} selected={item.sn === selectedSn} onPress={() => onSelect(item)} />
      )}
      contentContainerClassName="grow gap-4 px-4 pt-2 pb-4"
      onEndReached={hasRows ? reportEnd : undefined}
      onEndReachedThreshold={0.5}
      refreshControl={<RefreshControl refreshing={list.isUserRefreshing} onRefresh={list.onRefresh} />}
      ListHeaderComponent={list.isUserRefreshing && hasRows ? <RefreshIndicator refreshing /> : undefined}
      ListFooterComponent={list.isFetchingNextPage ? <RefreshIndicator refreshing /> : undefined}
      ListEmptyComponent={<NoGateways list={list} />}
    />
  );
}

function NoGateways({ list }: { list: GatewayList }) {
  const { t } = useTranslation();
  if (list.isLoading || (list.isFetching && !list.hasLoadedData)) {
    return (
      <Notice icon={<Loading size="2xl" />}>
        <Text className="text-typography-secondary">{t('device.add.loraGateway.loading')}</Text>
      </Notice>
    );
  }
  if (list.hasLoadError) {
    return (
      <Notice>
        <Text className="text-center text-error-600">{list.loadErrorMessage}</Text>
        <HapticButton size="sm" action="secondary" onPress={list.retryLoad}>
          <ButtonText>{t('common.buttons.retry')}</ButtonText>
        </HapticButton>
      </Notice>
    );
  }
  return (
    <Notice icon={<MyIcon name="gateway-signal" size={56} action="disabled" />}>
      <Text size="xl" className="text-center font-semibold">
        {t('device.add.loraGateway.emptyTitle')}
      </Text>
      <Text className="text-center text-typography-secondary">{t('device.add.loraGateway.empty')}</Text>
    </Notice>
  );
}

const Notice = ({ icon, children }: { icon?: ReactNode; children: ReactNode }) => (
  <Box aria-live="polite" className="flex-1 items-center justify-center gap-3 px-8 pb-16">
    {icon}
    {children}
  </Box>
);
