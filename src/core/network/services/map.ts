import { MapEventListAnswer, MapOverviewAnswer } from '../answers/map';
import { Service } from './Service';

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

export class MapApiImpl extends Service {
  // --- Posts and comments ---

  commentPost = this.post(MapPath.MAP_COMMENT_POST);
  deleteComment = this.post(MapPath.MAP_COMMENT_DELETE);
  updateCommentPost = this.post(MapPath.MAP_UPDATE_COMMENT);
  createMapPost = this.post(MapPath.MAP_POST_CREATE);
  deletePost = this.post(MapPath.MAP_POST_DELETE);
  fetchPostDetail = this.post(MapPath.MAP_POST_DETAIL);
  fetchCommentList = this.post(MapPath.MAP_FETCH_COMMENT_LIST);
  likePost = this.post(MapPath.MAP_LIKE_POST);
  fetchMapPostUserLikedList = this.post(MapPath.MAP_POST_USER_LIKED_LIST);
  fetchMapPostList = this.post(MapPath.FETCH_MAP_POST_LIST);
  updateMapPost = this.post(MapPath.MAP_POST_UPDATE);

  // --- Pictures, albums and media ---

  fetchAlbumsMapUser = this.call(MapPath.MAP_ALBUMS_BY_USER);
  fetchMapImageById = this.post(MapPath.FETCH_IMAGE_BY_ID);
  fetchImagesMapUser = this.post(MapPath.MAP_IMAGES_BY_USER);
  fetchImagesMapUserLiked = this.call(MapPath.MAP_IMAGES_BY_USER_LIKED);
  fetchMapImagesByRadius = this.post(MapPath.MAP_IMAGES_BY_RADIUS);
  nearByImages = this.post(MapPath.FETCH_MAP_NEAR_IMAGE_LIST);
  likeImage = this.post(MapPath.MAP_IMAGE_LIKE);
  fetchMapMediaInfo = this.post(MapPath.MAP_MEDIA_INFO);

  // --- Businesses, search and people ---

  fetchBusinessCategories = this.call(MapPath.BUSINESS_AREAS);
  fetchBusinessDetail = this.post(MapPath.MAP_BUSINESS_DETAIL);
  fetchBusinessImageList = this.post(MapPath.MAP_BUSINESS_IMAGE_LIST);
  nearByBusiness = this.post(MapPath.MAP_SEARCH_NEAR_BY);
  searchNearBySuggestion = this.post(MapPath.MAP_SEARCH_NEAR_BY_SUGGESTION);
  searchFriendsOnMap = this.post(MapPath.SEARCH_FRIEND_ON_MAP);

  // --- Events, badge and presence ---

  fetchMapEventDetail = this.post(MapPath.MAP_EVENT_DETAIL);
  fetchMapEventList = this.post<{ target_language: string[] }>(MapPath.MAP_EVENT_LIST).answers(MapEventListAnswer);
  fetchMapBadge = this.post<{ user_id: string } | undefined>(MapPath.MAP_BADGE).answers(MapOverviewAnswer);
  mapUserIn = this.post(MapPath.MAP_USER_IN);
  mapUserOut = this.call(MapPath.MAP_USER_OUT);
}
