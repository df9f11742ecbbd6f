import i18n from '@/core/i18n/i18n';
import { showAlertDialog } from '@/core/utils/feedback';
import { recallMessage } from '@/features/chat/data/messages/changeMessage';

/**
 * Asks, and then recalls the note for everybody. A note that hasn't gone out yet is named by its row's id. Nothing blocks
 * the screen meanwhile, so the person may have left it when `onDeleted` is called.
 */
export const confirmDeleteNote = (groupId: string, messageId: number | string, onDeleted: () => void) =>
  showAlertDialog({
    title: i18n.t('title_chat_delete_memo_message_confirm'),
    message: i18n.t('title_chat_delete_memo_message_confirm_desc'),
    buttons: [
      { text: i18n.t('btn_chat_leave_folder_confirm_cancel'), style: 'cancel' },
      { text: i18n.t('title_app_confirm'), onPress: () => void recallMessage(groupId, messageId, onDeleted) },
    ],
  });
