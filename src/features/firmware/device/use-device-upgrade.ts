import { useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { DeviceUpgradeController } from './device-upgrade-controller';
import { isUpgradeRunning } from './device-upgrade-state';
import type { UpgradedDevice } from './upgrade-run';
import { useDeviceUpgradeAPI } from './use-device-upgrade-api';

/** Cancels the upgrade when the screen unmounts. */
export function useDeviceUpgrade(device: UpgradedDevice) {
  const { checkUpdate: fetchUpdate } = useDeviceUpgradeAPI();
  const surroundings = { ...device, checkUpdate: fetchUpdate };
  const [controller] = useState(() => new DeviceUpgradeController(surroundings));
  useLayoutEffect(() => {
    controller.surroundings = surroundings;
  });
  useEffect(() => controller.close, [controller]);

  const state = useStore(controller.store);
  const { checkUpdate, startUpgrade, retry, setLocalFirmwareFile, cancel, reset } = controller;
  return {
    ...state,
    isUpgrading: isUpgradeRunning(state.status),
    checkUpdate,
    startUpgrade,
    retry,
    setLocalFirmwareFile,
    cancel,
    reset,
  };
}
