import { printable } from './callLog';
import type { Backend } from './calls';

/** Work that comes round again and again, without anybody asking for it. */
export interface Job {
  /** Milliseconds from one time to the next. */
  every: number;
  run: (backend: Backend) => void;
}

/**
 * Runs what nobody waits for. A full disk or a locked database must not end the back-end, and passes: so a failure is
 * printed once, and the work is tried again when it next comes round.
 */
export class Background {
  private readonly failing = new Set<string>();

  /** Returns a way to stop. */
  start(jobs: Job[], backend: Backend): () => void {
    const timers = jobs.map(({ every, run }) => setInterval(() => this.attempt(run.name, () => run(backend)), every));
    return () => timers.forEach(clearInterval);
  }

  attempt(name: string, work: () => void): void {
    try {
      work();
      this.failing.delete(name);
    } catch (error) {
      if (this.failing.has(name)) return;
      this.failing.add(name);
      console.error(`Failed for now: ${printable(name)}`, error instanceof Error ? error.stack : '');
    }
  }
}
