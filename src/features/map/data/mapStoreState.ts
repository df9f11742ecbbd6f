import type { MapEvent, MapImage, MapPost, MapPostComment, StickerTab } from '@/core/network/answers/map';
import type { MapPostRequest } from '@/core/network/services/map';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import type { MessageState } from '@/features/chat/constants/messageTypes';
import type { MapDisplayType } from '@/features/mapView/constants/markers';
import type { MapPostFilterType } from '../constants/audiences';
import type { MarkerLists } from '../functions/markerGrid';

export type ById<Item> = Readonly<Record<string, Item>>;
interface IdList {
  readonly allIds: readonly string[];
}

/** Its comments lie in `commentList`. */
export type StoredPost = Omit<MapPost, 'comments'>;

/** A file's `url` is an address on the device until it has been uploaded. */
export interface PendingMapPost extends MapPostRequest {
  /** Given here, and not the post's. */
  id: string;
  state: MessageState;
  /** Absent when a change keeps the post's pictures. */
  images?: readonly UploadFile[];
  /** The addresses of a changed post's pictures when its editor opened. */
  picturesBefore?: readonly string[];
  /** Set for a new post while the server may have it, although no answer has said so. */
  isUnsettled?: boolean;
  /**
   * Names the request for a new post until it is refused. A back-end may answer the same one in the same way again, even
   * if what was missing is there by then. Without it, `id` does.
   */
  requestId?: string;
  /** The server's code, if it has refused the post. */
  refusal?: number;
}

/** The markers under a tap. `posList` has the column of each of `radomPosList`. */
export interface MarkerSelection extends MarkerLists {
  posList: number[];
}

export interface MapState {
  readonly postList: {
    readonly byPostType: { readonly [Type in MapPostFilterType]?: IdList };
    readonly byId: ById<StoredPost>;
  };
  /** A parent is a post, or the top-level comment of replies. */
  readonly commentList: { readonly byParentId: ById<IdList>; readonly byId: ById<MapPostComment> };
  /** The pictures whose likes are known. */
  readonly imageLiked: ById<MapImage>;
  /** The posts that are being sent or have failed. */
  readonly pendingMapPost: ById<PendingMapPost>;
  readonly mapEventList: readonly MapEvent[];
  readonly markersSelected: { readonly [Page in MapDisplayType]?: MarkerSelection };
  readonly stickerTabs: readonly StickerTab[];
}

export const initialMapState: MapState = {
  postList: { byPostType: {}, byId: {} },
  commentList: { byParentId: {}, byId: {} },
  imageLiked: {},
  pendingMapPost: {},
  mapEventList: [],
  markersSelected: {},
  stickerTabs: [],
};

export function without<Item>(items: ById<Item>, id: string): ById<Item> {
  if (!Object.hasOwn(items, id)) return items;
  const { [id]: _removed, ...rest } = items;
  return rest;
}
