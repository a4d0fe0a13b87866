import type { DeviceResource } from '../../../src/domain/device/device-resource.ts';
import { buildTask, finishSubtask, startSubtask, type UpgradeTask } from '../upgrade-task.ts';

const FAILURES = ['The display did not answer in time', 'Not enough battery', ''];

/** Returns finished upgrade tasks, newest first. A device failed in every third task. */
export function seedTasks(count: number, devices: DeviceResource[], now: number): UpgradeTask[] {
  return Array.from({ length: count }, (_, index) => {
    const failure = index % 3 === 1 ? FAILURES[Math.floor(index / 3) % FAILURES.length] : undefined;
    const subtasks = devices.slice(index * 4, index * 4 + 4).map((device, place) => {
      const record = { ...device, device_type: 'device', current_firmware_version: 'v1.0.5' };
      const subtask = startSubtask(record, 5000 + index * 10 + place, 'v1.1.0');
      finishSubtask(subtask, place === 0 ? failure : undefined);
      // The device keeps its old version, so that the upgrade can be retried.
      if (subtask.result === 'failed') device.firmware_version = subtask.spec?.from_version;
      return subtask;
    });
    return buildTask(800 - index, now - (index * 31 + 2) * 3600, subtasks);
  });
}
