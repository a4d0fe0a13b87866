import { Logger } from '@/core/log/logger';
import { useTranslation } from '@/i18n/use-translation';
import { BleUnavailablePage } from '@/nearby/ble-unavailable-page';
import { useBleState } from '@/nearby/use-ble-state';
import { Box } from '@/ui/kit/box';
import { Header } from '@/ui/widgets/header';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import type { AddDeviceSharedState } from '../flow/add-device-state';

interface BleCheckStepProps {
  currentStep: AddDeviceSharedState['currentStep'];
  updateSharedState: (patch: Partial<AddDeviceSharedState>) => void;
  onBack: () => void;
  onNext: () => void;
}

const logger = Logger.extend('BleCheckStep');

/** Starts the phone's Bluetooth, and tells what to do while it can't be used. */
export function BleCheckStep({ currentStep, updateSharedState, onBack, onNext }: BleCheckStepProps) {
  const { t } = useTranslation();
  const ble = useBleState({
    onInitialized: useStableCallback((bleState, isBleReady) => {
      if (!isBleReady) return;
      updateSharedState({ bleState, isBleReady });
      if (currentStep === 'bleCheck') onNext();
    }),
  });
  const { stateContent } = ble;

  // Android does not tell when a permission was given, so it is asked for anew.
  const openSettings = async () => {
    await ble.goToSettings();
    await ble.initBle().catch((error) => logger.warn('init BLE after the settings failed', error));
  };
  if (ble.isBleReady) return null;
  if (!stateContent) {
    return (
      <Box className="flex-1 bg-base-bg">
        <Header title={t('device.add.title')} onBack={onBack} />
      </Box>
    );
  }
  return (
    <BleUnavailablePage
      title={t('device.add.title')}
      // Where there is nothing to be done about it, a button would only be in the way.
      stateContent={{ ...stateContent, buttonText: stateContent.hasAction ? stateContent.buttonText : null }}
      isInitializing={ble.isInitializing}
      onBack={onBack}
      onAction={openSettings}
    />
  );
}
