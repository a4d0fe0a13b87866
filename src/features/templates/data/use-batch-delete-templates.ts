import { useMutation, useQueryClient } from '@tanstack/react-query';
import { TEMPLATE_ENDPOINTS } from '@/domain/endpoints/template-endpoints';
import { httpClient } from '@/shell/services/services';
import {
  type BatchDeleteTemplatesReply,
  type BatchDeleteTemplatesResult,
  normalizeBatchDeleteTemplatesResponse,
} from './batch-delete-response';
import { forgetDeletedTemplates, invalidateTemplateLists, templateDetailKey } from './template-queries';

async function requestDeletion(templateIds: readonly string[]): Promise<BatchDeleteTemplatesResult> {
  const reply = await httpClient.delete<BatchDeleteTemplatesReply | ''>(TEMPLATE_ENDPOINTS.batchDelete, {
    data: { template_ids: templateIds },
  });
  return normalizeBatchDeleteTemplatesResponse(templateIds, reply.data || {});
}

/** `deleteTemplates` resolves when the template lists have been refetched. */
export function useBatchDeleteTemplates() {
  const queryClient = useQueryClient();
  const { mutateAsync, isPending } = useMutation({
    mutationFn: requestDeletion,
    onSuccess: async ({ success }) => {
      for (const id of success) queryClient.removeQueries({ queryKey: templateDetailKey(id) });
      forgetDeletedTemplates(queryClient, success);
      await invalidateTemplateLists(queryClient);
    },
    meta: { skipGlobalErrorHandler: true },
  });
  return { deleteTemplates: mutateAsync, isDeleting: isPending };
}
