export const DEVICE_IMAGE_MAX_FILE_SIZE_MB = 5;
export const DEVICE_IMAGE_MAX_FILE_SIZE_BYTES = DEVICE_IMAGE_MAX_FILE_SIZE_MB * 1024 * 1024;
export const DEVICE_IMAGE_SUPPORTED_EXTENSIONS: readonly string[] = ['.jpg', '.jpeg', '.png', '.webp'];
export const DEVICE_IMAGE_SUPPORTED_MIME_TYPES: readonly string[] = ['image/jpeg', 'image/png', 'image/webp'];

export function isDeviceImageFileSizeAllowed(bytes: number): boolean {
  return bytes > 0 && bytes <= DEVICE_IMAGE_MAX_FILE_SIZE_BYTES;
}

/** `strict` checks the extension and, if present, the MIME type. For `compatible`, one of them is enough. */
export function isDeviceImageFileSupported(
  file: { fileName?: string | null; mimeType?: string | null },
  mode: 'strict' | 'compatible' = 'compatible',
): boolean {
  const name = file.fileName?.toLowerCase() ?? '';
  const nameFits = DEVICE_IMAGE_SUPPORTED_EXTENSIONS.some((extension) => name.endsWith(extension));
  const typeFits = DEVICE_IMAGE_SUPPORTED_MIME_TYPES.includes(file.mimeType?.toLowerCase() ?? '');
  return mode === 'strict' ? nameFits && (!file.mimeType || typeFits) : nameFits || typeFits;
}
