import { toPercent } from '@/core/helpers/to-percent';
import type { ChildLogger } from '@/core/log/create-logger';

/**
 * Takes the thousands of reports that a transfer makes and hands on each whole percent once, so that the screen is
 * not drawn for every packet. The log gets every tenth.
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
