import type { ServerTime } from './envelope';

/** The data part of a push message. Records travel as JSON texts. */
export type PushData = Record<string, string>;

export interface PushMessage {
  title: string;
  body: string;
  data: PushData;
}

export interface NotificationRecord {
  id: string;
  title: string;
  body: string;
  is_seen: boolean;
  is_read: boolean;
  created_at: ServerTime;
  thumbnail?: string;
  message: PushData;
}

export interface NotificationListAnswer {
  messages: NotificationRecord[];
  total: number;
  total_unread: number;
}

export interface NotificationBadgeAnswer {
  total_unseen: number;
}
