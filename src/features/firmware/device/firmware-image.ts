import { FileService } from '@/core/files/file-service';
import { Logger } from '@/core/log/logger';
import { isTransferCancelledError, throwIfAborted } from '@/core/timing/cancellation';
import { translate } from '@/i18n/i18n';
import type { WriteState } from './device-upgrade-state';
import { downloadFirmware, readFirmwareBytes } from './download-firmware';
import { getFirmwareCacheUri } from './firmware-file-names';
import type { FirmwareInfo, LocalFirmwareFile } from './firmware-info';
import { createPercentReporter } from './percent-reporter';

interface ImageTools {
  signal: AbortSignal;
  write: WriteState;
}

const logger = Logger.extend('useDeviceUpgrade');

/** Returns the URI of the cached release, or null when it is missing or damaged. */
export async function findCachedRelease(
  release: FirmwareInfo,
  stage: 'check-update' | 'prepare-firmware',
): Promise<string | null> {
  const uri = getFirmwareCacheUri(release);
  if (!(await FileService.getFileInfo(uri)).exists) return null;
  if (await FileService.verifyFileMd5(uri, release.md5)) return uri;
  logger.warn('cached firmware md5 mismatch, remove cache', { stage });
  // If this fails, the next download overwrites the file.
  await FileService.deleteFile(uri, true).catch(() => {});
  return null;
}

/** Returns the bytes of a release. Downloads it unless it is cached. */
export async function loadRelease(release: FirmwareInfo, { signal, write }: ImageTools): Promise<number[]> {
  const cachedUri = await findCachedRelease(release, 'prepare-firmware');
  if (cachedUri) {
    logger.debug('load firmware from cache');
    write({ status: 'transferring', cachedFileUri: cachedUri, downloadProgress: 100, transferProgress: 0 });
    return readFirmwareBytes(cachedUri);
  }
  write({ status: 'downloading', downloadProgress: 0, cachedFileUri: null });
  const targetFileUri = getFirmwareCacheUri(release);
  const image = await downloadFirmware({
    url: release.downloadUrl,
    targetFileUri,
    expectedMd5: release.md5,
    signal,
    onProgress: createPercentReporter(logger, 'download progress', (downloadProgress) =>
      write({ downloadProgress }),
    ),
  });
  throwIfAborted(signal);
  write({ status: 'transferring', cachedFileUri: targetFileUri, downloadProgress: 100, transferProgress: 0 });
  return image;
}

/** Reads the file's size, because file pickers don't always report it. Throws when the file is gone or empty. */
export async function resolveLocalFile(
  file: LocalFirmwareFile,
  signal: AbortSignal,
): Promise<LocalFirmwareFile> {
  const uri = FileService.normalizeFileUri(file.uri);
  const { exists, size = 0 } = await FileService.getFileInfo(uri, { size: true });
  throwIfAborted(signal);
  if (!exists) throw new Error(translate('device.upgrade.messages.localFirmwareMissing'));
  if (size <= 0) throw new Error(translate('device.upgrade.messages.localFirmwareEmpty'));
  return { ...file, uri, size };
}

export async function loadLocalFile(
  { uri }: LocalFirmwareFile,
  { signal, write }: ImageTools,
): Promise<number[]> {
  throwIfAborted(signal);
  write({ status: 'transferring', source: 'local', cachedFileUri: uri, downloadProgress: 0 });
  logger.debug('load firmware from local file');
  try {
    return await readFirmwareBytes(uri);
  } catch (error) {
    throwIfAborted(signal);
    if (isTransferCancelledError(error)) throw error;
    logger.error('read local firmware failed', error);
    throw new Error(translate('device.upgrade.messages.localFirmwareMissing'));
  }
}
