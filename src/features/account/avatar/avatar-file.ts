export const AVATAR_ALLOWED_TYPES: readonly string[] = ['image/jpeg', 'image/png', 'image/webp'];
export const AVATAR_MAX_FILE_SIZE_MB = 5;
export const AVATAR_MAX_FILE_SIZE = AVATAR_MAX_FILE_SIZE_MB * 1024 * 1024;

export interface AvatarFile {
  /** MIME type. */
  type?: string;
  /** In bytes. Pickers don't always report a size. */
  size?: number;
}

export type AvatarFileErrorCode = 'FILE_TYPE_ERROR' | 'FILE_SIZE_ERROR';
export type AvatarErrorCode = AvatarFileErrorCode | 'NO_DATA_ERROR';

export type AvatarFileCheck = { valid: true } | { valid: false; error: AvatarFileErrorCode };

export function validateAvatarFile(
  { type = '', size }: AvatarFile,
  { allowedTypes = AVATAR_ALLOWED_TYPES, maxFileSize = AVATAR_MAX_FILE_SIZE } = {},
): AvatarFileCheck {
  if (!allowedTypes.includes(type)) return { valid: false, error: 'FILE_TYPE_ERROR' };
  if (size === 0 || (size ?? 0) > maxFileSize) return { valid: false, error: 'FILE_SIZE_ERROR' };
  return { valid: true };
}
