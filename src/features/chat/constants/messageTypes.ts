/*
 * These values are stored and sent as they are, so their spelling must not change. A newer server may send types and
 * states that aren't listed; they are stored unchanged.
 */

/** What a chat shows. Add a new type here: the type check then names each table that needs a row for it. */
export const shownTypes = {
  TEXT: 'TEXT',
  MEDIA: 'MEDIA',
  DOCUMENT: 'DOCUMENT',
  /** A line that the server writes when the group changes; its `action` tells which change. */
  HISTORY: 'HISTORY',
  /** A post of the group's board. */
  EVENT: 'EVENT',
  POLL: 'POLL',
  BOT_SUPPORT: 'BOT_SUPPORT',
  /** A note in a memo folder: title, text and files. */
  EXTEND_MESSAGE: 'EXTEND_MESSAGE',
  ALBUM: 'ALBUM',
  /** Somebody from the phone book. */
  CONTACT_MESSAGE: 'CONTACT_MESSAGE',
  /** A friend. */
  PROFILE_MESSAGE: 'PROFILE_MESSAGE',
  LOCATION_MESSAGE: 'LOCATION_MESSAGE',
  BUSINESS_CARD: 'BUSINESS_CARD',
  ADDRESS: 'ADDRESS',
  BANK_ACCOUNT: 'BANK_ACCOUNT',
} as const;
export type ShownMessageType = keyof typeof shownTypes;

/** Kept for the protocol: a message of these types is stored, but no chat shows it. */
export const unshownTypes = {
  AUDIO: 'AUDIO',
  STICKER: 'STICKER',
  CONTACTS: 'CONTACTS',
  LOCATION: 'LOCATION',
  SYSTEM_UPDATE: 'SYSTEM_UPDATE',
  BIRTHDAY: 'BIRTHDAY',
  NOTIFY_BIRTHDAY: 'NOTIFY_BIRTHDAY',
  REACT: 'REACT',
  SHARE_PRODUCT: 'SHARE_PRODUCT',
  SHARE_SHOP: 'SHARE_SHOP',
  HIDE: 'HIDE',
  RECALL: 'RECALL',
  EDIT: 'EDIT',
  PIN: 'PIN',
  UNPIN: 'UNPIN',
  UNPIN_EVENT: 'UNPIN_EVENT',
} as const;

export const MessageType = { ...shownTypes, ...unshownTypes } as const;
export type MessageType = keyof typeof MessageType;

/** The sending state of a message, album upload or map post. A stored message without a state is delivered. */
export const MessageState = {
  STATE_SENDING: 'SENDING',
  STATE_SENT: 'SENT',
  STATE_RESENDING: 'RESENDING',
  STATE_FAILED: 'FAILED',
  STATE_RECEIVED: 'RECEIVED',
  STATE_READ: 'READ',
} as const;
export type MessageState = (typeof MessageState)[keyof typeof MessageState];

/** Whether a member has received or seen a message. */
export enum MessageMemberState {
  NOT_RECEIVED = 1,
  RECEIVED = 2,
  SEEN = 3,
}

export const HistoryStatus = {
  PENDING: 'pending',
  DELIVERED: 'delivered',
  EDITED: 'edited',
  RECALLED: 'recalled',
  DELETED: 'deleted',
  CANCELING: 'canceling',
  CANCEL_REJECTED: 'cancel_rejected',
  CANCEL_APPROVED: 'cancel_approved',
} as const;

/** Changes of a group. For history lines use `GroupTopic`, which has these and more. */
export const MessageAction = {
  GROUP_CREATED: 'GROUP_CREATED',
  GROUP_UPDATED: 'GROUP_UPDATED',
  GROUP_DELETED: 'GROUP_DELETED',
  GROUP_TO_COMPANY: 'GROUP_TO_COMPANY',
  GROUP_ADDED_MEMBERS: 'GROUP_ADDED_MEMBERS',
  GROUP_REMOVED_MEMBERS: 'GROUP_REMOVED_MEMBERS',
  GROUP_MEMBER_UPDATED: 'GROUP_MEMBER_UPDATED',
  GROUP_MEMBER_LEFT: 'GROUP_MEMBER_LEFT',
  GROUP_PROMOTED_MEMBERS: 'GROUP_PROMOTED_MEMBERS',
  GROUP_DEMOTED_MEMBERS: 'GROUP_DEMOTED_MEMBERS',
  GROUP_CHANGED_BACKGROUND: 'GROUP_CHANGED_BACKGROUND',
  GROUP_MEMBERS_PENDING: 'GROUP_MEMBERS_PENDING',
  GROUP_REJECTED_MEMBERS: 'GROUP_REJECTED_MEMBERS',
  TYPE_GROUP_NEW_OWNER: 'GROUP_NEW_OWNER',
  TYPE_GROUP_UPDATE_NAME: 'GROUP_UPDATE_NAME',
  TYPE_GROUP_UPDATE_AVATAR: 'GROUP_UPDATE_AVATAR',
  GROUP_NEED_TO_SUPPORT: 'GROUP_NEED_TO_SUPPORT',
} as const;

/** The `creator_id` of the support bot's messages. */
export const BOT_SUPPORT_ID = 'BOT_SUPPORT_ID';
