/*
 * Builds the chat store's operations from `change`, which runs a recipe on a draft of the state,
 * and `get`, which reads the current state. Collections hold their records in `byId`, and `allIds`
 * is rebuilt from it whenever records come or go, so the two must be kept in step. The helpers at
 * the top edit a draft they are given, which lets one operation combine several of them in a
 * single update.
 */
import type { Draft } from '@reduxjs/toolkit';
import type { MemoAvatar } from '@/core/network/answers/groups';
import { getUid } from '@/core/storage/signInKeys';
import { setLinkCached } from '@/core/utils/linkPreview';
import { cloneObject } from '@/core/utils/objects';
import { isEmpty } from '@/core/utils/values';
import { MessageState, MessageType } from '../../constants/messageTypes';
import { addReaction } from '../../functions/addReaction';
import { reduceGroup } from '../../functions/reduceGroup';
import {
  emptyCollection,
  emptyCollections,
  selectAlbum,
  selectMember,
  selectMessage,
  selectUploadAlbum,
  type ChatState,
  type Collection,
  type MessageCollection,
  type StoredAlbum,
  type StoredBookmark,
  type StoredFolder,
  type StoredGroup,
  type StoredMember,
  type StoredMessage,
  type StoredPost,
  type UploadAlbum,
  type UploadAlbumFile,
} from './chatStoreState';

type State = Draft<ChatState>;
type Records = Record<string, object>;
type Id = string | number;

/** A scheduled message that has been delivered and has a new number. */
export interface ForwardedMessage {
  group_id: string;
  message_id: number;
  new_message_id: number;
  delivered_at: string;
}

/**
 * Follows the key order of objects: whole-number ids first, rising, then the others as they were
 * inserted.
 */
const listIds = (collection: Collection<unknown>) => void (collection.allIds = Object.keys(collection.byId));

/**
 * If either id is negative, the lower one comes first, otherwise the higher one: [3, -1, 8, -4]
 * becomes [-4, -1, 8, 3].
 */
const inRoomOrder = (a: number, b: number) => (a < 0 || b < 0 ? a - b : b - a);
/**
 * Object keys are strings, so they are turned back into numbers before they are compared.
 */
const listMessageIds = (messages: MessageCollection) =>
  void (messages.allIds = Object.keys(messages.byId).map(Number).sort(inRoomOrder));

/** Fields that a record lacks stay as they were stored. */
function merge(byId: Records, records: readonly object[], keyOf: (record: never) => Id) {
  for (const record of records) {
    const key = String(keyOf(record as never));
    // A key that is new works as well, since spreading undefined adds nothing. Only absent fields
    // are kept: one that is present as null or undefined overwrites the stored value.
    byId[key] = { ...byId[key], ...record };
  }
}

/**
 * Ids that aren't stored change nothing, and a missing collection is not created.
 */
function removeAll(collection: Collection<unknown> | undefined, ids: readonly Id[]) {
  if (!collection) return;
  for (const id of ids) delete collection.byId[id];
  listIds(collection);
}

type PlainCollections = 'members' | 'albums' | 'bookmarks' | 'events';

function putInto(state: State, field: PlainCollections, groupId: string, records: readonly object[], reset: boolean) {
  const { byGroupId } = state[field];
  // After a reset only the records of this call remain; without one they are merged into those
  // already there.
  if (reset || !byGroupId[groupId]) byGroupId[groupId] = emptyCollection();
  // Members are keyed by `member_id`, the other three collections by `id`.
  const keyOf = field === 'members' ? (member: StoredMember) => member.member_id : ({ id }: { id: string }) => id;
  const collection = byGroupId[groupId] as Collection<object>;
  // Copied first, so that the caller's later changes to its records don't reach the store.
  merge(collection.byId, cloneObject(records), keyOf);
  listIds(collection);
}

const isUploading = ({ type, state }: StoredMessage) =>
  type === MessageType.ALBUM && state === MessageState.STATE_SENDING;

/**
 * The cast is meant for messages that `isUploading` has accepted; both callers test that first.
 */
const albumOf = ({ content }: StoredMessage) => content?.data as { id?: string; images?: unknown[] } | undefined;

/**
 * Merges and sorts the messages, then passes their web content to the link cache, and with
 * `current` also raises the group's newest-message mark. The first two steps don't need the group
 * to be stored; the last one does.
 */
