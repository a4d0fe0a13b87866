import { Logger } from '../log/logger';

const logger = Logger.extend('TimeCounter');

const timerStarts = new Map<string, number>();
const lastLogTimes = new Map<string, number>();

function findStart(counterKey: string): number | undefined {
  const start = timerStarts.get(counterKey);
  if (start === undefined) logger.debug(`Timer '${counterKey}' does not exist`);
  return start;
}

/** Named timers for the debug log. Names are global: calling `time` again restarts the timer. */
export const TimeCounter = {
  time(counterKey: string): void {
    timerStarts.set(counterKey, Date.now());
  },

  /** Logs the time since the previous `timeLog`, or since `time` for the first one. */
  timeLog(counterKey: string, message?: string) {
    const start = findStart(counterKey);
    if (start === undefined) return undefined;
    const now = Date.now();
    const interval = now - (lastLogTimes.get(counterKey) ?? start);
    logger.debug(message ? `${counterKey} | ${message}` : counterKey, `${interval}ms`);
    lastLogTimes.set(counterKey, now);
    return { counterKey, message, interval };
  },

  timeEnd(counterKey: string): number | undefined {
    const start = findStart(counterKey);
    if (start === undefined) return undefined;
    const elapsed = Date.now() - start;
    logger.debug(`${counterKey} ${elapsed}ms`);
    timerStarts.delete(counterKey);
    lastLogTimes.delete(counterKey);
    return elapsed;
  },
};
