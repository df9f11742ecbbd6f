/*
 * Binds the chat back-end's paths to typed calls. A line in the class takes a path from `ChatPath`
 * and usually names a request type and an answer shape: the caller's object goes out as the body,
 * and the answer passes through the shape on its way back. Answers about a chat's members take a
 * detour through `ofMembers`, which adds the chat's id from the request before they are decoded.
 * The class adds no state of its own to `Service`, so no call here depends on an earlier one
 * having filled a field.
 */
import type { FetchMark } from '@/core/storage/settings';
import type { MessageModel } from '@/core/storage/tables/messages';
import { isPlainRecord } from '@/core/utils/values';
import { AlbumAnswer, AlbumImagesAnswer, AlbumListAnswer, NewAlbumMediaAnswer } from '../answers/albums';
import { FolderListAnswer, FolderRecord } from '../answers/folders';
import {
  GroupListAnswer,
  MuteAnswer,
  OpenChatsAnswer,
  IsolatedMembersAnswer,
  MemberAnswer,
  MembersAnswer,
  MemoAvatarsAnswer,
  GroupRecord,
  withMembershipIds,
  type GroupSettings,
  type OpenChatInfo,
} from '../answers/groups';
import { BookmarkListAnswer, BookmarkRecord, MessageListAnswer, MessageRecord } from '../answers/messages';
import { CategoryListAnswer, CategoryRecord, PostAnswer, PostListAnswer } from '../answers/posts';
import { ShoppingMallSetting } from '../answers/shoppingMall';
import {
  MembersOverviewAnswer,
  MembersUnvotedAnswer,
  MembersVotedAnswer,
  VoteAnswer,
  VoteListAnswer,
} from '../answers/votes';
import { notEmpty, orNull, undecoded, unread } from '../shapes';
import type { UploadFile } from '../upload/vocabulary';
import type {
  AddOptionRequest,
  CategoryFields,
  CommentKey,
  CreateCommentRequest,
  CreateVoteRequest,
  PinPostRequest,
  PostRequest,
  UpdateCommentRequest,
  UpdateVoteRequest,
  VotingRequest,
} from './postRequests';
import { line, Service } from './Service';
import type { ShoppingMallChange } from './shoppingMallRequests';

/**
 * A key is only a handle for the code below. The string is what goes to the server, and the two
 * can differ in wording: `UPDATE_GROUP_SHOPPING_MALL` posts to `group/create-shopping-mall`, and
 * `GROUP_MEMBER_ISOLATE` reads the isolated members while `UPDATE_ISOLATED_MEMBER` changes one.
 * `as const` keeps each value as its literal type and makes the properties read-only for the
 * compiler.
 */
