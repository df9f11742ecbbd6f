import { isPlainRecord } from '@/core/utils/values';
import {
  code,
  completed,
  flag,
  id,
  label,
  listOrNone,
  mark,
  number,
  openRecord,
  orElse,
  record,
  text,
  timeAndMark,
  type Decoded,
  type SentRecord,
} from '../shapes';

/** A push message's data payload. Push services turn every value into a string, so records are sent as JSON. */
export const PushData = openRecord(
  {},
  {
    type: code,
    noti_key: code,
    group_id: code,
    thumbnail: text,
    message: text,
    badge_number: code,
    version: code,
    min_version: code,
  },
);
export type PushData = Decoded<typeof PushData>;

export const PushMessage = record(
  { title: orElse(label, ''), body: orElse(text, ''), data: orElse(PushData, {}) },
  { android: record({}, { channelId: code, sound: code }) },
);
export type PushMessage = Decoded<typeof PushMessage>;

export const NotificationRecord = record(
  { id, message: orElse(PushData, {}) },
  {
    title: label,
    body: text,
    is_seen: flag,
    is_read: flag,
    created_at: timeAndMark,
    thumbnail: text,
  },
);
export type NotificationRecord = Decoded<typeof NotificationRecord>;

const total = orElse(number, 0);

/** The newest notification's time, in the form in which it came, is the mark for the next fetch. */
const withMark = (sent: SentRecord): SentRecord => {
  const newest: unknown = Array.isArray(sent.messages) ? sent.messages[0] : undefined;
  return { ...sent, latest_date: isPlainRecord(newest) ? newest.created_at : undefined };
};

export const NotificationListAnswer = completed(
  withMark,
  record({ messages: listOrNone(NotificationRecord), total, total_unread: total }, { latest_date: mark }),
);
export type NotificationListAnswer = Decoded<typeof NotificationListAnswer>;

export const NotificationBadgeAnswer = record({ total_unseen: total });
export type NotificationBadgeAnswer = Decoded<typeof NotificationBadgeAnswer>;
