import { parseJson } from '@/core/helpers/parse-json';
import { isRecord } from '@/domain/is-record';
import type { OtaTask } from '@/domain/ota/ota-task';
import { normalizeOptionalStringParam } from '@/domain/validation/optional-string';

/**
 * The task list passes the task as a route parameter, so that its page can show it immediately. Returns undefined for
 * an invalid parameter, because a link may contain anything.
 */
export function parseRouteTask(task: string | string[] | undefined, taskId: string): OtaTask | undefined {
  const text = taskId && normalizeOptionalStringParam(task);
  const parsed = text ? parseJson(text) : undefined;
  return isRecord(parsed) && String(parsed.task_id) === taskId ? (parsed as unknown as OtaTask) : undefined;
}
