import type { OtaSubtask, OtaTask } from './ota-task';

type Job = Pick<OtaTask | OtaSubtask, 'status' | 'result'>;

const finishedAs = (job: Job, results: readonly string[]) =>
  job.status === 'finished' && results.includes(job.result ?? '');

export function hasActiveOtaTask(task: Job | null | undefined): boolean {
  return task?.status === 'pending' || task?.status === 'running';
}

export function hasActiveOtaTasks(tasks: readonly Job[]): boolean {
  return tasks.some(hasActiveOtaTask);
}

export const canCancelOtaTask = (task: Job): boolean => task.status === 'pending';

export const canCancelOtaSubtask = (subtask: Job): boolean => subtask.status === 'pending';

export const canRetryOtaTask = (task: Job): boolean =>
  finishedAs(task, ['failed', 'partially_failed', 'timed_out']);

export const canRetryOtaSubtask = (subtask: Job): boolean => finishedAs(subtask, ['failed', 'timed_out']);
