import type { MessageContent } from '@/core/network/answers/messages';
import { FileType } from '@/core/utils/files/fileType';
import { getFileKind, isImage, isVideo } from '@/core/utils/files/kinds';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { traitsOf } from '@/features/chat/functions/messageTraits';
import type { NamedUser } from '@/features/people/functions/userDisplayName';

/** A stored message, or one that is being shared. */
export interface QuotedMessage {
  group_id?: string | null;
  type?: string | null;
  creator_id?: string | null;
  creator?: NamedUser | null;
  content?: MessageContent | null;
  is_recalled?: boolean | null;
  is_hide?: boolean | null;
}

export type QuoteKind = 'extended' | 'album' | 'notice' | 'contact' | 'media' | 'document' | 'text';

/** What a peer put into `content` can have any form. */
const textOr = (value: unknown) => (typeof value === 'string' ? value : '');
const fieldsOf = (value: unknown): Record<string, unknown> => Object(value);

/** With `guessesByName`, a file without a type is judged by its name. Otherwise it doesn't count. */
export function getQuoteKind({ type, content }: QuotedMessage, { guessesByName = false } = {}): QuoteKind {
  const quote = traitsOf(type)?.quote ?? 'content';
  if (quote !== 'content') return quote;
  const file = content?.files?.[0];
  if (!file) return 'text';
  if (file.file_type) return getFileKind(file) === FileType.FILE ? 'document' : 'media';
  if (!guessesByName) return 'text';
  return isImage(file.origin_name) || isVideo(file.origin_name) ? 'media' : 'document';
}

/** The parts of a message that a quote can show. Each is empty if the message lacks it. */
export function readQuoted({ type, content }: QuotedMessage) {
  const [data, contact] = [fieldsOf(content?.data), fieldsOf(content?.contact)];
  const user = fieldsOf(contact.user);
  const file = content?.files?.[0];
  return {
    text: textOr(content?.message),
    noticeText: textOr(data.content),
    fileName: textOr(file?.origin_name),
    picture: textOr(type === MessageType.ALBUM ? fieldsOf(fieldsOf(data.images)[0]).url : file?.url),
    contactName: textOr(contact.name),
    contactAvatar: textOr(contact.avatar),
    contactUser: { id: textOr(user.id), name: textOr(user.name), avatar: textOr(user.avatar) },
  };
}
