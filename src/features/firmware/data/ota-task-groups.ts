import { formatLocalDate } from '@/domain/format/local-date';
import type { OtaTask } from '@/domain/ota/ota-task';

/** A count is "—" when the server doesn't report it. */
export interface OtaTaskSummary {
  kind: 'single' | 'batch' | 'unknown';
  successCount: number | string;
  failureCount: number | string;
}

export interface OtaTaskDateGroup {
  /** "YYYY-MM-DD" in the phone's time zone. */
  key: string;
  /** "today", otherwise "MM/DD". */
  title: string;
  tasks: OtaTask[];
}

const getDayKey = (date: Date) => formatLocalDate(date, 'YYYY-MM-DD');

/** The days and their tasks keep the order of `tasks`. */
export function groupOtaTasksByLocalDate(
  tasks: readonly OtaTask[],
  now: Date = new Date(),
): OtaTaskDateGroup[] {
  const today = getDayKey(now);
  const groups = new Map<string, OtaTaskDateGroup>();
  for (const task of tasks) {
    const date = new Date((task.created_at ?? 0) * 1000);
    const key = getDayKey(date);
    const title = key === today ? 'today' : formatLocalDate(date, 'MM/DD');
    const group = groups.get(key) ?? { key, title, tasks: [] };
    group.tasks.push(task);
    groups.set(key, group);
  }
  return [...groups.values()];
}

export function toOtaTaskSummary(
  task: Pick<OtaTask, 'subtask_count' | 'success_count' | 'failure_count' | 'subtasks'>,
): OtaTaskSummary {
  const count = task.subtask_count ?? task.subtasks?.length ?? 0;
  return {
    kind: count === 1 ? 'single' : count > 1 ? 'batch' : 'unknown',
    successCount: task.success_count ?? '—',
    failureCount: task.failure_count ?? '—',
  };
}
