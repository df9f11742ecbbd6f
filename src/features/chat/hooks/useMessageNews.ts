import { and, eq } from 'drizzle-orm';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useStore } from 'zustand';
import { sortBy, take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { messageSchema } from '@/core/storage/tables/messages';
import type { MessageType } from '../constants/messageTypes';
import { catchUpMessages, lastPulls } from '../data/messages/fetchMessages';

/** Changes that come together are told as one. */
const TOGETHER = 300;
/** More than come together. */
const NEWEST = 20;

const { group_id, type, updated_at } = messageSchema;

/**
 * Calls `onNews` when a message of this kind arrives in the chat or changes there. Posts and votes have one each, so a list
 * that was fetched follows them.
 */
export function useMessageNews(groupId: string, kind: MessageType, onNews: () => void) {
  const isMeant = and(eq(group_id, groupId), eq(type, kind));
  // Read at once: what arrives between the list's answer and the first reading would count as known.
  const query = database.query(messageSchema, isMeant, sortBy(updated_at, 'desc'), take(NEWEST));
  const messages = useLiveQuery({ key: query.key, observe: () => query.observe() });
  const known = useRef(messages);
  const tell = useEffectEvent(() => onNews());
  useEffect(() => {
    // What was there when the screen opened is no news.
    known.current ??= messages;
    if (known.current === messages) return undefined;
    const timer = setTimeout(() => {
      known.current = messages;
      tell();
    }, TOGETHER);
    return () => clearTimeout(timer);
  }, [messages]);

  // What changes while the device is disconnected only comes with the chat's next pull.
  const isPulled = useStore(lastPulls, pulls => !!pulls[groupId]);
  useEffect(() => {
    if (!isPulled) catchUpMessages([groupId]);
  }, [groupId, isPulled]);
}
