import { formatLocalDate } from './local-date';

const DECIMAL_NUMBER = /^\s*\d+(\.\d+)?\s*$/;

/** A server time as a number. The server writes 0 or nothing for "never", and sometimes numbers as text. */
export function normalizeUnixSecondsTimestamp(value: unknown): number | undefined {
  const seconds = typeof value === 'string' && DECIMAL_NUMBER.test(value) ? Number(value) : value;
  return typeof seconds === 'number' && Number.isFinite(seconds) && seconds > 0 ? seconds : undefined;
}

/** A server time as local text in the given pattern, or the fallback when there is none. */
export function formatUnixSeconds(value: unknown, pattern: string, fallback: string): string {
  const seconds = normalizeUnixSecondsTimestamp(value);
  return seconds === undefined ? fallback : formatLocalDate(new Date(seconds * 1000), pattern);
}

export const getNowSeconds = (): number => Math.floor(Date.now() / 1000);
