import { formatDateMMDDYYYY, type DateInput } from '@/core/utils/dates';
import { FilterMessageType } from '../../constants/filterMessageType';
import { getChatStore } from '../store/chatStore';
import { selectMessage } from '../store/chatStoreState';

interface FilteredMessage {
  message_id?: number | null;
  group_id?: string | null;
  creator_id?: string | null;
  mentions?: readonly string[] | null;
  delivered_at?: DateInput;
  content?: { quoteId?: string | number | null } | null;
}

/** Scheduled messages first (the last scheduled on top), then the others, newest first. */
function byNumber({ message_id: a }: FilteredMessage, { message_id: b }: FilteredMessage) {
  const [first, second] = [Number(a ?? 0), Number(b ?? 0)];
  return first < 0 || second < 0 ? first - second : second - first;
}

/**
 * Filters by `day`, if given, which is formatted by `formatDateMMDDYYYY`. The member filter keeps messages that the
 * member wrote, that mention them or that reply to them.
 */
export function filterMessages<Message extends FilteredMessage>(
  messages: readonly Message[] | null | undefined,
  type: FilterMessageType,
  member?: { id: string } | null,
  day?: string | null,
): Message[] {
  const all = messages ?? [];
  const writers = new Map(all.map(({ message_id, creator_id }) => [String(message_id), creator_id]));

  const answers = ({ group_id, content }: Message, memberId: string) => {
    const quoted = content?.quoteId;
    if (!quoted) return false;
    const writer = writers.get(String(quoted)) ?? selectMessage(getChatStore(), group_id, quoted)?.creator_id;
    return writer === memberId;
  };
  const isMembers = (message: Message) =>
    !!member &&
    (message.creator_id === member.id || !!message.mentions?.includes(member.id) || answers(message, member.id));

  return all
    .filter(message => !day || formatDateMMDDYYYY(message.delivered_at) === day)
    .filter(message => type !== FilterMessageType.MEMBER || isMembers(message))
    .sort(byNumber);
}
