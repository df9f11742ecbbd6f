/*
 * Lets callers of the old store interface go on without a second store behind it. The members for
 * chats, messages and files all hold one shared placeholder function, so nothing they are given is
 * kept; the badge count alone is read, from the settings.
 */
import { getBadge } from '@/core/storage/settings';
import { emptyOperation } from '@/core/utils/emptyOperation';

const nothing = emptyOperation('chatDB stores and finds nothing: use getChatStore2()');

/** The interface of an older chat store. Chats are in the local database, so only `getBadgeCount` does anything. */
export class ChatDBImpl {
  updateMessageTime = nothing;
  insertGroups = nothing;
  updateGroupNameAvatar = nothing;
  getSupportGroupByParentId = nothing;
  insertMessage = nothing;
  getGroupMember = nothing;
  getGroup = nothing;
  getBusinessGroup = nothing;
  insertMessages = nothing;
  updateMessageState = nothing;
  getMessage = nothing;
  getMessageByMid = nothing;
  getMessageList = nothing;
  updateMessageAfterSendAck = nothing;
  updateMessageAfterForwarded = nothing;
  updateMessageAfterReceived = nothing;
  getFile = nothing;
  clearMessagesUnread = nothing;
  getLastMessageOfGroup = nothing;
  updateLastReceive = nothing;
  updateMessageFiles = nothing;
  updateMessageFile = nothing;
  updateMembersGroup = nothing;
  updateMemberGroupLastSeen = nothing;
  deleteGroups = nothing;
  deleteGroupsByBusinessIds = nothing;
  deleteMessages = nothing;
  deleteMessagesByMid = nothing;
  updateHistoryStatus = nothing;

  /**
   * The count is read anew at each call, and a badge that is null or undefined comes back as 0.
   */
  getBadgeCount = () => getBadge() || 0;
}