function putMessages(state: State, groupId: string, given: readonly StoredMessage[], reset = false, current = false) {
  const { byGroupId } = state.messages;
  const before = byGroupId[groupId] as MessageCollection | undefined;
  if (reset || !before) {
    // Keep the placeholders of running album uploads.
    const kept = Object.entries(before?.byId ?? {}).filter(
      ([, message]) => isUploading(message) && !isEmpty(albumOf(message)?.images),
    );
    // `allIds` is empty only until `listMessageIds` rebuilds it below.
    byGroupId[groupId] = { byId: Object.fromEntries(kept), allIds: [] };
  }
  const messages = byGroupId[groupId] as MessageCollection;
  const records = cloneObject(given);
  merge(messages.byId as Records, records, ({ message_id }: StoredMessage) => message_id);
  listMessageIds(messages);

  for (const { content } of records) {
    if (content?.webContent?.url) setLinkCached(content.webContent.url, content.webContent);
  }
  const group = state.groups.byId[groupId];
  if (!current || !group) return;
  // The message with the highest id in this call, whatever the order given: ids 3, 9, 6 yield 9.
  // An empty list yields undefined.
  const newest = records.reduce<StoredMessage | undefined>(
    (best, message) => (best && best.message_id >= message.message_id ? best : message),
    undefined,
  );
  // The mark only rises: at 9, a message numbered 9 or lower changes nothing. A missing mark
  // counts as 0, so scheduled messages with negative ids never raise it.
  if (!newest || newest.message_id <= (group.current_message_id ?? 0)) return;
  group.current_message_id = newest.message_id;
  // An empty `delivered_at` also falls back to the creation time, because of `||`.
  group.date_sort = newest.delivered_at || newest.created_at;
}

function removeMessages(state: State, groupId: string, isMeant: (message: StoredMessage) => boolean) {
  const messages = state.messages.byGroupId[groupId] as MessageCollection | undefined;
  if (!messages) return;
  // `Object.entries` makes its list before the loop starts, so deleting on the way skips no
  // message.
  for (const [id, message] of Object.entries(messages.byId)) if (isMeant(message)) delete messages.byId[id];
  listMessageIds(messages);
}

/** Stores the members separately. A personal chat takes its name and avatar from the members stored before this call. */
function putGroup(state: State, field: 'groups' | 'groupFolders', group: StoredGroup | StoredFolder) {
  // `allIds` is not updated here. Both callers run `listIds` once after their loop, and a new
  // caller must do so too.
  const collection = state[field] as Collection<object>;
  const known = state.members.byGroupId[group.id] as Collection<StoredMember> | undefined;
  collection.byId[group.id] = { ...collection.byId[group.id], ...reduceGroup(group, known?.byId) };
  // Members that come with the group replace the earlier list, so whoever is no longer in it
  // disappears. A group that comes without members keeps the stored ones.
  if (!isEmpty(group.members)) putInto(state, 'members', group.id, group.members!, true);
}

