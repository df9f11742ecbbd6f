/** What can be done with a message. */
export const MessageActionType = {
  CREATE_ANNOUNCEMENT: 'CREATE_ANNOUNCEMENT',
  COPY: 'COPY',
  REPLY: 'REPLY',
  FORWARD: 'FORWARD',
  SHARE: 'SHARE',
  SHARE_AGAIN: 'SHARE_AGAIN',
  PIN: 'PIN',
  DELETE: 'DELETE',
  RECALL: 'RECALL',
  SEND_NOW: 'SEND_NOW',
  EDIT: 'EDIT',
  TIME_EDIT: 'TIME_EDIT',
  PLANNER: 'PLANNER',
  MEMO: 'MEMO',
  BOOKMARK: 'BOOK_MARK',
  UNBOOKMARK: 'UN_BOOK_MARK',
  HIDE: 'HIDE',
  SHOW: 'SHOW',
} as const;
/**
 * The union is made of the values, not the keys: `'BOOK_MARK'` and `'UN_BOOK_MARK'` belong to it,
 * `'BOOKMARK'` doesn't, so code should compare through the constants.
 */
export type MessageActionType = (typeof MessageActionType)[keyof typeof MessageActionType];
