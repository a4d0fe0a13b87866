import { FileService } from '@/core/files/file-service';
import { isValidMd5, normalizeMd5 } from '@/core/helpers/md5-text';
import { hasText } from '@/domain/format/has-text';
import { translate } from '@/i18n/i18n';
import type { FirmwareInfo } from './firmware-info';

export const FIRMWARE_FILE_EXTENSION = 'zpk';
/** Contains verified releases only. */
export const FIRMWARE_UPGRADE_CACHE_DIRECTORY_NAME = 'firmware-upgrade';
export const FIRMWARE_CACHE_FILENAME_TEMPLATE = '{model}-{version}-{md5}.{ext}';
export const FIRMWARE_DOWNLOAD_DIRECTORY_NAME = 'firmware-download';
export const FIRMWARE_DOWNLOAD_FILENAME_TEMPLATE = 'fw-{timestamp}-{random}.{ext}';
export const FIRMWARE_DOWNLOAD_URL_FILENAME_TEMPLATE = '{timestamp}-{filename}';

const FILE_EXTENSION = /\.([a-z0-9]+)$/i;

const fill = (template: string, values: Record<string, string | number>) =>
  template.replace(/\{(\w+)\}/g, (_, name) => String(values[name]));

/** Replaces characters that would change the directory or that file systems don't accept. */
const toSafeSegment = (text: string) => text.trim().replace(/[^A-Za-z0-9._-]/g, '_');

function decodeSegment(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}

function readPath(url: string): string {
  try {
    return new URL(url).pathname;
  } catch {
    return url.split(/[?#]/, 1)[0] ?? '';
  }
}

/** Returns a sanitized file name, or null when the URL contains none. */
export function parseFilenameFromUrl(url: string): string | null {
  const segment = readPath(url).split('/').findLast(Boolean);
  if (!segment) return null;
  const name = decodeSegment(segment)
    .replace(/[^A-Za-z0-9._-]/g, '_')
    .replace(/^_+|_+$/g, '')
    .replace(/[._]+$/, '');
  return name || null;
}

export function resolveCacheFileExtensionFromUrl(url: string): string {
  const [, extension = FIRMWARE_FILE_EXTENSION] = FILE_EXTENSION.exec(parseFilenameFromUrl(url) ?? '') ?? [];
  return extension.toLowerCase();
}

interface CacheFileName {
  model: string;
  version: string;
  md5: string;
  extension: string;
}

export function buildFirmwareCacheFilename({ model, version, md5, extension }: CacheFileName): string {
  return fill(FIRMWARE_CACHE_FILENAME_TEMPLATE, {
    model: toSafeSegment(model),
    version: toSafeSegment(version),
    md5,
    ext:
      extension
        .trim()
        .toLowerCase()
        .replace(/[^a-z0-9]/g, '') || FIRMWARE_FILE_EXTENSION,
  });
}

type CachedFirmware = Pick<FirmwareInfo, 'md5' | 'downloadUrl' | 'model' | 'version'>;

/** The URI contains the MD5, because the file of a version may change. */
export function getFirmwareCacheUri({ md5, downloadUrl, model, version }: CachedFirmware): string {
  if (!isValidMd5(md5)) throw new Error(`Invalid firmware md5: ${md5 ?? ''}`);
  if (!hasText(model) || !hasText(version)) {
    throw new Error(translate('device.upgrade.messages.invalidServerResponse'));
  }
  const extension = resolveCacheFileExtensionFromUrl(downloadUrl);
  const filename = buildFirmwareCacheFilename({ model, version, md5: normalizeMd5(md5), extension });
  return `${FileService.getAvailableBaseDirectory()}${FIRMWARE_UPGRADE_CACHE_DIRECTORY_NAME}/${filename}`;
}

export const getFirmwareDownloadDirectory = (): string =>
  `${FileService.getAvailableBaseDirectory()}${FIRMWARE_DOWNLOAD_DIRECTORY_NAME}/`;

export const ensureFilenameExtension = (name: string): string =>
  FILE_EXTENSION.test(name) ? name : `${name}.${FIRMWARE_FILE_EXTENSION}`;

export const buildFirmwareDownloadFilename = (timestamp: number, random: string): string =>
  fill(FIRMWARE_DOWNLOAD_FILENAME_TEMPLATE, { timestamp, random, ext: FIRMWARE_FILE_EXTENSION });

export const buildFirmwareDownloadFilenameFromUrl = (timestamp: number, filename: string): string =>
  fill(FIRMWARE_DOWNLOAD_URL_FILENAME_TEMPLATE, { timestamp, filename });

/** Returns a new URI for a download that isn't cached. */
export function createDownloadFileUri(directory: string, url: string): string {
  const timestamp = Date.now();
  const filename = parseFilenameFromUrl(url);
  return (
    directory +
    (filename
      ? buildFirmwareDownloadFilenameFromUrl(timestamp, ensureFilenameExtension(filename))
      : buildFirmwareDownloadFilename(timestamp, Math.random().toString(36).slice(2)))
  );
}
