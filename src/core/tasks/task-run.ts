import { errorText } from '@/domain/errors/error-text';
import { isRecord } from '@/domain/is-record';
import type { ManagedTask } from '../stores/task-store';

export interface TaskRunContext<Payload = unknown> {
  task: ManagedTask;
  payload: Payload;
  /** Returns true after a cancellation or timeout. Long tasks have to check this between their steps. */
  isAborted: () => boolean;
  throwIfAborted: () => void;
  /** From 0 to 1. */
  updateProgress: (fraction: number) => void;
}

export type TaskHandler<Payload = never> = (context: TaskRunContext<Payload>) => Promise<unknown>;

type TaskOutcome = Pick<ManagedTask, 'error'> & { status: 'completed' | 'failed' | 'canceled' };

/** Handlers can also fail by returning an object with `error`. */
const readErrorText = (result: unknown): string | undefined =>
  isRecord(result) && typeof result.error === 'string' ? result.error : undefined;

/** One run of a task. Aborting doesn't stop the handler, but its progress and result are then ignored. */
export class TaskRun {
  private isAborted = false;
  private settle: (outcome: TaskOutcome) => void = () => {};

  constructor(
    readonly task: ManagedTask,
    private readonly onProgress: (fraction: number) => void,
  ) {}

  abort(error: string, status: 'failed' | 'canceled'): void {
    this.isAborted = true;
    this.settle({ status, error });
  }

  /** Never rejects. Resolves when the handler has ended, or earlier when aborted or timed out. */
  async execute(handler?: TaskHandler): Promise<TaskOutcome> {
    const { taskName, timeout } = this.task;
    if (!handler) return { status: 'failed', error: `Task "${taskName}" is not defined` };
    const timer =
      timeout && setTimeout(() => this.abort(`Task timed out after ${timeout} ms`, 'failed'), timeout);
    const outcome = await new Promise<TaskOutcome>((resolve) => {
      this.settle = resolve;
      this.runHandler(handler).then(resolve);
    });
    if (timer) clearTimeout(timer);
    return outcome;
  }

  private async runHandler(handler: TaskHandler): Promise<TaskOutcome> {
    try {
      const error = readErrorText(await handler(this.buildContext()));
      return error ? { status: 'failed', error } : { status: 'completed' };
    } catch (error) {
      return { status: 'failed', error: errorText(error) };
    }
  }

  private buildContext(): TaskRunContext<never> {
    return {
      task: this.task,
      payload: this.task.payload as never,
      isAborted: () => this.isAborted,
      throwIfAborted: () => {
        if (this.isAborted) throw new Error('Task aborted');
      },
      updateProgress: (fraction) => {
        if (!this.isAborted) this.onProgress(Math.min(1, Math.max(0, fraction)));
      },
    };
  }
}
