import { eq } from 'drizzle-orm';
import { useEffect } from 'react';
import { useStore } from 'zustand';
import { contains, sortBy, take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { useIsLooking } from '@/core/ui/useIsInFront';
import type { MessageType } from '../constants/messageTypes';
import { catchUpMessages, lastPulls } from '../data/messages/fetchMessages';
import { useCatchUp } from './useCatchUp';

/** More than change together. */
const NEWEST = 20;

const { group_id, type, content, updated_at } = messageSchema;

/**
 * The chat's messages of this kind that have changed last, for `useNews`. Posts and votes have one each, which changes with
 * them. With `entryId`, only that of this post or vote.
 */
export function useMessageNews(groupId = '', kind: MessageType, entryId?: string) {
  const isMeant = [eq(group_id, groupId), eq(type, kind), !!entryId && contains(content, entryId)];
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

/** Which of them have changed since they were `known`. Undefined if there may be others. */
export function changedSince(known: readonly MessageModel[] = [], messages: readonly MessageModel[] = []) {
  const changed = messages.filter(message => !known.includes(message));
  return changed.length < NEWEST ? changed : undefined;
}
