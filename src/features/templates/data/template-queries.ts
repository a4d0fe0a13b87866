import type { QueryClient } from '@tanstack/react-query';
import { changeCachedRows } from '@/core/queries/change-cached-rows';
import type { TemplateResource } from '@/domain/templates/template-resource';

/** The address of the user's own templates. Every cached list of them begins with it. */
export const TEMPLATES_URL = '/templates';

export const templateDetailKey = (templateId: string) => ['template', templateId];

/** To be called after a change of the user's templates on the server. */
export const invalidateTemplateLists = (queryClient: QueryClient) =>
  queryClient.invalidateQueries({ queryKey: [TEMPLATES_URL] });

/** Shows the new name at once: the reload that follows may take long or fail, and would leave the old one there. */
export function renameCachedTemplate(queryClient: QueryClient, templateId: string, name: string): void {
  const rename = (template: TemplateResource) =>
    template.template_id === templateId ? { ...template, name } : template;
  changeCachedRows(queryClient, { queryKey: [TEMPLATES_URL] }, rename);
  queryClient.setQueryData<TemplateResource>(
    templateDetailKey(templateId),
    (template) => template && rename(template),
  );
}

/** Takes deleted templates off the lists at once: the reload that follows may fail, and would leave them there. */
export function forgetDeletedTemplates(queryClient: QueryClient, templateIds: readonly string[]): void {
  changeCachedRows<TemplateResource>(queryClient, { queryKey: [TEMPLATES_URL] }, (template) =>
    templateIds.includes(template.template_id) ? null : template,
  );
}
