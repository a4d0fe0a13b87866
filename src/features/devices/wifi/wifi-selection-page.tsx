import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Header } from '@/ui/widgets/header';
import { HeaderButtonIcon } from '@/ui/widgets/header-button-icon';
import type { WifiSelection } from '../data/wifi/wifi-networks';
import { useWiFiNetworkPicker } from '../shared/wifi/use-wifi-network-picker';
import { WiFiNetworkPicker } from '../shared/wifi/wifi-network-picker';

interface WiFiSelectionPageProps {
  peripheralId?: string;
  onBack: () => void;
  onSelect: (selection: WifiSelection) => void;
}

export function WiFiSelectionPage({ peripheralId, onBack, onSelect }: WiFiSelectionPageProps) {
  const { t } = useTranslation();
  const picker = useWiFiNetworkPicker({ peripheralId, onSelect });
  return (
    <Box className="flex-1 bg-base-bg">
      <Header
        title={t('wifi.list.title')}
        onBack={onBack}
        right={
          <HeaderButtonIcon
            icon="add"
            accessibilityLabel={t('device.add.manual.modalTitle')}
            onPress={picker.openManualModal}
          />
        }
      />
      <WiFiNetworkPicker picker={picker} />
    </Box>
  );
}
