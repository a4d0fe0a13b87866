import { useRouter } from 'expo-router';
import type { LoRaDeviceModel } from '@/device-model/lora-device-model';
import {
  getDeviceSignalLevelTextKey,
  getVisibleDeviceSignalLevel,
  isDeviceSignalVisible,
} from '@/domain/device/device-signal-presentation';
import { normalizeUnknownError } from '@/domain/errors/normalize-unknown-error';
import { formatOptionalText } from '@/domain/format/format-optional-text';
import {
  type GatewayDisplayStatus,
  getGatewayDisplayStatus,
  getGatewayStatusTextKey,
} from '@/domain/gateways/gateway-display-status';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { useTranslation } from '@/i18n/use-translation';
import { SignalBarsIcon } from '@/ui/icons/signal-bars-icon';
import { Box } from '@/ui/kit/box';
import { CopyListItem } from '@/ui/list/copy-list-item';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { Header } from '@/ui/widgets/header';
import { PageScrollView } from '@/ui/widgets/page-scroll-view';
import { NetworkStatusCard } from '../network-status-card';

interface GatewayNetworkPageProps {
  deviceModel: LoRaDeviceModel;
  gateway: GatewayResource;
}

const statusStyles: Partial<Record<GatewayDisplayStatus, string>> = {
  alarm: 'text-error-600',
  online: 'text-typography-primary',
};

export const getGatewayNetworkStatusStyles = (status: GatewayDisplayStatus): string =>
  statusStyles[status] ?? 'text-typography-auxiliary';

export function GatewayNetworkPage({ deviceModel, gateway }: GatewayNetworkPageProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const gatewayStatus = getGatewayDisplayStatus(gateway);
  const deviceStatus = deviceModel.getDisplayStatus();
  const signalLevel = getVisibleDeviceSignalLevel(deviceStatus, deviceModel.getDeviceSignalLevel());
  const isSignalVisible = isDeviceSignalVisible(deviceStatus);
  const gatewayId = gateway.gateway_id || deviceModel.gatewayId || '';
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={t('device.detail.gatewayDetailTitle')} />
      <PageScrollView contentContainerClassName="gap-3">
        <NetworkStatusCard
          icon={<SignalBarsIcon level={signalLevel} size={40} />}
          name={formatOptionalText(gateway.name)}
          status={t(getGatewayStatusTextKey(gatewayStatus))}
          statusClassName={getGatewayNetworkStatusStyles(gatewayStatus)}
        />
        <List>
          <ListItem border dynamicWidth="right" label={t('common.fields.model')}>
            {formatOptionalText(gateway.model)}
          </ListItem>
          <CopyListItem
            border
            dynamicWidth="right"
            rightMaxWidth={85}
            label={t('common.fields.sn')}
            value={formatOptionalText(gateway.sn)}
            describeFailure={(error) => normalizeUnknownError(error, t('common.messages.failed')).message}
          />
          <ListItem border dynamicWidth="right" label={t('device.detail.signalStrength')}>
            {t(getDeviceSignalLevelTextKey(signalLevel))}
          </ListItem>
          <ListItem border dynamicWidth="right" label={t('wifi.detail.rssi')}>
            {isSignalVisible ? deviceModel.getRssiText() : '-'}
          </ListItem>
          <ListItem border dynamicWidth="right" label={t('wifi.detail.snr')}>
            {isSignalVisible ? deviceModel.getSnrText() : '-'}
          </ListItem>
          <ListItem dynamicWidth="right" label={t('device.detail.lastReportingTime')}>
            {deviceModel.getLastReportingTimeText()}
          </ListItem>
        </List>
        <List>
          <ListItem
            label={t('device.detail.viewGatewayDetails')}
            arrow
            onPress={() => router.navigate({ pathname: '/gateways/[gatewayId]', params: { gatewayId } })}
          />
        </List>
      </PageScrollView>
    </Box>
  );
}
