import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { asFailure, RequestFailure } from '@/core/network/failure';
import { getUid } from '@/core/storage/signInKeys';
import { showError, startLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { fetchLinksData } from '@/core/utils/linkPreview';
import { editMessage, fetchMessage, hasGoneOut } from '@/features/chat/data/messages/changeMessage';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { MessageModel } from '@/features/chat/functions/messageModel';
import { formOf, isEmptyNote, type NoteForm } from '../functions/noteForm';

export interface NoteTarget {
  groupId?: string;
  /** The number of the message that is edited. Without it, a new one is created. */
  editedId?: number;
  /** The id of that message's row. */
  rowId?: string;
  /** Creates one in each of these chats. */
  groupIds?: readonly string[];
  /** Called after a create. */
  callback?: () => void;
}

async function previewOf(text: string) {
  const preview = await fetchLinksData(text);
  return preview.url ? preview : undefined;
}

async function edit({ title, text, medias, files }: NoteForm, { groupId, editedId, rowId }: NoteTarget) {
  const content = { webContent: await previewOf(text), message: text, files: [...medias, ...files], title };
  return editMessage({ id: rowId, group_id: groupId, message_id: editedId, content });
}

/**
 * Resolves once each message is in its chat, which sends it, also after a restart. So the editor's text must be gone by
 * then. False if one couldn't be stored.
 */
async function create({ title, text, medias, files }: NoteForm, groupIds: readonly string[]) {
  const endLoading = startLoading();
  try {
    const webContent = await previewOf(text);
    const storings = groupIds.map(groupId => {
      const message = MessageModel.generateExtendMessage(title, groupId, getUid(), text, webContent, files, medias);
      return new Promise<boolean>(done => {
        const sending = submitMessage(message, { onSaved: () => done(true), onNotSaved: () => done(false) });
        void sending.then(() => done(true));
      });
    });
    return (await Promise.all(storings)).every(Boolean);
  } catch {
    return false;
  } finally {
    endLoading();
  }
}

/** The note as it is on the server now, by the id of its row. */
export async function fetchNote(groupId: string, rowId: string) {
  const note = await fetchMessage(groupId, rowId).catch((error: unknown) => {
    throw new RequestFailure(asFailure(error).reason, { message: i18n.t('error_extend_message_not_saved') });
  });
  return note && formOf(note);
}

function fail(text: TextKey) {
  showError(i18n.t(text));
  return false;
}

/** Resolves to whether the note is saved. */
export async function saveNote(form: NoteForm, target: NoteTarget) {
  if (isEmptyNote(form)) return fail('error_create_folder_myself_fill');
  const { groupId = '', editedId = 0, rowId = '', groupIds = [], callback } = target;
  const isWanted = latest();
  const isForSeveral = !editedId && groupIds.length > 0;
  const isSaved = await (editedId ? edit(form, target) : create(form, isForSeveral ? groupIds : [groupId]));
  if (!isWanted()) return false;
  if (!isSaved && (await hasGoneOut({ id: rowId, message_id: editedId }))) return fail('error_chat_already_sent');
  if (!isSaved) return fail(isForSeveral ? 'error_share_message_error' : 'error_extend_message_not_saved');
  if (!editedId) callback?.();
  return true;
}
