import { isSameDay } from '@/core/utils/dates';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { getScheduledTime } from '@/features/chat/functions/messageTexts';
import { isOwnMessage } from '@/features/messages/functions/withheld';

/** All that one row of the list renders. */
export interface MessageRow {
  message: ChatMessage;
  /**
   * The separator before the next message is part of this row. Older messages that load above then change the height of
   * no row that is already there.
   */
  next: ChatMessage | undefined;
  /** The message that this one replies to. */
  quoted: ChatMessage | null;
  /** The person had read up to here when the room opened. */
  isLastRead: boolean;
}

const quotedNumber = ({ content }: ChatMessage) => Number(content.quoteId) || undefined;

/** The numbers of quoted messages that aren't among `messages`, in ascending order. */
export function findQuotedElsewhere(messages: readonly ChatMessage[]): number[] {
  const loaded = new Set(messages.map(({ message_id }) => message_id));
  const quoted = new Set(messages.flatMap(message => quotedNumber(message) ?? []));
  return [...quoted].filter(number => !loaded.has(number)).sort((a, b) => a - b);
}

export function toRows(
  messages: readonly ChatMessage[],
  quotedElsewhere: readonly ChatMessage[],
  lastRead = Infinity,
): MessageRow[] {
  const byNumber = new Map<number | undefined, ChatMessage>();
  for (const message of [...quotedElsewhere, ...messages]) byNumber.set(message.message_id, message);
  return messages.map((message, index) => {
    const next = messages[index + 1];
    return {
      message,
      next,
      quoted: byNumber.get(quotedNumber(message)) ?? null,
      // The number itself may be that of a message which the person doesn't get.
      isLastRead: message.message_id <= lastRead && !!next && next.message_id > lastRead && !isOwnMessage(next),
    };
  });
}

/** Unchanged messages stay the same objects, so comparing by identity is enough. */
export const isSameRow = (a: MessageRow, b: MessageRow) =>
  a.message === b.message && a.next === b.next && a.quoted === b.quoted && a.isLastRead === b.isLastRead;

/** A row is recycled only into a row of the same type on the same side. */
export const getRowType = ({ message }: MessageRow) => `${message.type}_${isOwnMessage(message)}`;

type Dated = Pick<ChatMessage, 'schedule_at' | 'delivered_at'> & { is_recalled?: boolean | null };

/** The date of the chip between two neighbours; undefined if they need none. */
export function getChipDate(older: Dated, newer: Dated): Date | undefined {
  const dateOf = getScheduledTime(newer) ? getScheduledTime<Date | null> : ({ delivered_at }: Dated) => delivered_at;
  return isSameDay(dateOf(older), dateOf(newer)) ? undefined : (dateOf(newer) ?? undefined);
}
