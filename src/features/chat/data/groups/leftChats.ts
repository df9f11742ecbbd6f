import { personal } from '@/core/storage/personal';

/* Responses and events that were in flight when the person left a chat must not bring its messages back. */

const left = personal(new Set<string>());

export const noteLeft = (groupId: string) => void left.add(groupId);

/** The server has answered a request for the chat that was sent after the person left it. */
export const noteBack = (groupId: string) => void left.delete(groupId);

export const hasLeft = (groupId: string) => left.has(groupId);

/** By chat: how often all its messages were deleted from this device. */
const emptied = personal(new Map<string, number>());

export const noteEmptied = (groupId: string) => void emptied.set(groupId, (emptied.get(groupId) ?? 0) + 1);

/** Call it before a request about a chat. The function it returns is false once the chat has been deleted here since. */
export function whileKept(groupId: string): () => boolean {
  const begun = emptied.get(groupId);
  return () => emptied.get(groupId) === begun;
}
