import { useMutation, useQueryClient } from '@tanstack/react-query';
import { ignoreIfGone } from '@/core/queries/gone-records';
import { pathSegment } from '@/domain/endpoints/path-segment';
import { httpClient } from '@/shell/services/services';
import {
  invalidateTemplateLists,
  renameCachedTemplate,
  TEMPLATES_URL,
  templateDetailKey,
} from './template-queries';

const templateUrl = (templateId: string) => `${TEMPLATES_URL}/${pathSegment(templateId)}`;

export async function applyTemplate(templateId: string, deviceIds: readonly string[]): Promise<void> {
  await httpClient.put(`${templateUrl(templateId)}/apply`, { device_ids: deviceIds });
}

export function useRenameTemplate(templateId: string) {
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: (name: string) => httpClient.put(templateUrl(templateId), { name }),
    onSuccess: (_reply, name) => {
      renameCachedTemplate(queryClient, templateId, name);
      void invalidateTemplateLists(queryClient);
      void queryClient.invalidateQueries({ queryKey: templateDetailKey(templateId) });
    },
  });
}

/** The mutation resolves with the id of the copy, or with undefined if the server doesn't return it. */
export function useDuplicateTemplate(templateId: string) {
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: async (name: string) => {
      const reply = await httpClient.post<{ template_id?: string } | undefined>(
        `${templateUrl(templateId)}/duplicate`,
        { name },
      );
      return reply.data?.template_id;
    },
    onSuccess: () => void invalidateTemplateLists(queryClient),
  });
}

/** Doesn't refetch the lists. The caller does that after the page of the deleted template has unmounted. */
export const useDeleteTemplate = (templateId: string) =>
  useMutation({ mutationFn: () => httpClient.delete(templateUrl(templateId)).catch(ignoreIfGone) });
