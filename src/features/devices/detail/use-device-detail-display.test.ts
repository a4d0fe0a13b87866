import { renderHook } from '@testing-library/react-native';
import { DeviceModel } from '@/device-model/device-model';
import type { DeviceInfo } from '@/domain/device/device-info';
import { useDeviceDetailDisplay } from './use-device-detail-display';

const LORA = { sn: '3106000000010000', attributes: { lora_freqband: 'EU868' } };
const NOTHING = {
  isLoRaDevice: false,
  loraFrequencyBand: '-',
  isGatewaySelectable: false,
  gatewayNetworkLabel: '-',
};

it.each<[string, DeviceInfo | undefined, object]>([
  ['a missing device', undefined, NOTHING],
  ['a WiFi device', { sn: '3105000000010010' }, NOTHING],
  [
    'a LoRa device without a gateway',
    { ...LORA, gatewayAssociationStatus: 'unbound' },
    {
      isLoRaDevice: true,
      loraFrequencyBand: 'EU868',
      isGatewaySelectable: true,
      gatewayNetworkLabel: 'Not associated',
    },
  ],
  [
    'a bound LoRa device that reported its own frequency band',
    { ...LORA, gatewayAssociationStatus: 'bound', lorawanSetting: { frequencyBand: 7 } },
    { isLoRaDevice: true, loraFrequencyBand: 'US915', isGatewaySelectable: false, gatewayNetworkLabel: '-' },
  ],
  ['a LoRa model that communicates over WiFi', { ...LORA, communicateType: 'wifi' }, NOTHING],
])('returns the LoRa details of %s', async (_, info, facts) => {
  const model = info && DeviceModel.fromDeviceInfo(info);
  const { result } = await renderHook(() => useDeviceDetailDisplay(model));
  expect(result.current).toEqual(facts);
});
