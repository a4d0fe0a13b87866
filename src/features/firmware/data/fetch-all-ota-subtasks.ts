import { buildInvalidResponseError } from '@/core/http/invalid-response-error';
import { OTA_ENDPOINTS } from '@/domain/endpoints/ota-endpoints';
import { isRecord } from '@/domain/is-record';
import type { OtaSubtask } from '@/domain/ota/ota-task';
import type { PageResponse } from '@/domain/search/page-response';
import { httpClient } from '@/shell/services/services';

export const OTA_SUBTASKS_PAGE_SIZE = 100;

export async function fetchAllOtaSubtasks(
  taskId: string,
  signal?: AbortSignal,
): Promise<{ subtasks: OtaSubtask[]; total: number }> {
  const subtasks: OtaSubtask[] = [];
  let total = Number.POSITIVE_INFINITY;
  for (let page = 1; subtasks.length < total; page += 1) {
    const params = { page, limit: OTA_SUBTASKS_PAGE_SIZE };
    const url = OTA_ENDPOINTS.taskSubtasks(taskId);
    const { data, status } = await httpClient.get<PageResponse<OtaSubtask>>(url, { params, signal });
    if (!isRecord(data)) throw buildInvalidResponseError(status);
    const rows = data.data ?? [];
    subtasks.push(...rows);
    total = data.pagination?.total ?? 0;
    if (!rows.length && subtasks.length < total) throw new Error('OTA 子任务分页提前结束');
  }
  return { subtasks, total };
}
