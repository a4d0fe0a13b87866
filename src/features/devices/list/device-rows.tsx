import { memo, useCallback } from 'react';
import type { ListRenderItem } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type DeviceResource, getDeviceId } from '@/domain/device/device-resource';
import { EndOfList } from '@/ui/list/end-of-list';
import { ListState } from '@/ui/list/list-state';
import { RefreshControl } from '@/ui/list/refresh-control';
import { RefreshIndicator } from '@/ui/list/refresh-indicator';
import { useAnimatedRows } from '@/ui/list/use-animated-rows';
import { useEndOfList } from '@/ui/list/use-end-of-list';
import { SELECTION_BAR_HEIGHT } from '@/ui/selection/selection-bar';
import { TAB_BAR_CONTENT_BOTTOM_INSET } from '@/ui/tab-bar/tab-bar-layout';
import { useScrollEvent } from '@/ui/tab-bar/use-scroll-event';
import type { useDeviceList } from '../data/use-device-list';
import { DeviceListItem } from '../shared/device-list-item';
import { NoDevices } from './no-devices';

/** On a slow phone, rendering more rows at once would block scrolling and typing. */
const ROWS_AT_ONCE = 6;

/** Five screens above and below the current one: enough for fast scrolling, but still quick to unmount. */
const SCREENS_KEPT = 11;

interface DeviceRowsProps {
  devices: readonly DeviceResource[];
  source: ReturnType<typeof useDeviceList>['source'];
  /** True while a search or a filter is applied. */
  hasQuery: boolean;
  selectionMode: boolean;
  selectedIds: ReadonlySet<string | number>;
  onAdd: () => void;
  onPress: (device: DeviceResource, aspectRatio?: number) => void;
  onLongPress: (device: DeviceResource) => void;
}

/** Memoized, so that typing in the search field doesn't render the list. */
export const DeviceRows = memo(function DeviceRows({
  devices,
  source,
  hasQuery,
  selectionMode,
  selectedIds,
  onAdd,
  onPress,
  onLongPress,
}: DeviceRowsProps) {
  const { bottom } = useSafeAreaInsets();
  const { animatedScrollHandler } = useScrollEvent();
  const movingRows = useAnimatedRows(devices, getDeviceId);
  const onEndReached = useEndOfList(source);
  const { isRefreshing, refresh } = source;
  const hasRows = devices.length > 0;

  const renderItem = useCallback<ListRenderItem<DeviceResource>>(
    ({ item }) => (
      <DeviceListItem
        device={item}
        selectable={selectionMode}
        selected={selectedIds.has(item.device_id)}
        onPress={onPress}
        onLongPress={onLongPress}
      />
    ),
    [selectionMode, selectedIds, onPress, onLongPress],
  );

  return (
    <Animated.FlatList
      {...movingRows}
      keyExtractor={getDeviceId}
      renderItem={renderItem}
      style={{ flex: 1 }}
      contentContainerStyle={{
        // Stretched only for the placeholder: a list reports its end once per height, so the height has to grow with
        // the rows.
        flexGrow: hasRows ? 0 : 1,
        paddingHorizontal: 16,
        paddingBottom: TAB_BAR_CONTENT_BOTTOM_INSET + bottom + (selectionMode ? SELECTION_BAR_HEIGHT : 0),
      }}
      initialNumToRender={8}
      maxToRenderPerBatch={ROWS_AT_ONCE}
      windowSize={SCREENS_KEPT}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      onScroll={animatedScrollHandler}
      scrollEventThrottle={16}
      // The list may still be rendered without rows when the first page has loaded. It would then report its end and
      // load the second page.
      onEndReached={hasRows ? onEndReached : undefined}
      onEndReachedThreshold={0.5}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
      ListHeaderComponent={<RefreshIndicator refreshing={isRefreshing} />}
      ListFooterComponent={hasRows ? <EndOfList {...source} /> : undefined}
      ListEmptyComponent={
        <ListState {...source}>
          <NoDevices hasQuery={hasQuery} onAdd={onAdd} />
        </ListState>
      }
    />
  );
});
