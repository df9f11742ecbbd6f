/**
 * Numbers for the two follow tabs, with a type of the same name.
 */
export const EFollowTab = { FOLLOWER: 0, FOLLOWING: 1 } as const;
export type EFollowTab = (typeof EFollowTab)[keyof typeof EFollowTab];
