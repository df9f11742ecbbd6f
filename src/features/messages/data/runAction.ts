/*
 * Turns the entry chosen in a message's menu into its effect. Some actions change the message
 * through the data functions, some open a screen or modal, and editing and replying are handed
 * over as events to whoever listens for them. Recalling waits for a confirmation. The result is
 * whatever the called function returns, a promise for some actions, so a caller can't rely on its
 * shape.
 */
import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { tryDecode } from '@/core/network/shapes';
import { clipboard } from '@/core/platform/clipboard';
import { getUid } from '@/core/storage/signInKeys';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { myEmitter } from '@/core/utils/emitter';
import { showAlertDialog } from '@/core/utils/feedback';
import { MessageType } from '@/features/chat/constants/messageTypes';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import {
  handleOf,
  recallMessage,
  sendScheduleNow,
  toggleHideMessage,
} from '@/features/chat/data/messages/changeMessage';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { MessageModel } from '@/features/chat/functions/messageModel';
import { showAddTaskPopup } from '@/features/planner/components/showAddTaskPopup';
import { MessageActionType } from '../constants/messageActionType';
import { getAttachments } from '../functions/attachments';
import { LineData } from '../functions/contentShapes';
import { getActionText } from '../functions/translatedTexts';
import { createBookMark, deleteBookMark } from './bookmarks';

/**
 * Opening the dialog changes nothing; the recall starts in `onPress`. Deleting and recalling both
 * come here, so both ask the same question and do the same.
 */
function confirmRecall(message: ChatMessage) {
  showAlertDialog({
    title: i18n.t('title_chat_delete_memo_message_confirm'),
    message: i18n.t('title_chat_delete_memo_message_confirm_desc'),
    buttons: [
      { text: i18n.t('btn_chat_leave_folder_confirm_cancel'), style: 'cancel' },
      {
        text: i18n.t('title_app_confirm'),
        onPress: () => void recallMessage(message.group_id ?? '', handleOf(message)),
      },
    ],
  });
}

/**
 * Sends the post to the same chat as a new message by the current user. Its `data` goes along
 * unchanged, while the text is read from it and is empty if `data` can't be decoded.
 */
function sharePostAgain({ group_id, content: { data } }: ChatMessage) {
  const base = MessageModel.generateBaseMessage(group_id ?? '', getUid(), MessageType.EVENT);
  const content = { message: tryDecode(LineData, data)?.content ?? '', data };
  return submitMessage({ ...base, content });
}

/** Carries out what was chosen in a message's menu. `folderId` is the folder that its room lies in. */
export function runAction(action: MessageActionType, message: ChatMessage, folderId?: string): unknown {
  const { message_id, content } = message;
  const groupId = message.group_id ?? '';
  // These are copies prepared for the editor and the planner: a file still on the device has lost
  // its `id` here, as those would otherwise take it for a stored one.
  const files = getAttachments(content);

  switch (action) {
    case MessageActionType.COPY:
      // This is more than the message's text: translations made for the user come first, then the
      // original, as in "Hello" above "안녕".
      return clipboard.copy(getActionText(message));
    case MessageActionType.SEND_NOW:
      // The row's `id` is passed, not the message number, since unsent messages share the number
      // 0.
      return sendScheduleNow(groupId, message.id);
    case MessageActionType.CREATE_ANNOUNCEMENT:
      return navigate(ScreenConstant.CREATE_EVENT_SCREEN, {
        content: getActionText(message),
        imageFiles: files,
        groupId,
      });
    case MessageActionType.EDIT:
      // An extended message has its own editing screen. For the others, the event carries the
      // action as its `type`, which is how a listener tells a change of the text from a change of
      // the time.
      if (message.type !== MessageType.EXTEND_MESSAGE) return myEmitter.emit('EDIT_MESSAGE', { message, type: action });
      return navigate(ScreenConstant.CREATE_EXTEND_MESSAGE, { groupId, messageId: message_id, isEdit: true });
    case MessageActionType.TIME_EDIT:
      return myEmitter.emit('EDIT_MESSAGE', { message, type: action });
    case MessageActionType.REPLY:
      return myEmitter.emit('REPLY_MESSAGE', { message });
    case MessageActionType.SHARE_AGAIN:
      return sharePostAgain(message);
    case MessageActionType.PLANNER:
      return showAddTaskPopup(i18n.t, { content: content.message, title: content.title, files }, true);
    case MessageActionType.MEMO:
      return navigate(ScreenConstant.SHARE_MESSAGE_SCREEN, { groupId, message, folderId, isShareToMemo: true });
    case MessageActionType.DELETE:
    case MessageActionType.RECALL:
      return confirmRecall(message);
    case MessageActionType.HIDE:
    case MessageActionType.SHOW:
      // One function serves both directions: `true` hides the message and `false` shows it again.
      return toggleHideMessage(groupId, message_id, action === MessageActionType.HIDE);
    case MessageActionType.BOOKMARK:
      // Two identities are needed: the number names the message to the server, and the message's
      // own `id` names the database row that gets the bookmark.
      return createBookMark({ group_id: groupId, message_id }, message);
    case MessageActionType.UNBOOKMARK:
      // The message's copy of the bookmark id may be outdated, so the number goes along for
      // finding the current one in the store.
      return deleteBookMark({ book_mark_id: message.bookmark.id, group_id: groupId, message_id });
    case MessageActionType.SHARE:
      return openModal(ModalName.SHARE_MESSAGE_SHEET, { groupId, message });
  }
  // An action without a case of its own ends here and has no effect.
  return undefined;
}
