import { formatLocalDate } from '@/domain/format/local-date';

/** Phones limit file names to 255 bytes, and a character may need 4. */
const MOST_LETTERS = 40;

/** Replaces special characters, because the name comes from the device and could point to another folder. */
export function buildResultsFileName(deviceName: string, time: Date): string {
  const letters = deviceName.replace(/[^\p{L}\p{M}\p{N}._-]/gu, '_').replace(/^\.+/, '');
  const name = [...letters].slice(0, MOST_LETTERS).join('') || 'device';
  return `${name}_${formatLocalDate(time, 'YYYYMMDD-HHmmss')}.csv`;
}