export const ChatPath = {
  CREATE_GROUP_REQUEST: 'group/create',
  GROUP_LIST: 'group/list',
  FETCH_GROUP_DETAIL: 'group/detail',
  FETCH_GROUP_PUBLIC_DETAIL: 'group/detail-public',
  GROUP_VERERIZI_DETAIL: 'group/detail-calendar',
  UPDATE_GROUP: 'group/update',
  GROUP_DELETE: 'group/delete',
  GROUP_FINISH: 'group/finish',
  GROUP_REOPEN: 'group/reopen',
  UPDATE_GROUP_SHOPPING_MALL: 'group/create-shopping-mall',
  FETCH_GROUP_SHOPPING_MALL: 'group/get-shopping-mall',
  GROUP_MEMO_AVATARS: 'group/memo-avatars',
  MY_OPEN_CHAT_ROOM: 'group/my-open-chat-groups',
  POPULAR_OPEN_CHAT: 'group/popular-open-chat',
  FETCH_GROUPS_ON_MAP: 'group/group-on-map',
  GROUP_MEMBER_ADD: 'member/add',
  GROUP_MEMBER_REMOVE: 'member/remove',
  GROUP_MEMBER_LEAVE: 'member/leave',
  GROUP_MEMBER_PROMOTE: 'member/promote',
  GROUP_MEMBER_DEMOTE: 'member/demote',
  GROUP_MEMBER_MUTE: 'member/update-mute-setting',
  GROUP_MEMBER_PIN: 'member/update-group-pin',
  GROUP_MEMBER_UPDATE_TRANSLATE_SETTING: 'member/update-translate-setting',
  UPDATE_MEMBER_PROFILE: 'member/update-profile',
  GROUP_MEMBER_ISOLATE: 'member/isolated-members',
  UPDATE_ISOLATED_MEMBER: 'member/isolate',
  GROUP_MEMBER_LOCK: 'member/lock',
  JOIN_OPEN_CHAT: 'member/join-open-chat',
  MESSAGE_LIST: 'message/list',
  MESSAGE_SEND: 'message/send',
  SCHEDULE_SEND_NOW: 'message/send-schedule-now',
  MESSAGE_SEEN: 'message/seen',
  MESSAGE_RECEIVED: 'message/received',
  UPDATE_MESSAGE: 'message/update',
  REACT_MESSAGE: 'message/react',
  MESSAGE_DELETE: 'message/delete',
  PIN_MESSAGE: 'message/pin',
  UNPIN_MESSAGE: 'message/unpin',
  RECALL_MESSAGE: 'message/recall',
  TOGGLE_HIDE_MESSAGE: 'message/toggle-hide',
  CREATE_BOOK_MARK: 'bookmark/create',
  BOOK_MARK_LIST: 'bookmark/list',
  UPDATE_BOOK_MARK: 'bookmark/update',
  DELETE_BOOK_MARK: 'bookmark/delete',
  CREATE_ALBUM_REQUEST: 'album/create',
  UPDATE_ALBUM_REQUEST: 'album/update',
  DELETE_ALBUM: 'album/delete',
  DOWNLOAD_ALBUM: 'album/download-album',
  ADD_IMAGES_TO_ALBUM: 'album/add-images',
  GET_IMAGES_ALBUM: 'album/get-images',
  GET_ALBUMS: 'album/get-all-album',
  DELETE_IMAGES_ALBUM: 'album/delete-images',
  CHECK_DUPLICATE_PHOTOS: 'album/check-duplicate-photos',
  FOLDER_LIST: 'group-folder/list',
  FETCH_FOLDER_DETAIL: 'group-folder/detail',
  GROUP_FOLDER_BASIC_DETAIL: 'group-folder/basic-detail',
  CREATE_FOLDER_REQUEST: 'group-folder/create',
  UPDATE_FOLDER: 'group-folder/update',
  UPDATE_PIN_FOLDER: 'group-folder/update-pin',
  LEAVE_FOLDER: 'group-folder/leave',
  FOLDER_DELETE: 'group-folder/delete',
  EVENT_CREATE: 'event/create',
  EVENT_UPDATE: 'event/update',
  EVENT_DELETE: 'event/delete',
  FETCH_EVENT_LIST: 'event/list',
  FETCH_EVENT_DETAIL: 'event/detail',
  LIKE_EVENT: 'event/like',
  UN_LIKE_EVENT: 'event/unlike',
  SEEN_EVENT: 'event/seen',
  COMMENT_EVENT: 'event/create-comment',
  UPDATE_COMMENT_EVENT: 'event/update-comment',
  DELETE_COMMENT_EVENT: 'event/delete-comment',
  FETCH_CATEGORIES: 'event/category/list',
  FETCH_CATEGORY_DETAIL: 'event/category/detail',
  CREATE_CATEGORY: 'event/category/create',
  UPDATE_CATEGORY: 'event/category/update',
  DELETE_CATEGORY: 'event/category/delete',
  VOTE_CREATE: 'poll/create',
  VOTE_UPDATE: 'poll/update',
  VOTE_DELETE: 'poll/delete',
  FETCH_VOTE_LIST: 'poll/list',
  FETCH_VOTE_DETAIL: 'poll/detail',
  UPDATE_STATUS_VOTE: 'poll/update-status',
  VOTING: 'poll/vote',
  ADD_VOTE_OPTION: 'poll/option/add',
  REMOVE_VOTE_OPTION: 'poll/option/delete',
  FETCH_MEMBERS_OVERVIEW: 'poll/activity/members-overview',
  FETCH_MEMBERS_VOTED: 'poll/activity/members-vote',
  FETCH_MEMBERS_UNVOTED: 'poll/activity/members-not-vote',
  GROUP_REPORT: 'report/create',
  GROUP_INFO: 'group/info',
  GROUP_UPLOAD: 'group/upload',
  MEMO_AVATAR_LIST: 'group/memo-avatar-list',
  GROUP_TO_COMPANY: 'group/convert/company',
  GROUP_PINNED_UPDATE: 'group/pinned/update',
  GROUP_PINNED_LIST: 'group/pinned/list',
  UPDATE_NICKNAME: 'friend/update',
} as const;

