import { formatUnixSeconds } from '../format/unix-seconds';

/** A task's time (Unix seconds) as local text, to the second or only to the minute. */
export function formatOtaTaskTimestamp(
  value: unknown,
  { minutePrecision = false }: { minutePrecision?: boolean } = {},
): string {
  return formatUnixSeconds(value, minutePrecision ? 'YYYY-MM-DD HH:mm' : 'YYYY-MM-DD HH:mm:ss', '—');
}
