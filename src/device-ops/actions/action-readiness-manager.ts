/** The work succeeded, but its result was invalidated while it was running. */
export class ReadinessInvalidatedError extends Error {
  constructor(key: string) {
    super(`action readiness invalidated before completion: ${key}`);
  }
}

type Readiness = { ready: true } | { ready: false; promise: Promise<void> };

/** Runs preparatory work once per key. Concurrent callers wait for the same run. */
export class ActionReadinessManager {
  readonly stateMap = new Map<string, Readiness>();

  /** Registers work that was started elsewhere, replacing the previous state of the key. */
  register(key: string, work: Promise<unknown>): void {
    // False when the key was cleared or replaced while the work was running.
    const isCurrent = () => {
      const state = this.stateMap.get(key);
      return state?.ready === false && state.promise === promise;
    };
    const promise = work.then(
      () => {
        if (isCurrent()) this.stateMap.set(key, { ready: true });
      },
      (error: unknown) => {
        if (isCurrent()) this.stateMap.delete(key);
        throw error;
      },
    );
    // Prevents an unhandled rejection when nobody awaits the promise.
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
      // Registered before `await`, so that the key's state is updated before this call continues.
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

  /** Keeps the keys whose work is still running. */
  clearReady(): void {
    for (const [key, { ready }] of this.stateMap) if (ready) this.stateMap.delete(key);
  }

  /** Returns the number of removed keys. */
  clearByPrefix(prefix: string): number {
    const keys = [...this.stateMap.keys()].filter((key) => key.startsWith(prefix));
    for (const key of keys) this.stateMap.delete(key);
    return keys.length;
  }

  clearAll(): number {
    return this.clearByPrefix('');
  }
}
