import { useCallback, useMemo } from 'react';
import type { ListRenderItem } from 'react-native';
import type { EventResource } from '@/domain/events/event-resource';
import { groupEventsByLocalDate } from '@/domain/events/event-times';
import { useTranslation } from '@/i18n/use-translation';
import { toCardRows } from '@/ui/list/card-row';
import { EndlessList } from '@/ui/list/endless-list';
import { ListState } from '@/ui/list/list-state';
import type { useEventList } from '../data/use-event-list';
import { EventPageState } from '../event-page-state';
import { EventRow } from './event-row';
import { useCurrentTime } from './use-current-time';

interface EventRowsProps {
  list: ReturnType<typeof useEventList>;
  /** True while a search or filter is active. */
  isFiltered: boolean;
  onPress: (event: EventResource) => void;
}

const buildRows = (events: readonly EventResource[]) =>
  groupEventsByLocalDate(events).flatMap((day) => toCardRows(day.events));

/** Shows the events in one card per day. */
export function EventRows({ list, isFiltered, onPress }: EventRowsProps) {
  const { t } = useTranslation();
  const now = useCurrentTime();
  const rows = useMemo(() => buildRows(list.events), [list.events]);
  // Memoized so that the rows don't render again for every letter typed into the search field.
  const renderItem = useCallback<ListRenderItem<(typeof rows)[number]>>(
    ({ item: { row, ...position } }) => <EventRow event={row} {...position} now={now} onPress={onPress} />,
    [now, onPress],
  );
  const failureText = t('event.list.loadMoreFailed');
  return (
    <EndlessList
      source={list}
      rows={rows}
      getRowKey={({ row }) => String(row.event_id)}
      renderItem={renderItem}
      onEndReachedThreshold={0.3}
      endTexts={{ failureText }}
      ListEmptyComponent={
        <ListState
          isLoading={list.hasMore}
          failure={list.isLoadMoreError ? failureText : undefined}
          onRetry={list.retryLoadMore}
        >
          <EventPageState
            icon={isFiltered ? 'search' : 'info-f'}
            message={t(isFiltered ? 'event.list.filteredEmpty' : 'event.list.empty')}
          />
        </ListState>
      }
    />
  );
}
