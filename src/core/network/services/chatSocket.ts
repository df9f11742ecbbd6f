import { getLastFetchGroup, getLastFetchMessage } from '@/core/storage/settings';
import type { GroupRecord } from '../answers/groups';
import { LONG_SOCKET_TIMEOUT, postSocket } from '../socket/connection';
import { ChatSupportKey, GroupKey, MessageKey } from '../socket/eventNames';

const request =
  <Answer = unknown>(event: string) =>
  (payload: object) =>
    postSocket<Answer>(event, payload);

/** What chats ask over the socket. All else goes through `chatApi`. */
export class ChatSocketImpl {
  sendMessage = request(MessageKey.TYPE_SEND_MESSAGE);
  deleteMessages = request(MessageKey.TYPE_DELETED_MESSAGES);
  sendReceivedMessage = request(MessageKey.RECEIVED_MESSGE);
  sendSeenMessage = request(MessageKey.TYPE_SEEN_MESSAGE);

  createGroupSupport = request<GroupRecord>(GroupKey.TYPE_GROUP_REQUEST_BUSINESS_SUPPORT);
  requestAppChatSupport = () => postSocket<GroupRecord>(ChatSupportKey.GROUP_REQUEST_SUPPORT, {});
  fetchGroupDetail = request(GroupKey.TYPE_GROUP_GET_DETAIL);
  fetchMembersGroupInfo = request(GroupKey.TYPE_GROUP_MEMBERS_INFO);
  addMemberToGroup = request(GroupKey.TYPE_GROUP_MEMBER_ADD);
  approveWaiting = request(GroupKey.TYPE_GROUP_MEMBER_APPROVE_WAITING);
  rejectWaiting = request(GroupKey.TYPE_GROUP_MEMBER_REJECT_WAITING);

  fetchGroupUpdatedList = () =>
    postSocket(GroupKey.TYPE_GROUP_GET_UPDATED_LIST, { latest_date: getLastFetchGroup() }, LONG_SOCKET_TIMEOUT);
  fetchUngetMessage = () =>
    postSocket(MessageKey.UN_GET_MESSAGES, { latest_date: getLastFetchMessage() }, LONG_SOCKET_TIMEOUT);
  fetchMultiGroupsMessages = (groupId: string) =>
    postSocket(MessageKey.GET_MULTI_GROUP_MESSAGES, { gids: [groupId], include_history: true }, LONG_SOCKET_TIMEOUT);
}
