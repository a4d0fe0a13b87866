import { setTimeout as wait } from 'node:timers/promises';
import { Refusal } from './refusal.ts';

export interface Failure {
  /** Requests fail if their path ends with this text. If undefined, all requests fail. */
  path?: string;
  status: number;
  message: string;
  /** Number of requests that fail. Unlimited if undefined. */
  times?: number;
}

/** Simulated server faults, for tests and for trying things by hand. */
export class Faults {
  /** Milliseconds before each response. */
  delay = 0;
  /** Closes connections without a response. */
  drop = false;
  fail: Failure | null = null;
  /** File downloads are aborted after this number of bytes. */
  breakOff: number | null = null;

  /** Resolves with false when the connection must be closed without a response. */
  async apply(path: string): Promise<boolean> {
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
 * Variants of the server for testing the on-premise server dialog, keyed by their path. For example,
 * http://localhost:4600/old behaves like an old server without a health check.
 */
export const SERVER_VARIANTS: Record<string, { delay?: number; health?: () => unknown }> = {
  slow: { delay: 2500 },
  silent: { delay: 60_000 },
  old: {
    health: () => {
      throw new Refusal(404, 'not found');
    },
  },
  sick: { health: () => ({ status: 'degraded', time: Date.now() / 1000 }) },
};