type InGroup = { group_id: string };
type InAlbum = { album_id: string };
/** Without `updated_at`, everything is fetched. */
type Since = { updated_at?: FetchMark | null };
type Members = InGroup & { members: readonly string[] };
/**
 * `message_id` is a number, so a message can be named in these requests only once it has a numeric
 * id.
 */
type OneMessage = InGroup & { message_id: number };
type Files = readonly UploadFile[];
type TranslateRequest = InGroup & Pick<GroupSettings, 'translate_setting'>;

/** A message is posted whole: as it was just built, or as its row holds it. */
type OutgoingMessage = { [Field in keyof (MessageRecord & MessageModel)]?: unknown };

export type LockRequest = InGroup & { is_lock: boolean; pin_code?: string };

/**
 * One request covers a whole tab, so there is no `group_id` at the top. To unpin g2 and keep g1,
 * `pins` holds g1 with its position and g2 with -1.
 */
export interface PinRequest {
  /** Every pinned chat of the list. The position -1 unpins. */
  pins: readonly { group_id: string; position: number }[];
  /** The tab that shows the list. */
  channel_id: string;
}

/**
 * Shared by creating and updating, where the update adds the folder's `group_id`. Because `name`,
 * `suggestions` and `settings` are required, even a plain rename has to send the current
 * suggestions and settings along with the new name.
 */
export interface FolderRequest {
  name: string;
  avatar?: string;
  /** The consultants' user ids. Left out, they stay as they are. */
  members?: readonly string[];
  suggestions: readonly string[];
  settings: GroupSettings;
}

/**
 * `latitude` and `longitude` are optional one by one, so the compiler accepts one without the
 * other; a search without a position leaves out both. The union in `countries` lets the number -1
 * stand beside string codes, as in [-1, 'KR'].
 */
interface OpenChatQuery {
  keyword: string;
  topic?: string;
  /** Country codes. The list may begin with -1, which stands for all countries. */
  countries?: readonly (string | number)[];
  page_number: number;
  page_count: number;
  latitude?: number;
  longitude?: number;
}

export interface NewGroup {
  cover?: string;
  group_type: string;
  parent_id?: string;
  name?: string;
  avatar?: string;
  members?: readonly string[];
  info?: OpenChatInfo;
  settings?: GroupSettings;
}

export type ReportRequest = { report_id: string; report_type: string; reason: string; content?: string };

/** Fields that are left out stay as they are, also inside `settings` and `info`. */
export interface GroupUpdate extends InGroup {
  name?: string;
  avatar?: string;
  cover?: string;
  settings?: GroupSettings;
  info?: OpenChatInfo;
  group_type?: string;
  members?: readonly string[];
}

/** `user_id` is the member's id in the group. */
export type IsolationRequest = InGroup & { user_id: string; is_isolated: boolean };

