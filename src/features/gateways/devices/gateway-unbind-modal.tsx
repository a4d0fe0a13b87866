import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import type { useGatewayUnbinding } from './use-gateway-unbinding';

export function GatewayUnbindModal({ unbinding }: { unbinding: ReturnType<typeof useGatewayUnbinding> }) {
  const { t } = useTranslation();
  const { pendingCount, isUnbinding, cancel, confirm } = unbinding;
  const isOne = pendingCount <= 1;
  return (
    <Modal
      visible={pendingCount > 0}
      setVisible={cancel}
      canClose={!isUnbinding}
      placement="bottom"
      title={t(isOne ? 'gateway.detail.unbindDeviceTitle' : 'gateway.detail.unbindDevicesTitle', {
        count: pendingCount,
      })}
      body={t(isOne ? 'gateway.detail.unbindDeviceDescription' : 'gateway.detail.unbindDevicesDescription')}
      buttons={[
        {
          text: t('gateway.detail.unbind'),
          action: 'negative',
          loading: isUnbinding,
          onPress: () => void confirm(),
        },
      ]}
    />
  );
}
