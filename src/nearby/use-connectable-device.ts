import { matchesPeripheralSn } from '@/ble/ble-peripheral';
import { useBleConnectBySn } from './use-ble-connect-by-sn';
import { useBleConnectedPeripheral } from './use-ble-connected-peripheral';
import { useBleConnectionGuard } from './use-ble-connection-guard';
import { useDeviceRead } from './use-device-read';

/** A device that the phone connects to only once something is asked of it, with the dialog that leads there. */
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
    /** Runs the action once the phone is connected to this very device. */
    withBleConnection: guard.withBleConnection,
    guide: {
      visible: guard.bleGuideModalVisible,
      setVisible: guard.setBleGuideModalVisible,
      onConfirm: () => void guard.handleBleConnect(),
    },
  };
}
