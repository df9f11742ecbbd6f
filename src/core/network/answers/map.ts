import { id, label, listOrNone, number, orElse, record, text, time, type Decoded } from '../shapes';
import type { ServerTime } from './envelope';
import type { UserRecord } from './profiles';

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

export const MapEvent = record({ id }, { name: label, content: text, avatar: text, start_date: time, end_date: time });
export type MapEvent = Decoded<typeof MapEvent>;

export const MapEventListAnswer = record({ map_events: listOrNone(MapEvent) });
export type MapEventListAnswer = Decoded<typeof MapEventListAnswer>;

// --- Not read by the app yet: the local back-end uses these types ---

export interface MapFileData {
  url: string;
  /** Width divided by height, times 100. */
  ratio?: number;
  latitude?: number;
  longitude?: number;
}

export interface MapImage {
  id: string;
  post_id: string;
  file_data: MapFileData;
  latitude: number | null;
  longitude: number | null;
  is_like: boolean;
  total_likes: number;
}

export interface MapComment {
  id: string;
  post_id: string;
  content: string;
  creator: UserRecord;
  created_at: ServerTime;
  /** The parent comment. */
  quote_id: string | null;
  total_replies: number;
}

export interface MapPost {
  id: string;
  creator_id: string;
  creator: UserRecord;
  content: string;
  created_at: ServerTime;
  files: MapImage[];
  address: Record<string, unknown> | null;
  privacy_settings: number[];
  enable_type_tag: boolean;
  stickers: unknown[];
  sticker_category: unknown;
  start_date: string | null;
  end_date: string | null;
  is_like: boolean;
  total_likes: number;
  total_comments: number;
}

export interface MapPostListAnswer {
  posts: MapPost[];
  total: number;
}

export interface MapPostAnswer {
  post: MapPost;
}

export interface MapImagesAnswer {
  images: MapImage[];
}

export interface MapEventAnswer {
  map_event: MapEvent;
}
