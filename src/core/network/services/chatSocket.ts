/*
 * Turns chat requests into socket events. `request` binds an event name and leaves the payload to
 * the caller, while the fetches at the end build their payload themselves and use `longFetch` for
 * the long timeout. Two of them start from marks in the settings, which this code reads but
 * doesn't move forward.
 */
import { getLastFetchGroup, getLastFetchMessage } from '@/core/storage/settings';
import { GroupRecord } from '../answers/groups';
import { unread } from '../shapes';
import { LONG_SOCKET_TIMEOUT, postSocket } from '../socket/connection';
import { ChatSupportKey, GroupKey, MessageKey } from '../socket/eventNames';
import { line } from './Service';

/**
 * Without a type argument the request type is `never`, so no payload fits until the line names
 * one.
 */
const request = <Request extends object = never>(event: string) => line<Request>(payload => postSocket(event, payload));

const longFetch = (event: string, payload: object) => postSocket(event, payload, LONG_SOCKET_TIMEOUT);

type Members = { gid: string; members: readonly string[] };

/** The chat requests that use the socket. All others go through `chatApi`. */
export class ChatSocketImpl {
  sendMessage = request(MessageKey.TYPE_SEND_MESSAGE);
  deleteMessages = request(MessageKey.TYPE_DELETED_MESSAGES);
  sendReceivedMessage = request(MessageKey.RECEIVED_MESSGE);
  sendSeenMessage = request(MessageKey.TYPE_SEEN_MESSAGE);

  createGroupSupport = request<{ business_id: string }>(GroupKey.TYPE_GROUP_REQUEST_BUSINESS_SUPPORT).answers(
    GroupRecord,
  );
  requestAppChatSupport = line<undefined>(() => postSocket(ChatSupportKey.GROUP_REQUEST_SUPPORT)).answers(GroupRecord);
  fetchGroupDetail = request(GroupKey.TYPE_GROUP_GET_DETAIL);
  fetchMembersGroupInfo = request<Members>(GroupKey.TYPE_GROUP_MEMBERS_INFO).answers(unread);
  addMemberToGroup = request<Members & { share_messages: boolean }>(GroupKey.TYPE_GROUP_MEMBER_ADD).answers(unread);
  approveWaiting = request(GroupKey.TYPE_GROUP_MEMBER_APPROVE_WAITING);
  rejectWaiting = request(GroupKey.TYPE_GROUP_MEMBER_REJECT_WAITING);

  /**
   * The mark is read inside the function, at the moment of the call. Read outside, it would stay
   * as it was when the instance was built.
   */
  fetchGroupUpdatedList = line<undefined>(() =>
    longFetch(GroupKey.TYPE_GROUP_GET_UPDATED_LIST, { latest_date: getLastFetchGroup() }),
  );
  fetchUngetMessage = line<undefined>(() =>
    longFetch(MessageKey.UN_GET_MESSAGES, { latest_date: getLastFetchMessage() }),
  );
  /**
   * The event takes a list, so the single id is wrapped: 'g1' goes out as `gids: ['g1']`.
   */
  fetchMultiGroupsMessages = line((groupId: string) =>
    longFetch(MessageKey.GET_MULTI_GROUP_MESSAGES, { gids: [groupId], include_history: true }),
  );
}
