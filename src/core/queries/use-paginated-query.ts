import {
  type InfiniteData,
  type QueryKey,
  type UseInfiniteQueryOptions,
  useInfiniteQuery,
} from '@tanstack/react-query';
import type { AxiosResponse } from 'axios';
import { useMemo } from 'react';
import { getNextPageNumber, type PageResponse } from '@/domain/search/page-response';
import { buildSearchRequest, type SearchFilters, type SearchSorter } from '@/domain/search/search-request';
import { removeDuplicates } from '../helpers/remove-duplicates';
import type { HttpClient } from '../http/http-client';
import type { NormalizedHttpError } from '../http/normalized-http-error';
import { readPage } from './read-page';
import { useReportedError } from './use-reported-error';

interface SearchInput {
  page: number;
  limit: number;
  filters?: SearchFilters;
  sorters?: SearchSorter[];
}

type ExtraBody = Record<string, unknown>;

interface PageSource {
  httpClient: Pick<HttpClient, 'get' | 'post' | 'put' | 'patch'>;
  url: string;
  /** All methods except "get" send a search request in the body. */
  method?: 'get' | 'post' | 'put' | 'patch';
  filters?: SearchFilters;
  sorters?: SearchSorter[];
  /** Added to the search request. Overrides fields of the same name. */
  body?: ExtraBody | ((input: SearchInput) => ExtraBody);
}

export type CachedPage<Row> = AxiosResponse<PageResponse<Row>>;

type PagedQueryOptions<Row> = UseInfiniteQueryOptions<
  CachedPage<Row>,
  NormalizedHttpError,
  InfiniteData<CachedPage<Row>, number>,
  QueryKey,
  number
>;

export interface PaginatedQueryOptions<Row> extends PageSource {
  queryKey?: QueryKey;
  /** Aborts the HTTP request when the query is cancelled or its last component unmounts. */
  abortOnCancel?: boolean;
  pageSize?: number;
  /** For removing duplicates: when the list changes between two requests, a page may repeat earlier rows. */
  getRowId?: (row: Row) => string | number;
  /** Called once for each failure. */
  onError?: (error: NormalizedHttpError) => void;
  queryOptions?: Partial<PagedQueryOptions<Row>>;
}

const EVERYTHING = { page: 1, limit: 999 };

function requestPage<Row>(
  source: PageSource,
  paging: { page: number; limit: number },
  signal?: AbortSignal,
): Promise<CachedPage<Row>> {
  const { httpClient, url, method = 'get', filters, sorters, body } = source;
  if (method === 'get') return httpClient.get(url, { params: paging, signal });
  const input = { ...paging, filters, sorters };
  const extraBody = typeof body === 'function' ? body(input) : body;
  return httpClient[method](url, { ...buildSearchRequest(input), ...extraBody }, { signal });
}

async function fetchPage<Row>(...request: Parameters<typeof requestPage>): Promise<CachedPage<Row>> {
  const reply = await requestPage<Row>(...request);
  return { ...reply, data: readPage(reply.data, reply.status) };
}

function collectRows<Row>(pages: CachedPage<Row>[], getRowId?: PaginatedQueryOptions<Row>['getRowId']) {
  const rows = pages.flatMap(({ data }) => data?.data ?? []);
  return getRowId ? removeDuplicates(rows, getRowId) : rows;
}

export function usePaginatedQuery<Row>(options: PaginatedQueryOptions<Row>) {
  const {
    queryKey = [],
    pageSize = 20,
    abortOnCancel = false,
    getRowId,
    onError,
    queryOptions,
    ...source
  } = options;
  const { url, method = 'get', filters, sorters, body } = source;

  const query = useInfiniteQuery({
    queryKey: [...queryKey, url, method, pageSize, filters, sorters, body],
    // React Query cancels a request on unmount only if its `signal` was accessed.
    queryFn: (context) =>
      fetchPage<Row>(
        source,
        { page: context.pageParam, limit: pageSize },
        abortOnCancel ? context.signal : undefined,
      ),
    initialPageParam: 1,
    getNextPageParam: ({ data }: CachedPage<Row>, _pages, lastPage) => {
      const nextPage = data?.pagination && getNextPageNumber(data.pagination);
      // End the list when the server repeats an earlier page. The same page would otherwise be requested forever.
      return nextPage && nextPage > lastPage ? nextPage : undefined;
    },
    retry: false,
    refetchOnWindowFocus: false,
    ...queryOptions,
  } as PagedQueryOptions<Row>);
  useReportedError(query.error, onError);

  const pages = query.data?.pages;
  const total = pages?.[0]?.data?.pagination?.total ?? 0;
  return {
    allData: useMemo(() => collectRows(pages ?? [], getRowId), [pages, getRowId]),
    hasLoadedData: !!pages?.length,
    total,
    /** False when the total differs between the pages: the list has changed, so rows may be missing. */
    isComplete: new Set(pages?.map(({ data }) => data?.pagination?.total)).size < 2,
    isLoading: query.isLoading,
    isFetching: query.isFetching,
    isFetchingNextPage: query.isFetchingNextPage,
    isFetchNextPageError: query.isFetchNextPageError,
    isError: query.isError,
    error: query.error,
    isEmptyData: total === 0 && !filters?.conditions?.length,
    hasNextPage: query.hasNextPage,
    refetch: query.refetch,
    fetchNextPage: query.fetchNextPage,
    /** Loads up to 999 rows in one request, without the cache. */
    fetchAllData: async () => {
      const { data } = await fetchPage<Row>(source, EVERYTHING);
      return { allData: data?.data ?? [], total: data?.pagination?.total ?? 0 };
    },
  };
}
