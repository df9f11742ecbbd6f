import {
  code,
  flag,
  id,
  label,
  listOrNone,
  number,
  openRecord,
  orElse,
  record,
  text,
  timeAndMark,
  type Decoded,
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
    /** The newest notification's value becomes the mark for the next fetch. */
    created_at: timeAndMark,
    thumbnail: text,
  },
);
export type NotificationRecord = Decoded<typeof NotificationRecord>;

const total = orElse(number, 0);

export const NotificationListAnswer = record({ messages: listOrNone(NotificationRecord), total, total_unread: total });
export type NotificationListAnswer = Decoded<typeof NotificationListAnswer>;

export const NotificationBadgeAnswer = record({ total_unseen: total });
export type NotificationBadgeAnswer = Decoded<typeof NotificationBadgeAnswer>;
