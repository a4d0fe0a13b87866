import { formatLocalDate } from './local-date';

const DECIMAL_NUMBER = /^\s*\d+(\.\d+)?\s*$/;

/** The server sends 0 or nothing for "never", and sometimes sends numbers as strings. */
export function normalizeUnixSecondsTimestamp(value: unknown): number | undefined {
  const seconds = typeof value === 'string' && DECIMAL_NUMBER.test(value) ? Number(value) : value;
  return typeof seconds === 'number' && Number.isFinite(seconds) && seconds > 0 ? seconds : undefined;
}

export function formatUnixSeconds(value: unknown, pattern: string, fallback: string): string {
  const seconds = normalizeUnixSecondsTimestamp(value);
  return seconds === undefined ? fallback : formatLocalDate(new Date(seconds * 1000), pattern);
}

export const getNowSeconds = (): number => Math.floor(Date.now() / 1000);
