const PLACEHOLDERS = /YYYY|MM|DD|HH|mm|ss|SSS/g;

const pad = (value: number, length = 2) => String(value).padStart(length, '0');

const readers: Record<string, (date: Date) => string> = {
  YYYY: (date) => pad(date.getFullYear(), 4),
  MM: (date) => pad(date.getMonth() + 1),
  DD: (date) => pad(date.getDate()),
  HH: (date) => pad(date.getHours()),
  mm: (date) => pad(date.getMinutes()),
  ss: (date) => pad(date.getSeconds()),
  SSS: (date) => pad(date.getMilliseconds(), 3),
};

/** Formats a date in the phone's time zone. `pattern` is like "YYYY-MM-DD HH:mm:ss"; SSS stands for milliseconds. */
export function formatLocalDate(date: Date, pattern: string): string {
  return pattern.replace(PLACEHOLDERS, (placeholder) => readers[placeholder]?.(date) ?? placeholder);
}
