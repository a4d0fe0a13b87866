import { useTranslation } from '@/i18n/use-translation';
import type { useGatewayBinding } from '../data/use-gateway-binding';
import { GatewaySelectModal } from './gateway-select-modal';

export function GatewayBindingSheet({ binding }: { binding: ReturnType<typeof useGatewayBinding> }) {
  const { t } = useTranslation();
  return (
    <GatewaySelectModal
      visible={binding.gatewayModalVisible}
      gateways={binding.availableGateways}
      loading={binding.isGatewayLoading}
      errorMessage={binding.gatewayLoadError}
      selectedGatewayId={binding.selectedGatewayId}
      confirmLoading={binding.isBindingGateway}
      hasMore={binding.hasMoreAvailableGateways}
      loadingMore={binding.isLoadingMoreGateways}
      title={t('device.displayContent.gatewayModal.title')}
      emptyText={t('device.displayContent.gatewayModal.empty')}
      loadingText={t('common.messages.loading')}
      retryText={t('common.buttons.retry')}
      confirmText={t('device.displayContent.gatewayModal.confirm')}
      onSelectGateway={binding.selectGateway}
      onRetryLoad={() => void binding.loadAvailableGateways()}
      onLoadMore={() => void binding.loadMoreAvailableGateways()}
      onClose={binding.closeGatewayModal}
      onConfirm={() => void binding.confirmBindGateway()}
    />
  );
}