/** The chat store's operations. `change` applies a whole operation as one state update. */
export const chatStoreOperations = (change: (recipe: (state: State) => void) => void, get: () => ChatState) => {
  /** Changes one message; does nothing if it isn't stored. */
  const changeMessage = (groupId: string, messageId: Id, edit: (message: Draft<StoredMessage>) => void) =>
    change(state => {
      // Selected from the draft, so `edit` may change the message directly. Records read through
      // `get()` belong to the current state and must not be edited.
      const message = selectMessage(state as ChatState, groupId, messageId);
      if (message) edit(message as Draft<StoredMessage>);
    });

  const replaceMessage = (oldId: Id, message: StoredMessage, current = false) =>
    change(state => {
      // The old message goes first: if both ids are equal, removing it afterwards would delete the
      // new one. It also means that stored fields the new message lacks are not carried over. Ids
      // are compared as text, so 5 matches '5'. If the old id isn't stored, the message is simply
      // added. `group_id` must be set.
      removeMessages(state, message.group_id!, ({ message_id }) => String(message_id) === String(oldId));
      putMessages(state, message.group_id!, [message], false, current);
    });

  const put =
    (field: PlainCollections) =>
    (groupId: string, records: readonly object[], reset = false) =>
      change(state => putInto(state, field, groupId, records, reset));

  return {
    /** Memo icons stay. */
    reset: () => change(state => void Object.assign(state, emptyCollections())),

    createOrUpdateGroups: (groups: readonly StoredGroup[], reset = false) =>
      change(state => {
        if (reset) state.groups = emptyCollection();
        for (const group of groups) {
          putGroup(state, 'groups', group);
          // Put in without `current`, so this message doesn't raise the group's mark or change its
          // `date_sort`.
          if (!isEmpty(group.latest_message)) putMessages(state, group.id, [group.latest_message as StoredMessage]);
        }
        listIds(state.groups);
      }),

    createOrUpdateBookMarks: put('bookmarks') as (
      groupId: string,
      bookmarks: readonly StoredBookmark[],
      reset?: boolean,
    ) => void,

    /** An album that comes without its name keeps the one it had. */
    createOrUpdateAlbums: (groupId: string, albums: readonly StoredAlbum[], reset = false) =>
      change(state => {
        // `merge` would write a null name over the stored one, so the old name is filled in
        // beforehand. This has to precede `putInto`, whose reset drops the stored albums.
        const named = albums.map(album => ({
          ...album,
          name: album.name ?? selectAlbum(state as ChatState, groupId, album.id)?.name,
        }));
        putInto(state, 'albums', groupId, named, reset);
      }),

    createOrUpdateEvents: put('events') as (groupId: string, posts: readonly StoredPost[], reset?: boolean) => void,

    deleteAlbum: (groupId: string, albumId: string) =>
      change(state => removeAll(state.albums.byGroupId[groupId], [albumId])),

    deleteImagesInAlbum: (groupId: string, albumId: string, imageIds: readonly string[]) =>
      change(state => {
        const album = selectAlbum(state as ChatState, groupId, albumId) as Draft<StoredAlbum> | undefined;
        // An album stored without an image list stays without one.
        if (album?.images) album.images = album.images.filter(({ id }) => !imageIds.includes(id ?? ''));
      }),

    getAlbum: (groupId: string, albumId: string) => selectAlbum(get(), groupId, albumId),
    getBookmark: (groupId: string): Collection<StoredBookmark> | undefined => get().bookmarks.byGroupId[groupId],

    deleteBookmark: (groupId: string, bookmarkId: string) =>
      change(state => removeAll(state.bookmarks.byGroupId[groupId], [bookmarkId])),

    /** True if the upload is NOT in the store yet, despite the name. */
    hasStartUploadAlbum: (groupId: string, albumId: string, uploadId: string) =>
      !selectUploadAlbum(get(), groupId, albumId, uploadId),

    createOrUpdateUploadAlbums: (groupId: string, uploads: readonly UploadAlbum[], reset = false) =>
      change(state => {
        // The first upload names the album for all of them, so one call must hold uploads into a
        // single album. An empty list changes nothing, even with `reset`.
        const albumId = uploads[0]?.albumId;
        if (!albumId) return;
        // Uploads are kept by group and then by album, so a reset of one album leaves the group's
        // other uploads alone.
        const albums = (state.uploadAlbums.byGroupId[groupId] ??= {});
        if (reset || !albums[albumId]) albums[albumId] = emptyCollection();
        merge(albums[albumId].byId as Records, cloneObject(uploads), ({ id }: UploadAlbum) => id);
        listIds(albums[albumId]);
      }),

    /** Replaces one file of an upload. The others stay the same objects, so they aren't saved again. */
    replaceUploadFile: ({ groupId, albumId, id }: UploadAlbum, place: number, file: UploadAlbumFile) =>
      change(state => {
        const files = selectUploadAlbum(state as ChatState, groupId, albumId, id)?.files;
        // `place` is the file's index in the upload. If the upload has been removed, the file is
        // dropped.
        if (files) files[place] = cloneObject(file);
      }),

    updateUploadAlbumsState: (groupId: string, albumId: string, uploadId: string, uploadState: MessageState) =>
      change(state => {
        const upload = selectUploadAlbum(state as ChatState, groupId, albumId, uploadId);
        if (upload) upload.state = uploadState;
      }),

    updateUploadAlbumSuccess: (
      { groupId, albumId, id, messageId }: Pick<UploadAlbum, 'groupId' | 'albumId' | 'id' | 'messageId'>,
      removesMessage = false,
    ) =>
      change(state => {
        removeAll(state.uploadAlbums.byGroupId[groupId]?.[albumId], [id]);
        if (removesMessage && messageId) {
          // `messageId` may be the message's `id` or its number as text: '12' finds the message
          // whose `message_id` is 12.
          removeMessages(state, groupId, message => [message.id, String(message.message_id)].includes(messageId));
        }
      }),

    deleteUploadAlbum: (groupId: string, albumId: string) =>
      change(state => {
        const albums = state.uploadAlbums.byGroupId[groupId];
        // The album's list is emptied, and none is created where there was none.
        if (albums?.[albumId]) albums[albumId] = emptyCollection();
        // A placeholder can carry the album's id in its content or in the content's data, so both
        // are compared. Messages that are no longer sending stay.
        removeMessages(
          state,
          groupId,
          message => isUploading(message) && [message.content?.id, albumOf(message)?.id].includes(albumId),
        );
      }),

    createOrUpdateFolders: (folders: readonly StoredFolder[], reset = false) =>
      change(state => {
        if (reset) state.groupFolders = emptyCollection();
        // A folder's members go into the same `members` collection as a group's, under the
        // folder's id.
        for (const folder of folders) putGroup(state, 'groupFolders', folder);
        listIds(state.groupFolders);
      }),

    createOrUpdateMessage: (groupId: string, messages: readonly StoredMessage[], reset = false, current = false) =>
      change(state => putMessages(state, groupId, messages, reset, current)),

    // Removes the group records alone; members and messages stored under these ids stay.
    deleteGroups: (groupIds: readonly string[]) => change(state => removeAll(state.groups, groupIds)),
    deleteFolders: (folderIds: readonly string[]) => change(state => removeAll(state.groupFolders, folderIds)),

    clearGroupUnread: (groupId: string, messageId: number) =>
      change(state => {
        const group = state.groups.byId[groupId];
        // The read mark only rises: with 5 stored, 3 is ignored and 6 is taken. A missing mark
        // counts as 0.
        if (group && messageId > (group.latest_seen ?? 0)) group.latest_seen = messageId;
      }),

    deleteMessages: (groupId: string, messageIds: readonly Id[]) =>
      change(state => {
        // Both sides are compared as text, so a number and its string mean the same message.
        const meant = new Set(messageIds.map(String));
        removeMessages(state, groupId, ({ message_id }) => meant.has(String(message_id)));
      }),

    recallMessage: (groupId: string, messageId: Id) =>
      changeMessage(groupId, messageId, message => void (message.is_recalled = true)),

    getMessage: (groupId: string, messageId: Id) => selectMessage(get(), groupId, messageId),
    getMaxMessageId: (groupId: string) => {
      const ids = get().messages.byGroupId[groupId]?.allIds ?? [];
      // Every id is compared, because negative ids of scheduled messages stand first in the list.
      // Without messages the result is 0; with only -9 and -2 it is -2.
      return ids.length > 0 ? ids.reduce((greatest, id) => Math.max(greatest, id)) : 0;
    },
    getGroupMemberIds: (groupId: string): string[] => get().members.byGroupId[groupId]?.allIds ?? [],
    getGroupMember: (groupId: string, memberId: Id) => selectMember(get(), groupId, memberId),

    // `void` keeps the recipe from returning the assigned value: immer rejects a recipe that
    // changes its draft and also returns something else.
    setIconMemos: (memoIcons: MemoAvatar[]) => change(state => void (state.memoIcons = cloneObject(memoIcons))),
    getIconMemos: () => get().memoIcons,

    updateMember: put('members') as (groupId: string, members: readonly StoredMember[], reset?: boolean) => void,

    updateMessage: (message: StoredMessage, oldId: Id) => replaceMessage(oldId, message),
    updateMessageSendSuccess: (temporaryId: Id, message: StoredMessage) => replaceMessage(temporaryId, message),

    updateMessageTranslateOnDevice: (groupId: string, messageId: Id, translation: string) =>
      changeMessage(groupId, messageId, message => {
        // Spreading also works for a message that has no content yet.
        message.content = { ...message.content, messageOnDevice: translation };
      }),

    updateScheduleMessage: ({ group_id, message_id, new_message_id, delivered_at }: ForwardedMessage) => {
      // Read from the current state, outside an update, so the delivered message is built as a new
      // object.
      const message = selectMessage(get(), group_id, message_id);
      if (!message) return;
      // The scheduling fields are taken out here, so the delivered message is stored without them.
      const { schedule_at: _, pending_id: __, ...delivered } = message;
      // The `true` lets the delivered message raise the group's mark: when -1 becomes 8 and the
      // mark is 4, it moves to 8.
      replaceMessage(message_id, { ...delivered, group_id, message_id: new_message_id, delivered_at }, true);
    },

    updateMessageState: (groupId: string, messageId: Id, messageState: MessageState) =>
      changeMessage(groupId, messageId, message => void (message.state = messageState)),

    updateMessageReaction: (groupId: string, messageId: Id, reaction: string) => {
      const uid = getUid();
      // A reaction is stored under the user's id, so without one nothing changes.
      if (!uid) return;
      changeMessage(groupId, messageId, message => {
        message.reactions = addReaction(message.reactions, uid, reaction);
      });
    },

    updateGroupMemberRole: (groupId: string, memberId: Id, role: StoredMember['role']) =>
      change(state => {
        const member = selectMember(state as ChatState, groupId, memberId);
        if (member) member.role = role;
      }),

    updatePinnedMessageInGroup: (groupId: string, messageId: number | null) =>
      change(state => {
        const group = state.groups.byId[groupId];
        // Null is stored as it is and leaves the group with no pinned message.
        if (group) group.pinned_message_id = messageId;
      }),
  };
};

/**
 * Derived from the returned object, so an added operation is part of the type without being
 * declared again.
 */
export type ChatStoreOperations = ReturnType<typeof chatStoreOperations>;
