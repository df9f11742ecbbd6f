/*
 * Asks for confirmation in an alert and runs a callback only if the person agrees. `confirm`
 * builds the alert, and the other functions supply the texts for one kind of question each.
 */
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { MyAlertType } from '@/core/ui/modals/alertOptions';
import { showAlertDialog } from '@/core/utils/feedback';
import { getGroupNameDisplay, type NamedGroup } from '@/features/chat/functions/names';

/**
 * Holds translation keys and not texts, so the language is the one in use when the question is
 * asked.
 */
interface Question {
  title?: TextKey;
  message: TextKey;
  /** Fills the message's placeholder. */
  value?: string;
  cancel?: TextKey;
  ok?: TextKey;
}

/**
 * The result of `onConfirmed` is dropped. An async callback isn't awaited, so it has to handle its
 * own failures.
 */
export function confirm(question: Question, onConfirmed: () => unknown) {
  const { title, message, value = '', cancel = 'btn_app_cancel', ok = 'btn_app_confirm' } = question;
  showAlertDialog({
    title: title && i18n.t(title),
    message: i18n.t(message).format(value),
    buttons: [
      { text: i18n.t(cancel), style: MyAlertType.CANCEL },
      { text: i18n.t(ok), onPress: () => void onConfirmed() },
    ],
  });
}

/** Asks `title` about a chat, whose name fills the placeholder of `message`. */
export const confirmForGroup = (group: NamedGroup, title: TextKey, message: TextKey, onConfirmed: () => unknown) =>
  confirm(
    {
      title,
      message,
      value: getGroupNameDisplay(group),
      cancel: 'btn_chat_leave_group_confirm_cancel',
      ok: 'btn_chat_leave_group_confirm_ok',
    },
    onConfirmed,
  );

/**
 * The callback does the leaving itself; this only asks.
 */
export const confirmLeaving = (group: NamedGroup, leave: () => unknown) =>
  confirmForGroup(group, 'title_chat_leave_group_confirm', 'title_chat_leave_group_des', leave);

export const confirmEnding = (end: () => unknown) =>
  confirm(
    {
      title: 'title_end_chat_confirm_title',
      message: 'title_end_chat_confirm_description',
      ok: 'btn_end_chat_confirm',
    },
    end,
  );

/**
 * Has no title: `value` fills the placeholder in the message, and the cancel button keeps its
 * default text.
 */
export const confirmRemoving = (value: string, remove: () => unknown) =>
  confirm(
    { message: 'msg_chat_group_remove_member_confirm', value, ok: 'title_chat_group_name_remove_out_group' },
    remove,
  );

/** For what can't be done in a chat that has been ended. */
export const askToReopen = (message: TextKey, reopen: () => unknown) =>
  confirm({ title: 'title_finish_group_notice', message, ok: 'btn_finish_group_reopen_confirm' }, reopen);
