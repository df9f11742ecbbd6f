import type { AlbumImage, AlbumRecord } from '@/core/network/answers/albums';
import type { FolderRecord } from '@/core/network/answers/folders';
import type { GroupRecord, MemberRecord, MemoAvatar } from '@/core/network/answers/groups';
import type { BookmarkRecord, MessageRecord } from '@/core/network/answers/messages';
import type { MessageState } from '../../constants/messageTypes';

/** Records by id. `allIds` lists the keys of `byId` in order. */
export interface Collection<T> {
  byId: Record<string, T>;
  allIds: string[];
}

interface ByGroup<T> {
  byGroupId: Record<string, T>;
}

/** Records are kept as they came, so any field may be missing. */
export type StoredFolder = Partial<FolderRecord> & { id: string };
export type StoredGroup = Partial<GroupRecord> & { id: string };
export type StoredMember = Partial<MemberRecord> & { member_id: string };
export type StoredAlbum = Partial<Omit<AlbumRecord, 'name'>> & { id: string; name?: string | null };
export type StoredBookmark = Partial<BookmarkRecord> & { id: string };
export type StoredPost = { id: string; [field: string]: unknown };
export type StoredMessage = Omit<Partial<MessageRecord>, 'message_id'> & {
  message_id: number;
  state?: string | null;
  pending_id?: number | null;
};

/** Newest first, negative ids before all others. */
export interface MessageCollection {
  byId: Record<string, StoredMessage>;
  allIds: number[];
}

export type UploadAlbumFile = Partial<AlbumImage> & { [field: string]: unknown };

/** An upload of photos to an album. */
export interface UploadAlbum {
  id: string;
  groupId: string;
  albumId: string;
  /** The album's name. */
  name?: string;
  /** The picked files. Each is replaced by the server's record once it is uploaded. */
  files?: UploadAlbumFile[];
  /** The row id of the upload's placeholder message. */
  messageId?: string;
  state?: MessageState;
  /** Set once the files have been sent to the album. If it lacks none of them later, only the chat doesn't know yet. */
  isAdding?: boolean;
  created_at?: string;
}

export interface ChatState {
  groupFolders: Collection<StoredFolder>;
  groups: Collection<StoredGroup>;
  messages: ByGroup<MessageCollection>;
  /** By group id or folder id. */
  members: ByGroup<Collection<StoredMember>>;
  albums: ByGroup<Collection<StoredAlbum>>;
  /** By group, then by album. */
  uploadAlbums: ByGroup<Record<string, Collection<UploadAlbum>>>;
  bookmarks: ByGroup<Collection<StoredBookmark>>;
  events: ByGroup<Collection<StoredPost>>;
  memoIcons?: MemoAvatar[];
}

export const emptyCollection = () => ({ byId: {}, allIds: [] });

/** Leaves out the memo icons, which are kept at sign-out. */
export const emptyCollections = (): Omit<ChatState, 'memoIcons'> => ({
  groupFolders: emptyCollection(),
  groups: emptyCollection(),
  messages: { byGroupId: {} },
  members: { byGroupId: {} },
  albums: { byGroupId: {} },
  uploadAlbums: { byGroupId: {} },
  bookmarks: { byGroupId: {} },
  events: { byGroupId: {} },
});

type Id = string | number | null | undefined;
const at = <T>(records: Record<string, T> | undefined, id: Id): T | undefined => records?.[String(id)];

export const selectAllGroupById = (state: ChatState) => state.groups.byId;
export const selectGroup = (state: ChatState, groupId: Id) => at(state.groups.byId, groupId);
export const selectGroupFolder = (state: ChatState, folderId: Id) => at(state.groupFolders.byId, folderId);
export const selectMembers = (state: ChatState, groupId: Id) => at(state.members.byGroupId, groupId)?.byId;
export const selectMember = (state: ChatState, groupId: Id, memberId: Id) =>
  at(selectMembers(state, groupId), memberId);
export const selectAlbums = (state: ChatState, groupId: Id) => at(state.albums.byGroupId, groupId)?.byId;
export const selectAlbum = (state: ChatState, groupId: Id, albumId: Id) => at(selectAlbums(state, groupId), albumId);
export const selectUploadAlbums = (state: ChatState, groupId: Id, albumId: Id) =>
  at(at(state.uploadAlbums.byGroupId, groupId), albumId)?.byId;
export const selectUploadAlbum = (state: ChatState, groupId: Id, albumId: Id, uploadId: Id) =>
  at(selectUploadAlbums(state, groupId, albumId), uploadId);
export const selectMessages = (state: ChatState, groupId: Id) => at(state.messages.byGroupId, groupId)?.byId;
export const selectMessage = (state: ChatState, groupId: Id, messageId: Id) =>
  at(selectMessages(state, groupId), messageId);
