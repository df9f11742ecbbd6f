import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import { createPagedList, type LoadPage, type PagedListOptions } from './pagedList';
import { hasSameValues } from './useWatchedEffect';

interface Options<T> extends PagedListOptions<T> {
  load: LoadPage<T>;
  /** The values that identify the list, such as a group id or a search text. A change starts a new, empty list. */
  watched?: readonly unknown[];
}

/**
 * A list that the server gives in pages.
 *
 *     const posts = usePagedList({
 *       load: (page, count) => mapApi.fetchPosts({ userId, page, count }).then(answer => answer.list),
 *       getId: post => post.id,
 *       watched: [userId],
 *     });
 *     <MyList data={posts.items} onEndReached={posts.loadMore} onRefresh={posts.refresh} ... />
 */
export function usePagedList<T>({ load, watched = [], ...options }: Options<T>) {
  const [current, setCurrent] = useState(() => ({ watched, list: createPagedList(options) }));
  if (!hasSameValues(current.watched, watched)) setCurrent({ watched, list: createPagedList(options) });
  const { list } = current;
  const start = useEffectEvent((started: typeof list) => void started.start(load));
  useEffect(() => start(list), [list]);
  const { items, loading, isEnd, hasFailed } = useStore(list.store);
  return {
    items,
    /** Nothing to show yet. */
    isLoading: loading === 'start',
    isLoadingMore: loading === 'more',
    isRefreshing: loading === 'refresh',
    isEnd,
    hasFailed,
    loadMore: () => list.loadMore(load),
    refresh: () => list.refresh(load),
    changeItems: list.changeItems,
  };
}
