import type { Query, QueryClient } from '@tanstack/react-query';

/** Replaces the data of a query, but keeps the time of its last fetch. */
export function replaceCachedData(queryClient: QueryClient, query: Query, data: unknown): void {
  const { dataUpdatedAt, status, error, isInvalidated } = query.state;
  // Not with `setState`: a cancelled refetch restores the data of the last `setQueryData` call.
  queryClient.setQueryData(query.queryKey, data, { updatedAt: dataUpdatedAt });
  // `setQueryData` marks the query as successful and up to date, which has to be undone.
  query.setState({ status, error, isInvalidated });
}
