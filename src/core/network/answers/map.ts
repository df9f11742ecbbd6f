import {
  code,
  flag,
  id,
  label,
  list,
  listOrMessage,
  listOrNone,
  localTime,
  number,
  openRecord,
  orElse,
  record,
  text,
  time,
  type Decoded,
} from '../shapes';
import { deviceFields, fileFields, remoteAddress } from './files';
import { sharedLink } from './links';
import { UserRecord } from './profiles';

const total = orElse(number, 0);

/**
 * The counts beside a user's albums. The app refetches whenever they change, so equal requests must give equal counts.
 */
export const MapOverviewAnswer = record({
  total_post: total,
  total_post_with_locations: total,
  total_my_images: total,
  total_album_images: total,
});
export type MapOverviewAnswer = Decoded<typeof MapOverviewAnswer>;

export const MapEvent = record(
  { id },
  { name: label, content: text, avatar: text, from_date: localTime, to_date: localTime },
);
export type MapEvent = Decoded<typeof MapEvent>;

export const MapEventListAnswer = record({ map_events: listOrNone(MapEvent) });
export type MapEventListAnswer = Decoded<typeof MapEventListAnswer>;

/** `url` is the stored name on the media host. `ratio` is the width divided by the height, times 100. */
export const MapFileData = openRecord(
  { url: remoteAddress },
  {
    ...fileFields,
    ...deviceFields,
    latitude: number,
    longitude: number,
    /** A small inline picture, shown until the one at `url` has loaded. */
    image_base64: text,
  },
);
export type MapFileData = Decoded<typeof MapFileData>;

/** A tag that a post can carry. `sticker_key` says what it offers: to rent or to sell something, or a job. */
export const StickerRecord = record({}, { id, sticker_key: code, name: label });
export type StickerRecord = Decoded<typeof StickerRecord>;

/** One picture or video of a post. */
export const MapImage = record(
  { id },
  {
    post_id: code,
    file_data: MapFileData,
    latitude: number,
    longitude: number,
    is_like: flag,
    total_likes: number,
    created_at: time,
    /** Only in albums. */
    creator: UserRecord,
    enable_type_tag: flag,
    stickers: list(StickerRecord),
  },
);
export type MapImage = Decoded<typeof MapImage>;

const commentFields = {
  post_id: code,
  /** On a reply: the top-level comment above it. */
  quote_id: code,
  /** On a reply to a reply: the one that it answers. */
  reply_to: record({}, { id, creator: UserRecord }),
  creator: UserRecord,
  content: text,
  created_at: time,
  updated_at: time,
  total_replies: number,
  /** How many replies this answer left out. */
  remaining_replies: number,
};

export const MapPostComment = record({ id }, { ...commentFields, replies: list(record({ id }, commentFields)) });
export type MapPostComment = Decoded<typeof MapPostComment>;

export const MapPostLike = record({}, { creator: UserRecord });
export type MapPostLike = Decoded<typeof MapPostLike>;

/** The business that a post speaks for. */
export const MapPostBusiness = openRecord(
  { id },
  {
    name: label,
    avatar: text,
    address: openRecord({}, { name: text, short_address: text, full_address: text, detail_address: text }),
    /** Codes of business categories. */
    business_areas: list(code),
  },
);
export type MapPostBusiness = Decoded<typeof MapPostBusiness>;

export const StickerCategoryRecord = record({}, { id, key: code, name: label });
export type StickerCategoryRecord = Decoded<typeof StickerCategoryRecord>;

const postFields = {
  creator_id: code,
  creator: UserRecord,
  content: text,
  created_at: time,
  files: list(MapImage),
  /** The place that was chosen for a tagged post. */
  address: openRecord({}, { name: text, short_address: text, latitude: number, longitude: number }),
  /** The audiences, as `MapPostPrivacyType` has them. */
  privacy_settings: list(number),
  enable_type_tag: flag,
  stickers: list(StickerRecord),
  sticker_category: StickerCategoryRecord,
  start_date: localTime,
  end_date: localTime,
  is_like: flag,
  total_likes: number,
  total_comments: number,
  /** The newest few. */
  likes: list(MapPostLike),
  /** The first page of top-level comments. A post in a list comes without this field. */
  comments: list(MapPostComment),
  business_id: code,
  business_data: MapPostBusiness,
  /** The folder under which a chat with the author is created. */
  channel_id: code,
  dynamic_link: sharedLink,
};

export const MapPost = record({ id }, postFields);
export type MapPost = Decoded<typeof MapPost>;

export const MapPostListAnswer = record({ posts: listOrNone(MapPost) });
export type MapPostListAnswer = Decoded<typeof MapPostListAnswer>;

export const MapPostAnswer = record({ post: MapPost });
export type MapPostAnswer = Decoded<typeof MapPostAnswer>;

/** Liking a post gives the whole post, or just what has changed, without its id. */
export const MapPostLikeAnswer = record({ post: record({}, { id, ...postFields }) });
export type MapPostLikeAnswer = Decoded<typeof MapPostLikeAnswer>;

const postCounts = record({}, { total_comments: number });

export const MapCommentAnswer = record({ comment: MapPostComment }, { post: postCounts });
export type MapCommentAnswer = Decoded<typeof MapCommentAnswer>;

export const MapCommentListAnswer = record(
  { comments: listOrNone(MapPostComment) },
  { post: postCounts, total: number, total_replies: number },
);
export type MapCommentListAnswer = Decoded<typeof MapCommentListAnswer>;

/** Deleting a comment may give an empty answer. */
export const MapCommentDeletedAnswer = orElse<{ post?: Decoded<typeof postCounts> | null }>(
  record({}, { post: postCounts }),
  {},
);
export type MapCommentDeletedAnswer = Decoded<typeof MapCommentDeletedAnswer>;

export const MapPostLikersAnswer = record({ creators: listOrNone(UserRecord) });
export type MapPostLikersAnswer = Decoded<typeof MapPostLikersAnswer>;

export const MapImagesAnswer = record({ images: listOrNone(MapImage) });
export type MapImagesAnswer = Decoded<typeof MapImagesAnswer>;

// --- Tags ---

/** How many tags of one kind the person owns. */
export const UserSticker = record({ id }, { quantity: number, sticker: StickerRecord });
export type UserSticker = Decoded<typeof UserSticker>;

/** One kind of tag. The map's filter gets it with `stickers`, the post form with `user_stickers`. */
export const StickerTab = record(
  { sticker_type: record({ id }, { key: code, name: label }) },
  { stickers: list(StickerRecord), categories: list(StickerCategoryRecord), user_stickers: list(UserSticker) },
);
export type StickerTab = Decoded<typeof StickerTab>;

export const StickerTabList = listOrMessage(StickerTab);
export const UserStickerListAnswer = record({ items: StickerTabList });
export type UserStickerListAnswer = Decoded<typeof UserStickerListAnswer>;
