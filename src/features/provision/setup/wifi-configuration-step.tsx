import { WiFiSelectionPage } from '@/features/devices/shared/wifi/wifi-selection-page';
import { useTranslation } from '@/i18n/use-translation';
import type { AddDeviceWifiConfig } from '../flow/add-device-state';
import type { StepControls } from '../flow/step-controls';

interface WiFiConfigurationStepProps extends StepControls {
  peripheralId: string;
  initialWifiConfig?: AddDeviceWifiConfig | null;
}

export function WiFiConfigurationStep({
  peripheralId,
  initialWifiConfig,
  updateSharedState,
  onNext,
  goBack,
  onExit,
}: WiFiConfigurationStepProps) {
  const { t } = useTranslation();
  return (
    <WiFiSelectionPage
      title={t('device.add.wifiSelect.title')}
      peripheralId={peripheralId}
      initialWifiConfig={initialWifiConfig ?? undefined}
      onSelect={({ wifi, password, band }) => {
        updateSharedState({ wifiConfig: { wifi, password, ...(band !== undefined && { band }) } });
        onNext();
      }}
      hasScanButton
      onBack={() => goBack() && onExit()}
    />
  );
}
