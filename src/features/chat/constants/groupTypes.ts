export { GroupStatus } from '@/core/storage/tables/groups';

export const GroupType = {
  PERSONAL: 'PERSONAL',
  NORMAL: 'NORMAL',
  /** The person's chat with themself. */
  MYSELF: 'MYSELF',
  /** A customer's chat with a business, inside the business's folder. */
  SUPPORT_FOLDER: 'SUPPORT_FOLDER',
  BUSINESS_SUPPORT: 'business_support',
  /** The chat with the app's support. */
  APP_SUPPORT: 'support',
  /** A memo folder: private notes. */
  MYSELF_FOLDER: 'MYSELF_FOLDER',
  OPEN_CHAT: 'OPEN_CHAT',
  /** The chat of a shared planner item. */
  CALENDAR_EVENT: 'CALENDAR_EVENT',
} as const;
export type GroupType = (typeof GroupType)[keyof typeof GroupType];

/** The ids of app support chats and of their staff begin with this. */
export const GROUP_SUPPORT_PREFIX = 'supported_group';
export const STRANGER_GROUP_ID = 'STRANGER_GROUP_ID';
export const PARENT_SUPPORT_GROUP_ID = 'PARENT_SUPPORT_GROUP_ID';

export const GroupMemberRole = {
  OWNER: 'OWNER',
  ADMIN: 'ADMIN',
  MEMBER: 'MEMBER',
  /** Nobody else sees what this member writes. */
  ISOLATED: 'ISOLATED',
} as const;
export type GroupMemberRole = keyof typeof GroupMemberRole;

/** From the highest to the lowest. */
export const rolePriority: readonly string[] = [
  GroupMemberRole.OWNER,
  GroupMemberRole.ADMIN,
  GroupMemberRole.MEMBER,
  GroupMemberRole.ISOLATED,
];

export const GroupInfoType = { CHANNEL: 'CHANNEL', BUSINESS_CARD: 'BUSINESS_CARD' } as const;
export type GroupInfoType = keyof typeof GroupInfoType;

export const GroupNotificationType = { NONE: 0, FOREVER: 4 } as const;

/** How long a group's notifications are off. */
export const MuteType = {
  NONE: 'NONE',
  ONE_HOUR: 'ONE_HOUR',
  FOUR_HOUR: 'FOUR_HOUR',
  UNTIL_8: 'UNTIL_8',
  FOREVER: 'FOREVER',
} as const;
export type MuteType = keyof typeof MuteType;
