/*
 * Simulates firmware upgrades from the request to the installed version. `list` shows what can be
 * upgraded, `start` checks the requested ids and hands the accepted ones to `run`, which creates a
 * task and marks the records as busy. Progress is computed from the clock whenever someone asks,
 * and `settle` writes the outcome into records and task once the time is over. Gateways and
 * devices share the same maps, so their ids must not overlap.
 */
import type { DeviceResource } from '../../src/domain/device/device-resource.ts';
import type { GatewayResource } from '../../src/domain/gateways/gateway-resource.ts';
import type { OtaUpgradeResource } from '../../src/domain/ota/ota-upgrade-resource.ts';
import type { OtaUpgradeError, OtaUpgradeReply } from '../../src/domain/ota/ota-upgrade-response.ts';
import { buildTask, finishSubtask, startSubtask, type UpgradeTask } from './upgrade-task.ts';
import type { World } from './world.ts';

const GATEWAY_FIRMWARE = {
  firmware_id: 9,
  version: '60.0.0.47',
  size: 38_400_000,
  release_notes_en: '- Hears distant displays better',
  release_notes_cn: '- 更好地接收远处设备的信号',
};

/** Share of `duration` that an upgrade spends in the queue. */
const QUEUE_SHARE = 0.3;

/**
 * `record` and `task` are the objects in the world, not copies, so that `settle` can change them
 * directly.
 */
interface Job {
  record: DeviceResource | GatewayResource;
  version: string;
  startedAt: number;
  task: UpgradeTask;
}

/** Simulates upgrades that run over the server. They take some time and can fail. */
export class Upgrades {
  /** Milliseconds from the request until the new firmware is installed. */
  duration = 8000;
  /** Error codes of upgrades that the server rejects, by device id. */
  readonly refused = new Map<string, string>();
  /** Messages of upgrades that start but then fail, by device id. */
  readonly failing = new Map<string, string>();
  /**
   * Jobs by the id of their device or gateway, from the start until `settle` removes them.
   */
  private readonly underway = new Map<string, Job>();
  /**
   * Ids whose latest upgrade failed. They can be retried.
   */
  private readonly failed = new Set<string>();

  /** Returns all gateways, then all devices, that don't have the latest firmware. */
  list(world: World): OtaUpgradeResource[] {
    const gateways = world.gateways.map((gateway) =>
      this.rowOf(gateway, gateway.gateway_id, 'gateway', GATEWAY_FIRMWARE),
    );
    const devices = world.devices.map((device) =>
      this.rowOf(device, device.device_id, 'device', world.release.target),
    );
    return [...gateways, ...devices].filter(
      (row) => row.current_firmware_version !== row.target_firmware?.version,
    );
  }

  /**
   * A running job takes precedence, then being offline, then an earlier failure. So a device that
   * goes offline during its upgrade is still listed as upgrading.
   */
  private rowOf(
    { name, sn, model, firmware_version, online_status, alarm_status }: DeviceResource | GatewayResource,
    device_id: string,
    device_type: string,
    target_firmware: OtaUpgradeResource['target_firmware'],
  ): OtaUpgradeResource {
    const row = {
      device_id,
      name,
      sn,
      model,
      device_type,
      current_firmware_version: firmware_version,
      target_firmware,
      status: alarm_status === 'alarm' ? ('alarm' as const) : ('online' as const),
    };
    const job = this.underway.get(device_id);
    if (job) {
      // With a duration of 8000, the row is 'waiting' for the first 2400 ms and 'upgrading' after
      // that.
      const isQueued = Date.now() - job.startedAt < this.duration * QUEUE_SHARE;
      return { ...row, ota_status: isQueued ? 'waiting' : 'upgrading', can_upgrade_now: false };
    }
    if (online_status === 'offline') {
      const blocked_reason = `${device_type}.offline`;
      return { ...row, status: 'offline', ota_status: 'blocked', can_upgrade_now: false, blocked_reason };
    }
    if (!this.failed.has(device_id)) return { ...row, ota_status: 'available', can_upgrade_now: true };
    const upgrade_job = { status: 'finished', result: 'failed' };
    return { ...row, ota_status: 'failed', can_upgrade_now: true, upgrade_job };
  }

