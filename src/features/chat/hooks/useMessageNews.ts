import { and, eq } from 'drizzle-orm';
import { useEffect } from 'react';
import { useStore } from 'zustand';
import { sortBy, take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { useIsLooking } from '@/core/ui/useIsInFront';
import type { MessageType } from '../constants/messageTypes';
import { catchUpMessages, lastPulls } from '../data/messages/fetchMessages';
import { useCatchUp } from './useCatchUp';

/** More than change together. */
const NEWEST = 20;

const { group_id, type, updated_at } = messageSchema;

/**
 * The chat's messages of this kind that have changed last, for `useNews`. Posts and votes have one each, which changes with
 * them.
 */
export function useMessageNews(groupId = '', kind: MessageType) {
  const isMeant = and(eq(group_id, groupId), eq(type, kind));
  useCatchUp(groupId);
  // What changes while the device is disconnected only comes with the chat's next pull.
  const isLooking = useIsLooking();
  const isPulled = useStore(lastPulls, pulls => !!pulls[groupId]);
  useEffect(() => {
    if (groupId && isLooking && !isPulled) catchUpMessages([groupId]);
  }, [groupId, isLooking, isPulled]);

  // Read at once: what arrives between the list's answer and the first reading would count as known.
  const query = database.query(messageSchema, isMeant, sortBy(updated_at, 'desc'), take(NEWEST));
  return useLiveQuery(groupId ? { key: query.key, observe: () => query.observe() } : undefined);
}

/** The same for a single post or vote. Null if its message isn't among them. */
export function useEntryNews(
  groupId: string | undefined,
  kind: MessageType,
  isMeant: (message: MessageModel) => boolean,
) {
  const messages = useMessageNews(groupId, kind);
  return messages && (messages.find(isMeant) ?? null);
}

/** Which of them have changed since they were `known`. Undefined if there may be others. */
export function changedSince(known: readonly MessageModel[] = [], messages: readonly MessageModel[] = []) {
  const changed = messages.filter(message => !known.includes(message));
  return changed.length < NEWEST ? changed : undefined;
}
