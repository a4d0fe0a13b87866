import { type QueryKey, useQuery } from '@tanstack/react-query';
import type { SearchFieldDefinition } from '@/domain/search/search-fields';
import { httpClient } from '../services/services';

interface SearchFieldsOptions {
  url: string;
  queryKey: QueryKey;
  enabled?: boolean;
  meta?: Record<string, unknown>;
}

async function fetchSearchFields(url: string): Promise<readonly SearchFieldDefinition[]> {
  const reply = await httpClient.get<{ data?: SearchFieldDefinition[] | null }>(url);
  return reply.data?.data ?? [];
}

/** Loads the fields by which the server can search and filter a list. */
export const useSearchFields = ({ url, ...options }: SearchFieldsOptions) =>
  useQuery({
    ...options,
    queryFn: () => fetchSearchFields(url),
    retry: false,
    refetchOnWindowFocus: false,
  });
