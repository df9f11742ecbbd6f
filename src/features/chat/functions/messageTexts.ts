import type { MarkupText } from '@/core/i18n/format';
import i18n, { type Translate } from '@/core/i18n/i18n';
import { inDirectionOf } from '@/core/i18n/languages';
import type { TextKey } from '@/core/i18n/tables';
import { GroupTopic } from '@/core/network/socket/eventNames';
import { markup } from '@/core/utils/markup';
import { MessageType, type ShownMessageType } from '../constants/messageTypes';
import { rowOfType } from './messageTraits';

interface Content {
  message?: string | null;
  extend_title?: string | null;
  action?: string | null;
  data?: unknown;
}

export interface PreviewedMessage {
  type?: string | null;
  is_recalled?: boolean | null;
  is_hide?: boolean | null;
  content?: Content | null;
}

const textIn = (data: unknown, field: 'message' | 'content'): string => {
  const text = (data as Record<string, unknown> | null | undefined)?.[field];
  return typeof text === 'string' ? text : '';
};

const inOneLine = (text: string | null | undefined) => (text ?? '').replace(/\r\n|\n|\r/g, ' ');

const inPost = (text: string, t: Translate) => inDirectionOf(text, t('title_message_event_display').format(text));

/**
 * A message in the list of chats: a fixed text, which a recalled one keeps, or a text that is made of its content.
 */
const PREVIEWS: Record<ShownMessageType, TextKey | ((content: Content, t: Translate) => string)> = {
  TEXT: ({ message }) => inOneLine(message),
  MEDIA: 'title_chat_last_message_media',
  DOCUMENT: 'title_chat_last_message_document',
  HISTORY: ({ action }, t) =>
    t(
      action === GroupTopic.GROUP_FINISHED
        ? 'title_chat_last_message_history_finished'
        : 'title_chat_last_message_history_noti',
    ),
  EVENT: ({ data }, t) => inPost(inOneLine(textIn(data, 'content')), t),
  POLL: 'title_chat_last_message_vote',
  BOT_SUPPORT: ({ data }) => inOneLine(textIn(data, 'message')),
  EXTEND_MESSAGE: ({ message }, t) => inPost(inOneLine(message), t),
  ALBUM: 'title_chat_last_message_album',
  CONTACT_MESSAGE: 'title_chat_last_message_contact',
  PROFILE_MESSAGE: 'title_chat_last_message_profile',
  LOCATION_MESSAGE: 'title_chat_last_message_history_location',
  BUSINESS_CARD: 'title_chat_last_message_business_card',
  ADDRESS: 'title_chat_last_message_address',
  BANK_ACCOUNT: 'title_chat_last_message_bank_account',
};

/** The newest message in one line, as the list of chats shows it. */
export function getLastMessageDisplay(message: PreviewedMessage | null | undefined, t: Translate): string {
  const { type, content, is_recalled, is_hide } = message ?? {};
  const preview = rowOfType(PREVIEWS, type);
  if (typeof preview === 'string') return t(preview);
  // The stored message may still hold its text.
  if (is_recalled) return t('title_message_deleted');
  if (is_hide) return t('title_message_hidden');
  return preview?.(content ?? {}, t) ?? '';
}

interface Dated<Time> {
  schedule_at?: Time;
  delivered_at?: Time;
  is_recalled?: boolean | null;
}

/** When it will be delivered. A message that was recalled before that won't be, though it keeps its `schedule_at`. */
export const getScheduledTime = <Time>({ schedule_at, is_recalled }: Dated<Time>) =>
  is_recalled ? undefined : schedule_at;

/** When it was delivered, or will be. */
export const getMessageDateDisplay = <Time>(message: Dated<Time>) => getScheduledTime(message) || message.delivered_at;

export const getTextContent = (message: PreviewedMessage) => message.content?.message;
export const getTextTitle = (message: PreviewedMessage) => message.content?.extend_title;

/** "%s" and "%s1" are the members affected by the change, "%s2" is the one who made it. */
const TITLES = new Map<string, TextKey>([
  [GroupTopic.GROUP_CREATED, 'title_chat_history_group_created'],
  [GroupTopic.GROUP_ADDED_MEMBERS, 'title_chat_history_add_member_by_member'],
  [GroupTopic.GROUP_MEMBER_LEFT, 'title_chat_history_leave_member'],
  [GroupTopic.GROUP_REMOVED_MEMBERS, 'title_chat_history_remove_member_by_member'],
  [GroupTopic.GROUP_MEMBERS_PENDING, 'title_chat_history_pending_member'],
  [GroupTopic.GROUP_PIN_MESSAGE, 'title_chat_history_pin_message'],
  [GroupTopic.GROUP_UNPIN_MESSAGE, 'title_chat_history_unpin_message'],
  [GroupTopic.GROUP_RECALL_MESSAGE, 'title_chat_history_recall_message'],
  [GroupTopic.GROUP_EDIT_MESSAGE, 'title_chat_history_edit_message'],
  [GroupTopic.GROUP_REJECTED_MEMBERS, 'title_chat_history_rejected_pending_member'],
  [GroupTopic.GROUP_EVENT_UPDATED, 'title_chat_history_edit_newfeeds'],
  [GroupTopic.GROUP_JOIN_MEMBER, 'title_chat_history_add_member'],
  [GroupTopic.GROUP_REOPENED, 'title_chat_history_reopen_group'],
]);

/** The text of a history line, with placeholders for names. Empty for actions that aren't shown. */
export function getHistoryTitle(message: PreviewedMessage): MarkupText {
  const isPost = message.type === MessageType.EVENT;
  const key = isPost ? 'title_chat_history_event_created' : TITLES.get(message.content?.action ?? '');
  return key ? i18n.t(key) : markup``;
}

/** A line that leads to what was edited. */
export const isCorrection = (content: Content | null | undefined) =>
  content?.action === GroupTopic.GROUP_EDIT_MESSAGE || content?.action === GroupTopic.GROUP_EVENT_UPDATED;

export const getMessageTypeByHistory = (content: Content | null | undefined) =>
  content?.action === GroupTopic.GROUP_MEMBERS_PENDING ? GroupTopic.GROUP_MEMBERS_PENDING : MessageType.HISTORY;
export const getMessageTypeChild = (content: Content | null | undefined) => content?.action;
