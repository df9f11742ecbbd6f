/** The kinds of result in the combined search. */
export const SEARCH_TAB = {
  ALL: 'ALL',
  FRIENDS: 'FRIENDS',
  FRIENDS_NEAR: 'FRIENDS_NEAR',
  CONTACTS: 'CONTACTS',
  GROUPS: 'GROUPS',
  MESSAGES: 'MESSAGES',
  ACCEPTED: 'ACCEPTED',
  SENDED: 'SENDED',
  BLOCKS: 'BLOCKS',
  PLANNER: 'PLANNER',
  FOLLOWERS: 'FOLLOWERS',
  MY_FOLLOWERS: 'MY_FOLLOWERS',
} as const;
export type SEARCH_TAB = keyof typeof SEARCH_TAB;
