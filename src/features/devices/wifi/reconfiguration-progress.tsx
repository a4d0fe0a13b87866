import { type ComponentProps, useState } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { PhasedRunPage } from '@/nearby/phased-run/phased-run-page';
import { ExitDialog } from '@/ui/dialogs/exit-dialog';
import type { useWiFiNetworkReconfiguration } from './use-wifi-network-reconfiguration';
import type { WifiReconfigurationPhase } from './wifi-reconfiguration-phases';

const looks: ComponentProps<typeof PhasedRunPage<WifiReconfigurationPhase>>['looks'] = {
  connectingWifi: { title: 'device.add.connectingWifi', iconName: 'wifi' },
  configuringDevice: { title: 'device.add.writingConfig', iconName: 'setting' },
  connectingServer: { title: 'device.add.connectingServer', iconName: 'upload' },
};

interface ReconfigurationProgressProps {
  reconfiguration: ReturnType<typeof useWiFiNetworkReconfiguration>;
  /** Called when the user goes back after a failed run. */
  onBack: () => void;
  /** Called when the user cancels the run. */
  onExit: () => void;
}

export function ReconfigurationProgress({ reconfiguration, onBack, onExit }: ReconfigurationProgressProps) {
  const { t } = useTranslation();
  const [isAsking, setIsAsking] = useState(false);
  const { isReconfiguring, retry } = reconfiguration;
  return (
    <PhasedRunPage
      title={t('device.add.configTitle')}
      run={{ ...reconfiguration, isRunning: isReconfiguring }}
      looks={looks}
      hint={t('device.add.setupHint')}
      onBack={() => (isReconfiguring ? setIsAsking(true) : onBack())}
      onRetry={retry}
    >
      <ExitDialog
        visible={isAsking}
        setVisible={setIsAsking}
        isRunning={isReconfiguring}
        title={t('wifi.reconfiguration.exitConfirmTitle')}
        body={t('wifi.reconfiguration.exitConfirmMessage')}
        exitLabel={t('wifi.reconfiguration.exit')}
        onExit={onExit}
      />
    </PhasedRunPage>
  );
}
