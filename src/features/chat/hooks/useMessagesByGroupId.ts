import { useState } from 'react';
import { tap } from 'rxjs/internal/operators/tap';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { withCreators, type ChatMessage } from '../data/members/observePeople';
import { PAGE, queryMessageWindow, type MessageFilter } from '../data/messages/messageWindow';
import { inRoomOrder } from '../functions/messageOrder';

/** Every change reads the whole window again, so it shrinks to this when the reader is back at its end. */
const LARGEST_AT_REST = 4 * PAGE;

const NO_MESSAGES: readonly ChatMessage[] = [];

/**
 * The newest messages of a chat, kept current. The list starts with one page and grows with `loadMore`, or with
 * `loadTo` as far as a given message. Unchanged messages stay the same objects.
 */
export function useMessagesByGroupId(filter: Omit<MessageFilter, 'groupId'> & { groupId: string | null | undefined }) {
  const { groupId, creator, messageType, isHasLink, ignoreRecall, sortBy } = filter;
  const list = JSON.stringify([groupId, creator, messageType, isHasLink, ignoreRecall, sortBy]);
  const [window, setWindow] = useState<{ list: string; count: number; keptFrom?: number }>({ list, count: PAGE });
  const { count, keptFrom } = window.list === list ? window : { count: PAGE, keptFrom: undefined };

  const key = `${list} ${count} ${keptFrom}`;
  const [readKey, setReadKey] = useState(key);
  const noteRead = () => readKey !== key && setReadKey(key);
  const observe = () =>
    withCreators(queryMessageWindow({ ...filter, groupId: groupId! }, count, keptFrom).observe()).pipe(tap(noteRead));
  const read = useLiveQuery(groupId ? { key, listKey: list, observe } : undefined);
  const messages = read ?? NO_MESSAGES;
  const numbered = messages.filter(({ message_id }) => message_id > 0);
  const oldest = numbered.reduce((least, { message_id }) => Math.min(least, message_id), Infinity);
  const loaded = Math.max(count, numbered.length);
  const hasMore = numbered.length >= count;
  // Once kept, the window keeps what it grows by as well. Numbers are consecutive, so that reaches down by as many.
  const grow = (by: number) => setWindow({ list, count: loaded + by, keptFrom: keptFrom && Math.max(oldest - by, 1) });

  return {
    messages: sortBy ? messages : inRoomOrder(messages, hasMore),
    /** Whether the window has changed and is still being read. Until then, `hasMore` isn't known. */
    isLoading: readKey !== key,
    /** False until the first read has finished; only then does an empty list mean that there are no messages. */
    isRead: read !== undefined,
    hasMore,
    loadMore: () => grow(PAGE),
    /** Grows the list in one step, since message numbers are consecutive. Does nothing before `isRead`. */
    loadTo(messageId: number) {
      if (messageId < oldest && numbered.length > 0) grow(oldest - messageId + PAGE);
    },
    /** While somebody reads further up, new messages must not push the loaded ones out of the window. */
    keepLoaded() {
      if (numbered.length > 0) setWindow({ list, count, keptFrom: oldest });
    },
    releaseLoaded: () => setWindow({ list, count: Math.min(loaded, LARGEST_AT_REST) }),
  };
}
