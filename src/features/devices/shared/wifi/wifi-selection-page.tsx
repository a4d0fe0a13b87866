import type { ComponentProps } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Footer } from '@/ui/widgets/footer';
import { Header } from '@/ui/widgets/header';
import { HeaderButtonIcon } from '@/ui/widgets/header-button-icon';
import { useWiFiNetworkPicker } from './use-wifi-network-picker';
import { WiFiNetworkPicker } from './wifi-network-picker';

interface WiFiSelectionPageProps extends Omit<ComponentProps<typeof WiFiNetworkPicker>, 'picker'> {
  title: string;
  /** The connected device, an earlier choice and what becomes of the new one. */
  choice: Parameters<typeof useWiFiNetworkPicker>[0];
  /** Offers another scan at the foot of the page, besides the pull. */
  hasScanButton?: boolean;
  onBack: () => void;
}

/** A page to choose the network that a device shall join. */
export function WiFiSelectionPage({
  title,
  choice,
  hasScanButton = false,
  onBack,
  ...props
}: WiFiSelectionPageProps) {
  const { t } = useTranslation();
  const picker = useWiFiNetworkPicker(choice);
  return (
    <Box className="flex-1 bg-base-bg">
      <Header
        title={title}
        onBack={onBack}
        right={
          <HeaderButtonIcon
            icon="add"
            accessibilityLabel={t('device.add.manual.modalTitle')}
            onPress={picker.openManualModal}
          />
        }
      />
      <WiFiNetworkPicker {...props} picker={picker} />
      {hasScanButton && !picker.isScanning && (
        <Footer>
          <HapticButton
            size="lg"
            variant="outline"
            action="primary"
            className="h-[52px] flex-1"
            onPress={picker.startScan}
          >
            <ButtonText>{t('device.add.wifiSelect.scan')}</ButtonText>
          </HapticButton>
        </Footer>
      )}
    </Box>
  );
}
