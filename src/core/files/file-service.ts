import {
  deleteFile,
  documentsDirectory,
  downloadFile,
  type FileDownload,
  type FileStat,
  hashFileMd5,
  moveFile,
  readFileBase64,
  readFileText,
  statFile,
  writeFileText,
} from '@/platform/files';
import { normalizeMd5 } from '../helpers/md5-text';
import { Logger } from '../log/logger';
import { throwIfAborted } from '../timing/cancellation';
import { normalizeFileUri } from './normalize-file-uri';
import { translateDownloadFailure } from './translate-download-failure';

const logger = Logger.extend('FileService');

/** File access by URI or plain path. */
export const FileService = {
  normalizeFileUri,

  /** Returns a writable directory with a trailing slash. */
  getAvailableBaseDirectory(): string {
    if (!documentsDirectory) throw new Error('No writable directory');
    return documentsDirectory;
  },

  async exists(uri: string): Promise<boolean> {
    return (await statFile(normalizeFileUri(uri))).exists;
  },

  async getFileInfo(uri: string, options: { size?: boolean } = {}): Promise<FileStat> {
    const { size, ...info } = await statFile(normalizeFileUri(uri));
    return options.size && info.exists ? { ...info, size } : info;
  },

  async getFileSize(uri: string): Promise<number | undefined> {
    return (await statFile(normalizeFileUri(uri))).size;
  },

  /** Resolves with undefined when the file is missing or unreadable. */
  getFileMd5: (uri: string): Promise<string | undefined> =>
    hashFileMd5(normalizeFileUri(uri)).catch(() => undefined),

  async verifyFileMd5(uri: string, md5: string): Promise<boolean> {
    const actual = await FileService.getFileMd5(uri);
    return !!actual && normalizeMd5(actual) === normalizeMd5(md5);
  },

  readFileAsBase64: (uri: string): Promise<string> => readFileBase64(normalizeFileUri(uri)),

  readFileAsUtf8: (uri: string): Promise<string> => readFileText(normalizeFileUri(uri)),

  writeFileAsUtf8: (uri: string, text: string): Promise<void> => writeFileText(normalizeFileUri(uri), text),

  /** Overwrites an existing target. */
  moveFile: (fromUri: string, toUri: string): Promise<void> =>
    moveFile(normalizeFileUri(fromUri), normalizeFileUri(toUri)),

  /** Rejects when the file is missing, unless `allowMissing` is set. */
  async deleteFile(uri: string, allowMissing = false): Promise<void> {
    if (allowMissing && !(await FileService.exists(uri))) return;
    await deleteFile(normalizeFileUri(uri));
  },

  /** Rejects with "Transfer cancelled" when the signal aborts. Deletes the file of a failed download. */
  async downloadFile(download: FileDownload): Promise<{ uri: string }> {
    const uri = normalizeFileUri(download.fileUri);
    throwIfAborted(download.signal);
    try {
      await downloadFile({ ...download, fileUri: uri });
      throwIfAborted(download.signal);
      return { uri };
    } catch (error) {
      // Ignore a failed deletion: the next download overwrites the file.
      await FileService.deleteFile(uri, true).catch(() => {});
      throwIfAborted(download.signal);
      logger.error('download failed', error);
      throw translateDownloadFailure(error);
    }
  },
};
