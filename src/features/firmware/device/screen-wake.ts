import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { Logger } from '@/core/log/logger';

const TAG = 'device-upgrade';

const logger = Logger.extend('useDeviceUpgrade');

/** A phone that goes to sleep slows Bluetooth down; an upgrade is still worth trying on one that won't stay awake. */
export const keepScreenAwake = (): Promise<void> =>
  activateKeepAwakeAsync(TAG).catch((error) => logger.warn('failed to activate keep awake', error));

export const letScreenSleep = (): Promise<void> =>
  deactivateKeepAwake(TAG).catch((error) => logger.warn('failed to deactivate keep awake', error));
