import { setTimeout as wait } from 'node:timers/promises';
import { Refusal } from './refusal.ts';

export interface Failure {
  /** The end of the paths that fail; every path when missing. */
  path?: string;
  status: number;
  message: string;
  /** How many requests fail before all is well again. */
  times?: number;
}

/** What goes wrong at the moment: for the tests, and for trying things by hand. */
export class Faults {
  /** Milliseconds before each answer. */
  delay = 0;
  /** Cuts the line instead of answering. */
  drop = false;
  fail: Failure | null = null;
  /** Files break off after that many bytes. */
  breakOff: number | null = null;

  /** Answers false when the line is to be cut. */
  async meet(path: string): Promise<boolean> {
    if (this.delay) await wait(this.delay);
    const { fail } = this;
    if (fail && path.endsWith(fail.path ?? '')) {
      if (fail.times !== undefined && --fail.times <= 0) this.fail = null;
      throw new Refusal(fail.status, fail.message);
    }
    return !this.drop;
  }
}

/**
 * The same server under other addresses, for the choice of a private server: http://localhost:4600/old is a
 * server from before the health check, and so on.
 */
export const MOODS: Record<string, { delay?: number; health?: () => unknown }> = {
  slow: { delay: 2500 },
  silent: { delay: 60_000 },
  old: {
    health: () => {
      throw new Refusal(404, 'not found');
    },
  },
  sick: { health: () => ({ status: 'degraded', time: Date.now() / 1000 }) },
};
