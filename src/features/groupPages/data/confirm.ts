import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { MyAlertType } from '@/core/ui/modals/alertOptions';
import { showAlertDialog } from '@/core/utils/feedback';

interface Question {
  title?: TextKey;
  message: TextKey;
  /** Fills the message's placeholder. */
  value?: string;
  cancel?: TextKey;
  ok?: TextKey;
}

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

/** For what can't be done in a chat that has been ended. */
export const askToReopen = (message: TextKey, reopen: () => unknown) =>
  confirm({ title: 'title_finish_group_notice', message, ok: 'btn_finish_group_reopen_confirm' }, reopen);
