import { GroupType } from '@/features/chat/constants/groupTypes';
import { ProfileType } from '@/features/people/constants/profileType';

export const ChatOptionAction = {
  PROFILE: 'PROFILE',
  REMOVE: 'REMOVE',
  PERMISSIONS: 'PERMISSIONS',
  CHAT: 'CHAT',
  SPAM: 'SPAM',
  NOT_SPAM: 'NOT_SPAM',
  CALL: 'CALL',
  ADD_FRIEND: 'ADD_FRIEND',
  INVITE: 'INVITE',
} as const;
export type ChatOptionAction = keyof typeof ChatOptionAction;

export interface ChatOptionContext {
  groupType?: GroupType;
  /** What the person is to the user. */
  profileType?: string | null;
  /** The user manages the chat. */
  isAdmin?: boolean;
  /** The buttons stand on a profile rather than under a chat's member. */
  isProfile?: boolean;
  isSupport?: boolean;
  /** The person is the user. */
  isMe?: boolean;
  /** The user owns the chat, which is an open one. */
  ownsOpenChat?: boolean;
  isIsolated?: boolean;
}

const { FRIEND, BLOCK, DRAFT_PROFILE } = ProfileType;

/** What is offered about one person, in this order. */
export function getChatOptionActions(context: ChatOptionContext): ChatOptionAction[] {
  const { groupType, profileType, isProfile, ownsOpenChat } = context;
  const isFriend = profileType === FRIEND;
  if (profileType === BLOCK) return ['PROFILE'];
  if (isProfile && profileType === DRAFT_PROFILE) return ['CHAT', 'CALL', 'INVITE'];
  if (isProfile) return isFriend ? ['CHAT', 'CALL'] : ['CHAT'];

  const isNormal = groupType === GroupType.NORMAL;
  const isManaged = !!context.isAdmin && isNormal;
  const offers: [ChatOptionAction, boolean][] = [
    ['REMOVE', isManaged],
    ['PERMISSIONS', isManaged],
    ['CHAT', isNormal || !!context.isSupport],
    ['SPAM', !!ownsOpenChat && !context.isIsolated],
    ['NOT_SPAM', !!ownsOpenChat && !!context.isIsolated],
    ['CALL', isFriend],
    ['ADD_FRIEND', !isFriend && !context.isMe && groupType === GroupType.PERSONAL],
  ];
  return offers.flatMap(([action, isOffered]) => (isOffered ? [action] : []));
}
