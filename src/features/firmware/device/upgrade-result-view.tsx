import { formatVersionLabel } from '@/domain/format/format-version-label';
import { useTranslation } from '@/i18n/use-translation';
import { Footer } from '@/ui/widgets/footer';
import { MainButton } from '@/ui/widgets/main-button';
import { SecondaryButton } from '@/ui/widgets/secondary-button';
import { UpgradeResult } from './upgrade-result';
import type { DeviceUpgradePageControls } from './use-device-upgrade-page';

interface UpgradeResultViewProps {
  page: DeviceUpgradePageControls;
  /** Fallback for the version in the success message. */
  deviceVersion?: string;
}

export function UpgradeResultView({ page, deviceVersion }: UpgradeResultViewProps) {
  const { t } = useTranslation();
  if (page.status === 'success') {
    const release = page.source === 'remote' ? page.firmwareInfo?.version : undefined;
    const version = formatVersionLabel(release || page.verifiedVersion || deviceVersion);
    return (
      <>
        <UpgradeResult
          status="success"
          title={t('device.upgrade.messages.successTitle')}
          message={t('device.upgrade.messages.successDesc', { version })}
        />
        <Footer>
          <MainButton label={t('device.upgrade.actions.complete')} className="flex-1" onPress={page.goBack} />
        </Footer>
      </>
    );
  }
  return (
    <>
      <UpgradeResult
        status="error"
        title={t('device.upgrade.messages.errorTitle')}
        message={page.error || t('device.upgrade.messages.upgradeFailed')}
      />
      <Footer>
        <SecondaryButton label={t('common.buttons.cancel')} onPress={page.goBack} />
        <NextStepButton page={page} />
      </Footer>
    </>
  );
}

/** Without firmware to retry with, the user has to pick a file or check for updates first. */
function NextStepButton({ page }: { page: DeviceUpgradePageControls }) {
  const { t } = useTranslation();
  const firmware = page.source === 'local' ? page.localFirmwareFile : page.firmwareInfo;
  if (firmware) {
    return (
      <MainButton
        label={t('common.buttons.retry')}
        isBusy={page.isStarting}
        className="flex-1"
        onPress={page.retry}
      />
    );
  }
  if (page.isDeveloper) {
    return (
      <MainButton
        label={t('device.upgrade.actions.selectLocalFirmware')}
        isDisabled={page.isPicking}
        className="flex-1"
        onPress={page.pickFile}
      />
    );
  }
  return (
    <MainButton
      label={t('device.upgrade.actions.checkUpdate')}
      className="flex-1"
      onPress={() => void page.checkUpdate()}
    />
  );
}
