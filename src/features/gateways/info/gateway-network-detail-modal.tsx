import {
  getGatewayNetworkFieldLabelTextKey,
  getGatewayNetworkPresentation,
} from '@/domain/gateways/gateway-network';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { useTranslation } from '@/i18n/use-translation';
import { Text } from '@/ui/kit/text';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { Modal } from '@/ui/modal/modal';
import { formatGatewayNetworkValue } from './format-gateway-network-value';

interface GatewayNetworkDetailModalProps {
  gateway: Pick<GatewayResource, 'network'>;
  visible: boolean;
  onClose: () => void;
  onReconfigure: () => void;
}

export function GatewayNetworkDetailModal({
  gateway,
  visible,
  onClose,
  onReconfigure,
}: GatewayNetworkDetailModalProps) {
  const { t } = useTranslation();
  const { fields } = getGatewayNetworkPresentation(gateway);
  return (
    <Modal
      visible={visible}
      onClose={onClose}
      placement="bottom"
      dragToClose
      title={t('gateway.detail.networkInformation')}
      body={
        fields.length > 0 ? (
          <List className="border-base-bg bg-base-bg">
            {fields.map((field, index) => (
              <ListItem
                key={field.key}
                dynamicWidth="left"
                border={index < fields.length - 1}
                label={t(getGatewayNetworkFieldLabelTextKey(field.key))}
              >
                {formatGatewayNetworkValue(field, t)}
              </ListItem>
            ))}
          </List>
        ) : (
          <Text className="py-8 text-center text-typography-secondary">
            {t('gateway.detail.noNetworkInformation')}
          </Text>
        )
      }
      buttons={[{ text: t('common.buttons.reconfigure'), action: 'primary', onPress: onReconfigure }]}
    />
  );
}
