import type { TranslateKnownText } from '../format/translate-text';
import { lookup } from '../lookup';

/** Translation keys by error code or task result. */
export const OTA_ERROR_MESSAGE_KEYS: Readonly<Record<string, string>> = {
  'device.not_found': 'error.deviceNotFound',
  'ota.device_not_found': 'error.deviceNotFound',
  'device.offline': 'ota.errors.deviceOffline',
  'ota.device_offline': 'ota.errors.deviceOffline',
  'gateway.offline': 'ota.errors.gatewayOffline',
  'device.status_conflict': 'ota.errors.deviceStatusConflict',
  'gateway.status_conflict': 'ota.errors.gatewayStatusConflict',
  'task.firmware.upgrade_in_progress': 'ota.errors.upgradeInProgress',
  'device.inactive': 'ota.errors.deviceInactive',
  'gateway.inactive': 'ota.errors.gatewayInactive',
  'device.revoked': 'ota.errors.deviceRevoked',
  'gateway.revoked': 'ota.errors.gatewayRevoked',
  'device.gateway_unbound': 'ota.errors.gatewayUnbound',
  'gateway.not_found': 'ota.errors.gatewayNotFound',
  'ota.no_upgrade_available': 'ota.errors.unavailable',
  'subtask.not_pending': 'ota.errors.subtaskNotPending',
  'subtask.not_running': 'ota.errors.subtaskNotRunning',
  failed: 'ota.tasks.result.failed',
  partially_failed: 'ota.tasks.result.partially_failed',
  cancelled: 'ota.tasks.result.cancelled',
  terminated: 'ota.tasks.result.terminated',
  timed_out: 'ota.tasks.result.timed_out',
  skipped: 'ota.tasks.result.skipped',
};

/** Returns an unknown code unchanged, since the server may also send plain text. */
export function resolveOtaErrorMessage(code: string, translate: TranslateKnownText): string {
  const key = lookup(OTA_ERROR_MESSAGE_KEYS, code);
  return (key && translate(key)) || code;
}
