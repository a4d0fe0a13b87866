const UNITS = ['B', 'KB', 'MB', 'GB', 'TB'];

/** Uses the largest unit in which the size is at least 1. */
export function formatFileSize(bytes: number): string {
  let unit = 0;
  while (unit < UNITS.length - 1 && bytes >= 1024 ** (unit + 1)) unit += 1;
  return `${Number((bytes / 1024 ** unit).toFixed(2))} ${UNITS[unit]}`;
}
