import { type ComponentProps, useRef } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Footer } from '@/ui/widgets/footer';
import { Header } from '@/ui/widgets/header';
import { formErrorBottomOffset, KeyboardAwareScrollView } from '@/ui/widgets/keyboard-aware-scroll-view';
import { MainButton } from '@/ui/widgets/main-button';
import { GatewayNetworkConfigForm, type GatewayNetworkConfigFormHandle } from './gateway-network-config-form';

interface GatewayNetworkFormPageProps
  extends Pick<ComponentProps<typeof GatewayNetworkConfigForm>, 'initialNetworkConfig' | 'onSubmit'> {
  onBack: () => void;
}

export function GatewayNetworkFormPage({ onBack, ...form }: GatewayNetworkFormPageProps) {
  const { t } = useTranslation();
  const handle = useRef<GatewayNetworkConfigFormHandle>(null);
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={t('device.add.gatewayNetwork.headerTitle')} onBack={onBack} />
      <KeyboardAwareScrollView
        className="flex-1"
        contentContainerClassName="px-4 pt-2 pb-4"
        bottomOffset={formErrorBottomOffset}
      >
        <GatewayNetworkConfigForm ref={handle} {...form} />
      </KeyboardAwareScrollView>
      <Footer>
        <MainButton
          label={t('common.buttons.next')}
          className="flex-1"
          onPress={() => handle.current?.submit()}
        />
      </Footer>
    </Box>
  );
}
