import { useRouter } from 'expo-router';
import type { BaseDeviceModel } from '@/device-model/base-device-model';
import { getVisibleDeviceSignalLevel } from '@/domain/device/device-signal-presentation';
import { useTranslation } from '@/i18n/use-translation';
import { WiFiSignalIcon } from '@/ui/icons/wifi-signal-icon';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { useWifiStatus } from '../data/wifi/use-wifi-status';
import { DeviceGatewayLink } from './device-gateway-link';
import { useDeviceDetailDisplay } from './use-device-detail-display';

export type DevicePageParams = { deviceId: string; peripheralId?: string };

interface DeviceLinksProps {
  deviceModel: BaseDeviceModel;
  pageParams: DevicePageParams;
}

export function DeviceLinks({ deviceModel, pageParams }: DeviceLinksProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { isWiFiDevice, ssid } = useWifiStatus(deviceModel);
  const { isLoRaDevice } = useDeviceDetailDisplay(deviceModel);
  const open = (page: 'wifi' | 'device-control') => () =>
    router.navigate({ pathname: `/devices/[deviceId]/${page}`, params: pageParams });
  const signalLevel = getVisibleDeviceSignalLevel(
    deviceModel.getDisplayStatus(),
    deviceModel.getDeviceSignalLevel(),
  );
  return (
    <>
      {isWiFiDevice && (
        <List title={t('device.detail.networkInfo')}>
          <ListItem
            label={ssid}
            icon={<WiFiSignalIcon level={signalLevel} size="xl" />}
            arrow
            onPress={open('wifi')}
          />
        </List>
      )}
      {isLoRaDevice && (
        <DeviceGatewayLink deviceModel={deviceModel} signalLevel={signalLevel} pageParams={pageParams} />
      )}
      <List title={t('device.detail.localConfig')}>
        <ListItem label={t('device.control.title')} arrow onPress={open('device-control')} />
      </List>
    </>
  );
}
