import { and, eq, inArray, or, sql, type SQL } from 'drizzle-orm';
import { sortBy } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { remove, update, type Operation } from '@/core/storage/database/operations';
import { setLastFetchMessage } from '@/core/storage/settings';
import { getUid } from '@/core/storage/signInKeys';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { categorySchema, eventGroupSchema } from '@/core/storage/tables/posts';
import type { DateInput } from '@/core/utils/dates';
import type { MessageState } from '../../constants/messageTypes';
import { addReaction } from '../../functions/addReaction';
import { noteEmptied, noteLeft } from '../groups/leftChats';
import { storeGroups, storeMembers, type GroupInput, type MemberInput } from '../groups/storeGroups';
import { storeTaken, type MessageInput } from '../messages/storeMessages';
import { storeCategories, storePosts, type CategoryInput, type PostInput } from '../posts/storePosts';
import { queryMessageFiltered } from '../search/queries';

type Id = string | null | undefined;
type MessageId = number | string | null | undefined;

/** Writes a batch, if there is anything to write. Answers whether it stands there; one that failed has changed nothing. */
async function ifAny<T>(records: readonly T[] | null | undefined, prepare: (records: readonly T[]) => Operation[]) {
  try {
    if (records?.length) await database.write(...prepare(records));
    return true;
  } catch (error) {
    console.warn('CheckChat: a batch was not stored', error);
    return false;
  }
}

const memberOf = (groupId: string, memberId: string) =>
  and(
    eq(groupMemberSchema.group_id, groupId),
    or(eq(groupMemberSchema.id, memberId), eq(groupMemberSchema.member_id, memberId)),
  )!;

/** Changes the first member row that the id names. */
const updateMemberRow = (
  groupId: string,
  memberId: string,
  change: Parameters<typeof update<typeof groupMemberSchema>>[2],
) =>
  database.write(
    update(
      groupMemberSchema,
      sql`id = (select id from group_members where ${memberOf(groupId, memberId)} limit 1)`,
      change,
    ),
  );

/** Changes one message. Unconfirmed messages all have the number 0, so without a number none is meant. */
async function updateMessageRow(
  groupId: string,
  messageId: MessageId,
  change: Parameters<typeof update<typeof messageSchema>>[2],
) {
  if (!messageId) return;
  const meant = and(eq(messageSchema.group_id, groupId), eq(messageSchema.message_id, Number(messageId)))!;
  await database.write(update(messageSchema, meant, change));
}

/** What hangs on other rows goes only when at least one of them was there to go. */
const whereStored = (dependants: SQL, owner: typeof groupSchema | typeof categorySchema, ids: readonly string[]) =>
  sql`${dependants} and exists (select 1 from ${owner} where ${inArray(sql`${owner}.id`, [...ids])})`;

function removeGroups(ids: readonly string[], messages: SQL): Promise<boolean> {
  // Whoever comes back to the chat must get all its messages anew.
  for (const id of ids) {
    setLastFetchMessage(id, undefined, true);
    noteEmptied(id);
  }
  return ifAny(ids, () => [remove(messageSchema, messages), remove(groupSchema, ids)]);
}

/** This store holds no such data: the calls belong to `chatStore`, and are here so that either can stand behind them. */
const nothing = (..._args: unknown[]): undefined => undefined;

/**
 * Chats in the database: groups with their members, messages, posts and categories. Writers tell by true or false
 * whether all of a batch was stored. Observations end when observing is stopped for the whole app, as at sign-out.
 * Where several changes belong together, put `storeGroups`, `storeMessages` and the like into one `database.write`.
 */
export class ChatStoreImpl {
  /** The number of the last message that the person has read there, also when it is lower than before. */
  clearGroupUnread = (groupId: string, messageId: number) =>
    database.write(update(groupSchema, groupId, group => void (group.latest_seen = messageId)));

  updateTotalEvent = (groupId: string, isIncrease: boolean) =>
    database.write(
      update(groupSchema, groupId, group => {
        group.total_announcements = (group.total_announcements ?? 0) + (isIncrease ? 1 : -1);
      }),
    );

  createOrUpdateAlbums = nothing;
  createOrUpdateBookMarks = nothing;

  createOrUpdateEvents = (posts?: readonly PostInput[] | null) => ifAny(posts, records => [storePosts(records)]);
  createOrUpdateCategories = (categories?: readonly CategoryInput[] | null) =>
    ifAny(categories, records => [storeCategories(records)]);
  createOrUpdateGroups = (groups?: readonly GroupInput[] | null) => ifAny(groups, records => storeGroups(records));
  createOrUpdateMember = (members?: readonly MemberInput[] | null) => ifAny(members, storeMembers);

  /** The post, now and after every change. Fails when there is none. */
  getEventById = (id: string) => database.observeRow(eventGroupSchema, id);

  getGroup = (groupId: string) => database.query(groupSchema, eq(groupSchema.id, groupId)).observe();

  getCategories = (groupId: string) => database.query(categorySchema, eq(categorySchema.group_id, groupId)).observe();

  /** To be fetched or observed: all groups, those with the newest messages first. */
  getGroups = () => database.query(groupSchema, sortBy(groupSchema.date_sort, 'desc'));

