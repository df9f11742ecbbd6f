import { getUid } from '@/core/storage/signInKeys';
import { GroupType } from '@/features/chat/constants/groupTypes';
import { BOT_SUPPORT_ID, MessageState, MessageType } from '@/features/chat/constants/messageTypes';
import type { ChatMessage, GroupMember } from '@/features/chat/data/members/observePeople';
import { traitsOf } from '@/features/chat/functions/messageTraits';
import { isOwnMessage } from './withheld';

/** `messageTraits.ts` says how each type stands in the room. */
export function getMessageTypeFlags(type: string | null | undefined) {
  const frame = traitsOf(type)?.frame;
  return { isMessagePoll: frame === 'wide', isSpecialMessage: frame === 'alone' };
}

/** An open chat begins with a line that says who has created it, which isn't shown. */
export const isOpeningLine = ({ type, message_id }: Pick<ChatMessage, 'type' | 'message_id'>, groupType: unknown) =>
  groupType === GroupType.OPEN_CHAT && message_id === 1 && (type === MessageType.HISTORY || type === MessageType.EVENT);

type Written = Pick<ChatMessage, 'creator' | 'creator_id'>;

export const isFromBot = ({ creator, creator_id }: Written) => (creator?.original_id ?? creator_id) === BOT_SUPPORT_ID;

/** In a customer's room the support bot speaks on the staff's side. */
export const isOnMySide = (message: Written, room: { groupType?: string | null; isStaff?: boolean }) =>
  isOwnMessage(message) || (room.groupType === GroupType.SUPPORT_FOLDER && !!room.isStaff && isFromBot(message));

export const isAlbumOnItsWay = ({ type, state }: Pick<ChatMessage, 'type' | 'state'>) =>
  type === MessageType.ALBUM && state === MessageState.STATE_SENDING;

const UNSENT_STATES = new Set<unknown>([
  MessageState.STATE_SENDING,
  MessageState.STATE_FAILED,
  MessageState.STATE_RESENDING,
]);

export const isUnsent = ({ state }: Pick<ChatMessage, 'state'>) => UNSENT_STATES.has(state);

/** Those who have yet to see the message, without its writer and the person themselves. */
export function getUnreadMembers(
  members: readonly GroupMember[],
  { message_id, creator_id }: Pick<ChatMessage, 'message_id' | 'creator_id'>,
): GroupMember[] {
  if (!message_id) return [];
  const uid = getUid();
  return members.filter(
    ({ latest_seen, user, member_id }) =>
      (latest_seen ?? 0) < message_id && member_id !== creator_id && (user?.original_id ?? member_id) !== uid,
  );
}
