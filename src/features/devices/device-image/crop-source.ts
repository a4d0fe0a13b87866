import { FileService } from '@/core/files/file-service';
import type { Size } from '@/core/helpers/fit-into';

/** The uncropped picture that the user has picked. */
export interface DeviceImageSource extends Size {
  uri: string;
  mimeType?: string;
  fileSizeBytes: number;
}

/** Browsers use these URLs for pictures instead of file paths. */
export const isWebCropSourceUri = (uri: string): boolean => /^(blob:|data:|https?:\/\/)/.test(uri);

export const normalizeCropSourceUri = (uri: string): string =>
  isWebCropSourceUri(uri) ? uri : FileService.normalizeFileUri(uri);
