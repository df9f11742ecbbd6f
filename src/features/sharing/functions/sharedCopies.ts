import type { LinkPreview, MessageContent } from '@/core/network/answers/messages';
import { getUid } from '@/core/storage/signInKeys';
import type { GroupModel } from '@/core/storage/tables/groups';
import { isBefore } from '@/core/utils/dates';
import { FileType } from '@/core/utils/files/fileType';
import { getFileKind } from '@/core/utils/files/kinds';
import { FolderTabType } from '@/features/chat/constants/folders';
import { MessageType } from '@/features/chat/constants/messageTypes';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { isGroupMySelf } from '@/features/chat/functions/groupKind';
import { MessageModel, type OutgoingMessage } from '@/features/chat/functions/messageModel';
import { traitsOf } from '@/features/chat/functions/messageTraits';
import { getAttachments } from '@/features/messages/functions/attachments';

/** A message of a chat, or one made of what another app shares. */
export type SharedMessage = Partial<ChatMessage> | OutgoingMessage;

/** A chat to send to. A friend's may not be stored, or not exist yet. */
export type ShareTarget = Partial<GroupModel> & { id: string };

export const contentOf = (message: SharedMessage | undefined) => (message?.content ?? {}) as MessageContent;

export const toggleTarget = (selection: readonly ShareTarget[], target: ShareTarget): ShareTarget[] =>
  selection.some(({ id }) => id === target.id)
    ? selection.filter(({ id }) => id !== target.id)
    : [...selection, target];

/** The chats of these tabs have a board. */
export const takesPosts = (tabId: string) =>
  tabId === FolderTabType.OPEN_CHAT || tabId === FolderTabType.CHANNEL_DEFAULT;

/** What every target gets a copy of. */
export interface Original {
  message?: SharedMessage;
  text?: string | null;
  preview?: Partial<LinkPreview> | null;
  /** The title of the note that a text becomes in a memo chat. */
  noteTitle?: string | null;
  files: NonNullable<MessageContent['files']>;
}

/** The new message for one target. Throws if there is nothing to send. */
export function copyFor(target: ShareTarget, { message, text, preview, noteTitle, files }: Original): OutgoingMessage {
  const uid = getUid();
  const content = contentOf(message);
  const copiedFiles = files.map(file => ({ ...file }));
  // A delivered message may keep the time for which it was scheduled.
  const scheduleAt = message?.schedule_at && isBefore(message.schedule_at) ? message.schedule_at : undefined;

  const type = message?.type;
  const holds = traitsOf(type)?.holds;
  switch (holds) {
    case 'note':
      return MessageModel.generateExtendMessage(
        content.title ?? '',
        target.id,
        uid,
        text,
        preview,
        [],
        [],
        copiedFiles,
      );
    case 'media':
    case 'documents':
      if (files.length === 0) throw new Error('The message has no files');
      return isGroupMySelf(target)
        ? MessageModel.generateExtendMessage('', target.id, uid, undefined, undefined, [], [], copiedFiles)
        : MessageModel.generateFileMessage(target.id, uid, [], holds === 'documents', scheduleAt, copiedFiles);
    case 'person':
      if (!content.contact) throw new Error('The message names nobody');
      return MessageModel.generateContactMessage(target.id, uid, content.contact, type!);
    case 'text':
    case 'data':
    case undefined:
      if (!text) throw new Error('The message has no text');
      return isGroupMySelf(target)
        ? MessageModel.generateExtendMessage(noteTitle ?? '', target.id, uid, text, preview)
        : MessageModel.generateTextMessage(target.id, uid, text, preview, undefined, scheduleAt);
  }
}

/** A message's files as the post editor takes them. */
export function getPostFiles(message: SharedMessage | undefined) {
  const files = getAttachments(contentOf(message));
  if (message?.type === MessageType.MEDIA) return { imageFiles: files, files: [] };
  return {
    imageFiles: files.filter(file => getFileKind(file) !== FileType.FILE),
    files: files.filter(file => getFileKind(file) === FileType.FILE),
  };
}
