import { useRef, useState } from 'react';
import { Logger } from '@/core/log/logger';
import { useTranslation } from '@/i18n/use-translation';
import { useToast } from '@/ui/feedback/use-toast';
import { useIsShown } from '@/ui/widgets/use-is-shown';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import { resolveBleErrorMessage } from './resolve-ble-error-message';
import type { BleConnectStatus } from './use-ble-connect-by-sn';

export interface BleConnectionGuardOptions {
  bleStatus: BleConnectStatus;
  isConnected: boolean;
  /** Resolves with false when it was cancelled: the guard then ends without a word. */
  connect: () => Promise<unknown>;
  afterConnect?: () => Promise<unknown>;
}

const CONNECTING_TOAST_MS = 30_000;

const logger = Logger.extend('useBleConnectionGuard');

/** Runs what needs the device once the phone is connected to it, and asks the user to connect if it is not. */
export function useBleConnectionGuard(options: BleConnectionGuardOptions) {
  const { bleStatus, isConnected, connect, afterConnect } = options;
  const { t } = useTranslation();
  const toast = useToast();
  const [bleGuideModalVisible, setBleGuideModalVisible] = useState(false);
  const [isConnecting, setIsConnecting] = useState(false);
  const pendingAction = useRef<() => unknown>(undefined);

  const isShown = useIsShown();

  const withBleConnection = useStableCallback(<Result>(action: () => Result): Result | undefined => {
    if (bleStatus === 'scanning' || bleStatus === 'connecting') {
      logger.debug('ble is busy, skip current guarded action');
      return undefined;
    }
    if (isConnected) return action();
    pendingAction.current = action;
    setBleGuideModalVisible(true);
    return undefined;
  });

  const handleBleConnect = useStableCallback(async (): Promise<void> => {
    setBleGuideModalVisible(false);
    const action = pendingAction.current;
    pendingAction.current = undefined;
    const loadingToast = toast.loading(t('common.status.connecting'), CONNECTING_TOAST_MS);
    setIsConnecting(true);
    const endConnecting = () => {
      toast.hide(loadingToast);
      setIsConnecting(false);
    };
    try {
      if ((await connect()) === false) return;
      await afterConnect?.();
      // What was to be done for a screen that was left meanwhile is no longer wanted.
      if (!isShown()) return;
      endConnecting();
      if (action) await action();
      else toast.success(t('common.messages.success'));
    } catch (error) {
      logger.error('manual ble connect failed', error);
      toast.error(resolveBleErrorMessage(error, t));
    } finally {
      endConnecting();
    }
  });

  return {
    bleGuideModalVisible,
    setBleGuideModalVisible,
    /** The phone searches for the device, connects or reads it. */
    isConnecting,
    withBleConnection,
    handleBleConnect,
  };
}
