import type { MessageContent } from '@/core/network/answers/messages';
import { FileType } from '@/core/utils/files/fileType';
import { getFileKind } from '@/core/utils/files/kinds';
import { extractLinks } from '@/core/utils/linkPreview';
import { isOwnMessage } from '../functions/withheld';

interface ExtendedMessage {
  creator_id?: string | null;
  creator?: { original_id?: string | null } | null;
  content?: MessageContent | null;
}

/** The parts of an extended message, for its bubble and its detail screen. */
export function useMessageExtendData(message: ExtendedMessage | null | undefined) {
  const { title, message: content, webContent } = message?.content ?? {};
  const files = message?.content?.files ?? [];
  return {
    linkData: extractLinks(content),
    files,
    mediaData: files.filter(file => getFileKind(file) !== FileType.FILE),
    fileData: files.filter(file => getFileKind(file) === FileType.FILE),
    extendTitle: title,
    title,
    content,
    webContentImg: webContent?.image,
    isOwner: isOwnMessage(message ?? {}),
  };
}
