/**
 * All socket event names, and the actions inside pushed events. Names are compared exactly, including case and spaces.
 * Several belong to the protocol but aren't used here.
 */

/** The connection's own events. The last two come from the client, not from the server. */
export const SocketKey = {
  REGISTER: 'Register',
  CONNECT: 'connect',
  DISCONNECT: 'disconnect',
} as const;

export const MessageKey = {
  TYPE_SEND_MESSAGE: 'SendMessage',
  TYPE_GET_MESSAGES: 'GetMessages',
  TYPE_EDIT_SCHEDULE_MESSAGE: 'EditPendingMessage',
  TYPE_DELETE_SCHEDULE_MESSAGE: 'DeletePendingMessage',
  TYPE_SEND_NOW_SCHEDULE_MESSAGE: 'DeliveryPendingMessageNow',
  TYPE_DELETED_MESSAGES: 'DeleteMessages',
  TYPE_GROUP_SEEN: 'GroupSeen',
  TYPE_SEEN_MESSAGE: 'SeenMessage',
  RECEIVED_MESSGE: 'ReceivedMessage',
  NEW_MESSAGE: 'NewMessage',
  UPDATE_MESSAGE: 'UpdatedMessage',
  EVENT_UPDATED: 'EventUpdated',
  DELETED_MESSAGES: 'GroupDeletedMessages',
  USER_RECEIVED_MESSAGE: 'UserReceivedMessage',
  UN_GET_MESSAGES: 'UngetMessages',
  GET_MULTI_GROUP_MESSAGES: 'GetMultiGroupsMessages',
  TYPE_MYSELF_SEEN_MESSAGE: 'MyselfSeenMessage',
  /** Followed by a group id. */
  TYPE_USER_SEEN_MESSAGE: 'UserSeenMessage_',
  TYPE_FORWARDED_MESSAGE: 'ForwardedMessage',
  TYPE_UN_DELIVERED_MESSAGES: 'UndeliveryMessages',
  TYPE_NEW_PENDING_MEMBERS: 'GroupNewPendingMembers',
  NEW_VOTE_MESSAGE: 'NewVoterMessage',
} as const;

export const GroupKey = {
  TYPE_GROUP_CREATE: 'GroupCreate',
  TYPE_GROUP_REQUEST_BUSINESS_SUPPORT: 'GroupRequestBusinessSupport',
  TYPE_GROUP_GET_UPDATED_LIST: 'GroupGetUpdatedList',
  TYPE_GROUP_GET_DETAIL: 'GroupGetDetail',
  TYPE_GROUP_UPDATE: 'GroupUpdate',
  TYPE_GROUP_DELETE: 'GroupDelete',
  TYPE_GROUP_MEMBER_SETTING_NOTIFICATION: 'GroupMemberSettingMute',
  TYPE_GROUP_MEMBER_SETTING_PIN: 'GroupMemberSettingPin',
  TYPE_GROUP_CHANGED_BACKGROUND: 'GroupSettingChangeBackground',
  TYPE_GROUP_TO_COMPANY: 'GroupToCompany',
  TYPE_GROUP_MEMBER_LIST: 'GroupMemberList',
  TYPE_GROUP_MEMBER_ADD: 'GroupMemberAdd',
  TYPE_GROUP_MEMBERS_INFO: 'GroupMemberInfo',
  TYPE_GROUP_MEMBER_REMOVE: 'GroupMemberRemove',
  TYPE_GROUP_MEMBER_LEAVE: 'GroupMemberLeave',
  TYPE_GROUP_MEMBER_UPDATE: 'GroupMemberUpdate',
  TYPE_GROUP_MEMBER_PROMOTE: 'GroupMemberPromote',
  TYPE_GROUP_MEMBER_DEMOTE: 'GroupMemberDemote',
  TYPE_GROUP_MEMBER_APPROVE_WAITING: 'GroupMemberApproveWaiting',
  TYPE_GROUP_MEMBER_REJECT_WAITING: 'GroupMemberRejectWaiting',
  TYPE_GROUP_NEW_HISTORY: 'GroupNewHistory',
  TYPE_GROUP_NEW_HISTORY_NO_LOG: 'GroupNewHistoryNoLog',
  TYPE_VERERIZI_EVENT: 'CalendarEvent',
  TYPE_GROUP_SILENT: 'SilentGroups',
  /** Followed by a group id. */
  TYPE_GROUP_STATUS: 'GroupStatus_',
  GO_TO_THE_ROOM: 'GoToTheRoom',
} as const;

export const GroupFolderKey = {
  GROUP_FOLDER_NEW_HISTORY_NO_LOG: 'GroupFolderNewHistoryNoLog',
} as const;

export const AppKey = {
  FETCH_NOTIFICATION: 'FETCH_NOTIFICATION',
} as const;

export const FriendKeys = {
  FRIEND_ACTION: 'FriendAction',
} as const;

export const ChatSupportKey = {
  GROUP_REQUEST_SUPPORT: 'GroupRequestSupport',
  GROUP_SUPPORT_TO_USER: 'GroupSupportToUser',
} as const;

export const QueueTopic = {
  BUSINESS_QUEUE: 'BusinessQueue',
  CUSTOMER_QUEUE: 'CustomerQueue',
} as const;

/** The event of one business's waiting queue. */
export const getQueueTopic = (businessId: string | number) => `${QueueTopic.BUSINESS_QUEUE}_${businessId}`;

