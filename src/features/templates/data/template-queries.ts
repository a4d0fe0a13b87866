import type { QueryClient } from '@tanstack/react-query';

/** The address of the user's own templates. Every cached list of them begins with it. */
export const TEMPLATES_URL = '/templates';

export const templateDetailKey = (templateId: string) => ['template', templateId];

/** To be called after a change of the user's templates on the server. */
export const invalidateTemplateLists = (queryClient: QueryClient) =>
  queryClient.invalidateQueries({ queryKey: [TEMPLATES_URL] });
