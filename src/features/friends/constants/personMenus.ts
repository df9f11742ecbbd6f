/** The ways to a new profile picture. */
export const ActionPictureType = { LOCAL_IMAGE: 0, PICTURE_IMAGE: 1 } as const;
export type ActionPictureType = (typeof ActionPictureType)[keyof typeof ActionPictureType];

/** What can be done about a person, and on one's own page about others. */
export const ActionMenuUserType = { REPORT: 0, BLOCK: 1, BLOCKED_LIST: 2 } as const;
export type ActionMenuUserType = (typeof ActionMenuUserType)[keyof typeof ActionMenuUserType];
