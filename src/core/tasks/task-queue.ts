/**
 * Runs one piece of work after another. It stands still until it is started and while it is paused; what
 * is running then goes on to its end.
 */
export class TaskQueue {
  private mode: 'stopped' | 'processing' | 'paused' = 'stopped';
  private isBusy = false;

  /** `runNext` begins the next piece, or gives nothing when none waits. Its promise never rejects. */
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

  /** To be called when new work waits. */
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