  createOrUpdateMessages = (messages?: readonly MessageInput[] | null) => ifAny(messages, storeTaken);

  getEvents = (groupId: string) => database.query(eventGroupSchema, eq(eventGroupSchema.group_id, groupId)).fetch();

  /** To be fetched or observed: one message, or without its number the whole group's. */
  getMessage = (groupId: string, messageId?: MessageId) =>
    database.query(
      messageSchema,
      eq(messageSchema.group_id, groupId),
      messageId ? eq(messageSchema.message_id, Number(messageId)) : null,
    );

  /** By the row's own id. Fails when there is none. */
  getMessageById = async (id: Id) => (id ? database.find(messageSchema, id) : undefined);

  createOrUpdateUploadAlbums = nothing;
  deleteAlbum = nothing;
  deleteBookmark = nothing;
  deleteFolders = nothing;

  /** With all their messages. */
  deleteGroups = (groupIds: readonly string[]) => {
    const ids = [...groupIds];
    return removeGroups(ids, whereStored(inArray(messageSchema.group_id, ids), groupSchema, ids));
  };

  /** By the ids of their rows. */
  deleteMemberGroup = (ids: readonly string[]) => ifAny(ids, () => [remove(groupMemberSchema, ids)]);
  deleteEvents = (ids: readonly string[]) => ifAny(ids, () => [remove(eventGroupSchema, ids)]);

  /** With all their posts. */
  deleteCategories = (categoryIds: readonly string[]) => {
    const ids = [...categoryIds];
    return ifAny(ids, () => [
      remove(eventGroupSchema, whereStored(inArray(eventGroupSchema.category_id, ids), categorySchema, ids)),
      remove(categorySchema, ids),
    ]);
  };

  deleteImagesInAlbum = nothing;

  /** All that these members have written in the group. */
  deleteMessages = (groupId: string, memberIds: readonly string[]) =>
    ifAny(memberIds, ids => [
      remove(messageSchema, and(eq(messageSchema.group_id, groupId), inArray(messageSchema.creator_id, [...ids]))!),
    ]);

  /** By the row's own id. */
  deleteMessage = async (id: Id) => {
    if (id) await database.write(remove(messageSchema, id));
  };

  deleteUploadAlbum = nothing;
  getAlbum = nothing;
  getBookmark = (..._args: unknown[]): never[] => [];

  /** Members are found by the id of their row or by the id under which the chat knows them. */
  getGroupMember = (groupId: string, memberId: string) =>
    database.query(groupMemberSchema, memberOf(groupId, memberId)).fetch();

  getGroupMemberByIds = (groupId: string, memberIds: readonly string[]) =>
    database
      .query(
        groupMemberSchema,
        eq(groupMemberSchema.group_id, groupId),
        inArray(groupMemberSchema.member_id, [...memberIds]),
      )
      .fetch();

  getGroupMemberIds = nothing;
  getIconMemos = nothing;
  getMaxMessageId = (..._args: unknown[]) => 0;

  /** Every message whose text holds the search text, or every message. */
  getAllMessage = (filter?: { textSearch?: string }) =>
    database.query(messageSchema, queryMessageFiltered(filter)).observe();

  hasStartUploadAlbum = (..._args: unknown[]) => false;
  updateScheduleMessage = nothing;

  toggleHideMessage = (groupId: string, messageId: MessageId, isHidden: boolean) =>
    updateMessageRow(groupId, messageId, message => void (message.is_hide = isHidden));

  recallMessage = (groupId: string, messageId: MessageId) =>
    updateMessageRow(groupId, messageId, message => void (message.is_recalled = true));

  reset = nothing;
  resetMessage = nothing;
  setIconMemos = nothing;

  updateGroupMemberRole = (groupId: string, memberId: string, role: string) =>
    updateMemberRow(groupId, memberId, member => void (member.role = role));

  updateMember = nothing;
  updateMessage = nothing;

  updateMemberSeenMessage = (groupId: string, memberId: string, messageId: number) =>
    updateMemberRow(groupId, memberId, member => {
      member.latest_seen = messageId;
      member.latest_received = messageId;
    });

  /** Adds the person's own reaction. */
  updateMessageReaction = async (groupId: string, messageId: MessageId, reaction: string) => {
    const uid = getUid();
    if (!uid) return;
    await updateMessageRow(groupId, messageId, message => {
      message.reactions = addReaction(message.reactions, uid, reaction);
    });
  };

  updateMessageSendSuccess = nothing;

  updateMessageState = (groupId: string, messageId: MessageId, state: MessageState) =>
    updateMessageRow(groupId, messageId, message => void (message.state = state));

  updatePinnedMessageInGroup = nothing;
  updateUploadAlbumSuccess = nothing;
  updateUploadAlbumsState = nothing;
}

export const databaseChatStore = new ChatStoreImpl();

export const getChatStore2 = () => databaseChatStore;

/** At that time the person was out of these chats. A line of one can be here that never came here itself, and goes, too. */
export function forgetGroups(groupIds: readonly string[], at: DateInput): Promise<boolean> {
  for (const id of groupIds) noteLeft(id, at);
  return removeGroups(groupIds, inArray(messageSchema.group_id, [...groupIds]));
}
