import type { LogSeverity } from '@/core/log/default-logger-config';

/** Not translated, because support uses these names in every language. */
export const LOG_LEVELS: readonly { value: LogSeverity; label: string }[] = [
  { value: 'debug', label: 'Debug' },
  { value: 'info', label: 'Info' },
  { value: 'warn', label: 'Warn' },
  { value: 'error', label: 'Error' },
];

export const getLogLevelLabel = (level: string): string =>
  LOG_LEVELS.find(({ value }) => value === level)?.label ?? '-';