/** What happened to a group: the `action` of a history message, or of a change that has no message. */
export const GroupTopic = {
  GROUP_CREATED: 'GROUP_CREATED',
  GROUP_UPDATED: 'GROUP_UPDATED',
  GROUP_DELETED: 'GROUP_DELETED',
  GROUP_FINISHED: 'GROUP_FINISHED',
  GROUP_REOPENED: 'GROUP_REOPENED',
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
  GROUP_PIN_MESSAGE: 'GROUP_PIN_MESSAGE',
  GROUP_UNPIN_MESSAGE: 'GROUP_UNPIN_MESSAGE',
  GROUP_EDIT_MESSAGE: 'GROUP_EDIT_MESSAGE',
  GROUP_RECALL_MESSAGE: 'GROUP_RECALL_MESSAGE',
  GROUP_UPDATED_IS_HIDDEN: 'GROUP_UPDATED_IS_HIDDEN',
  GROUP_EVENT_UPDATED: 'EVENT_UPDATED',
  GROUP_JOIN_MEMBER: 'GROUP_JOIN_MEMBER',
  TYPE_GROUP_NEW_OWNER: 'GROUP_NEW_OWNER',
  TYPE_GROUP_UPDATE_NAME: 'GROUP_UPDATE_NAME',
  TYPE_GROUP_UPDATE_AVATAR: 'GROUP_UPDATE_AVATAR',
  GROUP_NEED_TO_SUPPORT: 'GROUP_NEED_TO_SUPPORT',
} as const;

/** What happened to a planner item: the `action` of "CalendarEvent". */
export const VereriziSocketKeys = {
  CALENDAR_EVENT_CREATED: 'CALENDAR_EVENT_CREATED',
  CALENDAR_EVENT_UPDATED: 'CALENDAR_EVENT_UPDATED',
  CALENDAR_EVENT_DELETED: 'CALENDAR_EVENT_DELETED',
  CALENDAR_EVENT_CHANGE_STATUS: 'CALENDAR_EVENT_CHANGE_STATUS',
  CALENDAR_EVENT_REOPENED: 'CALENDAR_EVENT_REOPENED',
} as const;

export const BroadcastKey = {
  REQUEST_CONNECT_EVENT: 'REQUEST_CONNECT',
  ICE_EVENT: 'ICE',
  OFFER_EVENT: 'OFFER',
  ANSWER_EVENT: 'ANSWER',
  CALL_ICE_EVENT: 'CALL_ICE',
  CALL_OFFER_EVENT: 'CALL_OFFER',
  CALL_ANSWER_EVENT: 'CALL_ANSWER',
  CALL_ACCEPT: 'CALL_ACCEPT',
  CALL_REJECT: 'CALL_REJECT',
  CALL_BUSY: 'CALL_BUSY',
  CALL_RECEIVED: 'CALL_RECEIVED',
  CALL_HAS_ENDED: 'CALL_HAS_ENDED',
  CALL_REQUEST_VIDEO: 'CALL_REQUEST_VIDEO',
  CALL_ACCEPT_REQUEST_VIDEO: 'CALL_ACCEPT_REQUEST_VIDEO',
  CALL_REJECT_REQUEST_VIDEO: 'CALL_REJECT_REQUEST_VIDEO',
  TYPE_CAMERA_ENABLE: 'CAMERA_ENABLE',
  TYPE_CAMERA_DISABLE: 'CAMERA_DISABLE',
} as const;

export const FriendOnlineKey = {
  TYPE_ONLINE_FRIENDS: 'Online Friends',
  TYPE_ONLINE: 'Online',
  TYPE_OFFLINE: 'Offline',
  TYPE_CHECK_ONLINE: 'CheckOnlineUsers',
} as const;

export const BillOrderKey = {
  ACCEPTED_CANCEL_ORDER: 'AcceptedCancelOrder',
  REJECTED_CANCEL_ORDER: 'RejectedCancelOrder',
  PENDING_CANCEL_ORDER: 'PendingCancelOrder',
  RESTORE_CANCEL_ORDER: 'RestoreCancelOrder',
} as const;

export const BusinessKey = {
  TYPE_BUSINESS_MUTE: 'BusinessMute',
  BUSINESS_OPEN_STATE: 'BusinessOpenState',
  UPDATE_BUSINESS_BADGE: 'UpdateBusinessBadge',
} as const;

export const BusinessTopic = {
  BUSINESS_ADDED_MEMBERS: 'BUSINESS_ADDED_MEMBERS',
  BUSINESS_REMOVE_MEMBERS: 'BUSINESS_REMOVE_MEMBERS',
  BUSINESS_DEACTIVATE_MEMBER: 'BUSINESS_DEACTIVATE_MEMBER',
  BUSINESS_ACTIVATE_MEMBER: 'BUSINESS_ACTIVATE_MEMBER',
  BUSINESS_DELETED: 'BUSINESS_DELETED',
  BUSINESS_UPDATED: 'BUSINESS_UPDATED',
  BUSINESS_UPDATE_STATE: 'BUSINESS_UPDATE_STATE',
} as const;

export const ChatSupportTopic = {
  GROUP_NEED_TO_SUPPORT: 'GroupNeedToSupport',
} as const;

export const KitchenTopic = {
  UPDATE_DISH_STATUS: 'UPDATE_DISH_STATUS',
  UPDATE_KITCHEN_STATUS: 'UPDATE_KITCHEN_STATUS',
} as const;

export const WalletKey = {
  BUSINESS_POINT_CHANGED: 'BusinessPointChanged',
} as const;
