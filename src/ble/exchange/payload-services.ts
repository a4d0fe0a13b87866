import type { PeripheralInfo } from '@/platform/ble-radio';
import type { BleConfig, BlePayloadService } from '../ble-config';

export interface CharacteristicTarget {
  serviceUUID: string;
  characteristicUUID: string;
}

export function getPayloadServices(config: BleConfig): BlePayloadService[] {
  const { payloadServices, serviceUUID, writeCharacteristicUUID, notifyCharacteristicUUID } = config;
  return (
    payloadServices ?? [
      { payloadType: 'ipso', serviceUUID, writeCharacteristicUUID, notifyCharacteristicUUID },
    ]
  );
}

/** Phones return the discovered services in different fields. */
export function collectDiscoveredServiceUUIDs(discovery: PeripheralInfo): string[] {
  const listed = discovery.serviceUUIDs ?? [];
  const found = (discovery.services ?? []).map(({ uuid }) => uuid);
  const owning = (discovery.characteristics ?? []).map(({ service }) => service);
  return [...new Set([...listed, ...found, ...owning])].filter(Boolean);
}

/** Prefers a JSON service. Otherwise, the configured order decides. */
export function resolveDiscoveredPayloadService(
  serviceUUIDs: readonly string[],
  config: BleConfig,
): BlePayloadService | undefined {
  const discovered = new Set(serviceUUIDs.map((uuid) => uuid.toLowerCase()));
  const candidates = getPayloadServices(config).filter(({ serviceUUID }) =>
    discovered.has(serviceUUID.toLowerCase()),
  );
  return candidates.find(({ payloadType }) => payloadType === 'json') ?? candidates[0];
}

export function getNotificationServiceKey({ serviceUUID, characteristicUUID }: CharacteristicTarget): string {
  return `${serviceUUID}:${characteristicUUID}`.toLowerCase();
}
