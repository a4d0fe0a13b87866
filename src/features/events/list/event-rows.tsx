import { useMemo } from 'react';
import { FlatList } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { EventResource } from '@/domain/events/event-resource';
import { groupEventsByLocalDate } from '@/domain/events/event-times';
import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Loading } from '@/ui/feedback/loading';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';
import { RefreshControl } from '@/ui/widgets/refresh-control';
import { RefreshIndicator } from '@/ui/widgets/refresh-indicator';
import type { useEventList } from '../data/use-event-list';
import { EventPageState } from '../event-page-state';
import { EventRow } from './event-row';
import { useCurrentTime } from './use-current-time';
import { useEndOfEvents } from './use-end-of-events';

interface EventRowsProps {
  list: ReturnType<typeof useEventList>;
  /** A search or a filter leaves events out. */
  isNarrowed: boolean;
  onPress: (event: EventResource) => void;
}

const buildRows = (events: readonly EventResource[]) =>
  groupEventsByLocalDate(events).flatMap((day) =>
    day.events.map((event, index) => ({
      event,
      isFirst: index === 0,
      isLast: index === day.events.length - 1,
    })),
  );

/** The events, a card for each day. */
export function EventRows({ list, isNarrowed, onPress }: EventRowsProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const now = useCurrentTime();
  const rows = useMemo(() => buildRows(list.events), [list.events]);
  const onEndReached = useEndOfEvents(list);
  return (
    <FlatList
      data={rows}
      keyExtractor={({ event }) => String(event.event_id)}
      renderItem={({ item }) => <EventRow {...item} now={now} onPress={onPress} />}
      extraData={now}
      className="flex-1"
      contentContainerStyle={{ flexGrow: 1, paddingHorizontal: 16, paddingBottom: bottom }}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.3}
      refreshControl={<RefreshControl refreshing={list.isRefreshing} onRefresh={list.refresh} />}
      ListHeaderComponent={<RefreshIndicator refreshing={list.isRefreshing} />}
      ListEmptyComponent={
        list.hasMore ? undefined : (
          <EventPageState
            icon={isNarrowed ? 'search' : 'info-f'}
            message={t(isNarrowed ? 'event.list.filteredEmpty' : 'event.list.empty')}
          />
        )
      }
      ListFooterComponent={<EventListFooter {...list} />}
    />
  );
}

type EventListFooterProps = Pick<
  ReturnType<typeof useEventList>,
  'isLoadingMore' | 'isLoadMoreError' | 'retryLoadMore'
>;

/** Always of one height: another length of the list would count as another end, and a failed page would be asked for again and again. */
function EventListFooter({ isLoadingMore, isLoadMoreError, retryLoadMore }: EventListFooterProps) {
  const { t } = useTranslation();
  return (
    <Box className="h-14 flex-row items-center justify-center gap-3">
      {isLoadingMore && <Loading />}
      {isLoadMoreError && (
        <>
          <Text className="shrink text-sm text-typography-auxiliary">{t('event.list.loadMoreFailed')}</Text>
          <HapticButton variant="link" className="min-h-12" onPress={() => void retryLoadMore()}>
            <ButtonText size="sm">{t('event.list.retry')}</ButtonText>
          </HapticButton>
        </>
      )}
    </Box>
  );
}
