/*
 * Binds the map's back-end endpoints to callable members: posts and comments, pictures and albums,
 * businesses and people nearby, events and presence. A path from `MapPath` goes into the inherited
 * `post` or `call`, a type argument fixes what the caller may send, and `answers` names the shape
 * of what comes back. The members are instance fields, set up when a `MapApiImpl` is constructed,
 * after the `Service` constructor has run. `createMapPost` departs from the pattern: it is built
 * with `line`, because it has to set a header as well as a body.
 */
import { PeopleNearbyAnswer } from '../answers/friends';
import {
  MapCommentAnswer,
  MapCommentDeletedAnswer,
  MapCommentListAnswer,
  MapEventListAnswer,
  MapImagesAnswer,
  MapOverviewAnswer,
  MapPostAnswer,
  MapPostLikeAnswer,
  MapPostLikersAnswer,
  MapPostListAnswer,
} from '../answers/map';
import { MapAlbumsAnswer, MapEventDetail, MapMediaInfo, NearbySuggestionsAnswer } from '../answers/mapAlbums';
import {
  BusinessCategoriesAnswer,
  BusinessMediasAnswer,
  ImageLikeAnswer,
  NearbyBusinessesAnswer,
} from '../answers/nearby';
import { headerConstants } from '../requestHeaders';
import { orMessage, unread } from '../shapes';
import type { UploadFile } from '../upload/vocabulary';
import type { PeopleNearbyRequest } from './nearbyRequests';
import { line, Service } from './Service';

/**
 * `MAP_IMAGES_BY_RADIUS` and `FETCH_MAP_NEAR_IMAGE_LIST` hold the same path, so a change of that
 * endpoint has to be made in both. `as const` keeps the paths as literal types and stops code from
 * assigning to them.
 */
export const MapPath = {
  MAP_COMMENT_POST: 'map/post/comment',
  MAP_COMMENT_DELETE: 'map/post/comment/delete',
  MAP_UPDATE_COMMENT: 'map/post/comment/update',
  MAP_POST_CREATE: 'map/post/create-v2',
  MAP_POST_DELETE: 'map/post/delete',
  MAP_POST_DETAIL: 'map/post/detail',
  MAP_FETCH_COMMENT_LIST: 'map/post/get-comments',
  MAP_LIKE_POST: 'map/post/like',
  MAP_POST_USER_LIKED_LIST: 'map/post/liked-users',
  FETCH_MAP_POST_LIST: 'map/post/list',
  MAP_POST_UPDATE: 'map/post/update',
  MAP_ALBUMS_BY_USER: 'map/get-album-by-user',
  FETCH_IMAGE_BY_ID: 'map/image/get-by-id',
  MAP_IMAGES_BY_USER: 'map/image/get-by-user',
  MAP_IMAGES_BY_USER_LIKED: 'map/image/get-liked-by-user',
  MAP_IMAGES_BY_RADIUS: 'map/image/get-near',
  FETCH_MAP_NEAR_IMAGE_LIST: 'map/image/get-near',
  MAP_IMAGE_LIKE: 'map/image/like',
  MAP_MEDIA_INFO: 'map/media/info',
  BUSINESS_AREAS: 'map/business/business-areas',
  MAP_BUSINESS_DETAIL: 'map/business/detail',
  MAP_BUSINESS_IMAGE_LIST: 'map/business/medias',
  MAP_SEARCH_NEAR_BY: 'map/search/near-by-business',
  MAP_SEARCH_NEAR_BY_SUGGESTION: 'map/search/near-by-suggestion',
  SEARCH_FRIEND_ON_MAP: 'friend/search-on-map',
  MAP_EVENT_DETAIL: 'map/event/detail',
  MAP_EVENT_LIST: 'map/event/list-by-language',
  MAP_BADGE: 'map/overview',
  MAP_USER_IN: 'map/user-in',
  MAP_USER_OUT: 'map/user-out',
} as const;

interface PageRequest {
  page_count: number;
  page_number: number;
}

