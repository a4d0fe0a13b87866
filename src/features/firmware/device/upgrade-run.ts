import { compareVersion } from '@/core/helpers/compare-version';
import { Logger } from '@/core/log/logger';
import { isTransferCancelledError, throwIfAborted } from '@/core/timing/cancellation';
import { sleepWithSignal } from '@/core/timing/sleep-with-signal';
import { DeviceManager } from '@/device-ops/wiring';
import { hasText } from '@/domain/format/has-text';
import { translate } from '@/i18n/i18n';
import type { WriteState } from './device-upgrade-state';
import { loadLocalFile, loadRelease } from './firmware-image';
import type { FirmwareInfo, LocalFirmwareFile } from './firmware-info';
import { createPercentReporter } from './percent-reporter';

/** What a run sends. It keeps its own: the user may pick another file meanwhile. */
export type FirmwareChoice =
  { source: 'remote'; release: FirmwareInfo } | { source: 'local'; file: LocalFirmwareFile };

/** The device as the screen that upgrades it sees it. */
export interface UpgradedDevice {
  deviceInfo: { sn?: string; model?: string; firmwareVersion?: string; hardwareVersion?: string };
  /** Fails when the phone doesn't know the device. */
  getPeripheralId: () => string;
  /** Connects the phone to the restarted device. */
  reconnectDevice: (signal: AbortSignal) => Promise<unknown>;
  readDeviceFirmwareVersion: (signal: AbortSignal) => Promise<string>;
}

interface RunTools {
  /** As it is at that moment. */
  getDevice: () => UpgradedDevice;
  signal: AbortSignal;
  write: WriteState;
  /** What the device has got whole and was not yet seen to run, each with the version from before. */
  delivered: Map<string, string>;
}

/** The same for each attempt with the same firmware. */
const keyOf = (choice: FirmwareChoice) =>
  choice.source === 'local' ? `${choice.file.pickedAt} ${choice.file.uri}` : choice.release.md5;

/** Most devices install the firmware and restart in this time, and can't be reached before. */
const RESTART_MS = 20_000;

/** Some devices take two minutes. */
const MOST_TRIES = 5;

const logger = Logger.extend('useDeviceUpgrade');

/** Without a version from before, nothing could tell whether a file from the phone has taken effect. */
async function readBaseline({ getDevice, signal }: RunTools): Promise<string> {
  let version = '';
  try {
    version = await getDevice().readDeviceFirmwareVersion(signal);
  } catch (error) {
    throwIfAborted(signal);
    if (isTransferCancelledError(error)) throw error;
    logger.warn('read runtime firmware version failed before local upgrade, fallback to model', error);
  }
  const baselineVersion = version.trim() || getDevice().deviceInfo.firmwareVersion?.trim();
  if (!baselineVersion) throw new Error(translate('device.upgrade.messages.readDeviceInfoFailed'));
  return baselineVersion;
}

/** The image is some megabytes of memory, and not needed any longer than this takes. */
async function sendImage(choice: FirmwareChoice, tools: RunTools): Promise<void> {
  const { getDevice, signal, write } = tools;
  const isLocal = choice.source === 'local';
  const firmwareData = await (isLocal
    ? loadLocalFile(choice.file, tools)
    : loadRelease(choice.release, tools));
  throwIfAborted(signal);
  logger.debug('start transfer firmware to device');
  await DeviceManager.upgradeDevice({
    firmwareData,
    peripheralId: getDevice().getPeripheralId(),
    ...(!isLocal && { targetVersion: choice.release.version }),
    signal,
    onProgress: createPercentReporter(logger, 'transfer progress', (transferProgress) =>
      write({ transferProgress }),
    ),
  });
}

async function readVersion({ getDevice, signal, write }: RunTools): Promise<string> {
  write({ status: 'verifying' });
  const version = await getDevice().readDeviceFirmwareVersion(signal);
  if (hasText(version)) return version;
  throw new Error(translate('device.upgrade.messages.readDeviceInfoFailed'));
}

/** The device's new version, if it is the one that was to come. */
function verifyVersion(choice: FirmwareChoice, baseline: string, actual: string): string {
  if (choice.source === 'remote') {
    const expected = choice.release.version;
    if (compareVersion(actual, expected) === 0) return actual;
    throw new Error(translate('device.upgrade.messages.versionVerifyFailed', { expected, actual }));
  }
  const version = actual.trim();
  if (version.toLowerCase() !== baseline.toLowerCase()) return version;
  throw new Error(translate('device.upgrade.messages.localVersionUnchanged'));
}

/** A device may need longer to come back than was waited for, and run by now what it was sent then. */
async function findLateSuccess(
  choice: FirmwareChoice,
  baseline: string,
  tools: RunTools,
): Promise<string | undefined> {
  try {
    return verifyVersion(choice, baseline, await readVersion(tools));
  } catch (error) {
    throwIfAborted(tools.signal);
    logger.debug('the earlier attempt has not taken effect', error);
    return undefined;
  }
}

/** What the device tells after its restart. It may be late, and its answer may be lost. */
async function awaitVersion(tools: RunTools): Promise<string> {
  const { getDevice, signal, write } = tools;
  // By a clock that nobody sets: phones put theirs back when they find a network.
  const startedAt = performance.now();
  for (let tries = 1; ; tries += 1) {
    write({ status: 'rebooting' });
    // A try may be over at once, as it is without Bluetooth.
    await sleepWithSignal(startedAt + tries * RESTART_MS - performance.now(), { signal });
    try {
      await getDevice().reconnectDevice(signal);
      throwIfAborted(signal);
      return await readVersion(tools);
    } catch (error) {
      if (tries === MOST_TRIES || signal.aborted || isTransferCancelledError(error)) throw error;
      logger.debug('the restarted device has not told its version yet', error);
    }
  }
}

/** Sends the firmware, lets the device restart and resolves with the version that it has then. */
async function install(choice: FirmwareChoice, baseline: string, tools: RunTools): Promise<string> {
  await sendImage(choice, tools);
  tools.delivered.set(keyOf(choice), baseline);
  logger.debug('transfer finished, waiting for device reboot');
  return verifyVersion(choice, baseline, await awaitVersion(tools));
}

/** Resolves with the device's version once it is the one that was to come. */
export async function runUpgrade(choice: FirmwareChoice, tools: RunTools): Promise<string> {
  const { signal, write, delivered } = tools;
  const key = keyOf(choice);
  const isLocal = choice.source === 'local';
  const isRepeated = delivered.has(key);
  const baseline = delivered.get(key) ?? (isLocal ? await readBaseline(tools) : '');
  if (isLocal) write({ baselineVersion: baseline });
  const lateVersion = isRepeated ? await findLateSuccess(choice, baseline, tools) : undefined;
  const version = lateVersion ?? (await install(choice, baseline, tools));
  throwIfAborted(signal);
  delivered.delete(key);
  return version;
}
