import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getUid } from '@/core/storage/signInKeys';
import { AssetType } from '@/core/ui/media/assetType';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { openFilePicker } from '@/core/utils/actions/openFilePicker';
import { hideLoading, showError, showLoading, showSuccess } from '@/core/utils/feedback';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { MessageModel, type OutgoingMessage, type PickedFile } from '@/features/chat/functions/messageModel';
import { useChatGroup, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { toSentContact, type PickedContact } from '@/features/contacts/functions/toSentContact';
import { MAX_FILE_CHAT_SELECT } from '../constants/fileLimits';
import { submitFromInput } from '../data/submitFromInput';
import { hasPassed } from '../functions/scheduling';
import type { Composer } from './useComposer';

/** The handlers of the attachment panel's entries. Each opens a picker and sends what it hands back. */
export function useAttachments(composer: Composer, closePanel: () => void) {
  const { t } = useTranslation();
  const { groupId, scrollToBottom } = useChatStatic();
  const { group } = useChatGroup();
  // A picker calls back long after it was opened.
  const latestRef = useShadowValue({ composer, group });

  const submit = (message: OutgoingMessage, after?: Promise<unknown>) => {
    scrollToBottom(false);
    return submitFromInput(message, { after });
  };

  /** A group with working times lets a time pass that is already over. */
  const refusesSchedule = () => {
    const now = latestRef.current;
    const isRefused = !now.group?.settings?.has_check_working_time && hasPassed(now.composer.scheduleAt);
    if (isRefused) showError(t('invalid_schedule_message'));
    return isRefused;
  };

  /** Sends one message for each list of files, in this order. */
  function submitFile(lists: (readonly PickedFile[])[], isDocument: boolean) {
    if (refusesSchedule()) return;
    const { scheduleAt, replyTo, resetAfter } = latestRef.current.composer;
    let last: Promise<void> | undefined;
    for (const files of lists) {
      const quoteId = replyTo?.message_id;
      last = submit(
        MessageModel.generateFileMessage(groupId, getUid(), files, isDocument, scheduleAt, [], quoteId),
        last,
      );
    }
    void resetAfter(lists.length === 1 ? last! : Promise.resolve());
  }

  async function submitContact(contacts: readonly PickedContact[], type: string) {
    if (contacts.length === 0) return;
    const unsaved: unknown[] = [];
    const submitOne = (contact: PickedContact) =>
      submitMessage(MessageModel.generateContactMessage(groupId, getUid(), toSentContact(contact), type), {
        onNotSaved: error => unsaved.push(error),
      });
    showLoading();
    scrollToBottom(false);
    await Promise.all(contacts.map(submitOne));
    hideLoading();
    if (unsaved.length > 0) showError(t('error_share_message_error'));
    else showSuccess(t('msg_share_message_successfully'));
  }

  const submitChecked =
    (build: (groupId: string, creatorId: string | undefined, data: unknown) => OutgoingMessage) => (data: unknown) => {
      if (!refusesSchedule()) void submit(build(groupId, getUid(), data));
    };

  const submitLocation = submitChecked(MessageModel.generateLocationMessage);
  const submitAddress = submitChecked(MessageModel.generateAddressMessage);
  const submitBankAccount = submitChecked(MessageModel.generateBankAccountMessage);

  function didSelectedImages(items: readonly PickedFile[], sendAllInOne: boolean) {
    if (items.length === 0) return;
    closePanel();
    submitFile(sendAllInOne ? [items] : items.map(item => [item]), false);
  }

  const mediaPress = () =>
    navigate(ScreenConstant.PHOTO_PICKER, {
      maxSelection: MAX_FILE_CHAT_SELECT,
      canCrop: false,
      assetType: AssetType.All,
      isFromChat: true,
      groupId,
      scheduleAt: latestRef.current.composer.scheduleAt,
      callback: didSelectedImages,
    });

  const filePress = () =>
    void openFilePicker().then(
      files => files.length > 0 && submitFile([files], true),
      () => showError(t('error_view_file_error')),
    );

  const onOpenModalChooseOpitonShareContact = () =>
    openModal(ModalName.SEND_CONTACT_MODAL, {
      onPressResume: () =>
        navigate(ScreenConstant.SEND_PROFILE_FRIEND_SCREEN, {
          submitContact: (list: PickedContact[]) => void submitContact(list, MessageType.PROFILE_MESSAGE),
        }),
      onPressContactList: () =>
        navigate(ScreenConstant.SEND_BUSINESS_CARD_SCREEN, {
          submitContact: (list: PickedContact[]) => void submitContact(list, MessageType.CONTACT_MESSAGE),
        }),
    });

  return {
    onPhotoPress: mediaPress,
    onFilePress: filePress,
    onContactPress: onOpenModalChooseOpitonShareContact,
    onBusinessCardPress: () =>
      navigate(ScreenConstant.BUSINESS_CARD_LIST_SCREEN, {
        callback(card) {
          if (card?.id) void submit(MessageModel.generateBusinessCardMessage(groupId, getUid(), card));
        },
      }),
    onLocationPress: () =>
      navigate(ScreenConstant.SEND_LOCATION_SCREEN, { group: latestRef.current.group, submitLocation }),
    onAddressPress: () =>
      navigate(ScreenConstant.CHOOSE_ADDRESS_SCREEN, { isChooseAddress: true, onSubmitAddress: submitAddress }),
    onBankAccountPress: () =>
      navigate(ScreenConstant.CHOOSE_ACCOUNT_SETTLEMENT_SCREEN, {
        buttonName: t('btn_settlement_account_manager_sent_account_bank'),
        callback(account) {
          if (account.id) submitBankAccount(account);
        },
      }),
  };
}

export type AttachmentHandlers = ReturnType<typeof useAttachments>;
