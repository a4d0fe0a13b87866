import { useTranslation } from '@/i18n/use-translation';
import { TargetConnectionPage } from '@/nearby/guides/target-connection-page';
import { WiFiSelectionPage } from '../shared/wifi/wifi-selection-page';
import { ReconfigurationProgress } from './reconfiguration-progress';
import { useWiFiNetworkConfig, type WiFiNetworkConfigOptions } from './use-wifi-network-config';

export function WiFiNetworkConfigContent(options: WiFiNetworkConfigOptions) {
  const { t } = useTranslation();
  const { stage, connection, ...config } = useWiFiNetworkConfig(options);
  if (stage === 'connectingBle') {
    return (
      <TargetConnectionPage
        title={t('wifi.detail.title')}
        sn={options.deviceSn}
        connection={connection}
        onBack={config.goBack}
      />
    );
  }
  if (stage === 'selectingNetwork') {
    return (
      <WiFiSelectionPage
        peripheralId={connection.getPeripheralId()}
        onSelect={config.choose}
        onBack={config.goBack}
      />
    );
  }
  return (
    <ReconfigurationProgress
      reconfiguration={config.reconfiguration}
      onBack={config.chooseAnother}
      onExit={config.exit}
    />
  );
}
