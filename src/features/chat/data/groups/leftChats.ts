import { onLocalDataCleared } from '@/core/storage/clearData';
import { getMilliseconds, type DateInput } from '@/core/utils/dates';

/* What was on its way when the person left a chat must not bring its messages back to this device. */

/** By chat: when, by the server's clock, the person was known to be out of it. */
const leftAt = new Map<string, number>();
onLocalDataCleared(() => leftAt.clear());

export const noteLeft = (groupId: string, at: DateInput) => void leftAt.set(groupId, getMilliseconds(at));

/** Whoever is back may be given older messages, too. */
export const noteBack = (groupId: string) => void leftAt.delete(groupId);

/** Whether the server said this of the chat before the person left it. */
export const isFromBeforeLeaving = (groupId: string | null | undefined, at: DateInput) =>
  leftAt.size > 0 && getMilliseconds(at) < (leftAt.get(groupId ?? '') ?? 0);

/** By chat: how often its messages were deleted here. */
const emptied = new Map<string, number>();

export const noteEmptied = (groupId: string) => void emptied.set(groupId, (emptied.get(groupId) ?? 0) + 1);

/** What it returns is false once the chat's messages were deleted: an answer with only their changes has a gap then. */
export function whileKept(groupId: string): () => boolean {
  const begun = emptied.get(groupId);
  return () => emptied.get(groupId) === begun;
}
