import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { Logger } from '@/core/log/logger';

const TAG = 'device-upgrade';

const logger = Logger.extend('useDeviceUpgrade');

/** Bluetooth is slower while the phone sleeps. Never rejects, because the upgrade may succeed anyway. */
export const keepScreenAwake = (): Promise<void> =>
  activateKeepAwakeAsync(TAG).catch((error) => logger.warn('failed to activate keep awake', error));

export const letScreenSleep = (): Promise<void> =>
  deactivateKeepAwake(TAG).catch((error) => logger.warn('failed to deactivate keep awake', error));
