import { FileService } from '@/core/files/file-service';
import type { Size } from '@/core/helpers/fit-into';

/** The picture that the user picked. */
export interface DeviceImageSource extends Size {
  uri: string;
  mimeType?: string;
  fileSizeBytes: number;
}

/** A picture that a browser holds or fetches, and no file. */
export const isWebCropSourceUri = (uri: string): boolean => /^(blob:|data:|https?:\/\/)/.test(uri);

export const normalizeCropSourceUri = (uri: string): string =>
  isWebCropSourceUri(uri) ? uri : FileService.normalizeFileUri(uri);
