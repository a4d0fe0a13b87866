import {
  type InfiniteData,
  type QueryClient,
  type UseQueryOptions,
  useQueryClient,
} from '@tanstack/react-query';
import type { NormalizedHttpError } from '@/core/http/normalized-http-error';
import { useIsRecordGone } from '@/core/queries/gone-records';
import type { CachedPage } from '@/core/queries/use-paginated-query';
import { useTemplate } from '@/core/queries/use-template';
import type { TemplateResource } from '@/domain/templates/template-resource';
import { httpClient } from '@/shell/services/services';
import { TEMPLATES_URL } from './template-queries';

interface TemplateDetailOptions {
  /** An empty id disables the request. */
  templateId: string;
  queryOptions?: Partial<UseQueryOptions<TemplateResource, NormalizedHttpError>>;
}

export function findTemplateFromListCache(
  queryClient: QueryClient,
  templateId: string,
): TemplateResource | undefined {
  const lists = queryClient.getQueryCache().findAll({
    predicate: ({ queryKey }) => queryKey.includes(TEMPLATES_URL),
  });
  return lists
    .flatMap(
      ({ state }) => (state.data as InfiniteData<CachedPage<TemplateResource>> | undefined)?.pages ?? [],
    )
    .flatMap((page) => page.data?.data ?? [])
    .find((template) => template.template_id === templateId);
}

/** Returns the template from a cached list until the request for the template itself succeeds. */
export function useTemplateDetail({ templateId, queryOptions }: TemplateDetailOptions) {
  const queryClient = useQueryClient();
  const query = useTemplate<TemplateResource>({
    httpClient,
    templateId,
    queryOptions: {
      initialData: () => findTemplateFromListCache(queryClient, templateId),
      // Older than any `staleTime`, so that the template itself is always requested.
      initialDataUpdatedAt: Number.NEGATIVE_INFINITY,
      ...queryOptions,
    },
  });
  const isGone = useIsRecordGone(query.error);
  return { ...query, data: isGone ? undefined : query.data };
}
