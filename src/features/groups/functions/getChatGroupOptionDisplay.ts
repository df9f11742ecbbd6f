/*
 * Turns an option of a chat into its translated label, taken from one of two tables of text keys.
 */
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { ChatGroupOption } from '../constants/chatGroupOption';

/**
 * The `Record` type makes a new option fail to compile until it has a label here.
 */
const labels: Record<ChatGroupOption, TextKey> = {
  PIN_CHAT: 'title_chat_room_option_pin',
  UNPIN_CHAT: 'title_chat_room_option_unpin',
  DELETE_GROUP: 'title_chat_option_item_delete',
  OFF_NOTIFICATION: 'title_chat_option_screen_off_notification',
  ON_NOTIFICATION: 'title_chat_option_screen_on_notification',
  LEAVE_GROUP: 'title_chat_option_item_leave',
  LOCK_GROUP: 'title_chat_option_item_lock',
  UNLOCK_GROUP: 'title_chat_option_item_unlock',
  EDIT_GROUP: 'title_chat_option_item_edit',
  SETTING_GROUP: 'title_chat_option_item_setting',
  END_GROUP: 'title_chat_option_item_end_chat',
};

/**
 * The spread has to come first, so that the three entries below replace the general ones; the
 * others follow `labels`.
 */
const memoLabels: Record<ChatGroupOption, TextKey> = {
  ...labels,
  PIN_CHAT: 'title_folder_myself_option_pin',
  UNPIN_CHAT: 'title_folder_myself_option_unpin',
  DELETE_GROUP: 'title_folder_myself_option_item_delete',
};

export function getChatGroupOptionDisplay(option: ChatGroupOption, isMemo = false): string {
  // An option that has no key at run time gives an empty label.
  const key = (isMemo ? memoLabels : labels)[option];
  return key ? i18n.t(key) : '';
}
