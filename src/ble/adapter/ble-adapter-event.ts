import type { RadioEvent } from '@/platform/ble-radio';

export const BleAdapterEvent = {
  DidUpdateState: 'DidUpdateState',
  DiscoverPeripheral: 'DiscoverPeripheral',
  ConnectPeripheral: 'ConnectPeripheral',
  DisconnectPeripheral: 'DisconnectPeripheral',
  StopScan: 'StopScan',
  DidUpdateValueForCharacteristic: 'DidUpdateValueForCharacteristic',
} as const satisfies { [E in RadioEvent]: E };
