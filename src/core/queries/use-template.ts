import { type UseQueryOptions, useQuery } from '@tanstack/react-query';
import { pathSegment } from '@/domain/endpoints/path-segment';
import type { TemplateResource } from '@/domain/templates/template-resource';
import type { HttpClient } from '../http/http-client';
import type { NormalizedHttpError } from '../http/normalized-http-error';

interface UseTemplateOptions<Template> {
  httpClient: Pick<HttpClient, 'get'>;
  templateId?: string;
  queryOptions?: Partial<UseQueryOptions<Template, NormalizedHttpError>>;
}

export function useTemplate<Template = TemplateResource>(options: UseTemplateOptions<Template>) {
  const { httpClient, templateId, queryOptions } = options;
  return useQuery<Template, NormalizedHttpError>({
    queryKey: ['template', templateId],
    queryFn: async () => (await httpClient.get<Template>(`/templates/${pathSegment(templateId)}`)).data,
    enabled: !!templateId,
    refetchOnWindowFocus: false,
    ...queryOptions,
  });
}
