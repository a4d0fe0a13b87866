import { getRelativeTime } from '@/domain/format/relative-time';
import { formatOtaTaskTimestamp } from '@/domain/ota/format-ota-task-timestamp';
import type { OtaTaskState, OtaTaskStateKey } from '@/domain/ota/ota-task-state';
import type { Translate } from '@/i18n/translation';

/** The state in words. One that this version doesn't know is shown as the server has it. */
export const getSingleTaskStateLabel = ({ key, rawValue }: OtaTaskState, t: Translate): string =>
  t(`ota.tasks.state.${key}`, { value: rawValue ?? '—' });

const textClassNames: Partial<Record<OtaTaskStateKey, string>> = {
  partiallyFailed: 'text-warning-600',
  unknown: 'text-warning-600',
  failed: 'text-error-600',
};

export const getSingleTaskStateTextClassName = ({ key }: OtaTaskState): string =>
  textClassNames[key] ?? 'text-typography-secondary';

/** When a task began: how long ago today, else on the clock. */
export const formatTaskTime = (seconds: number | undefined, isToday: boolean, t: Translate): string =>
  isToday ? getRelativeTime(seconds, t) : formatOtaTaskTimestamp(seconds, { minutePrecision: true });
