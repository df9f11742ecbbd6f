import type { ServerTime } from './envelope';
import type { MessageRecord } from './messages';
import type { PlannerActionTarget, PlannerItem } from './planner';

export interface RegisterRequest {
  device_id: string;
  token?: string;
  app_version?: string;
  app_type?: number;
  client_lang?: string;
}

export interface RegisterAnswer {
  uid: string;
  registered_at: ServerTime;
}

/** What the server says of its own accord, by event name. "UserSeenMessage_" is followed by a group id. */
export interface SocketPushes {
  NewMessage: MessageRecord;
  UpdatedMessage: MessageRecord;
  GroupNewHistory: MessageRecord;
  GroupNewHistoryNoLog: { action: string; data: { group: { id: string }; message_id?: number } };
  GroupFolderNewHistoryNoLog: {
    action: string;
    content: { data: { group: { id: string; members: { member_id: string; role: string }[] } } };
  };
  GroupDeletedMessages: { gid: string; deleted_message_ids: number[] };
  UserReceivedMessage: { group_id: string; uid: string; message_id: number };
  MyselfSeenMessage: { group_id: string; message_id: number };
  ForwardedMessage: { group_id: string; message_id: number; new_message_id: number; delivered_at: ServerTime };
  FriendAction: { action: string; from_user: string };
  CalendarEvent:
    | { action: string; data: PlannerItem }
    | { action: string; data: { deleted_event_id: string; action_target: PlannerActionTarget } };
  FETCH_NOTIFICATION: Record<string, never>;
}

/** A member's read position, to everybody who has that chat open. */
export interface MemberSeenPush {
  uid: string;
  message_id: number;
}
