import { useState } from 'react';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { withCreators, type ChatMessage } from '../data/members/observePeople';
import { queryMessageWindow, type MessageFilter } from '../data/messages/messageWindow';
import { byMessageOrder } from '../functions/messageOrder';
import { useAfterInteractions } from './useAfterInteractions';

/** Enough messages to fill a few screens. */
const PAGE = 50;

const NO_MESSAGES: readonly ChatMessage[] = [];

/**
 * The newest messages of a chat, kept current. The list starts with one page and grows with `loadMore`, or with
 * `loadTo` as far as a given message. Unchanged messages stay the same objects.
 */
export function useMessagesByGroupId(filter: Omit<MessageFilter, 'groupId'> & { groupId: string | null | undefined }) {
  const { groupId, creator, messageType, isHasLink, ignoreRecall, sortBy } = filter;
  const list = JSON.stringify([groupId, creator, messageType, isHasLink, ignoreRecall, sortBy]);
  const [window, setWindow] = useState({ list, count: PAGE });
  const count = window.list === list ? window.count : PAGE;

  const isReady = useAfterInteractions();
  const observe = () => withCreators(queryMessageWindow({ ...filter, groupId: groupId! }, count).observe());
  const read = useLiveQuery(isReady && groupId ? { key: `${list} ${count}`, listKey: list, observe } : undefined);
  const messages = read ?? NO_MESSAGES;
  const numbered = messages.filter(({ message_id }) => message_id > 0);
  const grow = (by: number) => setWindow({ list, count: count + by });

  return {
    messages: sortBy ? messages : [...messages].sort(byMessageOrder),
    isLoading: false,
    /** False until the first read has finished; only then does an empty list mean that there are no messages. */
    isRead: read !== undefined,
    hasMore: numbered.length >= count,
    loadMore: () => grow(PAGE),
    /** Grows the list in one step, since message numbers are consecutive. Does nothing before `isRead`. */
    loadTo(messageId: number) {
      const oldest = Math.min(...numbered.map(({ message_id }) => message_id));
      if (messageId < oldest && numbered.length > 0) grow(oldest - messageId + PAGE);
    },
  };
}
