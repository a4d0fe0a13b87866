import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { DeviceManager } from '@/device-ops/wiring';
import { useTranslation } from '@/i18n/use-translation';
import { resolveBleErrorMessage } from '@/nearby/resolve-ble-error-message';
import { useConnectableDevice } from '@/nearby/use-connectable-device';
import { useToast } from '@/ui/feedback/use-toast';
import { useSingleRun } from '@/ui/widgets/use-single-run';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import { type DeviceOperation, deviceOperations } from './device-operations';

/** One opening of the confirmation dialog. */
interface Confirmation {
  operation: DeviceOperation;
}

/** What the user does with a device over Bluetooth: each waits until the phone is connected to this very device. */
export function useDeviceControl(deviceId: string, sn?: string) {
  const { t } = useTranslation();
  const toast = useToast();
  const router = useRouter();
  const [confirmation, setConfirmation] = useState<Confirmation>();
  const { withBleConnection, isConnecting, guide } = useConnectableDevice(sn);

  const { isRunning, run } = useSingleRun();
  // Whoever closed the dialog while the phone was connecting or reading the device has changed their mind.
  const isStillAsked = useStableCallback((asked: Confirmation) => asked === confirmation);
  const operate = async (asked: Confirmation) => {
    if (!isStillAsked(asked)) return;
    try {
      await DeviceManager.ensureDeviceRead();
      if (!isStillAsked(asked)) return;
      await deviceOperations[asked.operation].run();
    } catch (error) {
      toast.error(resolveBleErrorMessage(error, t));
      return;
    }
    toast.success(t('common.messages.success'));
    setConfirmation((current) => (current === asked ? undefined : current));
  };

  const isUpgradeAsked = useRef(false);
  const openUpgrade = () => {
    const isStillWanted = isUpgradeAsked.current;
    if (isStillWanted) router.navigate({ pathname: '/devices/[deviceId]/upgrade', params: { deviceId } });
  };

  return {
    operation: confirmation?.operation,
    /** Also while the phone is still connecting, whatever for. */
    isOperating: isConnecting || isRunning,
    ask: (operation: DeviceOperation) => {
      isUpgradeAsked.current = false;
      setConfirmation({ operation });
    },
    cancel: () => setConfirmation(undefined),
    confirm: () => {
      if (confirmation) void withBleConnection(() => run(() => operate(confirmation)));
    },
    upgrade: () => {
      isUpgradeAsked.current = true;
      withBleConnection(openUpgrade);
    },
    guide,
  };
}
