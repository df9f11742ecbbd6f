/** What a person is to the one who is signed in. Nobody in particular has none. */
export const ProfileType = {
  SUGGEST: 'SUGGEST',
  FRIEND: 'FRIEND',
  /** A request received. */
  INVITATIONS: 'INVITATIONS',
  /** A request sent. */
  MY_REQUESTS: 'MY_REQUESTS',
  BLOCK: 'BLOCK',
  /** Somebody from the phone book, drawn like a profile and never stored. */
  DRAFT_PROFILE: 'DRAFT_PROFILE',
} as const;
export type ProfileType = keyof typeof ProfileType;
