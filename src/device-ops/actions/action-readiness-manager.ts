/** The work came to its end, but something had made it worthless by then. */
export class ReadinessInvalidatedError extends Error {
  constructor(key: string) {
    super(`action readiness invalidated before completion: ${key}`);
  }
}

type Readiness = { ready: true } | { ready: false; promise: Promise<void> };

/** Work that has to be done once before others may go on, by key. Whoever needs it meanwhile waits for it. */
export class ActionReadinessManager {
  readonly stateMap = new Map<string, Readiness>();

  /** Files work that was started elsewhere, in place of what stood under the key. */
  register(key: string, work: Promise<unknown>): void {
    // Cleared or replaced meanwhile, the work no longer counts.
    const counts = () => {
      const state = this.stateMap.get(key);
      return state?.ready === false && state.promise === promise;
    };
    const promise = work.then(
      () => {
        if (counts()) this.stateMap.set(key, { ready: true });
      },
      (error: unknown) => {
        if (counts()) this.stateMap.delete(key);
        throw error;
      },
    );
    // Whoever waits hears of the failure; when nobody does, it is no unhandled one.
    promise.catch(() => {});
    this.stateMap.set(key, { ready: false, promise });
  }

  async ensureReady(key: string, start: () => Promise<unknown>): Promise<void> {
    const state = this.stateMap.get(key);
    if (state?.ready) return;
    if (state) {
      await state.promise;
    } else {
      const work = start();
      // Filed before it is waited for: the entry must have changed when a waiter goes on.
      this.register(key, work);
      await work;
    }
    this.assertReadyStateValid(key);
  }

  assertReadyStateValid(key: string): void {
    if (!this.stateMap.get(key)?.ready) {
      throw new ReadinessInvalidatedError(key);
    }
  }

  clear(key: string): boolean {
    return this.stateMap.delete(key);
  }

  /** Work that is still under way goes on to count. */
  clearReady(): void {
    for (const [key, { ready }] of this.stateMap) if (ready) this.stateMap.delete(key);
  }

  /** Answers how many entries went. */
  clearByPrefix(prefix: string): number {
    const keys = [...this.stateMap.keys()].filter((key) => key.startsWith(prefix));
    for (const key of keys) this.stateMap.delete(key);
    return keys.length;
  }

  clearAll(): number {
    return this.clearByPrefix('');
  }
}
