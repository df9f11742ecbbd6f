import { getBadge } from '@/core/storage/settings';

/**
 * Does and finds nothing: chats lie in the local database now. It stands in for an older store that callers still tell
 * of changes.
 */
const nothing = (..._args: unknown[]): undefined => undefined;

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

  getBadgeCount = () => getBadge() || 0;
}
