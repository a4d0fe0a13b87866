import { useState } from 'react';
import { getModelBySN } from '@/domain/model/resolve-model';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Header } from '@/ui/widgets/header';
import type { TargetConnection } from '../use-target-connection';
import { BleConnectionGuideModal } from './ble-connection-guide-modal';
import { BleTargetConnectionContent } from './ble-target-connection-content';
import { BleUnavailablePage } from './ble-unavailable-page';

interface TargetConnectionPageProps {
  title: string;
  sn: string;
  connection: TargetConnection;
  onBack: () => void;
  /** Shows a link to the help for displays after a failed attempt. */
  hasHelp?: boolean;
}

/** Shown until the device is connected. */
export function TargetConnectionPage({
  title,
  sn,
  connection,
  onBack,
  hasHelp = true,
}: TargetConnectionPageProps) {
  const { t } = useTranslation();
  const [isGuideOpen, setIsGuideOpen] = useState(false);
  const { bluetooth, phase, errorMessage, retry } = connection;
  if (!bluetooth.isBleReady && (bluetooth.stateContent || bluetooth.isInitializing)) {
    return (
      <BleUnavailablePage
        title={title}
        stateContent={bluetooth.stateContent}
        isInitializing={bluetooth.isInitializing}
        onBack={onBack}
        onAction={bluetooth.goToSettings}
      />
    );
  }
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={title} onBack={onBack} />
      <BleTargetConnectionContent
        phase={phase}
        model={getModelBySN(sn)}
        sn={sn}
        errorMessage={errorMessage}
        helpEntryLabel={hasHelp ? t('device.add.scan.deviceFoundHelpEntry') : undefined}
        onHelpPress={() => setIsGuideOpen(true)}
        onRetry={retry}
      />
      <BleConnectionGuideModal visible={isGuideOpen} setVisible={setIsGuideOpen} onConfirm={retry} />
    </Box>
  );
}
