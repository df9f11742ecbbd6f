import { atMost } from '@/core/platform/atMost';

type Turn = () => Promise<void>;

/**
 * Serialises reads and writes on the single connection, so that no read sees a half-written batch. A read waits for at
 * most one batch, so lists open quickly even during a long sync.
 */
export class Turns {
  private readonly reads: Turn[] = [];
  private readonly writes: Turn[] = [];
  private readonly inOrder = atMost(1);
  private busy = false;

  read<T>(work: () => Promise<T>): Promise<T> {
    return this.line(this.reads, work);
  }

  /**
   * `trying` may call `work` again after a failure. Reads go on meanwhile, but later writes wait, or an older one would
   * undo what they have written.
   */
  write<T>(work: () => Promise<T>, trying = (attempt: () => Promise<T>) => attempt()): Promise<T> {
    return this.inOrder(() => trying(() => this.line(this.writes, work)));
  }

  private line<T>(queue: Turn[], work: () => Promise<T>): Promise<T> {
    return new Promise((resolve, reject) => {
      queue.push(() => work().then(resolve, reject));
      if (!this.busy) void this.serve();
    });
  }

  private async serve() {
    this.busy = true;
    while (this.reads.length + this.writes.length > 0) {
      for (const read of this.reads.splice(0)) await read();
      await this.writes.shift()?.();
    }
    this.busy = false;
  }
}
