/** Who may see a person's birthday or number. */
export const ProfileInfoPrivacy = { ALL: 'ALL', FRIENDS: 'FRIENDS', NOT_ALLOWED: 'NOT_ALLOWED' } as const;
export type ProfileInfoPrivacy = keyof typeof ProfileInfoPrivacy;
