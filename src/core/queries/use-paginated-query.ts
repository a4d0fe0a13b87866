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
import { keepFirstOfEach } from '../helpers/keep-first-of-each';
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
  /** The list or search endpoint. */
  url: string;
  /** All but "get" send a search body. */
  method?: 'get' | 'post' | 'put' | 'patch';
  filters?: SearchFilters;
  sorters?: SearchSorter[];
  /** Laid over the search body. */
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
  /** Abort the request of a page nobody waits for any more. */
  abortOnCancel?: boolean;
  pageSize?: number;
  /** Says which rows are the same: when rows come or go between two loads, a page repeats some of the last. */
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
  return getRowId ? keepFirstOfEach(rows, getRowId) : rows;
}

/** A list that the server gives page by page. */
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
    // Only reading the signal makes the cache cancel the request, so it stays unread unless asked for.
    queryFn: (context) =>
      fetchPage<Row>(
        source,
        { page: context.pageParam, limit: pageSize },
        abortOnCancel ? context.signal : undefined,
      ),
    initialPageParam: 1,
    getNextPageParam: ({ data }: CachedPage<Row>, _pages, lastPage) => {
      const nextPage = data?.pagination && getNextPageNumber(data.pagination);
      // Otherwise a server that answers with an earlier page would be asked for the same page endlessly.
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
    /** Whether no row has come or gone while the pages were loaded: it would have moved others from one to another. */
    isWhole: new Set(pages?.map(({ data }) => data?.pagination?.total)).size < 2,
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
    /** Everything in one request, past the cache. */
    fetchAllData: async () => {
      const { data } = await fetchPage<Row>(source, EVERYTHING);
      return { allData: data?.data ?? [], total: data?.pagination?.total ?? 0 };
    },
  };
}
