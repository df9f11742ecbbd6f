import { uuid } from '@/core/utils/identity';
import { FALSE, JobQueueStore, type Job, type JobHistory, type JobOptions, type JobPayload } from './jobQueueStore';
import { CANCEL, viewOf, type JobView, type Run, type Worker } from './worker';

interface QueueSettings {
  /** Called when the queue has drained, with every job run since it started. */
  onQueueFinish?: (executed: Job[]) => void;
  /** The polling interval in milliseconds. */
  updateInterval?: number;
  /** The maximum number of concurrent runs across all workers; 0 or less for no limit. */
  concurrency?: number;
}

const nothing = () => {};

/** An error thrown by a callback must not affect the job's result or stop the queue. */
function tell(callback: () => void) {
  try {
    callback();
  } catch (error) {
    console.warn('CheckQueue', 'A callback failed', error);
  }
}

/**
 * Runs background jobs on named workers. It polls only while there are jobs, and finishes one worker's batch before it
 * starts the next.
 */
export class Queue {
  private static shared?: Queue;

  /** The app's one queue. */
  static get instance() {
    Queue.shared ??= new Queue();
    return Queue.shared;
  }

  readonly jobStore = new JobQueueStore();
  private workers = new Map<string, Worker>();
  private runningJobPromises = new Map<string, Run>();
  /** Ids of the jobs that run or wait for a free slot. */
  private taken = new Set<string>();
  private isActive = false;
  private timeoutId?: ReturnType<typeof setTimeout>;
  private executedJobs: Job[] = [];
  private activeJobCount = 0;
  private updateInterval = 10;
  private onQueueFinish: (executed: Job[]) => void = nothing;
  private concurrency = -1;
  private queuedJobExecuter: (() => void)[] = [];

  get isRunning() {
    return this.isActive;
  }

  get registeredWorkers(): ReadonlyMap<string, Worker> {
    return this.workers;
  }

  configure({ onQueueFinish = nothing, updateInterval = 10, concurrency = -1 }: QueueSettings) {
    this.onQueueFinish = onQueueFinish;
    this.updateInterval = updateInterval;
    this.concurrency = concurrency;
  }

  addWorker(worker: Worker) {
    this.workers.set(worker.name, worker);
  }

  removeWorker(name: string, removesJobs = false) {
    this.workers.delete(name);
    if (removesJobs) this.jobStore.removeJobsByWorkerName(name);
  }

  /** Returns the job's id, or undefined if a job with that id already exists, even a given-up one. */
  addJob(
    workerName: string,
    id: string = uuid(),
    payload: JobPayload = {},
    { attempts = 0, timeout = 0, priority = 0 }: JobOptions = {},
    startsQueue = true,
  ): string | undefined {
    if (this.jobStore.getJob(id)) return undefined;
    if (!this.workers.has(workerName)) throw new Error(`CheckQueue Missing worker with name ${workerName}`);
    this.jobStore.addJob({
      id,
      workerName,
      payload: JSON.stringify(payload),
      metaData: JSON.stringify({ failedAttempts: 0, errors: [] } satisfies JobHistory),
      active: FALSE,
      created: new Date().toISOString(),
      failed: '',
      attempts,
      timeout,
      priority,
    });
    if (startsQueue) void this.start();
    return id;
  }

  getJobs = () => this.jobStore.getJobs();

  removeJob(job: Pick<Job, 'id'>) {
    this.jobStore.removeJob(job);
  }

  /** Lets a job that was given up run again. */
  requeueJob(job: Job) {
    this.jobStore.updateJob({ ...job, failed: '' });
  }

  cancelJob(id: string, error = new Error('canceled')) {
    const run = this.runningJobPromises.get(id);
    if (!run) throw new Error(`Job with id ${id} not currently running`);
    run[CANCEL]?.(error);
  }

  async start() {
    if (this.isActive) return;
    this.isActive = true;
    this.executedJobs = [];
    this.jobStore.getActiveMarkedJobs().forEach(job => this.jobStore.updateJob({ ...job, active: FALSE }));
    this.scheduleTurn();
  }

  stop() {
    this.isActive = false;
  }

  private scheduleTurn() {
    clearTimeout(this.timeoutId);
    const turn = setTimeout(() => void this.takeTurn(turn), this.updateInterval);
    this.timeoutId = turn;
  }

  private async takeTurn(turn: typeof this.timeoutId) {
    const next = this.isActive ? this.jobStore.getNextJob() : undefined;
    if (next) await Promise.all(this.collectBatch(next).map(job => this.runWhenFree(job)));
    // The queue was restarted while this batch ran, and the restart has scheduled its own turn.
    if (turn !== this.timeoutId) return;
    if (next || (this.isActive && this.activeJobCount > 0)) this.scheduleTurn();
    else this.finish();
  }

  private finish() {
    this.isActive = false;
    clearTimeout(this.timeoutId);
    tell(() => this.onQueueFinish(this.executedJobs));
  }

  /** The jobs that one worker can start now. Skips jobs still held by a batch from before a stop. */
  private collectBatch(next: Job): Job[] {
    const waitingFor = (worker: Worker) =>
      this.jobStore
        .getJobsForWorker(worker.name, Infinity)
        .filter(job => !this.taken.has(job.id))
        .slice(0, worker.availableExecuters);
    const worker = this.workers.get(next.workerName);
    if (!worker) return this.taken.has(next.id) ? [] : [next];
    if (!worker.isBusy) return waitingFor(worker);
    for (const other of this.workers.values()) {
      const jobs = other.isBusy ? [] : waitingFor(other);
      if (jobs.length > 0) return jobs;
    }
    return [];
  }

  private async runWhenFree(job: Job) {
    this.taken.add(job.id);
    if (this.concurrency > 0 && this.activeJobCount >= this.concurrency) {
      await new Promise<void>(resolve => this.queuedJobExecuter.push(resolve));
    }
    this.activeJobCount += 1;
    await this.run(job);
    this.activeJobCount -= 1;
    this.taken.delete(job.id);
    this.queuedJobExecuter.shift()?.();
  }

  private async run(job: Job) {
    const view = viewOf(job);
    const worker = this.workers.get(job.workerName);
    try {
      if (!worker) throw new Error(`Missing worker with name ${job.workerName}`);
      const run = worker.execute(job);
      this.runningJobPromises.set(job.id, run);
      await run;
      tell(() => worker.triggerSuccess(view));
      this.jobStore.removeJob(job);
    } catch (error) {
      this.recordFailure(job, view, error, worker);
    }
    this.runningJobPromises.delete(job.id);
    worker?.decreaseExecutionCount();
    tell(() => worker?.triggerCompletion(view));
    this.executedJobs.push(job);
  }

  private recordFailure(job: Job, view: JobView, error: unknown, worker: Worker | undefined) {
    const { errors, failedAttempts } = JSON.parse(job.metaData) as JobHistory;
    const told = error instanceof Error ? { name: error.name, message: error.message } : error;
    const history: JobHistory = { errors: [...errors, told], failedAttempts: failedAttempts + 1 };
    const isGivenUp = history.failedAttempts >= job.attempts;
    const outcome = { metaData: JSON.stringify(history), failed: isGivenUp ? new Date().toISOString() : '' };
    tell(() => worker?.triggerFailure({ ...view, ...outcome }, error));
    this.jobStore.updateJob({ ...job, ...outcome, active: FALSE });
  }
}

export default Queue.instance;
