import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getUid } from '@/core/storage/signInKeys';
import { getKeptDraft, useKeptDraft } from '@/core/storage/useKeptDraft';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { getDate, getNow } from '@/core/utils/dates';
import { showError } from '@/core/utils/feedback';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { fetchLinksData } from '@/core/utils/linkPreview';
import type { ChatMessage, GroupMember } from '@/features/chat/data/members/observePeople';
import { editMessage, hasGoneOut } from '@/features/chat/data/messages/changeMessage';
import { MessageModel } from '@/features/chat/functions/messageModel';
import { useChatGroup, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { MessageActionType } from '@/features/messages/constants/messageActionType';
import { useMessage } from '@/features/messages/hooks/useMessage';
import { submitFromInput } from '../data/submitFromInput';
import { addMention, editDraft, getStanding, toSentText, type Draft } from '../functions/draftMentions';
import { findScheduleProblem, formatScheduleTime, hasPassed } from '../functions/scheduling';
import { joined, useDraft } from './useDraft';

/** The new text of a message that was sent before. */
interface Edit extends Draft {
  target: ChatMessage;
}

interface Written extends Draft {
  answered?: ChatMessage;
  scheduleAt?: Date;
  edit?: Edit;
}

const MINUTE_STEP = 5;

const asDate = (kept: Date | null | undefined) => (kept ? getDate(kept) : undefined);

/** What was being written when the app went away. */
function getKept(groupId: string): Partial<Written> {
  const { edit, scheduleAt, ...draft } = getKeptDraft<Partial<Written>>(groupId) ?? {};
  const target = edit && { ...edit.target, schedule_at: asDate(edit.target.schedule_at) ?? null };
  return { ...draft, scheduleAt: asDate(scheduleAt), edit: target && { ...edit, target } };
}

/**
 * What the person is writing: the text with its mentions, the message it answers or changes, and when it goes out. An
 * edit covers the next message's draft, which is there again when the edit ends.
 *
 * `onStart` is called when a reply or an edit begins. None begins while the input `isHidden`.
 */
export function useComposer({ onStart, isHidden = false }: { onStart: () => void; isHidden?: boolean }) {
  const { t } = useTranslation();
  const { groupId, scrollToBottom } = useChatStatic();
  const groupRef = useShadowValue(useChatGroup().group);
  const [kept] = useState(() => getKept(groupId));
  const { text, setText, clear, restore } = useDraft(kept.text);
  const [mentions, setMentions] = useState(kept.mentions ?? []);
  const [answered, setAnswered] = useState(kept.answered);
  const [scheduleAt, setScheduleAt] = useState(kept.scheduleAt);
  const [edit, setEdit] = useState(kept.edit);
  /** What has left the field, but isn't stored as a message yet. */
  const [leaving, setLeaving] = useState<Draft[]>([]);
  const latestRef = useShadowValue({ text, answered, edit });

  const draft = { text, mentions };
  const written: Written = {
    text: joined(...leaving.map(sent => sent.text), text),
    mentions: [...leaving.flatMap(getStanding), ...mentions],
    answered,
    scheduleAt,
    edit,
  };
  useKeptDraft(groupId, written.text || edit ? written : undefined);
  const shown: Draft = edit ?? draft;
  // The message may be edited, recalled or hidden while the reply is being written.
  const replyTo = useMessage(groupId, answered?.message_id) ?? answered;
  const setShown = (next: Draft) => {
    if (edit) return setEdit({ ...edit, ...next });
    setText(next.text);
    setMentions(next.mentions);
  };

  /** The schedule time stays on purpose, so that several messages can go out at the same moment. */
  const resetFormState = () => {
    setAnswered(undefined);
    clear();
    setMentions([]);
    scrollToBottom(false);
  };
  const putBack = (unsent: Draft) => {
    restore(unsent.text);
    setMentions(typedSince => [...getStanding(unsent), ...typedSince]);
  };
  const endEdit = () => {
    setEdit(undefined);
    scrollToBottom(false);
  };
  /** Another message is being answered or edited now. What was typed into the last edit goes into the draft. */
  const leaveEdit = () => {
    const left = latestRef.current.edit;
    setEdit(undefined);
    if (!left || left.text === left.target.content.message) return;
    putBack(left);
    const time = left.target.schedule_at;
    if (time && !hasPassed(time)) setScheduleAt(time);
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

  /** An old time has been overtaken by the message itself, and a text mustn't be saved over the next message's. */
  const tellNotSaved = async (target: ChatMessage, text: string) => {
    const isOut = await hasGoneOut(target);
    showError(isOut ? t('error_chat_already_sent') : text);
    return isOut;
  };

  const editTime = (message: ChatMessage) =>
    pickTime(async date => {
      scrollToBottom(false);
      const { id, message_id } = message;
      const isSaved = await editMessage({ id, group_id: groupId, message_id, schedule_at: formatScheduleTime(date) });
      if (!isSaved) await tellNotSaved(message, t('error_chat_time_not_saved'));
    });

  // Rooms further down the stack hear these events too.
  useEmitter(isHidden ? undefined : 'REPLY_MESSAGE', ({ message }) => {
    if (message.group_id !== groupId) return;
    leaveEdit();
    setAnswered(message);
    onStart();
  });
  useEmitter(isHidden ? undefined : 'EDIT_MESSAGE', ({ message, type }) => {
    if (message.group_id !== groupId) return;
    if (type === MessageActionType.TIME_EDIT) return editTime(message);
    if (latestRef.current.edit?.target.message_id !== message.message_id) {
      leaveEdit();
      setEdit({ target: message, text: message.content.message ?? '', mentions: [] });
    }
    onStart();
  });

  async function send() {
    if (hasPassed(scheduleAt)) return showError(t('invalid_schedule_message'));
    const sent = toSentText(draft);
    const noteArrival = () => setLeaving(all => all.filter(one => one !== draft));
    setLeaving(all => [...all, draft]);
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
    await submitFromInput(message, {
      onSaved: noteArrival,
      onNotSaved() {
        noteArrival();
        putBack(draft);
        setAnswered(answeredSince => answeredSince ?? answered);
      },
    });
  }

  /** An edit that can't be saved stays in the field, to be tried again. */
  async function saveEdit() {
    if (!edit?.target.message_id) return;
    const { id, message_id, content: before } = edit.target;
    const { text: message } = toSentText(edit);
    const content = { message, webContent: await fetchLinksData(message), quoteId: before.quoteId };
    const isSaved = await editMessage({ id, group_id: groupId, message_id, content });
    // The text of a message that has gone out meanwhile stays as a draft.
    const end = isSaved ? endEdit : leaveEdit;
    if (!isSaved && !(await tellNotSaved(edit.target, t('error_chat_edit_not_saved').format(message)))) return;
    // Something else may have been typed meanwhile, or another message be edited.
    if (latestRef.current.edit === edit) end();
  }

  return {
    ...shown,
    replyTo: edit ? undefined : replyTo,
    isEditing: !!edit,
    /** An edited message keeps its time. */
    scheduleAt: edit ? (edit.target.schedule_at ?? undefined) : scheduleAt,
    handleTextChange: (typed: string) => setShown(editDraft(shown, typed)),
    handleMentionPress: (member: GroupMember) => setShown(addMention(shown, member)),
    onSubmitText: () => void send(),
    onEditMessage: () => void saveEdit(),
    endEdit,
    onScheduleChat: () => pickTime(setScheduleAt),
    turnOffSchedule: () => setScheduleAt(undefined),
    turnOffQuote: () => setAnswered(undefined),
    resetWithSchedule() {
      resetFormState();
      setScheduleAt(undefined);
    },
    /** Resets the input once an upload has ended, except for what the person has changed in the meantime. */
    async resetAfter(upload: Promise<unknown>) {
      const before = latestRef.current;
      await upload;
      const now = latestRef.current;
      if (before.edit) {
        if (now.edit === before.edit) setEdit(undefined);
        return;
      }
      if (now.answered === before.answered) setAnswered(undefined);
      if (now.text !== before.text) return;
      clear();
      setMentions([]);
    },
  };
}

export type Composer = ReturnType<typeof useComposer>;
