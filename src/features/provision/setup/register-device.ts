import { useDevicesStore } from '@/core/stores/devices-store';
import type { DeviceInfo } from '@/domain/device/device-info';
import { buildCreateDevicePayload, DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { translate } from '@/i18n/i18n';
import { httpClient } from '@/shell/services/services';
import type { AddDeviceSharedState } from '../flow/add-device-state';

export interface RegisteredDevice {
  device_id: string;
  name: string;
  description?: string | null;
  /** What the device activates itself with. */
  token?: string;
}

/** What the app remembers of a device that was added before, and that has had its day. */
const FORMER_STATE: DeviceInfo = {
  resourceStatus: undefined,
  activationStatus: undefined,
  onlineStatus: undefined,
  alarmStatus: undefined,
  gatewayAssociationStatus: undefined,
  gatewayId: undefined,
};

/** Makes the server know a device; one that it knows already gets another token. */
export async function registerDevice(
  device: Parameters<typeof buildCreateDevicePayload>[0],
): Promise<RegisteredDevice> {
  const { data } = await httpClient.post<RegisteredDevice>(
    DEVICE_ENDPOINTS.create,
    buildCreateDevicePayload(device),
  );
  if (!data?.device_id) throw new Error(translate('device.add.configurationFailed'));
  useDevicesStore.getState().updateDevice(device.sn, FORMER_STATE);
  return data;
}

/** What the last step needs to know of it. */
export const describeRegisteredDevice = ({
  device_id,
  name,
  description,
}: RegisteredDevice): Partial<AddDeviceSharedState> => ({
  platformDeviceId: device_id,
  platformDeviceName: name,
  platformDeviceDescription: description ?? null,
});
