/** Runs one task after another. A pause doesn't stop the running task. */
export class TaskQueue {
  private mode: 'stopped' | 'processing' | 'paused' = 'stopped';
  private isBusy = false;

  /** `runNext` starts the next task, or returns undefined when none is waiting. Its promise must not reject. */
  constructor(private readonly runNext: () => Promise<void> | undefined) {}

  get isPaused(): boolean {
    return this.mode === 'paused';
  }

  get isProcessing(): boolean {
    return this.mode === 'processing';
  }

  start(): void {
    this.mode = 'processing';
    this.wake();
  }

  pause(): void {
    this.mode = 'paused';
  }

  resume(): void {
    if (this.isPaused) this.start();
  }

  /** Call this after adding a task. */
  wake(): void {
    if (!this.isProcessing || this.isBusy) return;
    const run = this.runNext();
    if (!run) return;
    this.isBusy = true;
    run.then(() => {
      this.isBusy = false;
      this.wake();
    });
  }
}
