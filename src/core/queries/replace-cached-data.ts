import type { Query, QueryClient } from '@tanstack/react-query';

/** Puts other data in the place of a query's own. It stays as old as it was: nothing counts as fetched by this. */
export function replaceCachedData(queryClient: QueryClient, query: Query, data: unknown): void {
  const { dataUpdatedAt, status, error, isInvalidated } = query.state;
  // A reload that is called off puts back what the cache's own setter was given last …
  queryClient.setQueryData(query.queryKey, data, { updatedAt: dataUpdatedAt });
  // … which also takes the query for loaded well and up to date.
  query.setState({ status, error, isInvalidated });
}
