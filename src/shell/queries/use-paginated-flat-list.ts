import { useRef } from 'react';
import { type PaginatedQueryOptions, usePaginatedQuery } from '@/core/queries/use-paginated-query';
import { useTranslation } from '@/i18n/use-translation';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import { httpClient } from '../services/services';
import { useHttpErrorHandler } from './use-http-error-handler';
import { useManualRefresh } from './use-manual-refresh';

/** A list reports its end several times while it comes to rest. */
const END_REACHED_INTERVAL_MS = 500;

/** A list of the current server, page by page, with what a list screen needs to load, refresh and fail. */
export function usePaginatedFlatList<Row>(options: Omit<PaginatedQueryOptions<Row>, 'httpClient'>) {
  const { t } = useTranslation();
  const { handleError } = useHttpErrorHandler();
  const query = usePaginatedQuery<Row>({ ...options, httpClient });
  const { isFetching, isFetchingNextPage, error } = query;

  const { isRefreshing: isUserRefreshing, refresh } = useManualRefresh(async () => {
    const result = await query.refetch();
    if (result.isError) handleError(result.error);
    return result;
  });

  const lastEndReached = useRef(Number.NEGATIVE_INFINITY);
  const onEndReached = useStableCallback(async () => {
    const now = performance.now();
    if (now - lastEndReached.current < END_REACHED_INTERVAL_MS) return;
    if (query.isLoading || isFetchingNextPage || !query.hasNextPage) return;
    lastEndReached.current = now;
    const result = await query.fetchNextPage();
    if (result.isError) handleError(result.error);
  });

  return {
    ...query,
    onEndReached,
    onRefresh: refresh,
    retryLoad: refresh,
    isRefreshing: isFetching && !isFetchingNextPage,
    isUserRefreshing,
    hasLoadError: !isFetching && query.isError && !query.hasLoadedData,
    loadErrorMessage: error?.message?.trim() ? error.message : t('error.loadFailed'),
  };
}