/**
 * The calls are instance fields, not prototype methods. Their initializers use `this.post` and
 * `this.call`, which works because the `Service` part is constructed first. `Object.keys`
 * therefore lists them, which is how the services' test finds method names, while the helper
 * `ofMembers` stays out of that list as a prototype method.
 */
export class ChatApiImpl extends Service {
  /** The members in the answer belong to the chat that the request names. */
  private ofMembers<Request extends InGroup>(path: string) {
    // The arrow function keeps `this` bound to the service when the call runs later. The request
    // is needed twice: as the body and, once the answer is in, for its `group_id`.
    return line<Request>(async (request: Request) => {
      const answer = await this.apis.post(path, request);
      // The id has to be added before the `answers` step decodes the members. For a request with
      // `group_id` 'g1', a record goes to `withMembershipIds` together with 'g1'. An answer that
      // is no plain record, such as null, is passed on unchanged, so the decoder decides what to
      // do with it.
      return isPlainRecord(answer) ? withMembershipIds(answer, request.group_id) : answer;
    });
  }

  // --- Groups ---

  createGroup = this.post<NewGroup>(ChatPath.CREATE_GROUP_REQUEST).answers(GroupRecord);
  fetchGroups = this.post<Since>(ChatPath.GROUP_LIST).answers(GroupListAnswer);
  /**
   * This call and the two after it take the same request and decode to the same `GroupRecord`;
   * they differ only in the path.
   */
  fetchGroupDetail = this.post<InGroup>(ChatPath.FETCH_GROUP_DETAIL).answers(GroupRecord);
  fetchGroupPublicDetail = this.post<InGroup>(ChatPath.FETCH_GROUP_PUBLIC_DETAIL).answers(GroupRecord);
  fetchGroupVereriziDetail = this.post<InGroup>(ChatPath.GROUP_VERERIZI_DETAIL).answers(GroupRecord);
  updateGroup = this.post<GroupUpdate>(ChatPath.UPDATE_GROUP).answers(GroupRecord);
  /**
   * Deleting, finishing and reopening don't decode a group from the answer. Code that needs the
   * group's new state has to get it in another way, for example with `fetchGroupDetail`.
   */
  deleteGroup = this.post<InGroup>(ChatPath.GROUP_DELETE).answers(unread);
  finishGroup = this.post<InGroup>(ChatPath.GROUP_FINISH).answers(unread);
  reopenGroup = this.post<InGroup>(ChatPath.GROUP_REOPEN).answers(unread);
  updateGroupShoppingMall = this.post<InGroup & ShoppingMallChange>(ChatPath.UPDATE_GROUP_SHOPPING_MALL).answers(
    ShoppingMallSetting,
  );
  fetchGroupShoppingMallSetting = this.post<InGroup>(ChatPath.FETCH_GROUP_SHOPPING_MALL).answers(ShoppingMallSetting);
  fetchMemoAvatarList = this.call(ChatPath.GROUP_MEMO_AVATARS).answers(MemoAvatarsAnswer);
  fetchListOpenChatRoom = this.call(ChatPath.MY_OPEN_CHAT_ROOM).answers(OpenChatsAnswer);
  fetchPopularOpenChat = this.post<OpenChatQuery>(ChatPath.POPULAR_OPEN_CHAT).answers(OpenChatsAnswer);
  fetchGroupsOnMap = this.post<{ latitude: number; longitude: number; radius: number }>(
    ChatPath.FETCH_GROUPS_ON_MAP,
  ).answers(OpenChatsAnswer);

  // --- Members ---

