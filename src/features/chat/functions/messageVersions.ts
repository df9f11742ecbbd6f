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
 * the records themselves can tell. `updated_at` may count whole seconds or be missing, and a recall that was applied on
 * this device doesn't move it. So we also compare what can't be undone: a recall, an edit, added reactions.
 */
export function isEarlierVersion(a: MessageVersion, b: MessageVersion): boolean {
  const [timeA, timeB] = [Number(a.updated_at), Number(b.updated_at)];
  const recalls = Number(!!a.is_recalled) - Number(!!b.is_recalled);
  const edits = editedAt(a) - editedAt(b);
  if (timeA && timeB) return (recalls || timeA - timeB || edits || countReactions(a) - countReactions(b)) < 0;
  // A record without these flags may be a partial one, which says nothing about them.
  return ((a.is_recalled !== undefined && recalls) || (a.is_edited !== undefined && edits) || 0) < 0;
}
