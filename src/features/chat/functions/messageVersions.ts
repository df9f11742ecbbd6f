import { getMilliseconds, type DateInput } from '@/core/utils/dates';

export interface MessageVersion {
  updated_at?: unknown;
  changed_at?: unknown;
  is_edited?: boolean | null;
  is_recalled?: boolean | null;
  reactions?: unknown;
}

const editedAt = ({ is_edited, changed_at }: MessageVersion) =>
  is_edited ? getMilliseconds(changed_at as DateInput) || 1 : 0;

const countReactions = ({ reactions }: MessageVersion) =>
  Object.values((reactions as { reactions?: object } | null | undefined)?.reactions ?? {}).flat().length;

/**
 * Whether `a` is an earlier version of the same message than `b`. Pushes can be repeated or arrive out of order, so only
 * the records themselves can tell. `updated_at` may count whole seconds. Within one second we compare what can't be
 * undone: a recall, an edit, added reactions. A record without `updated_at` is a local change and never earlier.
 */
export function isEarlierVersion(a: MessageVersion, b: MessageVersion): boolean {
  const [timeA, timeB] = [Number(a.updated_at), Number(b.updated_at)];
  if (!timeA || !timeB) return false;
  const difference =
    timeA - timeB ||
    Number(!!a.is_recalled) - Number(!!b.is_recalled) ||
    editedAt(a) - editedAt(b) ||
    countReactions(a) - countReactions(b);
  return difference < 0;
}
