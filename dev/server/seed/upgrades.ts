import type { DeviceResource } from '../../../src/domain/device/device-resource.ts';
import type { OtaSubtask, OtaTask } from '../../../src/domain/ota/ota-task.ts';
import type { OtaTargetFirmware } from '../../../src/domain/ota/ota-upgrade-resource.ts';

export const NEWEST_RELEASE: OtaTargetFirmware = {
  firmware_id: 12,
  version: '01.01.00',
  size: 1_248_256,
  release_notes_en: '- Faster screen refresh\n- Steadier WiFi after a power cut',
  release_notes_cn: '- 屏幕刷新更快\n- 断电后 WiFi 连接更稳定',
};

export type SeededTask = OtaTask & { task_type: 'task.device.ota'; subtasks: OtaSubtask[] };

const FAILURES = ['device.offline', 'ota.device_offline', ''];

/** Finished upgrade tasks, newest first; every third one had a device that failed. */
export function seedTasks(count: number, devices: DeviceResource[], now: number): SeededTask[] {
  return Array.from({ length: count }, (_, index) => {
    const failed = index % 3 === 1;
    const subtasks = devices
      .slice(index * 4, index * 4 + 4)
      .map(({ device_id, name, sn }, place): OtaSubtask => {
        const result = failed && place === 0 ? 'failed' : 'success';
        const message = result === 'failed' ? FAILURES[index % FAILURES.length] : undefined;
        return {
          subtask_id: 5000 + index * 10 + place,
          device_id,
          name,
          sn,
          device_type: 'device',
          status: 'finished',
          result,
          ...(message && { message }),
          spec: { from_version: '01.00.05', to_version: NEWEST_RELEASE.version },
        };
      });
    const created = now - (index * 31 + 2) * 3600;
    return {
      task_id: 800 - index,
      task_type: 'task.device.ota',
      status: 'finished',
      result: failed ? 'partially_failed' : 'success',
      subtask_count: subtasks.length,
      success_count: subtasks.length - Number(failed),
      failure_count: Number(failed),
      created_at: created,
      finished_at: created + 900,
      subtasks,
    };
  });
}