  addMember = this.ofMembers<Members>(ChatPath.GROUP_MEMBER_ADD).answers(MembersAnswer);
  /**
   * Plain `post` is enough from here to `updateTranslateSetting`, since none of these answers is
   * decoded as members that would need the chat's id.
   */
  removeMember = this.post<Members>(ChatPath.GROUP_MEMBER_REMOVE).answers(unread);
  leaveMember = this.post<InGroup>(ChatPath.GROUP_MEMBER_LEAVE).answers(unread);
  promoteMember = this.post<Members>(ChatPath.GROUP_MEMBER_PROMOTE).answers(unread);
  demoteMember = this.post<Members>(ChatPath.GROUP_MEMBER_DEMOTE).answers(unread);
  muteGroupChat = this.post<InGroup & { mute: string }>(ChatPath.GROUP_MEMBER_MUTE).answers(MuteAnswer);
  pinGroupChat = this.post<PinRequest>(ChatPath.GROUP_MEMBER_PIN).answers(unread);
  updateTranslateSetting = this.post<TranslateRequest>(ChatPath.GROUP_MEMBER_UPDATE_TRANSLATE_SETTING).answers(unread);
  /**
   * The answer is one member rather than a list, but it goes through `ofMembers` all the same to
   * get the chat's id.
   */
  updateMemberProfile = this.ofMembers<InGroup & { profile_id: string }>(ChatPath.UPDATE_MEMBER_PROFILE).answers(
    MemberAnswer,
  );
  fetchIsolatedMember = this.ofMembers<InGroup>(ChatPath.GROUP_MEMBER_ISOLATE).answers(IsolatedMembersAnswer);
  updateIsolatedMember = this.ofMembers<IsolationRequest>(ChatPath.UPDATE_ISOLATED_MEMBER).answers(MemberAnswer);
  updateLockGroup = this.post<LockRequest>(ChatPath.GROUP_MEMBER_LOCK).answers(unread);
  joinOpenChat = this.post<InGroup & { profile_id?: string; password?: string }>(ChatPath.JOIN_OPEN_CHAT).answers(
    GroupRecord,
  );

  // --- Messages ---

  fetchMessages = this.post<InGroup & Since>(ChatPath.MESSAGE_LIST).answers(MessageListAnswer);
  /**
   * The fields of `OutgoingMessage` are all optional and `unknown`: a misspelled name in an object
   * literal is caught, but a missing field or a value of the wrong type isn't. The answer is
   * decoded as a `MessageRecord`, which gives the caller the server's form of the message.
   */
  sendMessage = this.post<OutgoingMessage>(ChatPath.MESSAGE_SEND).answers(MessageRecord);
  sendScheduleNow = this.post<OneMessage>(ChatPath.SCHEDULE_SEND_NOW).answers(unread);
  sendSeenMessage = this.post<OneMessage>(ChatPath.MESSAGE_SEEN).answers(unread);
  sendReceivedMessage = this.post<OneMessage>(ChatPath.MESSAGE_RECEIVED).answers(unread);
  editMessage = this.post<OutgoingMessage>(ChatPath.UPDATE_MESSAGE).answers(MessageRecord);
  reactMessage = this.post<OneMessage & { reaction_type: string }>(ChatPath.REACT_MESSAGE).answers(unread);
  /**
   * No request type or answer shape is named for this call or for `pinMessage`, so these two lines
   * tell nothing about the body or the result.
   */
  deleteMessage = this.post(ChatPath.MESSAGE_DELETE);
  pinMessage = this.post(ChatPath.PIN_MESSAGE);
  unpinMessage = this.post<OneMessage>(ChatPath.UNPIN_MESSAGE).answers(unread);
  recallMessage = this.post<OneMessage>(ChatPath.RECALL_MESSAGE).answers(unread);
  toggleHideMessage = this.post<OneMessage & { is_hide: boolean }>(ChatPath.TOGGLE_HIDE_MESSAGE).answers(unread);

  // --- Bookmarks ---

  createBookMark = this.post<OneMessage>(ChatPath.CREATE_BOOK_MARK).answers(BookmarkRecord);
  /**
   * The list is wrapped in `orNull`, so a caller has to be ready for null as well as for an empty
   * list. `updateBookMark` does the same for its single record.
   */
  fetchBookMark = this.post<InGroup>(ChatPath.BOOK_MARK_LIST).answers(orNull(BookmarkListAnswer));
  updateBookMark = this.post<InGroup & { bookmark_id: string; name: string }>(ChatPath.UPDATE_BOOK_MARK).answers(
    orNull(BookmarkRecord),
  );
  /**
   * The key is `id` here, while `updateBookMark` sends `bookmark_id` together with the `group_id`.
   * These names are part of the request, so making them alike would change what the server gets.
   */
  deleteBookMark = this.post<{ id: string }>(ChatPath.DELETE_BOOK_MARK).answers(undecoded);

