export const TEMPLATE_ENDPOINTS = {
  batchDelete: '/templates/batch',
} as const;

type ImportLists<Reply> = {
  [K in 'success' | 'errors']: K extends keyof Reply ? NonNullable<Reply[K]> : unknown[];
};

/** Adds the lists that the server omits when they are empty. */
export function normalizeTemplateImportResponse<Reply extends { success?: unknown; errors?: unknown }>(
  reply: Reply,
) {
  return { ...reply, success: reply.success ?? [], errors: reply.errors ?? [] } as Omit<
    Reply,
    'success' | 'errors'
  > &
    ImportLists<Reply>;
}
