/** Where a person's row stands, if not in a list of friends. */
export const ScreenTypeFriendList = { CHAT_MEMBERS: 'CHAT_MEMBERS' } as const;
export type ScreenTypeFriendList = keyof typeof ScreenTypeFriendList;