  // --- Group albums ---

  createAlbum = this.post<InGroup & { name: string }>(ChatPath.CREATE_ALBUM_REQUEST).answers(AlbumAnswer);
  updateAlbum = this.post<InAlbum & { name: string }>(ChatPath.UPDATE_ALBUM_REQUEST).answers(AlbumAnswer);
  deleteAlbum = this.post<InAlbum>(ChatPath.DELETE_ALBUM).answers(unread);
  downloadAlbum = this.post(ChatPath.DOWNLOAD_ALBUM);
  /**
   * Takes upload records and answers with the album, as creating and renaming do.
   * `deleteImagesInAlbum` takes image ids instead and decodes no album, so after it the caller has
   * to bring its own copy up to date.
   */
  addImagesToAlbum = this.post<InAlbum & { images: Files }>(ChatPath.ADD_IMAGES_TO_ALBUM).answers(AlbumAnswer);
  getImagesFromAlbum = this.post<InAlbum>(ChatPath.GET_IMAGES_ALBUM).answers(AlbumImagesAnswer);
  getAlbums = this.post<InGroup>(ChatPath.GET_ALBUMS).answers(AlbumListAnswer);
  deleteImagesInAlbum = this.post<InAlbum & { image_ids: string[] }>(ChatPath.DELETE_IMAGES_ALBUM).answers(unread);
  checkDuplicatePhotos = this.post<InAlbum & { medias: Files }>(ChatPath.CHECK_DUPLICATE_PHOTOS).answers(
    NewAlbumMediaAnswer,
  );

  // --- Group folders ---

  fetchGroupFolders = this.call(ChatPath.FOLDER_LIST).answers(FolderListAnswer);
  /**
   * A folder is addressed by a `group_id`, just as a chat is: the detail, update, leave and delete
   * requests have no separate folder id.
   */
  fetchGroupFolderDetail = this.post<InGroup>(ChatPath.FETCH_FOLDER_DETAIL).answers(FolderRecord);
  fetchGroupFolderBasicDetail = this.post(ChatPath.GROUP_FOLDER_BASIC_DETAIL);
  createGroupFolder = this.post<FolderRequest>(ChatPath.CREATE_FOLDER_REQUEST).answers(FolderRecord);
  updateGroupFolder = this.post<InGroup & FolderRequest>(ChatPath.UPDATE_FOLDER).answers(FolderRecord);
  updatePinGroupFolder = this.post<{ folders: readonly string[] }>(ChatPath.UPDATE_PIN_FOLDER).answers(unread);
  leaveGroupFolder = this.post<InGroup & { assignee?: string }>(ChatPath.LEAVE_FOLDER).answers(unread);
  deleteGroupFolder = this.post<InGroup>(ChatPath.FOLDER_DELETE).answers(unread);

  // --- Group posts (the path segment is "event") and their categories ---

