import { matchesPeripheralSn } from '@/ble/ble-peripheral';
import { useBleConnectBySn } from './use-ble-connect-by-sn';
import { useBleConnectedPeripheral } from './use-ble-connected-peripheral';
import { useBleConnectionGuard } from './use-ble-connection-guard';
import { useDeviceRead } from './use-device-read';

/** Connects to a device only when an action needs it. `guide` contains the props for `BleConnectionGuideModal`. */
export function useConnectableDevice(sn?: string) {
  const { peripheral } = useBleConnectedPeripheral();
  const { status, connect } = useBleConnectBySn(sn, { scanTimeout: 10_000, maxRetries: 1 });
  const { read } = useDeviceRead();
  const guard = useBleConnectionGuard({
    bleStatus: status,
    isConnected: !!sn && !!peripheral?.connected && matchesPeripheralSn(peripheral, sn),
    connect,
    afterConnect: read,
  });
  return {
    connect,
    isConnecting: guard.isConnecting,
    /** Runs the action if this device is connected. Otherwise the user is asked to connect first. */
    withBleConnection: guard.withBleConnection,
    guide: {
      visible: guard.bleGuideModalVisible,
      setVisible: guard.setBleGuideModalVisible,
      onConfirm: () => void guard.handleBleConnect(),
    },
  };
}
