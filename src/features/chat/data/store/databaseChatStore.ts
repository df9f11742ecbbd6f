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
import { userSchema } from '@/core/storage/tables/profiles';
import { emptyOperation } from '@/core/utils/emptyOperation';
import type { MessageState } from '../../constants/messageTypes';
import { addReaction } from '../../functions/addReaction';
import { groupAnswerOrder } from '../groups/groupAnswers';
import { noteEmptied, noteLeft } from '../groups/leftChats';
import { storeGroups, storeMembers, type GroupInput, type MemberInput } from '../groups/storeGroups';
import { renewPreviews } from '../messages/previews';
import { storeTaken, type MessageInput } from '../messages/storeMessages';
import { storeCategories, storePosts, type CategoryInput, type PostInput } from '../posts/storePosts';
import { queryMessageFiltered } from '../search/queries';

type Id = string | null | undefined;
type MessageId = number | string | null | undefined;

/** Writes a batch unless it is empty. Resolves to false if the write failed; nothing is changed then. */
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

/** Changes the first member row that matches the id. */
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

/** Changes one message and its preview. Does nothing for the number 0, which all unsent messages share. */
async function updateMessageRow(
  groupId: string,
  messageId: MessageId,
  change: Parameters<typeof update<typeof messageSchema>>[2],
) {
  if (!messageId) return;
  const meant = and(eq(messageSchema.group_id, groupId), eq(messageSchema.message_id, Number(messageId)))!;
  const written = new Set<string>();
  const changeRow = update(messageSchema, meant, message => {
    change(message);
    written.add(message.id);
  });
  await database.write(changeRow, renewPreviews([groupId], written));
}

/** Narrows a delete of dependent rows: it applies only if at least one of their owners is stored. */
const whereStored = (dependants: SQL, owner: typeof groupSchema | typeof categorySchema, ids: readonly string[]) =>
  sql`${dependants} and exists (select 1 from ${owner} where ${inArray(sql`${owner}.id`, [...ids])})`;

/**
 * The member rows stay, but the person's own, under whatever name they took part, becomes inactive: a page of the chat
 * may still be open, and it offers what their role allows.
 */
function endMembership(groupIds: readonly string[]): Operation {
  const ownIds = sql`select ${userSchema.id} from ${userSchema} where ${userSchema.original_id} = ${getUid() ?? ''}`;
  const own = and(
    inArray(groupMemberSchema.group_id, [...groupIds]),
    sql`${groupMemberSchema.member_id} in (${ownIds})`,
  );
  return update(groupMemberSchema, own!, member => void (member.is_active = false));
}

function removeGroups(ids: readonly string[], messages: SQL): Promise<boolean> {
  // Reset the message mark, so that the whole history is fetched if the chat comes back.
  for (const id of ids) {
    setLastFetchMessage(id, undefined, true);
    noteEmptied(id);
    noteLeft(id);
  }
  return ifAny(ids, () => [remove(messageSchema, messages), remove(groupSchema, ids), endMembership(ids)]);
}

/** Both chat stores have the same operation names. These do nothing in this one. */
const NOT_HERE = 'Does nothing in the database store: albums, bookmarks, folders and memo icons are in getChatStore()';
const nothing = emptyOperation(NOT_HERE);

const NOT_BUILT = 'Does nothing in the database store: use its createOrUpdate operations or a query';
const notBuilt = emptyOperation(NOT_BUILT);

/**
 * Chats in the database: groups with their members, messages, posts and categories. Batch writers resolve to whether
 * the batch was stored. Observables complete at sign-out (`stopAllObservables`). To make several changes in one
 * transaction, pass `storeGroups`, `storeMessages` and the like to one `database.write`.
 */
export class ChatStoreImpl {
  /** Sets the number of the last message read, even if it is lower than the stored one. */
  clearGroupUnread = (groupId: string, messageId: number) =>
    database.write(update(groupSchema, groupId, group => void (group.latest_seen = messageId)));

  updateTotalEvent = (groupId: string, isIncrease: boolean) =>
    ifAny([groupId], ids => [
      update(groupSchema, ids, group => {
        group.total_announcements = (group.total_announcements ?? 0) + (isIncrease ? 1 : -1);
      }),
    ]);

  createOrUpdateAlbums = nothing;
  createOrUpdateBookMarks = nothing;

  createOrUpdateEvents = (posts?: readonly PostInput[] | null) => ifAny(posts, records => [storePosts(records)]);
  createOrUpdateCategories = (categories?: readonly CategoryInput[] | null) =>
    ifAny(categories, records => [storeCategories(records)]);

  /** For changes made on this device: responses in flight won't undo them. Store a server's group with `requestGroup`. */
  createOrUpdateGroups = (groups?: readonly GroupInput[] | null) =>
    ifAny(groups, records => {
      for (const { id } of records) groupAnswerOrder.noteChange(id);
      return storeGroups(records);
    });

