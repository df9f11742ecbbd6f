import { and, eq, sql } from 'drizzle-orm';
import type { LinkPreview, MessageRecord } from '@/core/network/answers/messages';
import type { UserRecord } from '@/core/network/answers/profiles';
import { remove, upsert, type Operation } from '@/core/storage/database/operations';
import { onLocalDataCleared } from '@/core/storage/personal';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { userSchema } from '@/core/storage/tables/profiles';
import { forgetLinks, setLinkCached } from '@/core/utils/linkPreview';
import { sanitizeText } from '@/core/utils/text';
import { BOT_SUPPORT_ID } from '../../constants/messageTypes';
import { isEarlierVersion } from '../../functions/messageVersions';
import { getSearchedText } from '../../functions/searchMessages';
import { settleAttempts } from '../sending/attempts';
import { isDeleted } from './deletedMessages';
import { renewPreviews } from './previews';

onLocalDataCleared(forgetLinks);

interface ReadFields {
  id: string;
  group_id?: string | null;
  creator_id?: string | null;
  creator?: Partial<UserRecord> | null;
  content?: { title?: unknown; message?: unknown; webContent?: Partial<LinkPreview> | null } | null;
  updated_at?: unknown;
  is_edited?: boolean | null;
  is_recalled?: boolean | null;
  is_hide?: boolean | null;
}

/** A server's message, a local one, or part of either. Fields that it lacks stay as stored. */
export type MessageInput = ReadFields & {
  [Field in Exclude<keyof MessageRecord | keyof MessageModel, keyof ReadFields>]?: unknown;
};

const linkOf = ({ content }: ReadFields) =>
  content?.webContent?.url ? (content.webContent as LinkPreview) : undefined;

/** The database operation that stores messages. An earlier version than the stored one is ignored. */
export function storeMessages(messages: readonly MessageInput[]): Operation {
  for (const message of messages) {
    const link = linkOf(message);
    if (link) setLinkCached(link.url, link);
  }
  return upsert(messageSchema, messages, {
    skip: ['creator_id', 'search_origin_message', 'has_link'],
    isOutdated: isEarlierVersion,
    derive(draft, message, stored) {
      draft.creator_id = message.creator_id || draft.creator_id;
      // A partial record without `content` keeps the stored search text and link flag.
      if (stored && message.content === undefined) return;
      draft.search_origin_message = sanitizeText(getSearchedText(message.content));
      draft.has_link = !!linkOf(message);
    },
  });
}

/**
 * Whoever has taken another profile since is in no list of members: on a device that is new to the chat, only what they
 * wrote names them. Whoever a list of members or a profile has named stays as they are, and the support bot is nobody.
 */
function storeUnknownWriters(messages: readonly MessageInput[]): Operation {
  const users = messages.flatMap(({ creator }) =>
    creator && creator.id !== BOT_SUPPORT_ID
      ? { ...creator, original_id: creator.is_default === false ? null : creator.id }
      : [],
  );
  return upsert(userSchema, users, { isOutdated: (_, known) => !!known.profile_id });
}

/**
 * A second line of defence after `settleAttempts`: some back-ends name the temporary row that a message was sent from.
 * Any sender can choose that id, so it may only remove a row without a number.
 */
function removeWritten(messages: readonly { temporary_id?: unknown }[]): Operation {
  const ids = JSON.stringify(messages.flatMap(({ temporary_id }) => temporary_id || []));
  const isMeant = sql`${messageSchema.id} in (select value from json_each(${ids}))`;
  return remove(messageSchema, and(isMeant, eq(messageSchema.message_id, 0))!);
}

/** Stores messages from the server, removes their temporary rows and updates the chat list's previews. */
export function storeTaken(taken: readonly MessageInput[]): Operation[] {
  const messages = taken.filter(message => !isDeleted(message));
  const groupIds = new Set(messages.flatMap(({ group_id }) => group_id || []));
  const ids = new Set(messages.map(({ id }) => id));
  return [
    storeUnknownWriters(messages),
    storeMessages(messages),
    settleAttempts([...groupIds]),
    removeWritten(messages),
    renewPreviews([...groupIds], ids),
  ];
}
