import { getDate } from '@/core/utils/dates';
import { StampStatus } from '../constants/stamps';

interface SortableStamp {
  status?: string | null;
  is_active?: boolean | null;
  start_date?: string | null;
  end_date?: string | null;
}

/** From 4 for a running card down to 1 for an expired one. */
export function getStatusIndex(stamp?: SortableStamp | null): number {
  if (!stamp?.is_active && stamp?.status !== StampStatus.EXPIRED) return 2;
  if (stamp.status === StampStatus.ACTIVE) return 4;
  return stamp.status === StampStatus.PENDING ? 3 : 1;
}

/** A date that can't be read decides nothing. */
const compareDates = (a?: string | null, b?: string | null) => getDate(a).getTime() - getDate(b).getTime() || 0;

const compareStamps = (a: SortableStamp, b: SortableStamp) =>
  getStatusIndex(b) - getStatusIndex(a) ||
  compareDates(a.start_date, b.start_date) ||
  compareDates(a.end_date, b.end_date);

/** Sorts the list itself. */
export const getSortStampList = <T extends SortableStamp>(stamps: T[]): T[] => stamps.sort(compareStamps);
