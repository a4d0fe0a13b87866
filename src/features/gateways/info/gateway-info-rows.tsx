import { getDeviceLastSyncAtText } from '@/domain/device/device-times';
import { normalizeUnknownError } from '@/domain/errors/normalize-unknown-error';
import { getGatewayDisplayStatus, getGatewayStatusTextKey } from '@/domain/gateways/gateway-display-status';
import { getGatewayLoraPresentation } from '@/domain/gateways/gateway-lora';
import { getGatewayNetworkPresentation } from '@/domain/gateways/gateway-network';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { DeviceStatusIcon } from '@/features/devices/shared/device-status-icon';
import { useTranslation } from '@/i18n/use-translation';
import { Text } from '@/ui/kit/text';
import { CopyListItem } from '@/ui/list/copy-list-item';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { getGatewayStatusTextClassName } from '../shared/gateway-status-text-class-name';
import { formatGatewayNetworkValue } from './format-gateway-network-value';
import { formatGatewayOptionalText } from './format-gateway-optional-text';
import { getGatewayLastSeenTimestamp } from './get-gateway-last-seen-timestamp';

interface GatewayInfoRowsProps {
  gateway: GatewayResource;
  onEditName: () => void;
  onEditDescription: () => void;
  onOpenNetwork: () => void;
}

const row = { border: true, dynamicWidth: 'left' } as const;

export function GatewayInfoRows({ gateway, ...actions }: GatewayInfoRowsProps) {
  const { t } = useTranslation();
  const status = getGatewayDisplayStatus(gateway);
  const { summary, summaryFieldKey } = getGatewayNetworkPresentation(gateway);
  return (
    <>
      <List>
        <ListItem {...row} label={t('gateway.detail.gatewayName')} arrow onPress={actions.onEditName}>
          {formatGatewayOptionalText(gateway.name)}
        </ListItem>
        <ListItem {...row} border={false} label={t('common.fields.status')}>
          <Text className={getGatewayStatusTextClassName(status)}>{t(getGatewayStatusTextKey(status))}</Text>
          <DeviceStatusIcon device={gateway} />
        </ListItem>
      </List>
      <List>
        <ListItem {...row} label={t('gateway.detail.model')}>
          {formatGatewayOptionalText(gateway.model)}
        </ListItem>
        <CopyListItem
          {...row}
          label={t('gateway.detail.sn')}
          value={gateway.sn}
          describeFailure={(error) => normalizeUnknownError(error, t('common.messages.failed')).message}
        />
        <ListItem {...row} label={t('gateway.detail.hardwareVersion')}>
          {formatGatewayOptionalText(gateway.hardware_version)}
        </ListItem>
        <ListItem {...row} label={t('gateway.detail.firmwareVersion')}>
          {formatGatewayOptionalText(gateway.firmware_version)}
        </ListItem>
        <ListItem {...row} label={t('gateway.detail.description')} arrow onPress={actions.onEditDescription}>
          {formatGatewayOptionalText(gateway.description)}
        </ListItem>
        <ListItem {...row} border={false} label={t('gateway.detail.lastSeen')}>
          {getDeviceLastSyncAtText(getGatewayLastSeenTimestamp(gateway))}
        </ListItem>
      </List>
      <List>
        <ListItem
          {...row}
          label={t('gateway.detail.networkInformation')}
          arrow
          onPress={actions.onOpenNetwork}
        >
          {summaryFieldKey ? formatGatewayNetworkValue({ key: summaryFieldKey, value: summary }, t) : '-'}
        </ListItem>
        <ListItem {...row} border={false} label={t('gateway.detail.frequencyBand')}>
          {getGatewayLoraPresentation(gateway).frequencyBand ?? '-'}
        </ListItem>
      </List>
    </>
  );
}
