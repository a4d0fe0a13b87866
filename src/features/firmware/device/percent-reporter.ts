import { toPercent } from '@/core/helpers/to-percent';
import type { ChildLogger } from '@/core/log/create-logger';

/**
 * Calls `onPercent` only when the rounded percentage changes, because a transfer reports its progress thousands of
 * times. Logs every tenth percent.
 */
export function createPercentReporter(
  logger: ChildLogger,
  text: string,
  onPercent?: (percent: number) => void,
): (done: number, total: number) => void {
  let lastPercent = -1;
  let loggedTenth = -1;
  return (done, total) => {
    const percent = toPercent(done, total);
    if (percent === lastPercent) return;
    lastPercent = percent;
    onPercent?.(percent);
    const tenth = Math.floor(percent / 10);
    if (tenth <= loggedTenth) return;
    loggedTenth = tenth;
    logger.debug(text, { percent });
  };
}
