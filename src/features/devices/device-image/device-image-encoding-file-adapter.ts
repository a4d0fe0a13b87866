import { FileService } from '@/core/files/file-service';
import type { DeviceImageFileAdapter } from './encode-device-image';

export const deviceImageEncodingFileAdapter: DeviceImageFileAdapter = {
  deleteFile: (uri) => FileService.deleteFile(FileService.normalizeFileUri(uri), true),
  getFileSize: (uri) => FileService.getFileSize(FileService.normalizeFileUri(uri)),
};
