import type { GatewayNetworkConfig } from '@/features/gateways/data/gateway-network-config';
import { GatewayNetworkFormPage } from '@/features/gateways/shared/gateway-network-form-page';
import type { StepControls } from '../flow/step-controls';

interface GatewayNetworkConfigStepProps extends StepControls {
  initialNetworkConfig?: GatewayNetworkConfig;
}

export const GatewayNetworkConfigStep = ({
  initialNetworkConfig,
  updateSharedState,
  onNext,
  goBack,
  onExit,
}: GatewayNetworkConfigStepProps) => (
  <GatewayNetworkFormPage
    initialNetworkConfig={initialNetworkConfig}
    onBack={() => goBack() && onExit()}
    onSubmit={(gatewayNetworkConfig) => {
      updateSharedState({ gatewayNetworkConfig });
      onNext();
    }}
  />
);