export interface MapPostListRequest extends PageRequest {
  /** The audiences asked for, as `MapPostPrivacyType` has them. */
  privacy_settings_filters: number[];
  sort_by: 'created_at' | 'total_likes';
  creator_id?: string;
}

/** What is told of a post. A change has only the fields that changed, and the post's id. */
export interface MapPostRequest {
  /**
   * Optional because creation shares this type and has no id yet. For `updateMapPost` the compiler
   * won't ask for it, so the caller has to put it in.
   */
  post_id?: string;
  content?: string;
  privacy_settings?: number[];
  business_id?: string;
  enable_type_tag?: boolean;
  /** The ids of the tags. */
  stickers?: string[];
  sticker_category?: string;
  address?: object;
  start_date?: string;
  end_date?: string;
}

interface MapPostBody extends MapPostRequest {
  images?: readonly UploadFile[];
}

/**
 * `createMapPost` takes `request_id` out before it posts: `{ request_id: 'r1', content: 'Hi' }`
 * sends the body `{ content: 'Hi' }`, with `r1` in the header. To repeat an attempt as the same
 * request, pass the same id again.
 */
interface MapPostCreation extends MapPostBody {
  request_id: string;
}

/**
 * A comment directly on the post has neither id. A reply to top-level comment A has `quote_id` A;
 * a reply to B, which itself stands under A, has `quote_id` A and `reply_to_id` B.
 */
export interface MapCommentRequest {
  post_id: string;
  content: string;
  /** For a reply: the top-level comment. */
  quote_id?: string;
  /** For a reply to a reply: that one. */
  reply_to_id?: string;
}

export interface BusinessesNearRequest {
  /** The centre of the map, twice. */
  latitude: number;
  longitude: number;
  user_latitude: number;
  user_longitude: number;
  /** Kilometres. */
  distance: number;
  business_areas?: string[];
}

/** A kind of tag, with the categories chosen for it. */
export interface StickerSection {
  sticker_key?: string;
  category_keys: string[];
}

/**
 * The range is called `radius` here but `distance` in `BusinessesNearRequest`. Both are
 * kilometres, yet the names can't be swapped between the two requests.
 */
export interface MapImagesNearRequest {
  latitude: number;
  longitude: number;
  /** Kilometres. */
  radius: number;
  creator_id?: string;
  old_stuff?: StickerSection;
  real_estate?: StickerSection;
  recruitment?: StickerSection;
  privacy_settings_filters?: number[];
}

export class MapApiImpl extends Service {
  // --- Posts and comments ---

  commentPost = this.post<MapCommentRequest>(MapPath.MAP_COMMENT_POST).answers(MapCommentAnswer);
  /**
   * `quote_id` may be null here, unlike in `MapCommentRequest`, so a null needn't be stripped
   * before the call.
   */
  deleteComment = this.post<{ post_id: string; comment_id: string; quote_id?: string | null }>(
    MapPath.MAP_COMMENT_DELETE,
  ).answers(MapCommentDeletedAnswer);
  updateCommentPost = this.post(MapPath.MAP_UPDATE_COMMENT);
  /** A back-end can tell a repeated request by its `request_id`, which is sent as a header. */
  createMapPost = line<MapPostCreation>(({ request_id, ...body }: MapPostCreation) =>
    this.apis.post(MapPath.MAP_POST_CREATE, body, { headers: { [headerConstants.HEADER_REQUEST_ID]: request_id } }),
  ).answers(MapPostAnswer);
  deletePost = this.post<{ post_id: string }>(MapPath.MAP_POST_DELETE).answers(unread);
  fetchPostDetail = this.post<{ post_id: string }>(MapPath.MAP_POST_DETAIL).answers(MapPostAnswer);
  fetchCommentList = this.post<{ post_id: string; quote_id?: string } & PageRequest>(
    MapPath.MAP_FETCH_COMMENT_LIST,
  ).answers(MapCommentListAnswer);
  likePost = this.post<{ post_id: string }>(MapPath.MAP_LIKE_POST).answers(MapPostLikeAnswer);
  fetchMapPostUserLikedList = this.post<{ post_id: string } & PageRequest>(MapPath.MAP_POST_USER_LIKED_LIST).answers(
    MapPostLikersAnswer,
  );
  fetchMapPostList = this.post<MapPostListRequest>(MapPath.FETCH_MAP_POST_LIST).answers(MapPostListAnswer);
  updateMapPost = this.post<MapPostBody>(MapPath.MAP_POST_UPDATE).answers(MapPostAnswer);

