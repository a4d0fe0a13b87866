import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { isBleUnavailableError } from '@/ble/ble-error';
import { BleEvent } from '@/ble/ble-event';
import type { BleManager } from '@/ble/ble-manager';
import type { BleAdapterState } from '@/ble/ble-state-manager';
import { Logger } from '@/core/log/logger';
import { useTranslation } from '@/i18n/use-translation';
import { openBluetoothSettings } from '@/platform/bluetooth-settings';
import { resolveBleStateContent } from './ble-state-content';

const logger = Logger.extend('useBleState');

export interface BleStateOptions {
  autoInit?: boolean;
  initDelay?: number;
  onStateChange?: (state: BleAdapterState, isReady: boolean) => void;
  onInitialized?: (state: BleAdapterState, isReady: boolean) => void;
  onInitError?: (error: Error) => void;
}

type ObservedManager = Pick<BleManager, 'bleState' | 'checkIsBleReady' | 'init' | 'on'>;

function goToSettings(): void {
  openBluetoothSettings().catch((error) => logger.warn('open bluetooth settings failed', error));
}

/** Starts Bluetooth for a screen, and tells what to show while it cannot be used. */
export function useBleStateOf(ble: ObservedManager, options: BleStateOptions = {}) {
  const { autoInit = true, initDelay = 0 } = options;
  const { t } = useTranslation();
  const [bleState, setBleState] = useState<BleAdapterState | null>(() => ble.bleState);
  const [isInitializing, setIsInitializing] = useState(false);
  const [initError, setInitError] = useState<Error | null>(null);
  const latest = useRef(options);
  useEffect(() => {
    latest.current = options;
  });

  const initBle = useCallback(async (): Promise<BleAdapterState> => {
    logger.debug('BLE init started');
    setIsInitializing(true);
    setInitError(null);
    try {
      const state = await ble.init();
      logger.debug('BLE init completed', state);
      setBleState(state);
      latest.current.onInitialized?.(state, ble.checkIsBleReady(state));
      return state;
    } catch (failure) {
      const error = failure instanceof Error ? failure : new Error(String(failure));
      logger.debug('BLE init error', error);
      setInitError(error);
      latest.current.onInitError?.(error);
      const isUnavailable = isBleUnavailableError(error);
      setBleState(isUnavailable ? ble.bleState : 'unknown');
      if (!isUnavailable) throw error;
      return ble.bleState;
    } finally {
      setIsInitializing(false);
    }
  }, [ble]);

  useEffect(() => {
    const subscription = ble.on(BleEvent.stateChange, (state) => {
      setBleState(state);
      latest.current.onStateChange?.(state, ble.checkIsBleReady(state));
    });
    return subscription.off;
  }, [ble]);

  // Once for each visit of the screen: later changes of these two options start nothing.
  const start = useRef({ autoInit, initDelay });
  useEffect(() => {
    const { autoInit: isWanted, initDelay: delay } = start.current;
    if (!isWanted) return;
    const run = () => {
      logger.debug(delay > 0 ? 'auto init BLE with delay' : 'auto init BLE');
      // The failure is told by `initError` and `onInitError`; here nobody else waits for it.
      initBle().catch((error) => logger.warn('auto init BLE failed', error));
    };
    if (delay <= 0) return run();
    const timer = setTimeout(run, delay);
    return () => clearTimeout(timer);
  }, [initBle]);

  const reset = useCallback(() => {
    setBleState(ble.bleState);
    setInitError(null);
    setIsInitializing(false);
  }, [ble]);

  return {
    bleState,
    isBleReady: ble.checkIsBleReady(bleState),
    isInitializing,
    initError,
    stateContent: useMemo(() => resolveBleStateContent(bleState, t), [bleState, t]),
    initBle,
    goToSettings,
    reset,
  };
}
