import { hasText } from '../format/has-text';
import type { OtaSubtask, OtaTask } from './ota-task';

export type OtaTaskStateKey =
  | 'pending'
  | 'running'
  | 'success'
  | 'failed'
  | 'partiallyFailed'
  | 'cancelled'
  | 'terminated'
  | 'timedOut'
  | 'skipped'
  | 'unknown';

export interface OtaTaskState {
  key: OtaTaskStateKey;
  /** Status and result sent by the server if `key` is `unknown`, otherwise null. */
  rawValue: string | null;
}

type Job = Pick<OtaTask, 'status' | 'result'>;
type StateKeysByResult = ReadonlyMap<unknown, OtaTaskStateKey>;

const TASK_STATES: StateKeysByResult = new Map([
  ['success', 'success'],
  ['failed', 'failed'],
  ['partially_failed', 'partiallyFailed'],
  ['cancelled', 'cancelled'],
  ['terminated', 'terminated'],
  ['timed_out', 'timedOut'],
]);

const TASK_SUMMARY_STATES: StateKeysByResult = new Map([
  ['success', 'success'],
  ['partially_failed', 'partiallyFailed'],
  ['failed', 'failed'],
  ['timed_out', 'failed'],
  ['cancelled', 'cancelled'],
  ['terminated', 'cancelled'],
]);

const SUBTASK_STATES: StateKeysByResult = new Map([
  ['success', 'success'],
  ['failed', 'failed'],
  ['cancelled', 'cancelled'],
  ['terminated', 'terminated'],
  ['timed_out', 'timedOut'],
  ['skipped', 'skipped'],
]);

function createUnknownOtaTaskState({ status, result }: Job): OtaTaskState {
  return { key: 'unknown', rawValue: hasText(result) ? `${status} / ${result}` : status };
}

function resolveState(job: Job, finishedStates: StateKeysByResult): OtaTaskState {
  const { status, result } = job;
  if (status === 'pending' || status === 'running') return { key: status, rawValue: null };
  const key = status === 'finished' ? finishedStates.get(result) : undefined;
  return key ? { key, rawValue: null } : createUnknownOtaTaskState(job);
}

export function getOtaTaskState(task: Job): OtaTaskState {
  return resolveState(task, TASK_STATES);
}

const isSeveral = (count: unknown, least: number) => typeof count === 'number' && count >= least;

/** The state for the task list. A task with both successes and failures is partially failed, whatever its result. */
export function getOtaTaskSummaryState(task: OtaTask): OtaTaskState {
  const isMixed =
    task.status === 'finished' &&
    isSeveral(task.subtask_count, 2) &&
    isSeveral(task.success_count, 1) &&
    isSeveral(task.failure_count, 1);
  return isMixed ? { key: 'partiallyFailed', rawValue: null } : resolveState(task, TASK_SUMMARY_STATES);
}

export function getOtaSubtaskState(subtask: Pick<OtaSubtask, 'status' | 'result'>): OtaTaskState {
  return resolveState(subtask, SUBTASK_STATES);
}
