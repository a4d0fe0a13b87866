import type { InfiniteData, QueryClient, QueryFilters } from '@tanstack/react-query';
import { replaceCachedData } from './replace-cached-data';
import type { CachedPage } from './use-paginated-query';

type RowChange<Row> = (row: Row) => Row | null;

/**
 * Updates rows in the cached pages of all matching lists, and removes rows for which `change` returns null. Keeps the
 * time of each list's last fetch.
 */
export function changeCachedRows<Row>(
  queryClient: QueryClient,
  lists: QueryFilters,
  change: RowChange<Row>,
): void {
  for (const query of queryClient.getQueryCache().findAll(lists)) {
    const cached = query.state.data as Partial<InfiniteData<CachedPage<Row>>> | undefined;
    if (!cached?.pages) continue;
    const pages = cached.pages.map((page) => changePage(page, change));
    if (pages.every((page, index) => page === cached.pages?.[index])) continue;

    const removedCount = countRows(cached.pages) - countRows(pages);
    const changedPages = pages.map((page) => lowerTotal(page, removedCount));
    // Unload a list that has lost all loaded rows, but not all rows. It would look empty if the refetch fails.
    const isUnloaded = countRows(changedPages) === 0 && !!changedPages[0]?.data?.pagination?.total;
    const data = isUnloaded ? { pages: [], pageParams: [] } : { ...cached, pages: changedPages };
    replaceCachedData(queryClient, query, data);
  }
}

function changePage<Row>(page: CachedPage<Row>, change: RowChange<Row>): CachedPage<Row> {
  const rows = page.data?.data;
  if (!Array.isArray(rows)) return page;
  const changedRows = rows.map(change).filter((row) => row !== null);
  const isSame = changedRows.length === rows.length && changedRows.every((row, index) => row === rows[index]);
  return isSame ? page : { ...page, data: { ...page.data, data: changedRows } };
}

const countRows = (pages: CachedPage<unknown>[]) =>
  pages.reduce((count, { data }) => count + (data?.data?.length ?? 0), 0);

function lowerTotal<Row>(page: CachedPage<Row>, removedCount: number): CachedPage<Row> {
  const pagination = page.data?.pagination;
  if (!pagination || removedCount === 0) return page;
  const total = Math.max(0, pagination.total - removedCount);
  return { ...page, data: { ...page.data, pagination: { ...pagination, total } } };
}
