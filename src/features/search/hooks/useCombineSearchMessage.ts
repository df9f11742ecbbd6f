import { inArray } from 'drizzle-orm';
import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { groupSchema, type GroupModel } from '@/core/storage/tables/groups';
import { withCreators, type ChatMessage } from '@/features/chat/data/members/observePeople';
import { catchUpMessages, lastPulls } from '@/features/chat/data/messages/fetchMessages';
import { queryFoundMessages } from '../data/foundMessages';

/** How many messages are read at first, and with each page. */
export const MESSAGE_PAGE = 50;

const NO_MESSAGES: readonly ChatMessage[] = [];

/**
 * Leaves out what may have been taken back while the device was away, until its chat's changes have been asked for.
 * Without a connection, all that is stored is shown. What stands there already stays while they are asked for again.
 */
function useCaughtUp(messages: readonly ChatMessage[]) {
  const pulls = useStore(lastPulls);
  const isCaughtUp = ({ group_id }: ChatMessage) => ['done', 'failed'].includes(pulls[group_id ?? ''] ?? '');
  const awaited = new Set(messages.flatMap(message => (isCaughtUp(message) ? [] : (message.group_id ?? []))));
  const catchUp = useEffectEvent(() => catchUpMessages(awaited));
  const awaitedIds = [...awaited].join();
  useEffect(() => catchUp(), [awaitedIds]);

  const [shown, setShown] = useState(new Set<string>());
  const mayShow = messages.filter(message => isCaughtUp(message) || shown.has(message.id));
  if (!mayShow.every(({ id }) => shown.has(id))) setShown(new Set(mayShow.map(({ id }) => id)));
  return mayShow;
}

/** The messages that contain the text, newest first. A blank text would match the whole history, so it finds none. */
export function useCombineSearchMessage(textSearch: string, limit = MESSAGE_PAGE) {
  const query = textSearch.trim() ? queryFoundMessages(textSearch, limit) : undefined;
  const stored = useLiveQuery(query && { ...keysOf(query), observe: () => withCreators(query.observe()) });
  const messages = useCaughtUp(stored ?? NO_MESSAGES);
  return { messages, isRead: !query || messages.length === stored?.length };
}

const keysOf = ({ key, listKey }: { key: string; listKey: string }) => ({ key, listKey });

export function useGroupsByIds(ids: readonly string[]) {
  const sorted = [...new Set(ids)].sort();
  const groups = useLiveQuery(database.query(groupSchema, inArray(groupSchema.id, sorted)));
  return { groups, isLoading: groups === undefined };
}

export interface FoundMessage {
  message: ChatMessage;
  /** Undefined until it is read, and for a chat that isn't stored. */
  group: GroupModel | undefined;
}

export function useFoundMessages(textSearch: string, limit?: number): FoundMessage[] {
  const { messages } = useCombineSearchMessage(textSearch, limit);
  const { groups } = useGroupsByIds(messages.flatMap(({ group_id }) => group_id ?? []));
  const byId = new Map(groups?.map(group => [group.id, group]));
  return messages.map(message => ({ message, group: byId.get(message.group_id ?? '') }));
}

/** The found messages with their chats, at first a page of them. Another text begins with its first page. */
export function useFoundPages(textSearch: string) {
  const [window, setWindow] = useState({ textSearch, limit: MESSAGE_PAGE });
  const limit = window.textSearch === textSearch ? window.limit : MESSAGE_PAGE;
  const found = useFoundMessages(textSearch, limit);
  const showMore = () => {
    if (found.length === limit) setWindow({ textSearch, limit: limit + MESSAGE_PAGE });
  };
  return { found, showMore };
}
