import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getUid } from '@/core/storage/signInKeys';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { getDate, getNow } from '@/core/utils/dates';
import { showError } from '@/core/utils/feedback';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { fetchLinksData } from '@/core/utils/linkPreview';
import type { ChatMessage, GroupMember } from '@/features/chat/data/members/observePeople';
import { editMessage } from '@/features/chat/data/messages/changeMessage';
import { MessageModel } from '@/features/chat/functions/messageModel';
import { useChatGroup, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { MessageActionType } from '@/features/messages/constants/messageActionType';
import { submitFromInput } from '../data/submitFromInput';
import { addMention, editDraft, getStanding, toSentText, type Draft, type Mention } from '../functions/draftMentions';
import { findScheduleProblem, formatScheduleTime, hasPassed } from '../functions/scheduling';
import { useDraft } from './useDraft';
import { useMessage } from './useMessage';

/** What the next send does with which message. */
interface Pending {
  action: typeof MessageActionType.EDIT | typeof MessageActionType.REPLY;
  target: ChatMessage;
}

const MINUTE_STEP = 5;

/**
 * What the person is writing: the text with its mentions, the message it answers or changes, and when it goes out.
 * `onStart` is called when a reply or an edit begins. None begins while the input `isHidden`.
 */
export function useComposer({ onStart, isHidden = false }: { onStart: () => void; isHidden?: boolean }) {
  const { t } = useTranslation();
  const { groupId, scrollToBottom } = useChatStatic();
  const groupRef = useShadowValue(useChatGroup().group);
  const { text, setText, clear, restore } = useDraft();
  const [mentions, setMentions] = useState<readonly Mention[]>([]);
  const [pending, setPending] = useState<Pending>();
  const [scheduleAt, setScheduleAt] = useState<Date>();
  const latestRef = useShadowValue({ text, pending });

  const draft = { text, mentions };
  const answered = pending?.action === MessageActionType.REPLY ? pending.target : undefined;
  // The message may be edited, recalled or hidden while the reply is being written.
  const replyTo = useMessage(groupId, answered?.message_id) ?? answered;
  const edited = pending?.action === MessageActionType.EDIT ? pending.target : undefined;
  const setDraft = (next: Draft) => {
    setText(next.text);
    setMentions(next.mentions);
  };

  /** The schedule time stays on purpose, so that several messages can go out at the same moment. */
  const resetFormState = () => {
    setPending(undefined);
    clear();
    setMentions([]);
    scrollToBottom(false);
  };
  const resetWithSchedule = () => {
    resetFormState();
    setScheduleAt(undefined);
  };

  const pickTime = (onPicked: (date: Date) => void) =>
    openModal(ModalName.MY_CALENDAR_PICKER, {
      minimumDate: getNow(),
      minuteInterval: MINUTE_STEP,
      customData: { groupId },
      onTimePickerChange(value: string) {
        const problem = findScheduleProblem(groupRef.current, getDate(value));
        if (problem) showError(t(problem));
        else onPicked(getDate(value));
      },
    });

  // Only the picker's callback knows the message, so closing the picker leaves nothing pending.
  const editTime = ({ message_id }: ChatMessage) => {
    setPending(undefined);
    pickTime(async date => {
      resetFormState();
      const isSaved = await editMessage({ group_id: groupId, message_id, schedule_at: formatScheduleTime(date) });
      if (!isSaved) showError(t('error_chat_time_not_saved'));
    });
  };

  // Rooms further down the stack hear these events too.
  useEmitter(isHidden ? undefined : 'REPLY_MESSAGE', ({ message }) => {
    if (message.group_id !== groupId) return;
    setPending({ action: MessageActionType.REPLY, target: message });
    onStart();
  });
  useEmitter(isHidden ? undefined : 'EDIT_MESSAGE', ({ message, type }) => {
    if (message.group_id !== groupId) return;
    if (type === MessageActionType.TIME_EDIT) return editTime(message);
    setPending({ action: MessageActionType.EDIT, target: message });
    setText(message.content.message ?? '');
    if (message.schedule_at) setScheduleAt(message.schedule_at);
    onStart();
  });

  async function send() {
    if (hasPassed(scheduleAt)) return showError(t('invalid_schedule_message'));
    const sent = toSentText(draft);
    resetFormState();
    const link = await fetchLinksData(sent.text);
    const message = MessageModel.generateTextMessage(
      groupId,
      getUid(),
      sent.text,
      link.url ? link : undefined,
      sent.mentionIds,
      scheduleAt,
      replyTo?.message_id,
    );
    await submitFromInput(message, () => {
      restore(text);
      setPending(begunSince => begunSince ?? pending);
      setMentions(typedSince => [...getStanding(draft), ...typedSince]);
    });
  }

  async function saveEdit() {
    if (!edited?.message_id) return;
    const { text: message } = toSentText(draft);
    resetWithSchedule();
    const content = { message, webContent: await fetchLinksData(message), quoteId: edited.content.quoteId };
    const isSaved = await editMessage({ group_id: groupId, message_id: edited.message_id, content });
    if (!isSaved) showError(t('error_chat_edit_not_saved').format(message));
  }

  return {
    ...draft,
    replyTo,
    isEditing: !!edited,
    scheduleAt,
    handleTextChange: (typed: string) => setDraft(editDraft(draft, typed)),
    handleMentionPress: (member: GroupMember) => setDraft(addMention(draft, member)),
    onSubmitText: () => void send(),
    onEditMessage: () => void saveEdit(),
    onScheduleChat: () => pickTime(setScheduleAt),
    turnOffSchedule: () => setScheduleAt(undefined),
    turnOffQuote: () => setPending(undefined),
    resetWithSchedule,
    /** Resets the input once an upload has ended, except for what the person has changed in the meantime. */
    async resetAfter(upload: Promise<unknown>) {
      const before = latestRef.current;
      await upload;
      if (latestRef.current.pending === before.pending) setPending(undefined);
      if (latestRef.current.text !== before.text) return;
      clear();
      setMentions([]);
    },
  };
}

export type Composer = ReturnType<typeof useComposer>;
