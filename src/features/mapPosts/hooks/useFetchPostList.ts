import { useRef, useState } from 'react';
import type { MapPost } from '@/core/network/answers/map';
import { asFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { EmitEventConstant } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { usePagedList } from '@/core/utils/hooks/usePagedList';
import { MapPostPrivacyType } from '@/features/map/constants/audiences';
import type { MapPostSortType } from '@/features/map/constants/posts';
import { getMapStore } from '@/features/map/data/mapStore';
import { askForPosts, storePosts } from '@/features/map/data/postAnswers';
import { getStoryFilter } from '@/features/map/functions/audiences';
import { loadWithoutGaps } from '../functions/loadWithoutGaps';

export interface PostQuery {
  filter: readonly MapPostPrivacyType[];
  sort: MapPostSortType;
  /** Lists one person's posts, whatever the filter says. */
  creatorId?: string;
}

const idOf = (id: string) => id;

/** The ids of a feed's posts, page by page. The posts themselves are in the map store. */
export function useFetchPostList({ filter, sort, creatorId }: PostQuery) {
  const [error, setError] = useState<string>();
  const known = useRef(new Set<string>());

  async function fetchPage(page: number, count: number): Promise<readonly MapPost[]> {
    const askedAt = askForPosts();
    const isSamePerson = latest();
    const isChosen = !creatorId && filter.length > 0;
    const { posts } = await mapApi.fetchMapPostList({
      privacy_settings_filters: isChosen ? [...filter] : getStoryFilter('POST_LIST'),
      sort_by: sort,
      page_count: count,
      page_number: page,
      creator_id: creatorId,
    });
    if (isSamePerson()) storePosts(posts, askedAt);
    return posts;
  }

  const list = usePagedList({
    getId: idOf,
    watched: [JSON.stringify([filter, sort, creatorId])],
    async load(page, count) {
      if (page === DEFAULT_PAGE_NUMBER) known.current = new Set();
      try {
        const { items, isLast } = await loadWithoutGaps(fetchPage, known.current, page, count);
        // A post that was deleted meanwhile is no longer in the store.
        const { byId } = getMapStore().postList;
        return { items: items.flatMap(({ id }) => (byId[id] ? id : [])), isLast };
      } catch (failure) {
        const { message } = asFailure(failure);
        if (page === DEFAULT_PAGE_NUMBER) setError(message);
        else showError(message);
        throw failure;
      }
    },
  });

  const showsOwnPosts = [MapPostPrivacyType.ALL, MapPostPrivacyType.MINE].some(kind => filter.includes(kind));
  useEmitter(
    creatorId ? undefined : EmitEventConstant.MAP_POST_DELETED,
    ({ postId }) => postId && list.changeItems(ids => ids.filter(id => id !== postId)),
    [list.changeItems],
  );
  useEmitter(
    creatorId ? undefined : EmitEventConstant.MAP_POST_CREATE_UPDATE,
    ({ post }) => {
      if (showsOwnPosts) list.changeItems(ids => (ids.includes(post.id) ? ids : [post.id, ...ids]));
    },
    [list.changeItems, showsOwnPosts],
  );

  return { ...list, error: list.hasFailed ? error : undefined };
}
