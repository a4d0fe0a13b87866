/*
 * Creates and finishes the records of firmware upgrades. A subtask stands for one device and is
 * changed in place when it finishes. `buildTask` then has to be called again, because a task's
 * state and counts are computed once and don't follow its subtasks.
 */
import type { OtaSubtask, OtaTask } from '../../src/domain/ota/ota-task.ts';

export interface UpgradeTask extends OtaTask {
  task_id: number;
  task_type: 'task.device.ota';
  created_at: number;
  subtasks: OtaSubtask[];
}

interface UpgradeableRecord {
  device_id: string;
  name?: string;
  sn?: string;
  device_type?: string;
  current_firmware_version?: string;
}

export const startSubtask = (device: UpgradeableRecord, id: number, version = ''): OtaSubtask => ({
  subtask_id: id,
  device_id: device.device_id,
  name: device.name,
  sn: device.sn,
  device_type: device.device_type ?? 'device',
  status: 'running',
  spec: { from_version: device.current_firmware_version, to_version: version },
});

/** The upgrade succeeded if `message` is undefined. An empty message stands for a failure without a reason. */
export function finishSubtask(subtask: OtaSubtask, message?: string): void {
  // An empty message still sets 'failed', but adds no `message` field.
  Object.assign(subtask, {
    status: 'finished',
    result: message === undefined ? 'success' : 'failed',
    ...(message && { message }),
  });
}

/** Derives the state and the counts of a task from its subtasks. */
export function buildTask(task_id: number, created_at: number, subtasks: OtaSubtask[]): UpgradeTask {
  const count = (result: string) => subtasks.filter((subtask) => subtask.result === result).length;
  // Also true for an empty list, which makes a task without subtasks finished and successful.
  const isFinished = subtasks.every(({ status }) => status === 'finished');
  const failed = count('failed');
  // Used only if something failed: 1 failure among 4 subtasks is 'partially_failed', 4 are
  // 'failed'.
  const result = failed === subtasks.length ? 'failed' : 'partially_failed';
  // The task keeps the given array itself, so subtasks that finish later are the ones it contains.
  // `finished_at` is a fixed 900 seconds after creation, not a measured time.
  return {
    task_id,
    task_type: 'task.device.ota',
    status: isFinished ? 'finished' : 'running',
    ...(isFinished && { result: failed ? result : 'success', finished_at: created_at + 900 }),
    subtask_count: subtasks.length,
    success_count: count('success'),
    failure_count: failed,
    created_at,
    subtasks,
  };
}
