import { isPlainRecord } from '@/core/utils/values';
import {
  anyRecord,
  anything,
  changes,
  code,
  completed,
  dictionary,
  flag,
  id,
  idAsSent,
  label,
  list,
  listOrNone,
  number,
  openRecord,
  orElse,
  record,
  serial,
  text,
  time,
  version,
  type Decoded,
  type SentRecord,
  type Shape,
} from '../shapes';
import { UploadedFile } from './files';
import { UserRecord } from './profiles';

export const LinkPreview = record({ url: text }, { title: label, description: text, image: text, logo: text });
export type LinkPreview = Decoded<typeof LinkPreview>;

/** What a message holds depends on its type; these are the fields that several types share. */
const contentFields = {
  message: text,
  title: text,
  extend_title: text,
  webContent: LinkPreview,
  /** The message that this one replies to. */
  quoteId: idAsSent,
  files: list(UploadedFile),
  /** The change that a history message describes. */
  action: code,
  /** By language: the translated text, and the members it is for. */
  translation_message: dictionary(text),
  translation_member: dictionary(list(id)),
  /** Its form depends on the message's type, so decode it where you read it, as with `HistoryData`. */
  data: anything,
};

export const MessageContent = openRecord({}, contentFields);
export type MessageContent = Decoded<typeof MessageContent>;

export const MessageReactions = record({
  /** Who gave each reaction. */
  reactions: orElse(dictionary(list(id)), {}),
  /** Each person's latest one. */
  last_react: orElse(dictionary(code), {}),
});
export type MessageReactions = Decoded<typeof MessageReactions>;

const messageKeys = {
  id,
  group_id: id,
  /** Increments by one within a group; negative while the message is scheduled. */
  message_id: serial,
  /** Empty when it isn't known. */
  creator_id: orElse(code, ''),
};

const messageFields = {
  /** The local id that the sender's device gave the message. Not every back-end sends it. */
  temporary_id: code,
  creator: UserRecord,
  type: code,
  content: MessageContent,
  mentions: list(id),
  created_at: time,
  delivered_at: time,
  changed_at: time,
  schedule_at: time,
  updated_at: version,
  is_edited: flag,
  is_recalled: flag,
  is_hide: flag,
  reactions: MessageReactions,
  /** The requesting user's bookmark. Server pushes omit it, so that they don't overwrite the stored one. */
  bookmark: record({}, { id }),
  pending_id: number,
  child_type: code,
  state: code,
  status_raw: anyRecord,
};

/** Who has written something may be told by their record alone. */
export const withCreatorId = (sent: SentRecord): SentRecord =>
  !sent.creator_id && isPlainRecord(sent.creator) ? { ...sent, creator_id: sent.creator.id } : sent;

export const MessageRecord = completed(withCreatorId, record(messageKeys, messageFields));
export type MessageRecord = Decoded<typeof MessageRecord>;

/** A chat's newest message. In a chat without any it may be an empty record. */
export const LatestMessage = completed(
  withCreatorId,
  record({}, { ...messageKeys, ...messageFields, creator_id: code }),
);

/** The `content.data` of a history line. `members` are the ids of the affected members. */
export const HistoryData = record({}, { members: list(id) });

/** A message that describes a change to its chat. */
export const HistoryLine: Shape<MessageRecord> = record(messageKeys, {
  ...messageFields,
  content: openRecord({}, { ...contentFields, data: HistoryData }),
});

export const MessageListAnswer = changes({ messages: listOrNone(MessageRecord) });
export type MessageListAnswer = Decoded<typeof MessageListAnswer>;

/** What a bookmark tells about its message. */
const BookmarkedMessage = record({}, { message_id: serial, message_type: code, creator: record({}, { name: label }) });

export const BookmarkRecord = record(
  { id },
  { group_id: id, message_id: serial, name: label, updated_at: time, message: BookmarkedMessage },
);
export type BookmarkRecord = Decoded<typeof BookmarkRecord>;

export const BookmarkListAnswer = record({ bookmarks: listOrNone(BookmarkRecord) });
export type BookmarkListAnswer = Decoded<typeof BookmarkListAnswer>;
