import { useState } from 'react';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { useColor } from '@/ui/kit/theme';
import { Header } from '@/ui/widgets/header';
import { MultiStepProgressContent } from '@/ui/widgets/multi-step-progress-content';
import type { ProgressStep } from '@/ui/widgets/progress-step';
import { ExitConfigurationDialog } from './exit-configuration-dialog';
import type { useWiFiNetworkReconfiguration } from './use-wifi-network-reconfiguration';
import type { WifiReconfigurationPhase } from './wifi-reconfiguration-phases';

const looks: Record<WifiReconfigurationPhase, { title: TextKey; iconName: ProgressStep['iconName'] }> = {
  connectingWifi: { title: 'device.add.connectingWifi', iconName: 'wifi' },
  configuringDevice: { title: 'device.add.writingConfig', iconName: 'setting' },
  connectingServer: { title: 'device.add.connectingServer', iconName: 'upload' },
};

interface ReconfigurationProgressProps {
  reconfiguration: ReturnType<typeof useWiFiNetworkReconfiguration>;
  /** The run has ended without success. */
  onBack: () => void;
  /** The user ends the run. */
  onExit: () => void;
}

export function ReconfigurationProgress({ reconfiguration, onBack, onExit }: ReconfigurationProgressProps) {
  const { t } = useTranslation();
  const loadingColor = useColor('success.normal');
  const [isAsking, setIsAsking] = useState(false);
  const { steps, description, isReconfiguring, retry } = reconfiguration;
  return (
    <Box className="flex-1 bg-base-bg">
      <Header
        title={t('device.add.configTitle')}
        onBack={() => (isReconfiguring ? setIsAsking(true) : onBack())}
      />
      <MultiStepProgressContent
        steps={steps.map(({ phase, status, errorMessage }) => ({
          key: phase,
          status,
          errorMessage,
          title: t(looks[phase].title),
          iconName: looks[phase].iconName,
        }))}
        description={description}
        hint={t('device.add.setupHint')}
        loadingColor={loadingColor}
        isBusy={isReconfiguring}
        retryText={t('common.buttons.retry')}
        onRetry={retry}
      />
      <ExitConfigurationDialog
        visible={isAsking}
        setVisible={setIsAsking}
        isRunning={isReconfiguring}
        onExit={onExit}
      />
    </Box>
  );
}
