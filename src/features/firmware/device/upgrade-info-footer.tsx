import { useState } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { Footer } from '@/ui/widgets/footer';
import { MainButton } from '@/ui/widgets/main-button';
import { SecondaryButton } from '@/ui/widgets/secondary-button';
import { LocalStartDialog } from './local-start-dialog';
import type { DeviceUpgradePageControls } from './use-device-upgrade-page';

export function UpgradeInfoFooter({ page }: { page: DeviceUpgradePageControls }) {
  const { t } = useTranslation();
  const [isConfirming, setIsConfirming] = useState(false);
  const { status, isDeveloper, isStarting, isPicking } = page;
  const isChecking = status === 'checking';
  const isLocalDisabled = isPicking || isChecking;

  if (isDeveloper && page.localFirmwareFile) {
    return (
      <Footer>
        <SecondaryButton
          label={t('device.upgrade.actions.reselectLocalFirmware')}
          isDisabled={isLocalDisabled}
          onPress={page.pickFile}
        />
        <MainButton
          className="flex-1"
          label={t('device.upgrade.actions.startLocalUpgrade')}
          isDisabled={isLocalDisabled}
          isBusy={isStarting}
          onPress={() => setIsConfirming(true)}
        />
        <LocalStartDialog visible={isConfirming} setVisible={setIsConfirming} onConfirm={page.startLocal} />
      </Footer>
    );
  }
  const hasRelease = status === 'available';
  return (
    <Footer>
      {isDeveloper && (
        <SecondaryButton
          label={t('device.upgrade.actions.selectLocalFirmware')}
          isDisabled={isLocalDisabled}
          onPress={page.pickFile}
        />
      )}
      <MainButton
        className="flex-1"
        label={t(hasRelease ? 'device.upgrade.actions.startUpgrade' : 'device.upgrade.actions.checkUpdate')}
        isDisabled={isChecking}
        isBusy={isStarting}
        onPress={hasRelease ? page.start : () => void page.checkUpdate()}
      />
    </Footer>
  );
}
