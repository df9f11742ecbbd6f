/** The entries of a chat's option sheet. */
export const ChatGroupOption = {
  PIN_CHAT: 'PIN_CHAT',
  UNPIN_CHAT: 'UNPIN_CHAT',
  OFF_NOTIFICATION: 'OFF_NOTIFICATION',
  ON_NOTIFICATION: 'ON_NOTIFICATION',
  LEAVE_GROUP: 'LEAVE_GROUP',
  DELETE_GROUP: 'DELETE_GROUP',
  LOCK_GROUP: 'LOCK_GROUP',
  UNLOCK_GROUP: 'UNLOCK_GROUP',
  EDIT_GROUP: 'EDIT_GROUP',
  SETTING_GROUP: 'SETTING_GROUP',
  END_GROUP: 'END_GROUP',
} as const;
/**
 * Taking the keys works as the type of the values only because each key is spelled like its value.
 * Keep the two alike.
 */
export type ChatGroupOption = keyof typeof ChatGroupOption;
