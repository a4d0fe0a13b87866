import { renderHook } from '@testing-library/react-native';
import { DeviceModel } from '@/device-model/device-model';
import type { DeviceInfo } from '@/domain/device/device-info';
import { useWifiStatus } from './use-wifi-status';

const WIFI = { sn: '3105000000010010', communicateType: 'wifi' };
const office = { ssid: 'Office', rssi: -70, ipv4: '10.0.0.4' };

it.each<[string, DeviceInfo, object]>([
  [
    'a device that is online according to the server',
    { ...WIFI, onlineStatus: 'online', wifiStatus: office },
    {
      wifiStatus: 'connected',
      ssid: 'Office',
      rssiText: '-70 dBm',
      signalLevel: 'medium',
      ipAddress: '10.0.0.4',
    },
  ],
  [
    'an offline device',
    { ...WIFI, onlineStatus: 'offline', wifiStatus: office },
    { wifiStatus: 'disconnected', rssi: undefined, rssiText: '-', signalLevel: 'none' },
  ],
  [
    'a device that reported over Bluetooth that it is connecting',
    { ...WIFI, wifiStatus: { ...office, connectStatus: 1 } },
    { wifiStatus: 'connecting', wifiStatusText: 'Connecting...' },
  ],
  [
    'an online device without a known SSID',
    { ...WIFI, onlineStatus: 'online', wifiStatus: { rssi: -50, ipv6: 'fe80::1' } },
    { wifiStatus: 'not-configured', ssid: 'Not Configured', rssiText: '-50 dBm', ipAddress: 'fe80::1' },
  ],
  [
    'a LoRa device',
    { sn: '3106000000010000', communicateType: 'lora' },
    { isWiFiDevice: false, wifiStatus: 'not-configured', ssid: '-', rssiText: '-', ipAddress: '-' },
  ],
])('returns the WiFi status of %s', async (_, info, view) => {
  const model = DeviceModel.fromDeviceInfo(info);
  const { result } = await renderHook(() => useWifiStatus(model));
  expect(result.current).toMatchObject(view);
});
