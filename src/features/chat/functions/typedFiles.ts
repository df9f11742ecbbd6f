import { isDocument, isImage } from '@/core/utils/files';
import { FileType } from '@/core/utils/fileType';
import { MessageType } from '../constants/messageTypes';

interface FileMessage {
  type?: string | null;
  content?: { files?: readonly { url?: string | null }[] | null } | null;
}

const kindIn = (messageType: string, url: string | null | undefined) => {
  if (messageType === MessageType.MEDIA) return isImage(url) ? FileType.PHOTO : FileType.VIDEO;
  return isDocument(url) ? FileType.FILE : '';
};

/** A copy of a message with media or documents whose files say of what kind they are; any other message as it is. */
export function insertFileTypeByMessageType<Message extends FileMessage>(message: Message): Message {
  const { type, content } = message;
  if (!content?.files || (type !== MessageType.MEDIA && type !== MessageType.DOCUMENT)) return message;
  const files = content.files.map(file => ({ ...file, file_type: kindIn(type, file.url) }));
  return { ...message, content: { ...content, files } };
}
