import { useRef } from 'react';
import type { GatewayNetworkConfig } from '@/features/gateways/data/gateway-network-config';
import {
  GatewayNetworkConfigForm,
  type GatewayNetworkConfigFormHandle,
} from '@/features/gateways/shared/gateway-network-config-form';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Footer } from '@/ui/widgets/footer';
import { Header } from '@/ui/widgets/header';
import { formErrorBottomOffset, KeyboardAwareScrollView } from '@/ui/widgets/keyboard-aware-scroll-view';
import { MainButton } from '@/ui/widgets/main-button';
import type { StepControls } from '../flow/step-controls';

interface GatewayNetworkConfigStepProps extends StepControls {
  initialNetworkConfig?: GatewayNetworkConfig;
}

/** Lets the user say how the new gateway gets its address. */
export function GatewayNetworkConfigStep({
  initialNetworkConfig,
  updateSharedState,
  onNext,
  goBack,
  onExit,
}: GatewayNetworkConfigStepProps) {
  const { t } = useTranslation();
  const form = useRef<GatewayNetworkConfigFormHandle>(null);
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={t('device.add.gatewayNetwork.headerTitle')} onBack={() => goBack() && onExit()} />
      <KeyboardAwareScrollView
        className="flex-1"
        contentContainerClassName="px-4 pt-2 pb-4"
        bottomOffset={formErrorBottomOffset}
      >
        <GatewayNetworkConfigForm
          ref={form}
          initialNetworkConfig={initialNetworkConfig}
          onSubmit={(gatewayNetworkConfig) => {
            updateSharedState({ gatewayNetworkConfig });
            onNext();
          }}
        />
      </KeyboardAwareScrollView>
      <Footer>
        <MainButton
          label={t('common.buttons.next')}
          className="flex-1"
          onPress={() => form.current?.submit()}
        />
      </Footer>
    </Box>
  );
}