  // --- Pictures, albums and media ---

  fetchAlbumsMapUser = this.call(MapPath.MAP_ALBUMS_BY_USER).answers(MapAlbumsAnswer);
  /**
   * Neither a request type nor an answer shape is given, so this line documents none of the
   * fields. The same goes for the other members here that end at the path.
   */
  fetchMapImageById = this.post(MapPath.FETCH_IMAGE_BY_ID);
  fetchImagesMapUser = this.post<{ not_collect_by_address: boolean }>(MapPath.MAP_IMAGES_BY_USER).answers(
    MapImagesAnswer,
  );
  fetchImagesMapUserLiked = this.call(MapPath.MAP_IMAGES_BY_USER_LIKED).answers(MapImagesAnswer);
  fetchMapImagesByRadius = this.post<MapImagesNearRequest>(MapPath.MAP_IMAGES_BY_RADIUS).answers(MapImagesAnswer);
  /**
   * Posts to the same path as `fetchMapImagesByRadius`, but without naming its request type or its
   * answer shape.
   */
  nearByImages = this.post(MapPath.FETCH_MAP_NEAR_IMAGE_LIST);
  likeImage = this.post<{ image_id: string }>(MapPath.MAP_IMAGE_LIKE).answers(ImageLikeAnswer);
  fetchMapMediaInfo = this.post<{ file_id: string }>(MapPath.MAP_MEDIA_INFO).answers(MapMediaInfo);

  // --- Businesses, search and people ---

  fetchBusinessCategories = this.call(MapPath.BUSINESS_AREAS).answers(orMessage(BusinessCategoriesAnswer));
  fetchBusinessDetail = this.post(MapPath.MAP_BUSINESS_DETAIL);
  fetchBusinessImageList = this.post<{ business_id: string } & PageRequest>(MapPath.MAP_BUSINESS_IMAGE_LIST).answers(
    BusinessMediasAnswer,
  );
  nearByBusiness = this.post<BusinessesNearRequest>(MapPath.MAP_SEARCH_NEAR_BY).answers(NearbyBusinessesAnswer);
  searchNearBySuggestion = this.post<{ keyword: string }>(MapPath.MAP_SEARCH_NEAR_BY_SUGGESTION).answers(
    NearbySuggestionsAnswer,
  );
  /**
   * The path is under `friend/`, not `map/`, and the range is sent as `distance`, as in
   * `nearByBusiness`.
   */
  searchFriendsOnMap = this.post<PeopleNearbyRequest>(MapPath.SEARCH_FRIEND_ON_MAP).answers(PeopleNearbyAnswer);

  // --- Events, badge and presence ---

  fetchMapEventDetail = this.post<{ map_event_id: string }>(MapPath.MAP_EVENT_DETAIL).answers(MapEventDetail);
  /**
   * `target_language` is a list in spite of its singular name; one language goes out as `['en']`.
   */
  fetchMapEventList = this.post<{ target_language: string[] }>(MapPath.MAP_EVENT_LIST).answers(MapEventListAnswer);
  /**
   * The body may be undefined, so the badge can be asked for without naming a user.
   */
  fetchMapBadge = this.post<{ user_id: string } | undefined>(MapPath.MAP_BADGE).answers(MapOverviewAnswer);
  mapUserIn = this.post(MapPath.MAP_USER_IN);
  mapUserOut = this.call(MapPath.MAP_USER_OUT);
}
