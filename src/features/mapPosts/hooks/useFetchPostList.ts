import { useRef } from 'react';
import type { MapPost } from '@/core/network/answers/map';
import { asFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { usePages } from '@/core/ui/lists/usePages';
import { EmitEventConstant } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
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
  const known = useRef(new Set<string>());
  /** The person's posts that went up while the first page was awaited, which may not have them yet. */
  const published = useRef<readonly string[]>([]);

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

  const list = usePages({
    getId: idOf,
    watched: [JSON.stringify([filter, sort, creatorId])],
    async load(page, count) {
      const isFirst = page === DEFAULT_PAGE_NUMBER;
      const ids = isFirst ? new Set<string>() : known.current;
      if (isFirst) published.current = [];
      try {
        const { items, isLast } = await loadWithoutGaps(fetchPage, ids, page, count);
        if (isFirst) known.current = ids;
        // A post that was deleted meanwhile is no longer in the store.
        const { byId } = getMapStore().postList;
        const found = items.map(({ id }) => id);
        const missed = isFirst ? published.current.filter(id => !found.includes(id)) : [];
        return { items: [...missed, ...found].filter(id => byId[id]), isLast };
      } catch (failure) {
        if (!isFirst) showError(asFailure(failure).message);
        throw failure;
      }
    },
  });

  const showsOwnPosts = [MapPostPrivacyType.ALL, MapPostPrivacyType.MINE].some(kind => filter.includes(kind));
  useEmitter(
    creatorId ? undefined : EmitEventConstant.MAP_POST_DELETED,
    ({ postId }) => postId && list.changeItems(ids => ids.filter(id => id !== postId)),
  );
  useEmitter(creatorId ? undefined : EmitEventConstant.MAP_POST_CREATE_UPDATE, ({ post }) => {
    if (!showsOwnPosts) return;
    published.current = [post.id, ...published.current];
    list.changeItems(ids => (ids.includes(post.id) ? ids : [post.id, ...ids]));
  });
  useEmitter(creatorId ? undefined : EmitEventConstant.ACTION_BLOCK, ({ uid }) => {
    const { byId } = getMapStore().postList;
    list.changeItems(ids => ids.filter(id => byId[id]?.creator_id !== uid));
  });

  return list;
}
