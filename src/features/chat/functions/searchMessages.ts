import { includeText } from '@/core/utils/text';
import { MessageType } from '../constants/messageTypes';
import { traitsOf } from './messageTraits';

export interface SearchedMessage {
  message_id?: number | string | null;
  type?: string | null;
  is_recalled?: boolean | null;
  content?: { message?: string | null; title?: string | null; extend_title?: unknown } | null;
}

/** What the searches look through, and what they show of a hit: a text, after its title if it is a note. */
export const getSearchedText = (content: { title?: unknown; message?: unknown } | null | undefined) =>
  [content?.title, content?.message].filter(Boolean).join(' ');

type Found<Message extends SearchedMessage> = Message['message_id'][] | Message[];

/** The messages or only their numbers, in the given order. */
const give = <Message extends SearchedMessage>(found: Message[], needsMessages: boolean): Found<Message> =>
  needsMessages ? found : found.map(({ message_id }) => message_id);

/** The search inside a room: texts and notes that contain the keyword. */
export function searchMessages<Message extends SearchedMessage>(
  messages: readonly Message[] | null | undefined,
  keyword: string | null | undefined,
  needsMessages: true,
): Message[];
export function searchMessages<Message extends SearchedMessage>(
  messages: readonly Message[] | null | undefined,
  keyword: string | null | undefined,
  needsMessages?: false,
): Message['message_id'][];
export function searchMessages<Message extends SearchedMessage>(
  messages: readonly Message[] | null | undefined,
  keyword: string | null | undefined,
  needsMessages = false,
): Found<Message> {
  if (!keyword?.trim()) return [];
  const isFound = ({ is_recalled, type, content }: Message) =>
    !is_recalled && !!traitsOf(type)?.isSearched && includeText(getSearchedText(content), keyword);
  return give((messages ?? []).filter(isFound), needsMessages);
}

/** The texts that `searchMessagesOld` searches, by message type. */
function textsOf({ type, content }: SearchedMessage): unknown[] {
  if (type === MessageType.TEXT || type === MessageType.EVENT) return [content?.message];
  return type === MessageType.EXTEND_MESSAGE ? [content?.message, content?.extend_title] : [];
}

/** Also finds notes and posts. Without a keyword, everything that has a text. */
export function searchMessagesOld<Message extends SearchedMessage>(
  messages: readonly Message[] | null | undefined,
  keyword?: string | null,
  needsMessages = false,
): Found<Message> {
  const holds = (text: unknown) => typeof text === 'string' && includeText(text, keyword);
  const found = (messages ?? []).filter(message => !message.is_recalled && textsOf(message).some(holds));
  return give(found, needsMessages);
}
