import type { ServerTime } from './envelope';
import type { UploadedFile } from './files';
import type { UserRecord } from './profiles';

export interface LinkPreview {
  url: string;
  title?: string;
  description?: string;
  image?: string;
}

/** What a message holds depends on its type; these are the fields that several types share. */
export interface MessageContent {
  message?: string;
  title?: string;
  webContent?: LinkPreview;
  /** The number of the message that this one answers. */
  quoteId?: number | string;
  files?: UploadedFile[];
  /** The change that a history line tells of. */
  action?: string;
  data?: unknown;
  [key: string]: unknown;
}

export interface MessageReactions {
  /** Who gave each reaction. */
  reactions: Record<string, string[]>;
  /** Each person's latest one. */
  last_react: Record<string, string>;
}

export interface MessageRecord {
  id: string;
  /** The id under which the sender's device wrote the message; it sends a message again under the same one. */
  temporary_id: string | null;
  group_id: string;
  /** Counts up by one within a group; negative while the message waits for its time. */
  message_id: number;
  creator_id: string;
  creator: UserRecord;
  type: string;
  content: MessageContent;
  mentions: string[];
  created_at: ServerTime;
  delivered_at: ServerTime;
  changed_at: ServerTime;
  schedule_at: ServerTime | null;
  /** Milliseconds. */
  updated_at: number;
  is_edited: boolean;
  is_recalled: boolean;
  is_hide: boolean;
  reactions: MessageReactions;
  /** The asking person's own. Absent from what the server says of its own accord, so that it overwrites nobody's. */
  bookmark?: { id: string } | null;
}

export interface MessageListAnswer {
  messages: MessageRecord[];
  last_updated_at: ServerTime;
}

export interface BookmarkRecord {
  id: string;
  group_id: string;
  message_id: number;
  name: string;
  created_at: ServerTime;
  message: MessageRecord;
}

export interface BookmarkListAnswer {
  bookmarks: BookmarkRecord[];
}
