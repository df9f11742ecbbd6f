import { and, eq, sql } from 'drizzle-orm';
import type { LinkPreview, MessageContent, MessageRecord } from '@/core/network/answers/messages';
import { remove, update, upsert, type Operation } from '@/core/storage/database/operations';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { setLinkCached } from '@/core/utils/linkPreview';
import { sanitizeText } from '@/core/utils/text';
import { isFromBeforeLeaving } from '../groups/leftChats';

interface ReadFields {
  id: string;
  group_id?: string | null;
  creator_id?: string | null;
  content?: { message?: unknown; webContent?: Partial<LinkPreview> | null } | null;
  updated_at?: unknown;
  is_edited?: boolean | null;
  is_recalled?: boolean | null;
  is_hide?: boolean | null;
}

/** A message of the server, one that was just written, or a part of either. Only what it holds is changed. */
export type MessageInput = ReadFields & {
  [Field in Exclude<keyof MessageRecord | keyof MessageModel, keyof ReadFields>]?: unknown;
};

const linkOf = ({ content }: ReadFields) =>
  content?.webContent?.url ? (content.webContent as LinkPreview) : undefined;

/** The server's time of change goes up with every change. Answers and pushes overtake each other on their way. */
const isOutdated = ({ updated_at }: ReadFields, stored: MessageModel | undefined) =>
  !!stored && !!updated_at && Number(updated_at) < stored.updated_at;

function empty(record: object) {
  for (const field of Object.keys(record)) delete (record as Record<string, unknown>)[field];
}

/** Brings messages into a batch. One that is older than its row changes nothing. */
export function storeMessages(messages: readonly MessageInput[]): Operation {
  for (const message of messages) {
    const link = linkOf(message);
    if (link) setLinkCached(link.url, link);
  }
  return upsert(
    messageSchema,
    messages.map(message => ({ ...message })),
    {
      skip: ['creator_id', 'search_origin_message', 'has_link'],
      derive(draft, message, stored) {
        if (isOutdated(message, stored)) return empty(message);
        draft.creator_id = message.creator_id || draft.creator_id;
        // A record without a body says nothing of the text.
        if (stored && message.content === undefined) return;
        draft.search_origin_message = sanitizeText(String(message.content?.message ?? ''));
        draft.has_link = !!linkOf(message);
      },
    },
  );
}

/** Lists of chats quote the newest message: what was edited, hidden or taken back must not go on being read there. */
function renewPreviews(messages: readonly MessageInput[]): Operation[] {
  // Of a message that is shown again, only its times tell that it has changed.
  const isChanged = ({ is_edited, is_recalled, is_hide, changed_at, delivered_at }: MessageInput) =>
    is_edited || is_recalled || is_hide || changed_at !== delivered_at;
  const changed = new Map(messages.filter(isChanged).map(message => [message.id, message]));
  if (changed.size === 0) return [];
  const groupIds = new Set([...changed.values()].flatMap(({ group_id }) => group_id || []));
  return [
    update(groupSchema, [...groupIds], group => {
      const message = changed.get(group.latest_message.id ?? '');
      if (!message || Number(message.updated_at) < (group.latest_message.updated_at ?? 0)) return;
      group.latest_message = message as { content?: MessageContent };
    }),
  ];
}

/**
 * The rows under which this device wrote messages give way to the server's: answer, push and list may each be the first
 * to bring one. `temporary_id` is the sender's word, so only a row without a number can be meant.
 */
function removeWritten(messages: readonly { temporary_id?: unknown }[]): Operation {
  const ids = JSON.stringify(messages.flatMap(({ temporary_id }) => temporary_id || []));
  const isMeant = sql`${messageSchema.id} in (select value from json_each(${ids}))`;
  return remove(messageSchema, and(isMeant, eq(messageSchema.message_id, 0))!);
}

/** Brings messages that the server has taken into a batch, with all that shows them. */
export function storeTaken(taken: readonly MessageInput[]): Operation[] {
  const messages = taken.filter(({ group_id, updated_at }) => !isFromBeforeLeaving(group_id, updated_at as number));
  return [removeWritten(messages), storeMessages(messages), ...renewPreviews(messages)];
}
