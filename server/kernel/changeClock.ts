import type { ServerTime } from '@/core/network/answers/envelope';
import type { Database } from './database';
import { badRequest } from './refusal';

export const serverTime = (at: number): ServerTime => new Date(at).toISOString();

/** The last moment that a `Date` can hold. */
const LATEST = 8.64e15;

const WITHOUT_ZONE = /^(\d{4}-\d\d-\d\d) (\d\d:\d\d:\d\d\.\d{3})\d*$/;

/** As a back-end may write it that keeps all its times in UTC. */
export const withoutZone = (time: ServerTime): string => time.replace('T', ' ').replace('Z', '000');

/** Reads a time from a caller: ISO text, the long text form of a date, milliseconds, or a mark without its zone. */
export function readTime(value: unknown): number | null {
  if (typeof value !== 'number' && typeof value !== 'string') return null;
  const at =
    typeof value === 'number' || /^\d+$/.test(value)
      ? Number(value)
      : Date.parse(value.replace(WITHOUT_ZONE, '$1T$2Z'));
  if (Math.abs(at) > LATEST) throw badRequest();
  return Number.isNaN(at) ? null : at;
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

/** The highest mark in any table, from which the clock goes on after a restart. */
export function latestChange(db: Database): number {
  const tables = db.all<{ name: string }>(
    `SELECT t.name FROM sqlite_schema t, pragma_table_info(t.name) c WHERE t.type = 'table' AND c.name = 'changed'`,
  );
  return Math.max(
    0,
    ...tables.map(({ name }) => db.one<{ at: number | null }>(`SELECT max(changed) at FROM ${name}`)?.at ?? 0),
  );
}
