import { checkShape, record, text } from './refusal.ts';
import type { World } from './world.ts';

const SHAPE = { sn: text, firmware_version: text, telemetry: record };

/** Updates the record of a simulated device or gateway. Ignores the report if it isn't registered yet. */
export function saveDeviceReport({ devices, gateways }: World, report: unknown): object {
  checkShape('POST /report', report, SHAPE);
  const { sn, firmware_version, telemetry } = report as Record<'sn' | 'firmware_version', string> & {
    telemetry: object;
  };
  const one = [...devices, ...gateways].find((item) => item.sn === sn);
  if (one) {
    Object.assign(one, {
      firmware_version,
      telemetry: { ...one.telemetry, ...telemetry },
      last_sync_at: Math.floor(Date.now() / 1000),
      ...(one.activation_status === 'inactive' && { activation_status: 'active', online_status: 'online' }),
    });
  }
  return {};
}
