import {
  type DeviceDisplayStatus,
  type DeviceStatusFields,
  getDeviceDisplayStatus,
} from '../device/device-display-status';
import { type DeviceSignalLevel, getDeviceSignalLevel } from '../device/device-signal-level';
import { getVisibleDeviceSignalLevel, isDeviceSignalVisible } from '../device/device-signal-presentation';

/** The signal of a device as received by its gateway. */
export interface GatewayNodeDeviceNetworkPresentation {
  displayStatus: DeviceDisplayStatus;
  signalLevel: DeviceSignalLevel;
  rssi: number | null;
  snr: number | null;
}

interface NodeSignalFields {
  status?: string | null;
  signal_level?: string | null;
  lora_rssi?: number | null;
  lora_snr?: number | null;
}

export function getGatewayNodeLoraSignalQuality(node: NodeSignalFields): DeviceSignalLevel {
  const silent = node.status === 'offline' || node.status === 'inactive';
  return getDeviceSignalLevel({
    signal_level: node.signal_level,
    communicate_type: 'lora',
    online_status: silent ? 'offline' : undefined,
    telemetry: { lora_rssi: node.lora_rssi, lora_snr: node.lora_snr },
  });
}

const normalizeGatewayNodeLoraMetric = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) ? value : null;

export function getGatewayNodeDeviceNetworkPresentation(
  device: DeviceStatusFields & {
    signal_level?: string | null;
    telemetry?: { lora_rssi?: number | null; lora_snr?: number | null } | null;
  },
): GatewayNodeDeviceNetworkPresentation {
  const displayStatus = getDeviceDisplayStatus(device);
  const { lora_rssi, lora_snr } = device.telemetry ?? {};
  const { status, signal_level } = device;
  const level = getGatewayNodeLoraSignalQuality({ status, signal_level, lora_rssi, lora_snr });
  const visible = isDeviceSignalVisible(displayStatus);
  return {
    displayStatus,
    signalLevel: getVisibleDeviceSignalLevel(displayStatus, level),
    rssi: visible ? normalizeGatewayNodeLoraMetric(lora_rssi) : null,
    snr: visible ? normalizeGatewayNodeLoraMetric(lora_snr) : null,
  };
}
