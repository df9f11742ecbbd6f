import type { ServerTime } from '@/core/network/answers/envelope';

export const serverTime = (at: number): ServerTime => new Date(at).toISOString();

/** Reads a time from a caller: ISO text, the long text form of a date, or milliseconds. */
export function readTime(value: unknown): number | null {
  if (typeof value === 'number') return Number.isFinite(value) ? value : null;
  if (typeof value !== 'string' || value.trim() === '') return null;
  const at = /^\d+$/.test(value) ? Number(value) : Date.parse(value);
  return Number.isFinite(at) ? at : null;
}

/**
 * Gives every change a time of its own, a millisecond apart at least. A caller who has seen everything up to a mark
 * asks for what lies after it, and a second change in the same millisecond, or a clock set back, costs nothing.
 */
export class ChangeClock {
  constructor(private last: number) {}

  next(): number {
    this.last = Math.max(Date.now(), this.last + 1);
    return this.last;
  }

  /** Everything up to here has been written. */
  get mark(): ServerTime {
    return serverTime(this.last);
  }
}
