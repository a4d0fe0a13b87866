interface CommunicateTypeField {
  communicate_type?: string | null;
}

const COMMUNICATE_TYPE_TEXTS = new Map<unknown, string>([
  ['lora', 'LoRa'],
  ['wifi', 'Wi-Fi'],
]);

/** A battery at or below this level is shown as low while the device has an alarm. */
const LOW_BATTERY_PERCENT = 20;

export function getDeviceCommunicateTypeText(device: CommunicateTypeField): string {
  return COMMUNICATE_TYPE_TEXTS.get(device.communicate_type) ?? '-';
}

export function getDeviceFrequencyBand(
  device: CommunicateTypeField & { attributes?: { lora_freqband?: unknown } | null },
): string {
  const band = device.communicate_type === 'lora' ? device.attributes?.lora_freqband : undefined;
  return typeof band === 'string' && band ? band : '-';
}

export function shouldShowDeviceGatewayField(device: CommunicateTypeField): boolean {
  return device.communicate_type === 'lora';
}

/** A bound device must be unbound before another gateway can be selected. */
export function isDeviceGatewayFieldSelectable(
  device: CommunicateTypeField & { gateway_association_status?: string | null },
): boolean {
  return device.communicate_type === 'lora' && device.gateway_association_status === 'unbound';
}

export function isDeviceLowBattery(device: {
  alarm_status?: string | null;
  telemetry?: { battery?: number | null } | null;
}): boolean {
  const battery = device.telemetry?.battery;
  return device.alarm_status === 'alarm' && typeof battery === 'number' && battery <= LOW_BATTERY_PERCENT;
}
