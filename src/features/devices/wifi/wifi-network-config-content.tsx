import { useTranslation } from '@/i18n/use-translation';
import { TargetConnectionPage } from '@/nearby/target-connection-page';
import { ReconfigurationProgress } from './reconfiguration-progress';
import { useWiFiNetworkConfig, type WiFiNetworkConfigOptions } from './use-wifi-network-config';
import { WiFiSelectionPage } from './wifi-selection-page';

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
        onBack={config.goBack}
        onSelect={config.choose}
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
