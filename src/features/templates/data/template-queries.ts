import type { QueryClient } from '@tanstack/react-query';
import { changeCachedRows } from '@/core/queries/change-cached-rows';
import type { TemplateResource } from '@/domain/templates/template-resource';

/** Endpoint of the user's own templates. The cache keys of their lists start with it. */
export const TEMPLATES_URL = '/templates';

export const templateDetailKey = (templateId: string) => ['template', templateId];

/** Call this after changing templates on the server. */
export const invalidateTemplateLists = (queryClient: QueryClient) =>
  queryClient.invalidateQueries({ queryKey: [TEMPLATES_URL] });

/** Changes the name in the caches directly, because the refetch that follows may be slow or fail. */
export function renameCachedTemplate(queryClient: QueryClient, templateId: string, name: string): void {
  const rename = (template: TemplateResource) =>
    template.template_id === templateId ? { ...template, name } : template;
  changeCachedRows(queryClient, { queryKey: [TEMPLATES_URL] }, rename);
  queryClient.setQueryData<TemplateResource>(
    templateDetailKey(templateId),
    (template) => template && rename(template),
  );
}

/** Removes deleted templates from the cached lists directly, because the refetch that follows may fail. */
export function forgetDeletedTemplates(queryClient: QueryClient, templateIds: readonly string[]): void {
  changeCachedRows<TemplateResource>(queryClient, { queryKey: [TEMPLATES_URL] }, (template) =>
    templateIds.includes(template.template_id) ? null : template,
  );
}
