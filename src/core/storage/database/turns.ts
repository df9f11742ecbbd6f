type Turn = () => Promise<void>;

/**
 * Lets readers and writers at the one connection by turns, so that no reader meets a half-written batch.
 * Readers wait for one batch at most, so a list opens soon even while a long catch-up is being written.
 */
export class Turns {
  private readonly reads: Turn[] = [];
  private readonly writes: Turn[] = [];
  private busy = false;

  read<T>(work: () => Promise<T>): Promise<T> {
    return this.line(this.reads, work);
  }

  write<T>(work: () => Promise<T>): Promise<T> {
    return this.line(this.writes, work);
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
