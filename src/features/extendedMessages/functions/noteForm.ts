/*
 * Defines the values that the note editor works on. `formOf` turns a message's content into such a
 * form, and `isEmptyNote` is what `saveNote` asks before it sends anything.
 */
import type { MessageContent } from '@/core/network/answers/messages';
import { FileType } from '@/core/utils/files/fileType';
import { getFileKind } from '@/core/utils/files/kinds';
import { convertFileModelToFileSelected } from '@/core/utils/objects';
import { MessageType } from '@/features/chat/constants/messageTypes';
import type { OutgoingMessage } from '@/features/chat/functions/messageModel';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';

export const TITLE_LENGTH = 100;
export const TEXT_LENGTH = 5000;

export interface NoteForm {
  title: string;
  text: string;
  medias: FileSelectedModel[];
  /** The documents. */
  files: FileSelectedModel[];
}

/**
 * A spread of this copies the two arrays by reference, so lists in a form must be replaced and not
 * changed in place.
 */
export const EMPTY_NOTE: NoteForm = { title: '', text: '', medias: [], files: [] };

/** The message that is edited, or that a new note starts from. */
export interface SourceMessage {
  id?: string;
  message_id?: number | null;
  type?: string | null;
  content?: MessageContent | OutgoingMessage['content'] | null;
}

/**
 * A non-empty `link` wins over the message's text: the text "Hi" with a link gives just the link.
 */
export function formOf(message: SourceMessage | undefined, link?: string): NoteForm {
  const { title, message: text, files } = (message?.content ?? {}) as MessageContent;
  const isMedia = (file: NonNullable<typeof files>[number]) =>
    message?.type === MessageType.MEDIA || getFileKind(file) !== FileType.FILE;
  return {
    title: title ?? '',
    text: link || text || '',
    medias: convertFileModelToFileSelected(files?.filter(isMedia)),
    files: convertFileModelToFileSelected(files?.filter(file => !isMedia(file))),
  };
}

/**
 * Blanks count as nothing, but a single photo or document is enough for a note without words.
 */
export const isEmptyNote = ({ title, text, medias, files }: NoteForm) =>
  !title.trim() && !text.trim() && medias.length === 0 && files.length === 0;
