import { FileService } from '@/core/files/file-service';
import { base64ToBytesInSlices } from '@/core/helpers/base64';
import { TRANSFER_CANCELLED } from '@/core/helpers/constants';
import { normalizeMd5 } from '@/core/helpers/md5-text';
import { Logger } from '@/core/log/logger';
import { isTransferCancelledError } from '@/core/timing/cancellation';
import { translate } from '@/i18n/i18n';
import { createPercentReporter } from './percent-reporter';

export interface FirmwareDownload {
  url: string;
  /** The file appears here only after its MD5 has been verified. */
  targetFileUri: string;
  expectedMd5: string;
  signal?: AbortSignal;
  onProgress?: (receivedBytes: number, totalBytes: number) => void;
}

const logger = Logger.extend('useDeviceUpgradeAPI');

export const readFirmwareBytes = async (uri: string): Promise<number[]> =>
  base64ToBytesInSlices(await FileService.readFileAsBase64(uri));

async function fetchVerified({ url, expectedMd5, signal, onProgress }: FirmwareDownload, fileUri: string) {
  const logProgress = createPercentReporter(logger, 'download firmware progress');
  await FileService.downloadFile({
    url,
    fileUri,
    signal,
    onProgress: ({ receivedBytes, totalBytes }) => {
      onProgress?.(receivedBytes, totalBytes);
      logProgress(receivedBytes, Math.max(totalBytes, 1));
    },
  });
  const actualMd5 = await FileService.getFileMd5(fileUri);
  if (actualMd5 && normalizeMd5(actualMd5) === normalizeMd5(expectedMd5)) return;
  logger.warn('firmware md5 verification failed', { expectedMd5, actualMd5 });
  throw new Error(translate('device.upgrade.messages.firmwareMd5Mismatch'));
}

/** A failed move may leave an incomplete file at the target. */
async function removeBadTarget({ targetFileUri, expectedMd5 }: FirmwareDownload): Promise<void> {
  const exists = await FileService.exists(targetFileUri).catch(() => false);
  if (!exists || (await FileService.verifyFileMd5(targetFileUri, expectedMd5).catch(() => false))) return;
  logger.warn('cleanup invalid target firmware file after download failure');
  await FileService.deleteFile(targetFileUri, true).catch((error) => logger.warn('cleanup failed', error));
}

/** Downloads a release and returns its bytes. A failed or cancelled download leaves no file behind. */
export async function downloadFirmware(download: FirmwareDownload): Promise<number[]> {
  const targetFileUri = download.targetFileUri.trim();
  if (!targetFileUri) throw new Error('targetFileUri is required');
  const { signal } = download;
  if (signal?.aborted) {
    logger.debug('skip download because signal is already aborted');
    throw new Error(TRANSFER_CANCELLED);
  }
  const partUri = `${targetFileUri}.part`;
  try {
    await fetchVerified(download, partUri);
    await FileService.moveFile(partUri, targetFileUri);
    return await readFirmwareBytes(targetFileUri);
  } catch (error) {
    if (signal?.aborted || isTransferCancelledError(error)) throw new Error(TRANSFER_CANCELLED);
    await removeBadTarget({ ...download, targetFileUri });
    throw error;
  } finally {
    // If this fails, the next download of the release overwrites the file.
    await FileService.deleteFile(partUri, true).catch(() => {});
  }
}
