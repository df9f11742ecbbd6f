import { useState } from 'react';
import { take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { eventGroupSchema, type EventModel } from '@/core/storage/tables/posts';
import { queryEventFilter, type PostFilter } from '@/features/chat/data/search/queries';
import { useAfterInteractions } from '@/features/chat/hooks/useAfterInteractions';

const NO_POSTS: readonly EventModel[] = [];
const PAGE = 50;

/** A group's stored posts, newest first, kept current. They are read a page at a time, as `readMore` asks. */
export function useEvents(filter: PostFilter) {
  const isReady = useAfterInteractions();
  const [count, setCount] = useState(PAGE);
  const query =
    isReady && filter.groupId ? database.query(eventGroupSchema, queryEventFilter(filter), take(count)) : undefined;
  // One `listKey` for all filters of a group: the list and its header stay while the new rows are read.
  const events = useLiveQuery(query && { key: query.key, listKey: filter.groupId, observe: () => query.observe() });
  return {
    events: events ?? NO_POSTS,
    isRead: events !== undefined,
    readMore: () => setCount(now => (events?.length === now ? now + PAGE : now)),
  };
}
