import { formatUnixSeconds } from '../format/unix-seconds';

/** `value` is in Unix seconds. */
export function formatOtaTaskTimestamp(
  value: unknown,
  { minutePrecision = false }: { minutePrecision?: boolean } = {},
): string {
  return formatUnixSeconds(value, minutePrecision ? 'YYYY-MM-DD HH:mm' : 'YYYY-MM-DD HH:mm:ss', '—');
}
