import type { Job, JobPayload } from './jobQueueStore';

/** A run's promise may have a cancel function under this key. */
export const CANCEL = Symbol('cancel');

export type Run = Promise<unknown> & { [CANCEL]?: (error: Error) => void };

/** What callbacks see of a job. */
export type JobView = Omit<Job, 'payload'> & { payload: JobPayload };

export const viewOf = (job: Job): JobView => ({ ...job, payload: JSON.parse(job.payload) as JobPayload });

export interface WorkerOptions {
  onStart?: (job: JobView) => void;
  onSuccess?: (job: JobView) => void;
  onFailure?: (job: JobView, error: unknown) => void;
  onCompletion?: (job: JobView) => void;
  /** The maximum number of concurrent runs. */
  concurrency?: number;
}

/** Runs one kind of job and counts its active runs. */
export class Worker {
  readonly concurrency: number;
  executionCount = 0;

  constructor(
    readonly name: string,
    private readonly executer: (payload: JobPayload, id: string) => Run,
    private readonly options: WorkerOptions = {},
  ) {
    this.concurrency = options.concurrency ?? 5;
  }

  get isBusy() {
    return this.executionCount === this.concurrency;
  }

  get availableExecuters() {
    return this.concurrency - this.executionCount;
  }

  /** Not async: that would wrap the run's promise and lose its `CANCEL` property. */
  execute(job: Job): Run {
    const view = viewOf(job);
    this.executionCount += 1;
    this.options.onStart?.(view);
    return job.timeout > 0 ? this.executeWithTimeout(view, job.timeout) : this.executer(view.payload, job.id);
  }

  executeWithTimeout({ id, payload }: JobView, timeout: number): Run {
    const work = this.executer(payload, id);
    const cancel = work[CANCEL];
    let timer: ReturnType<typeof setTimeout> | undefined;
    const limit = new Promise<never>((_, reject) => {
      timer = setTimeout(() => reject(new Error(`Job ${id} timed out`)), timeout);
    });
    const run = Promise.race([work, limit])
      .then(
        () => true,
        (error: Error) => {
          cancel?.(error);
          throw error;
        },
      )
      .finally(() => clearTimeout(timer));
    return Object.assign(run, { [CANCEL]: cancel });
  }

  triggerSuccess(job: JobView) {
    this.options.onSuccess?.(job);
  }

  triggerFailure(job: JobView, error: unknown) {
    this.options.onFailure?.(job, error);
  }

  triggerCompletion(job: JobView) {
    this.options.onCompletion?.(job);
  }

  decreaseExecutionCount() {
    this.executionCount -= 1;
  }
}
