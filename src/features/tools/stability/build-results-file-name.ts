import { formatLocalDate } from '@/domain/format/local-date';

/** Phones take names of 255 bytes; a letter may need four. */
const MOST_LETTERS = 40;

/** Any device nearby chooses its own name, which must not lead to another place than the one meant. */
export function buildResultsFileName(deviceName: string, time: Date): string {
  const letters = deviceName.replace(/[^\p{L}\p{M}\p{N}._-]/gu, '_').replace(/^\.+/, '');
  const name = [...letters].slice(0, MOST_LETTERS).join('') || 'device';
  return `${name}_${formatLocalDate(time, 'YYYYMMDD-HHmmss')}.csv`;
}