  createEvent = this.post<PostRequest>(ChatPath.EVENT_CREATE).answers(PostAnswer);
  /**
   * `Partial` also loosens the fields that `PostRequest` and `PinPostRequest` require, so one call
   * serves a full edit and a mere pin change. In return, the compiler doesn't notice when a field
   * that the server needs is missing.
   */
  updateEvent = this.post<Partial<PostRequest & PinPostRequest>>(ChatPath.EVENT_UPDATE).answers(PostAnswer);
  /**
   * `groupId` is in camel case here, unlike the `group_id` of the neighbouring calls. It is a key
   * of the request, so a rename for uniformity would change what is sent.
   */
  deleteEvent = this.post<{ id: string; groupId: string }>(ChatPath.EVENT_DELETE).answers(unread);
  fetchEventList = this.post<{ group_id: string; category_id?: string }>(ChatPath.FETCH_EVENT_LIST).answers(
    PostListAnswer,
  );
  fetchEventDetail = this.post<{ id: string }>(ChatPath.FETCH_EVENT_DETAIL).answers(PostAnswer);
  /**
   * Likes, views and comment changes all decode a `PostAnswer`, so a caller can take the post from
   * the answer and needn't fetch it again.
   */
  likeEvent = this.post<{ id: string }>(ChatPath.LIKE_EVENT).answers(PostAnswer);
  unlikeEvent = this.post<{ id: string }>(ChatPath.UN_LIKE_EVENT).answers(PostAnswer);
  seenEvent = this.post<{ id: string }>(ChatPath.SEEN_EVENT).answers(PostAnswer);
  createCommentEvent = this.post<CreateCommentRequest>(ChatPath.COMMENT_EVENT).answers(PostAnswer);
  updateCommentEvent = this.post<UpdateCommentRequest>(ChatPath.UPDATE_COMMENT_EVENT).answers(PostAnswer);
  deleteCommentEvent = this.post<CommentKey>(ChatPath.DELETE_COMMENT_EVENT).answers(PostAnswer);
  fetchEventCategories = this.post<{ group_id: string }>(ChatPath.FETCH_CATEGORIES).answers(CategoryListAnswer);
  fetchCategoryDetail = this.post(ChatPath.FETCH_CATEGORY_DETAIL);
  createCategory = this.post<CategoryFields & { group_id: string }>(ChatPath.CREATE_CATEGORY).answers(CategoryRecord);
  updateCategory = this.post<CategoryFields & { id: string }>(ChatPath.UPDATE_CATEGORY).answers(CategoryRecord);
  deleteCategory = this.post<{ id: string }>(ChatPath.DELETE_CATEGORY).answers(unread);

  // --- Votes (the path segment is "poll") ---

  createVote = this.post<CreateVoteRequest>(ChatPath.VOTE_CREATE).answers(notEmpty);
  /**
   * As with `createVote`, the answer goes through `notEmpty` and isn't decoded as a vote.
   * `fetchVoteDetail` is the call that gives a decoded one.
   */
  updateVote = this.post<UpdateVoteRequest>(ChatPath.VOTE_UPDATE).answers(notEmpty);
  deleteVote = this.post(ChatPath.VOTE_DELETE);
  fetchVoteList = this.post<{ group_id: string }>(ChatPath.FETCH_VOTE_LIST).answers(VoteListAnswer);
  /**
   * The vote is named by `event_id`, as in the member lists below, while the posts above go by
   * `id`.
   */
  fetchVoteDetail = this.post<{ event_id: string }>(ChatPath.FETCH_VOTE_DETAIL).answers(VoteAnswer);
  updateVoteStatus = this.post(ChatPath.UPDATE_STATUS_VOTE);
  voting = this.post<VotingRequest>(ChatPath.VOTING).answers(unread);
  addVoteOption = this.post<AddOptionRequest>(ChatPath.ADD_VOTE_OPTION).answers(unread);
  removeVoteOption = this.post(ChatPath.REMOVE_VOTE_OPTION);
  fetchMembersOverview = this.post<{ event_id: string }>(ChatPath.FETCH_MEMBERS_OVERVIEW).answers(
    MembersOverviewAnswer,
  );
  fetchMembersVoted = this.post<{ event_id: string }>(ChatPath.FETCH_MEMBERS_VOTED).answers(MembersVotedAnswer);
  fetchMembersUnvoted = this.post<{ event_id: string }>(ChatPath.FETCH_MEMBERS_UNVOTED).answers(MembersUnvotedAnswer);

  // --- Reports ---

  reportGroup = this.post<ReportRequest>(ChatPath.GROUP_REPORT).answers(unread);
}
