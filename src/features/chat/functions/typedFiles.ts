import { FileType } from '@/core/utils/files/fileType';
import { isDocument, isImage } from '@/core/utils/files/kinds';
import { MessageType } from '../constants/messageTypes';

interface FileMessage {
  type?: string | null;
  content?: { files?: readonly { url?: string | null }[] | null } | null;
}

const kindIn = (messageType: string, url: string | null | undefined) => {
  if (messageType === MessageType.MEDIA) return isImage(url) ? FileType.PHOTO : FileType.VIDEO;
  return isDocument(url) ? FileType.FILE : '';
};

/** A copy of a media or document message with `file_type` set on each file. Other messages are returned unchanged. */
export function insertFileTypeByMessageType<Message extends FileMessage>(message: Message): Message {
  const { type, content } = message;
  if (!content?.files || (type !== MessageType.MEDIA && type !== MessageType.DOCUMENT)) return message;
  const files = content.files.map(file => ({ ...file, file_type: kindIn(type, file.url) }));
  return { ...message, content: { ...content, files } };
}
