import type { MarkupText } from '@/core/i18n/format';
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { GroupTopic } from '@/core/network/socket/eventNames';
import { markup } from '@/core/utils/markup';
import { MessageType } from '../constants/messageTypes';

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

/** Message types whose preview is a fixed label instead of their text. */
const NAMES: Record<string, TextKey> = {
  [MessageType.MEDIA]: 'title_chat_last_message_media',
  [MessageType.LOCATION_MESSAGE]: 'title_chat_last_message_history_location',
  [MessageType.DOCUMENT]: 'title_chat_last_message_document',
  [MessageType.ALBUM]: 'title_chat_last_message_album',
  [MessageType.CONTACT_MESSAGE]: 'title_chat_last_message_contact',
  [MessageType.PROFILE_MESSAGE]: 'title_chat_last_message_profile',
  [MessageType.BUSINESS_CARD]: 'title_chat_last_message_business_card',
  [MessageType.POLL]: 'title_chat_last_message_vote',
  [MessageType.BANK_ACCOUNT]: 'title_chat_last_message_bank_account',
  [MessageType.ADDRESS]: 'title_chat_last_message_address',
};

/** The newest message in one line, as the list of chats shows it. */
export function getLastMessageDisplay(message: PreviewedMessage | null | undefined, t: Translate): string {
  const { type, content, is_recalled, is_hide } = message ?? {};
  const name = type && Object.hasOwn(NAMES, type) && NAMES[type];
  if (name) return t(name);
  // The stored message may still hold its text.
  if (is_recalled) return t('title_message_deleted');
  if (is_hide) return t('title_message_hidden');
  switch (type) {
    case MessageType.BOT_SUPPORT:
      return inOneLine(textIn(content?.data, 'message'));
    case MessageType.TEXT:
      return inOneLine(content?.message);
    case MessageType.EVENT:
      return t('title_message_event_display').format(inOneLine(textIn(content?.data, 'content')));
    case MessageType.EXTEND_MESSAGE:
      return t('title_message_event_display').format(inOneLine(content?.message));
    case MessageType.HISTORY:
      return t(
        content?.action === GroupTopic.GROUP_FINISHED
          ? 'title_chat_last_message_history_finished'
          : 'title_chat_last_message_history_noti',
      );
  }
  return '';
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

export const getMessageTypeByHistory = (content: Content | null | undefined) =>
  content?.action === GroupTopic.GROUP_MEMBERS_PENDING ? GroupTopic.GROUP_MEMBERS_PENDING : MessageType.HISTORY;
export const getMessageTypeChild = (content: Content | null | undefined) => content?.action;