  /**
   * Each id is accepted or rejected on its own, so one bad id doesn't stop the others.
   * `field_path` refers to the position in the request.
   */
  start(world: World, ids: string[]): OtaUpgradeReply {
    // Contains only records with outdated firmware. An unknown id and one that is already up to
    // date are therefore both missing here and get the same error.
    const rows = new Map(this.list(world).map((row) => [row.device_id, row]));
    const accepted: OtaUpgradeResource[] = [];
    const errors: OtaUpgradeError[] = [];
    for (const [index, id] of ids.entries()) {
      const row = rows.get(id);
      const message = this.refusalOf(id, row);
      if (row && !message) accepted.push(row);
      else errors.push({ field_path: `devices[${index}].device_id`, field_value: id, message });
    }
    if (accepted.length) this.run(world, accepted);
    return {
      ...(accepted.length && { accepted: accepted.map(({ device_id }) => device_id) }),
      ...(errors.length && { errors }),
      results: { accepted: accepted.length, rejected: errors.length, total: ids.length },
    };
  }

  /**
   * Configured refusals come first and apply even to ids without a row. The check of `underway` is
   * needed because the row of a running upgrade has no `blocked_reason` and would otherwise be
   * accepted again.
   */
  private refusalOf(id: string, row?: OtaUpgradeResource): string | undefined {
    if (this.refused.has(id)) return this.refused.get(id);
    if (!row) return 'ota.no_upgrade_available';
    if (this.underway.has(id)) return 'task.firmware.upgrade_in_progress';
    return row.blocked_reason ?? undefined;
  }

  private run(world: World, rows: OtaUpgradeResource[]): void {
    const startedAt = Date.now();
    // One above the highest existing id, e.g. 801 after 800, or 1 if there are no tasks. Subtask
    // ids follow from it: 801000, 801001 and so on.
    const id = Math.max(0, ...world.tasks.map(({ task_id }) => task_id)) + 1;
    const subtasks = rows.map((row, place) =>
      startSubtask(row, id * 1000 + place, row.target_firmware?.version),
    );
    // Task times are in seconds, while `startedAt` stays in milliseconds for comparison with the
    // clock.
    const task = buildTask(id, Math.floor(startedAt / 1000), subtasks);
    // Added at the front, because the seeded tasks are ordered newest first too.
    world.tasks.unshift(task);
    for (const { device_id, device_type, target_firmware } of rows) {
      const record =
        device_type === 'gateway'
          ? world.gateways.find(({ gateway_id }) => gateway_id === device_id)
          : world.devices.find((device) => device.device_id === device_id);
      if (!record) continue;
      record.running_status = device_type === 'gateway' ? 'rebooting' : 'upgrading';
      // Jobs of one request share the same task object.
      this.underway.set(device_id, { record, version: target_firmware?.version ?? '', startedAt, task });
    }
  }

  /** Applies finished upgrades to the records. Call before each request; there are no timers. */
  settle(): void {
    for (const [id, { record, version, startedAt, task }] of this.underway) {
      // `duration` is read here and not at the start, so changing it also affects upgrades that
      // are underway. The same is true of `failing` below.
      if (Date.now() - startedAt < this.duration) continue;
      // Deleting the current entry while iterating over a Map is allowed and skips no other entry.
      this.underway.delete(id);
      record.running_status = 'normal';
      const failure = this.failing.get(id);
      // Forgets an earlier failure first, so that a successful retry clears it. After a new
      // failure the old version stays, which keeps the record in `list`.
      this.failed.delete(id);
      if (failure === undefined) record.firmware_version = version;
      else this.failed.add(id);
      const subtask = task.subtasks.find(({ device_id }) => device_id === id);
      if (subtask) finishSubtask(subtask, failure);
      // Copied into the existing object, because the world's task list and other jobs refer to it.
      // The task remains 'running' until its last subtask has finished.
      Object.assign(task, buildTask(task.task_id, task.created_at, task.subtasks));
    }
  }
}
