import { setImmediate as nextTask, setTimeout as sleep } from 'node:timers/promises';

/** In milliseconds. */
const TICK = 4;
/** Timers up to this long pace the screen: fades, debounces, a field's focus. Longer ones are mostly timeouts. */
export const MOMENT = 1000;

interface Timer {
  left: number;
  isShort: boolean;
  ring: () => void;
}

/**
 * Runs the app's timers. It counts its own ticks instead of real time, so a slow or stalled machine slows the timers as
 * much as the back-end in the same process, and no request times out because of it.
 */
export class Clock {
  private readonly timers = new Set<Timer>();
  private toSkip = 0;
  private skipped = 0;

  /** Skipping pauses while `isBusy`, so that a native call isn't overtaken by a timer that it would normally beat. */
  constructor(
    stop: AbortSignal,
    private readonly isBusy: () => boolean,
  ) {
    void this.run(stop);
  }

  /** Returns a function that cancels the timer. */
  after(delay: number, ring: () => void) {
    const timer = { left: delay, isShort: delay <= MOMENT, ring };
    this.timers.add(timer);
    return () => void this.timers.delete(timer);
  }

  /** The app's `performance.now()`. It includes what was skipped, or buttons would take two presses for a double tap. */
  now() {
    return performance.now() + this.skipped;
  }

  /** Fast-forwards the short timers. Long ones keep their pace, or the socket would give up on the next ping. */
  skipMoment() {
    this.toSkip = MOMENT;
  }

  private async run(stop: AbortSignal) {
    while (!stop.aborted) {
      const isSkipping = this.toSkip > 0 && !this.isBusy();
      await (isSkipping ? nextTask() : sleep(TICK));
      this.toSkip -= TICK;
      if (isSkipping) this.skipped += TICK;
      for (const timer of this.timers) if (timer.isShort || !isSkipping) timer.left -= TICK;

      const due = [...this.timers].filter(({ left }) => left <= 0).sort((a, b) => a.left - b.left);
      for (const timer of due) {
        // An earlier timer may have cancelled this one.
        if (this.timers.delete(timer)) timer.ring();
        await nextTask();
      }
    }
  }
}
