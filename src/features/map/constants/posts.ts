/** The entries of a post's or a comment's menu. */
export const MapPostAction = {
  REPLY: 'REPLY',
  SHARE: 'SHARE',
  EDIT: 'EDIT',
  REPORT: 'REPORT',
  DELETE: 'DELETE',
} as const;
export type MapPostAction = keyof typeof MapPostAction;

/** The tabs of one's own album dashboard, in their order. */
export const ButtonAlbumTab = { ALBUM: 'ALBUM', IMAGES: 'IMAGES', LIKED: 'LIKED' } as const;
export type ButtonAlbumTab = keyof typeof ButtonAlbumTab;

/** The outside services that a post can come from. */
export const PostViaOtherType = { FACEBOOK: 'FACEBOOK', INSTAGRAM: 'INSTAGRAM', YOUTUBE: 'YOUTUBE' } as const;
export type PostViaOtherType = keyof typeof PostViaOtherType;

/** Newest or most liked first. The values are the server's field names. */
export const MapPostSortType = { CREATED_AT: 'created_at', LIKE: 'total_likes' } as const;
export type MapPostSortType = (typeof MapPostSortType)[keyof typeof MapPostSortType];

/** The most photos and videos that one map post takes. */
export const MAX_PHOTOS_POST_PICKER = 10;
