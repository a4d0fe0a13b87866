import { checkShape, record, text } from './refusal.ts';
import type { World } from './world.ts';

const SHAPE = { sn: text, firmware_version: text, telemetry: record };

/** What a simulated device tells of itself. Nobody may have added it yet. */
export function takeReport({ devices }: World, report: unknown): object {
  checkShape('POST /report', report, SHAPE);
  const { sn, firmware_version, telemetry } = report as Record<'sn' | 'firmware_version', string> & {
    telemetry: object;
  };
  const device = devices.find((one) => one.sn === sn);
  if (device) {
    device.firmware_version = firmware_version;
    device.telemetry = { ...device.telemetry, ...telemetry };
    device.last_sync_at = Math.floor(Date.now() / 1000);
  }
  return {};
}
