import { useState } from 'react';
import { withCreators, type ChatMessage } from '../data/groups/observePeople';
import { queryMessageWindow, type MessageFilter } from '../data/messages/messageWindow';
import { byMessageOrder } from '../functions/messageOrder';
import { useAfterInteractions } from './useAfterInteractions';
import { useObservable } from './useObservable';

/** A few screens full. */
const PAGE = 50;

const NO_MESSAGES: readonly ChatMessage[] = [];

/**
 * The newest messages of a chat, kept current. A history can be of any length, so the list begins with a page and grows
 * by `loadMore`, or by `loadTo` as far as a certain message. Messages that have not changed stay the same objects.
 */
export function useMessagesByGroupId(filter: Omit<MessageFilter, 'groupId'> & { groupId: string | null | undefined }) {
  const { groupId, creator, messageType, isHasLink, ignoreRecall, sortBy } = filter;
  const list = JSON.stringify([groupId, creator, messageType, isHasLink, ignoreRecall, sortBy]);
  const [window, setWindow] = useState({ list, count: PAGE });
  const count = window.list === list ? window.count : PAGE;

  const isReady = useAfterInteractions();
  const read = useObservable(
    isReady && groupId ? `${list} ${count}` : undefined,
    () => withCreators(queryMessageWindow({ ...filter, groupId: groupId! }, count).observe()),
    list,
  );
  const messages = read ?? NO_MESSAGES;
  const numbered = messages.filter(({ message_id }) => message_id > 0);
  const grow = (by: number) => setWindow({ list, count: count + by });

  return {
    messages: sortBy ? messages : [...messages].sort(byMessageOrder),
    isLoading: false,
    /** False until the first messages are there: an empty list may still fill. */
    isRead: read !== undefined,
    hasMore: numbered.length >= count,
    loadMore: () => grow(PAGE),
    /** Numbers count up by one within a chat, so this reaches the message at once. Nothing happens before `isRead`. */
    loadTo(messageId: number) {
      const oldest = Math.min(...numbered.map(({ message_id }) => message_id));
      if (messageId < oldest && numbered.length > 0) grow(oldest - messageId + PAGE);
    },
  };
}
