import { OTA_ENDPOINTS } from '@/domain/endpoints/ota-endpoints';
import type { OtaTask } from '@/domain/ota/ota-task';
import { buildSearchRequest, type SearchRequest } from '@/domain/search/search-request';
import { OTA_TASKS_QUERY_KEY } from './ota-query-keys';
import { useOtaList } from './use-ota-list';

export const OTA_TASKS_PAGE_SIZE = 20;

const getTaskId = ({ task_id }: OtaTask) => String(task_id);

export const buildMobileOtaTaskSearchRequest = (page: number): SearchRequest =>
  buildSearchRequest({
    page,
    limit: OTA_TASKS_PAGE_SIZE,
    filters: {
      logic: 'and',
      conditions: [
        { field: 'task_type', operator: 'eq', value: 'task.device.ota' },
        { field: 'status', operator: 'eq', value: 'finished' },
      ],
    },
    sorters: [{ field: 'created_at', order: 'desc' }],
  });

export function useOtaTasks() {
  const { rows, error, loadNextPage, ...list } = useOtaList<OtaTask>({
    url: OTA_ENDPOINTS.taskSearch,
    method: 'post',
    body: ({ page }) => ({ ...buildMobileOtaTaskSearchRequest(page) }),
    queryKey: OTA_TASKS_QUERY_KEY,
    pageSize: OTA_TASKS_PAGE_SIZE,
    getRowId: getTaskId,
  });
  return { ...list, tasks: rows, initialError: error, retryLoadMore: loadNextPage };
}
