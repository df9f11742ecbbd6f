export const FALSE = 0;
export const TRUE = 1;

export interface JobOptions {
  /** Failed runs after which the job is given up. */
  attempts?: number;
  /** The time limit of a run in milliseconds; 0 for none. */
  timeout?: number;
  /** The highest goes first. */
  priority?: number;
}

export type JobPayload = Record<string, unknown>;

export interface Job extends Required<JobOptions> {
  id: string;
  workerName: string;
  /** JSON of a `JobPayload`. */
  payload: string;
  /** JSON of `JobHistory`. */
  metaData: string;
  active: typeof TRUE | typeof FALSE;
  created: string;
  /** When the job was given up; empty while it can still run. */
  failed: string;
}

export interface JobHistory {
  failedAttempts: number;
  errors: unknown[];
}

/** Highest priority first, then newest first. */
const byUrgency = (a: Job, b: Job) => b.priority - a.priority || Date.parse(b.created) - Date.parse(a.created);

/** Holds the jobs in memory only: they don't survive a restart. */
export class JobQueueStore {
  private jobs: Job[] = [];

  private sortJobs = () => [...this.jobs].sort(byUrgency);

  addJob(job: Job) {
    this.jobs.push(job);
  }

  getJobs(): Job[] {
    return this.jobs;
  }

  getJob(id: string): Job | undefined {
    return this.jobs.find(job => job.id === id);
  }

  getActiveMarkedJobs(): Job[] {
    return this.jobs.filter(job => job.active === TRUE);
  }

  getNextJob(): Job | undefined {
    return this.sortJobs().find(job => job.active === FALSE && !job.failed);
  }

  getJobsForWorker(workerName: string, count: number): Job[] {
    return this.sortJobs()
      .filter(job => job.workerName === workerName)
      .slice(0, count);
  }

  updateJob(changed: Job) {
    this.jobs = this.jobs.map(job => (job.id === changed.id ? changed : job));
  }

  removeJob({ id }: Pick<Job, 'id'>) {
    this.jobs = this.jobs.filter(job => job.id !== id);
  }

  removeJobsByWorkerName(workerName: string) {
    this.jobs = this.jobs.filter(job => job.workerName !== workerName);
  }

  deleteAllJobs() {
    this.jobs = [];
  }
}
