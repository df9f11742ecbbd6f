import { code, id, list, listOrNone, record, serial, undecoded, type Decoded } from '../shapes';
import type { ServerTime } from './envelope';
import { HistoryLine, MessageRecord } from './messages';
import { PushMessage } from './notifications';

export interface RegisterAnswer {
  uid: string;
  registered_at: ServerTime;
}

const FolderMember = record({ member_id: id }, { role: code });

/** The events that the server pushes, by name. `onSocket` decodes a payload before its handler gets it. */
export const socketPushes = {
  NewMessage: MessageRecord,
  UpdatedMessage: MessageRecord,
  EventUpdated: MessageRecord,
  NewVoterMessage: MessageRecord,
  GroupNewHistory: HistoryLine,
  GroupNewHistoryNoLog: record({ action: code, data: record({ group: record({ id }) }, { message_id: serial }) }),
  GroupNewPendingMembers: record({ group: record({ id }) }),
  GroupFolderNewHistoryNoLog: record(
    {},
    {
      action: code,
      content: record({}, { data: record({}, { group: record({}, { id, members: list(FolderMember) }) }) }),
    },
  ),
  GroupDeletedMessages: record({ gid: id, deleted_message_ids: listOrNone(serial) }),
  MyselfSeenMessage: record({ group_id: id, message_id: serial }),
  FriendAction: record({ action: code, from_user: id }),
  /** The shape of `data` depends on the action, so the handler decodes it. */
  CalendarEvent: record({ action: code, data: undecoded }),
  FETCH_NOTIFICATION: undecoded,
  /** The local back-end stands in for the push service and delivers over the socket. */
  'test:push': PushMessage,
};
export type SocketPushes = { [Event in keyof typeof socketPushes]: Decoded<(typeof socketPushes)[Event]> };

/** A member's read position, pushed to everyone with the chat open. The event name is "UserSeenMessage_" + group id. */
export const MemberSeenPush = record({ uid: id, message_id: serial });
export type MemberSeenPush = Decoded<typeof MemberSeenPush>;
