import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Footer } from '@/ui/widgets/footer';
import { Header } from '@/ui/widgets/header';
import { HeaderButtonIcon } from '@/ui/widgets/header-button-icon';
import { useWiFiNetworkPicker, type WiFiNetworkPickerOptions } from './use-wifi-network-picker';
import { WiFiNetworkPicker } from './wifi-network-picker';

interface WiFiSelectionPageProps extends WiFiNetworkPickerOptions {
  title?: string;
  /** Shows a button for another scan, in addition to pull-to-refresh. */
  hasScanButton?: boolean;
  onBack: () => void;
}

export function WiFiSelectionPage({
  title,
  hasScanButton = false,
  onBack,
  ...options
}: WiFiSelectionPageProps) {
  const { t } = useTranslation();
  const picker = useWiFiNetworkPicker(options);
  return (
    <Box className="flex-1 bg-base-bg">
      <Header
        title={title ?? t('wifi.list.title')}
        onBack={() => {
          // `onBack` may disconnect the device. A running scan would then show an error.
          picker.stopScan();
          onBack();
        }}
        right={
          <HeaderButtonIcon
            icon="add"
            accessibilityLabel={t('device.add.manual.modalTitle')}
            onPress={picker.openManualModal}
          />
        }
      />
      <WiFiNetworkPicker picker={picker} />
      {hasScanButton && !picker.isScanning && (
        <Footer>
          <HapticButton
            size="lg"
            variant="outline"
            action="primary"
            className="min-h-[52px] flex-1"
            onPress={picker.startScan}
          >
            <ButtonText>{t('device.add.wifiSelect.scan')}</ButtonText>
          </HapticButton>
        </Footer>
      )}
    </Box>
  );
}