  createOrUpdateMember = (members?: readonly MemberInput[] | null) => ifAny(members, storeMembers);

  /** Observes a post. Errors if it doesn't exist. */
  getEventById = (id: string) => database.observeRow(eventGroupSchema, id);

  getGroup = (groupId: string) => database.query(groupSchema, eq(groupSchema.id, groupId)).observe();

  getCategories = (groupId: string) => database.query(categorySchema, eq(categorySchema.group_id, groupId)).observe();

  /** A query of all groups, those with the newest messages first. */
  getGroups = () => database.query(groupSchema, sortBy(groupSchema.date_sort, 'desc'));

  createOrUpdateMessages = (messages?: readonly MessageInput[] | null) => ifAny(messages, storeTaken);

  getEvents = (groupId: string) => database.query(eventGroupSchema, eq(eventGroupSchema.group_id, groupId)).fetch();

  /** A query of one message, or of all the group's messages if no number is given. */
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

  /** Also deletes their messages. */
  deleteGroups = (groupIds: readonly string[]) => {
    const ids = [...groupIds];
    for (const id of ids) groupAnswerOrder.noteChange(id);
    return removeGroups(ids, whereStored(inArray(messageSchema.group_id, ids), groupSchema, ids));
  };

  /** By the ids of their rows. */
  deleteMemberGroup = (ids: readonly string[]) => ifAny(ids, () => [remove(groupMemberSchema, ids)]);
  deleteEvents = (ids: readonly string[]) => ifAny(ids, () => [remove(eventGroupSchema, ids)]);

  /** Also deletes their posts. */
  deleteCategories = (categoryIds: readonly string[]) => {
    const ids = [...categoryIds];
    return ifAny(ids, () => [
      remove(eventGroupSchema, whereStored(inArray(eventGroupSchema.category_id, ids), categorySchema, ids)),
      remove(categorySchema, ids),
    ]);
  };

  deleteImagesInAlbum = nothing;

  /** Deletes everything that these members have written in the group. */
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
  getBookmark = emptyOperation(NOT_HERE, () => []);

  /** Finds members by row id or by `member_id`. */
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

  getGroupMemberIds = notBuilt;
  getIconMemos = nothing;
  getMaxMessageId = emptyOperation(NOT_BUILT, () => 0);

  /** Observes the messages that contain the search text, or all messages without one. */
  getAllMessage = (filter?: { textSearch?: string }) =>
    database.query(messageSchema, queryMessageFiltered(filter)).observe();

  hasStartUploadAlbum = emptyOperation(NOT_HERE, () => false);
  updateScheduleMessage = notBuilt;

  toggleHideMessage = (groupId: string, messageId: MessageId, isHidden: boolean) =>
    updateMessageRow(groupId, messageId, message => void (message.is_hide = isHidden));

  recallMessage = (groupId: string, messageId: MessageId) =>
    updateMessageRow(groupId, messageId, message => void (message.is_recalled = true));

  reset = notBuilt;
  resetMessage = notBuilt;
  setIconMemos = nothing;

  updateGroupMemberRole = (groupId: string, memberId: string, role: string) =>
    updateMemberRow(groupId, memberId, member => void (member.role = role));

  updateMember = notBuilt;
  updateMessage = notBuilt;

  updateMemberSeenMessage = (groupId: string, memberId: string, messageId: number) =>
    updateMemberRow(groupId, memberId, member => {
      // Events can arrive out of order.
      member.latest_seen = Math.max(member.latest_seen ?? 0, messageId);
      member.latest_received = Math.max(member.latest_received ?? 0, messageId);
    });

  /** Adds the person's own reaction. */
  updateMessageReaction = async (groupId: string, messageId: MessageId, reaction: string) => {
    const uid = getUid();
    if (!uid) return;
    await updateMessageRow(groupId, messageId, message => {
      message.reactions = addReaction(message.reactions, uid, reaction);
    });
  };

  updateMessageSendSuccess = notBuilt;

  updateMessageState = (groupId: string, messageId: MessageId, state: MessageState) =>
    updateMessageRow(groupId, messageId, message => void (message.state = state));

  updatePinnedMessageInGroup = notBuilt;
  updateUploadAlbumSuccess = nothing;
  updateUploadAlbumsState = nothing;
}

export const databaseChatStore = new ChatStoreImpl();

export const getChatStore2 = () => databaseChatStore;

/** Deletes chats that the person is no longer in. Unlike `deleteGroups`, it deletes messages even if their chat isn't stored. */
export const forgetGroups = (groupIds: readonly string[]) =>
  removeGroups(groupIds, inArray(messageSchema.group_id, [...groupIds]));
