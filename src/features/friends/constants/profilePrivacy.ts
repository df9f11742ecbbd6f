/** Who may write into a person's guest book. */
export const ProfileMessagePrivacy = { ALL: 'ALL', FRIENDS: 'FRIENDS', NOT_ALLOWED: 'NOT_ALLOWED' } as const;
export type ProfileMessagePrivacy = keyof typeof ProfileMessagePrivacy;
