import { formatFileSize } from '@/domain/format/format-file-size';

export const formatOtaFirmwareSize = (size?: number | null): string =>
  typeof size === 'number' && Number.isFinite(size) && size >= 0 ? formatFileSize(size) : '—';
