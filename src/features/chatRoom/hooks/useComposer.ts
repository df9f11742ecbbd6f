import { useTranslation } from '@/core/i18n/useTranslation';
import { getUid } from '@/core/storage/signInKeys';
import { useDraft } from '@/core/storage/useDraft';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { getDate, getNow } from '@/core/utils/dates';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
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

/** The new text of a message that was sent before. */
interface Edit extends Draft {
  target: ChatMessage;
}

interface Written extends Draft {
  answered?: ChatMessage;
  scheduleAt?: Date;
  /** Something has been sent with that time, which isn't chosen for what is typed after that. */
  isTimeUsed?: boolean;
  edit?: Edit;
  /** What has left the field, but isn't stored as a message yet. */
  leaving: readonly Draft[];
  /** The beginning of the text that has come back to the field. What comes back next belongs after it. */
  restored: string;
}

const MINUTE_STEP = 5;

const EMPTY_FIELD = { text: '', mentions: [], answered: undefined, restored: '' };
const NOTHING: Written = { ...EMPTY_FIELD, leaving: [] };

const asDate = (kept: Date | null | undefined) => (kept ? getDate(kept) : undefined);
const joined = (...lines: string[]) => lines.filter(Boolean).join('\n');

/** Puts a text back into the field, ahead of what was typed since. */
function putBack(now: Written, unsent: Draft): Written {
  const before = now.text.startsWith(now.restored) ? now.restored : '';
  const restored = joined(before, unsent.text);
  const text = joined(restored, now.text.slice(before.length).replace(/^\n/, ''));
  return { ...now, text, restored, mentions: [...getStanding(unsent), ...now.mentions] };
}

/** Edits that are on their way to the server. */
const savingEdits = new WeakSet<Edit>();

/**
 * What was typed into an edit goes into the draft when another message is being answered or edited, and when the page has
 * closed: nobody would know that the text in the field is an old message's.
 */
function leaveEdit({ edit, ...now }: Written): Written {
  if (!edit?.text || edit.text === edit.target.content.message) return now;
  const time = edit.target.schedule_at;
  const isTaken = time && !hasPassed(time) && (!now.scheduleAt || now.isTimeUsed);
  return { ...putBack(now, edit), ...(isTaken && { scheduleAt: time, isTimeUsed: false }) };
}

const messageDraft = {
  nothing: NOTHING,
  isWritten: ({ text, edit, leaving }: Written) => !!text || !!edit || leaving.length > 0,
  revive({ leaving, edit, scheduleAt, ...draft }: Written): Written {
    const target = edit && { ...edit.target, schedule_at: asDate(edit.target.schedule_at) ?? null };
    const kept = { ...draft, scheduleAt: asDate(scheduleAt), edit: target && { ...edit, target }, leaving: [] };
    return leaving.reduce(putBack, { ...kept, restored: '' });
  },
  reopen({ scheduleAt, isTimeUsed, ...now }: Written): Written {
    const left = isTimeUsed ? now : { ...now, scheduleAt };
    return left.edit && savingEdits.has(left.edit) ? left : leaveEdit(left);
  },
};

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
  const [written, change] = useDraft(groupId, messageDraft);
  const { answered, scheduleAt, edit } = written;
  const latestRef = useShadowValue(written);

  const draft: Draft = { text: written.text, mentions: written.mentions };
  const shown: Draft = edit ?? draft;
  // The message may be edited, recalled or hidden while the reply is being written.
  const replyTo = useMessage(groupId, answered?.message_id) ?? answered;
  const setShown = (next: Draft) =>
    change(now => (now.edit ? { ...now, edit: { ...now.edit, ...next } } : { ...now, ...next }));
  const setScheduleAt = (time: Date | undefined) => change(now => ({ ...now, scheduleAt: time, isTimeUsed: false }));

  /** If there is a text, the time was chosen for that, too. */
  const noteTimeUsed = () => change(now => ({ ...now, isTimeUsed: now.isTimeUsed || !now.text }));

  /** The schedule time stays on purpose, so that several messages can go out at the same moment. */
  const resetFormState = () => {
    change(now => ({ ...now, ...EMPTY_FIELD }));
    scrollToBottom(false);
  };
  const endEdit = () => {
    change(now => ({ ...now, edit: undefined }));
    scrollToBottom(false);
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
    change(now => ({ ...leaveEdit(now), answered: message }));
    onStart();
  });
  useEmitter(isHidden ? undefined : 'EDIT_MESSAGE', ({ message, type }) => {
    if (message.group_id !== groupId) return;
    if (type === MessageActionType.TIME_EDIT) return editTime(message);
    const begun: Edit = { target: message, text: message.content.message ?? '', mentions: [] };
    change(now => (now.edit?.target.message_id === message.message_id ? now : { ...leaveEdit(now), edit: begun }));
    onStart();
  });

  useEmitter('SCHEDULE_USED', used => used.groupId === groupId && noteTimeUsed());

  async function send() {
    if (hasPassed(scheduleAt)) return showError(t('invalid_schedule_message'));
    const sent = toSentText(draft);
    const isSamePerson = latest();
    const arrive = (now: Written) => ({ ...now, leaving: now.leaving.filter(one => one !== draft) });
    change(now => ({ ...now, leaving: [...now.leaving, draft] }));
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
      // Another time may have been chosen meanwhile, for what is typed next.
      onSaved: () => change(now => ({ ...arrive(now), isTimeUsed: now.isTimeUsed || now.scheduleAt === scheduleAt })),
      onNotSaved: () =>
        isSamePerson() && change(now => ({ ...putBack(arrive(now), draft), answered: now.answered ?? answered })),
    });
  }

  /** An edit that can't be saved stays in the field, to be tried again. */
  async function saveEdit() {
    if (!edit?.target.message_id) return;
    const { id, message_id, content: before } = edit.target;
    const { text: message } = toSentText(edit);
    savingEdits.add(edit);
    const content = { message, webContent: await fetchLinksData(message), quoteId: before.quoteId };
    const isSaved = await editMessage({ id, group_id: groupId, message_id, content });
    savingEdits.delete(edit);
    // The text of a message that has gone out meanwhile stays as a draft.
    if (!isSaved && !(await tellNotSaved(edit.target, t('error_chat_edit_not_saved').format(message)))) return;
    // Something else may have been typed meanwhile, or another message be edited.
    change(now => (now.edit !== edit ? now : isSaved ? { ...now, edit: undefined } : leaveEdit(now)));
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
    turnOffQuote: () => change(now => ({ ...now, answered: undefined })),
    resetWithSchedule() {
      resetFormState();
      setScheduleAt(undefined);
    },
    /** Ends the reply or the edit once an upload has ended, unless another has begun. What is typed stays. */
    async resetAfter(upload: Promise<unknown>) {
      const before = latestRef.current;
      noteTimeUsed();
      await upload;
      change(now => {
        if (before.edit) return now.edit === before.edit ? { ...now, edit: undefined } : now;
        return now.answered === before.answered ? { ...now, answered: undefined } : now;
      });
    },
  };
}

export type Composer = ReturnType<typeof useComposer>;
