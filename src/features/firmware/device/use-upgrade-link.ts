import { BleError } from '@/ble/ble-error';
import { matchesPeripheralSn } from '@/ble/ble-peripheral';
import { TRANSFER_CANCELLED } from '@/core/helpers/constants';
import { Logger } from '@/core/log/logger';
import { throwIfAborted } from '@/core/timing/cancellation';
import type { BaseDeviceModel } from '@/device-model/base-device-model';
import { BleManager } from '@/device-ops/wiring';
import type { DeviceInfo } from '@/domain/device/device-info';
import { getTargetConnectedPeripheral } from '@/nearby/get-target-connected-peripheral';
import type { useConnectableDevice } from '@/nearby/use-connectable-device';
import { useDeviceRead } from '@/nearby/use-device-read';
import type { UpgradedDevice } from './upgrade-run';

interface UpgradeLinkOptions extends Pick<ReturnType<typeof useConnectableDevice>, 'connect'> {
  deviceModel: BaseDeviceModel;
  updateDeviceModel: (patch: DeviceInfo) => void;
}

const logger = Logger.extend('DeviceUpgradePage');

/** Also finds a disconnected device, so that its firmware is never sent to another device that is connected. */
function getPeripheralId(sn = ''): string {
  const peripherals = [getTargetConnectedPeripheral(sn), ...BleManager.getAllPeripherals()];
  const target = peripherals.find((peripheral) => peripheral && matchesPeripheralSn(peripheral, sn));
  return target?.id ?? BleError.throw('NOT_CONNECTED_PERIPHERAL');
}

export function useUpgradeLink(options: UpgradeLinkOptions): UpgradedDevice {
  const { deviceModel, updateDeviceModel, connect } = options;
  const { sn, model, firmwareVersion, hardwareVersion } = deviceModel;
  const { read } = useDeviceRead();
  return {
    deviceInfo: { sn, model, firmwareVersion, hardwareVersion },
    getPeripheralId: () => getPeripheralId(sn),
    async reconnectDevice(signal) {
      throwIfAborted(signal);
      logger.debug('reconnect device for upgrade');
      // Phones don't always notice that a device has restarted, and may keep a dead connection.
      const stale = getTargetConnectedPeripheral(sn);
      if (stale)
        await BleManager.disconnect(stale.id).catch((error) => logger.warn('drop old link failed', error));
      if (!(await connect(signal))) throw new Error(TRANSFER_CANCELLED);
      throwIfAborted(signal);
    },
    async readDeviceFirmwareVersion(signal) {
      throwIfAborted(signal);
      logger.debug('read device firmware version');
      const { deviceInfo } = await read(getPeripheralId(sn));
      throwIfAborted(signal);
      const version = deviceInfo.firmwareVersion ?? '';
      if (version && version !== firmwareVersion) updateDeviceModel({ firmwareVersion: version });
      return version;
    },
  };
}
