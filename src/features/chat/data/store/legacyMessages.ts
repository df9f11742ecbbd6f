/*
 * Works out the state, the dates and the last message of chat records held as plain objects,
 * writes the results straight into them, and compares two messages for rendering. A changed date
 * or a deleted message leads to the chat that the message names, whose last message and marks are
 * then brought up to date. When the lookup yields no chat, these functions simply end there, so a
 * caller isn't told.
 */
import { chatDB } from '@/core/network/services/registry';
import { isMe } from '@/core/storage/signInKeys';
import { callEmpty } from '@/core/utils/emptyOperation';
import { isEmpty } from '@/core/utils/values';
import { MessageState, MessageType } from '../../constants/messageTypes';
import { updateGroupLastSeen } from '../../functions/groupMarks';
import { getMessageDateDisplay } from '../../functions/messageTexts';

/*
 * Functions for the legacy shape of messages and groups. Their store (`chatDB`) finds nothing, so they only change the
 * records passed in.
 */

type Time = string | number | Date | null;

export interface LegacyMessage {
  id?: string;
  mid?: number | null;
  fromUserId?: string | null;
  groupId?: string | null;
  type?: string | null;
  state?: string | null;
  message?: string | null;
  createdAt?: Time;
  deliveredAt?: Time;
  schedule_at?: Time;
  delivered_at?: Time;
  fromMember?: unknown;
  files?: { createdAt?: Time }[] | null;
}

export interface LegacyGroup {
  id?: string;
  lastMessage?: LegacyMessage | null;
  lastMessageDate?: Time;
  latest_seen?: number | null;
  latest_received?: number | null;
}

const findGroup = (groupId: string | null | undefined): LegacyGroup | undefined => callEmpty(chatDB.getGroup, groupId);

/** Sets the state of the person's own message from the group's marks. */
export function updateMessageStateWhenInsertMessage(message: LegacyMessage, group: LegacyGroup) {
  if (message.state || !isMe(message.fromUserId)) return;
  const mid = message.mid ?? 0;
  // Tested before the received mark, or a message below both marks would stay at received. With
  // latest_seen 5 and latest_received 8, number 4 becomes read, 7 received and 9 sent.
  if (mid <= (group.latest_seen ?? 0)) message.state = MessageState.STATE_READ;
  else if (mid <= (group.latest_received ?? 0)) message.state = MessageState.STATE_RECEIVED;
  else message.state = MessageState.STATE_SENT;
}

export function updateGroupLastMessage(group: LegacyGroup) {
  const last = callEmpty(chatDB.getLastMessageOfGroup, group.id) as LegacyMessage | undefined;
  group.lastMessage = last;
  group.lastMessageDate = last && getMessageDateDisplay(last);
  // Without a last message the number is 0, which leaves latest_received alone, although
  // lastMessage and its date have already been overwritten with undefined.
  const mid = last?.mid ?? 0;
  if (mid > (group.latest_received ?? 0)) group.latest_received = mid;
  if (isMe(last?.fromUserId)) updateGroupLastSeen(group, mid);
}

export function updateDateOfMessageInternal(message: LegacyMessage | null | undefined, time: Time | undefined) {
  // An empty time, 0 included, must not replace the dates that are already there.
  if (!message || !time) return;
  message.deliveredAt = time;
  for (const file of message.files ?? []) file.createdAt = time;
  const group = findGroup(message.groupId);
  if (!group) return;
  updateGroupLastSeen(group, message.mid);
  updateGroupLastMessage(group);
}

/** With `isNumber`, the id is the message's number in the chat. */
export function deleteMessageInternal(
  id: string | number,
  message?: LegacyMessage | null,
  groupId?: string,
  isNumber = false,
) {
  const found: LegacyMessage | null | undefined =
    message ??
    (isNumber && groupId ? callEmpty(chatDB.getMessageByMid, groupId, id) : callEmpty(chatDB.getMessage, id));
  // The chat comes from the record that was found. The groupId argument serves only the lookup by
  // number.
  const group = found && findGroup(found.groupId);
  if (group) updateGroupLastMessage(group);
}

/**
 * As JSON, a Date equals the ISO text of the same moment, but objects with the same fields in
 * another order differ. Empty values need their own test, since null becomes a text and undefined
 * doesn't.
 */
const isSame = (a: unknown, b: unknown) => (isEmpty(a) && isEmpty(b)) || JSON.stringify(a) === JSON.stringify(b);

/** Whether two messages would be rendered the same. */
export function isMessageEqual(a: LegacyMessage | null | undefined, b: LegacyMessage | null | undefined): boolean {
  if (a === b) return true;
  if (!a || !b) return !a && !b;
  if (a.id !== b.id || a.state !== b.state) return false;
  if (!(['fromMember', 'createdAt', 'deliveredAt'] as const).every(field => isSame(a[field], b[field]))) return false;
  if (a.type === MessageType.TEXT && a.message !== b.message) return false;
  return a.type !== MessageType.MEDIA || isSame(a.files, b.files);
}
