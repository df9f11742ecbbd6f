type Turn = () => Promise<void>;

/**
 * Serialises reads and writes on the single connection, so that no read sees a half-written batch. A read waits for at
 * most one batch, so lists open quickly even during a long sync.
 */
export class Turns {
  private readonly reads: Turn[] = [];
  private readonly writes: Turn[] = [];
  private busy = false;
  private areWritesHeld = false;

  read<T>(work: () => Promise<T>): Promise<T> {
    return new Promise((resolve, reject) => this.add(this.reads, () => work().then(resolve, reject)));
  }

  /**
   * After a failure, `mayTryAgain` is asked. Reads go on meanwhile, but later writes wait, or an older one would undo what
   * they have written.
   */
  write<T>(work: () => Promise<T>, mayTryAgain: (error: unknown) => Promise<boolean> = async () => false): Promise<T> {
    return new Promise((resolve, reject) => {
      const fail = async (error: unknown) => {
        this.areWritesHeld = true;
        const isWorthIt = await mayTryAgain(error);
        this.areWritesHeld = false;
        if (isWorthIt) this.writes.unshift(turn);
        else reject(error);
        this.start();
      };
      const turn = () => work().then(resolve, error => void fail(error));
      this.add(this.writes, turn);
    });
  }

  private add(queue: Turn[], turn: Turn) {
    queue.push(turn);
    this.start();
  }

  private start() {
    if (!this.busy) void this.serve();
  }

  private async serve() {
    this.busy = true;
    while (this.reads.length > 0 || (this.writes.length > 0 && !this.areWritesHeld)) {
      for (const read of this.reads.splice(0)) await read();
      if (!this.areWritesHeld) await this.writes.shift()?.();
    }
    this.busy = false;
  }
}
