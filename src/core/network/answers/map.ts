import type { ServerTime } from './envelope';
import type { UserRecord } from './profiles';

/** The numbers beside a person's albums. Equal calls give equal answers: the app asks again whenever this changes. */
export interface MapOverviewAnswer {
  total_post: number;
  total_post_with_locations: number;
  total_my_images: number;
  total_album_images: number;
}

export interface MapFileData {
  url: string;
  /** Width through height, times 100. */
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
  /** The comment under which this one stands. */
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

export interface MapEvent {
  id: string;
  name: string;
  content: string;
  avatar: string;
  start_date: ServerTime;
  end_date: ServerTime;
}

export interface MapEventListAnswer {
  map_events: MapEvent[];
}

export interface MapEventAnswer {
  map_event: MapEvent;
}
