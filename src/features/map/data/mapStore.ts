import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { MapEvent, MapImage, MapPost, MapPostComment, StickerTab } from '@/core/network/answers/map';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { onLocalDataCleared } from '@/core/storage/personal';
import { isEmpty, isPlainRecord } from '@/core/utils/values';
import { MessageState } from '@/features/chat/constants/messageTypes';
import type { MapDisplayType, MapMarker } from '@/features/mapView/constants/markers';
import type { MapPostFilterType } from '../constants/audiences';
import { generateRandomPosList, getMarkersByType } from '../functions/markerGrid';
import { initialMapState, without, type ById, type MapState, type PendingMapPost } from './mapStoreState';
import { ownUser } from './ownUser';
import { withComments, withoutComment, withoutPost, withPosts } from './postRecords';

interface MapActions {
  reset(): void;
  createOrUpdatePostList(posts: readonly MapPost[]): void;
  /** `parentId` is the post, or the comment whose replies these are. Without a `total`, the post keeps its count. */
  createOrUpdateComment(parentId: string, comments: readonly MapPostComment[], total?: number, isNew?: boolean): void;
  /** `parentId` is the comment above a reply. */
  deleteComment(postId: string, commentId: string, total?: number, parentId?: string | null): void;
  deletePostViaType(postId: string, type: MapPostFilterType): void;
  deletePost(postId: string): void;
  insertOrUpdateImageLiked(images: readonly MapImage[], reset?: boolean): void;
  /** Also removes the post, if its state is "SENT". */
  createOrUpdatePendingMapPost(post: Partial<PendingMapPost>): void;
  updatePendingMapPostState(id: string, state: MessageState): void;
  deletePendingMapPost(id: string): void;
  getPendingMapPost(id: string): PendingMapPost | undefined;
  createOrUpdateMapEvent(events: readonly MapEvent[] | undefined): void;
  /** No markers clear the page's selection. */
  updateMapMarkersSelected(page: MapDisplayType, markers?: readonly MapMarker[]): void;
  updateStickersTab(tabs: readonly StickerTab[] | undefined): void;
}

const saved = openKeyValueStore('Map-Store');
const PENDING = 'pending posts';

/** Nobody is sending them yet. They go up again once the socket has registered. */
function readPending(): ById<PendingMapPost> {
  try {
    const posts: unknown = JSON.parse(saved.get(PENDING) ?? '{}');
    const records = Object.entries(isPlainRecord(posts) ? posts : {}).filter(([, post]) => isPlainRecord(post));
    return Object.fromEntries(
      records.map(([id, post]) => [id, { ...(post as object), id, state: MessageState.STATE_FAILED }]),
    );
  } catch {
    return {};
  }
}

function savePending(posts: ById<PendingMapPost>) {
  try {
    if (isEmpty(posts)) saved.delete(PENDING);
    else saved.set(PENDING, JSON.stringify(posts));
  } catch (error) {
    // A browser's storage can be full. The posts in memory stay valid, and the next change saves them again.
    console.warn('CheckStore: the unsent map posts could not be saved', error);
  }
}

/**
 * What several map screens show at once. Only the unsent posts outlive a restart. Lists hold ids, so that a row is drawn
 * again only when its own record changes.
 */
export const mapStore = createStore<MapState & MapActions>()((set, get) => ({
  ...initialMapState,
  pendingMapPost: readPending(),

  reset: () => set(initialMapState),

  createOrUpdatePostList: posts => set(state => withPosts(state, posts, ownUser())),

  createOrUpdateComment(parentId, comments, total, isNew) {
    if (parentId) set(state => withComments(state, parentId, comments, total, isNew));
  },

  deleteComment(postId, commentId, total, parentId) {
    if (postId) set(state => withoutComment(state, postId, commentId, total, parentId));
  },

  deletePostViaType: (postId, type) =>
    set(({ postList }) => {
      const allIds = postList.byPostType[type]?.allIds.filter(id => id !== postId);
      return allIds ? { postList: { ...postList, byPostType: { ...postList.byPostType, [type]: { allIds } } } } : {};
    }),

  deletePost: postId => set(state => withoutPost(state, postId)),

  insertOrUpdateImageLiked: (images, reset) =>
    set(state => {
      const imageLiked: Record<string, MapImage> = reset ? {} : { ...state.imageLiked };
      for (const image of images) imageLiked[image.id] = { ...imageLiked[image.id], ...image };
      return { imageLiked };
    }),

  createOrUpdatePendingMapPost: post =>
    set(({ pendingMapPost }) => {
      const id = post.id ?? '';
      if (post.state === MessageState.STATE_SENT) return { pendingMapPost: without(pendingMapPost, id) };
      return { pendingMapPost: { ...pendingMapPost, [id]: { ...pendingMapPost[id], ...post } as PendingMapPost } };
    }),

  updatePendingMapPostState(id, state) {
    // A post that was removed meanwhile must not come back.
    if (get().pendingMapPost[id]) get().createOrUpdatePendingMapPost({ id, state });
  },

  deletePendingMapPost: id => set(({ pendingMapPost }) => ({ pendingMapPost: without(pendingMapPost, id) })),

  getPendingMapPost: id => get().pendingMapPost[id],

  createOrUpdateMapEvent: events => set({ mapEventList: events ?? [] }),

  updateMapMarkersSelected: (page, markers) =>
    set(({ markersSelected }) => {
      if (!markers?.length) return { markersSelected: { ...markersSelected, [page]: undefined } };
      const lists = getMarkersByType(markers);
      // The columns are drawn once, so that the panel keeps its layout.
      const posList = generateRandomPosList(lists.radomPosList.length);
      return { markersSelected: { ...markersSelected, [page]: { ...lists, posList } } };
    }),

  updateStickersTab: (tabs = []) =>
    set(({ stickerTabs }) => {
      const known = new Map(stickerTabs.map(tab => [tab.sticker_type.id, tab]));
      return { stickerTabs: tabs.map(tab => ({ ...known.get(tab.sticker_type.id), ...tab })) };
    }),
}));

mapStore.subscribe(({ pendingMapPost }, before) => {
  if (pendingMapPost !== before.pendingMapPost) savePending(pendingMapPost);
});

/** The store's state and actions, for code outside components. */
export const getMapStore = mapStore.getState;

/** Select as little as is drawn: only its changes render the component again. */
export const useMapStore = <T>(select: (state: MapState & MapActions) => T) => useStore(mapStore, select);

/** Deletes the saved copy. What is in memory stays. */
export function clearMapStore() {
  for (const key of saved.keys()) saved.delete(key);
}

onLocalDataCleared(() => getMapStore().reset());
