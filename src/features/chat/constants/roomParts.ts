/** The tabs of a group's media storage; also the gallery from which a chat was opened. */
export const MediaType = { IMAGE: 'IMAGE', FILE: 'FILE', LINK: 'LINK', ALBUM: 'ALBUM' } as const;
export type MediaType = keyof typeof MediaType;

/** The parts of a note in a memo folder. */
export const ExtendType = { TEXT: 'TEXT', MEDIA: 'MEDIA', FILE: 'FILE' } as const;
export type ExtendType = keyof typeof ExtendType;

/** The quick reactions. The heart has no variation selector: with one it would count as a different reaction. */
export const SUPPORTED_EMOJI = ['\u{1F44D}', '\u2764', '\u{1F606}', '\u{1F60A}', '\u{1F625}', '\u{1F621}'] as const;

/** What can be done with a group member. */
export const MemberAction = {
  VIEW_PROFILE: 'VIEW_PROFILE',
  CHANGE_ROLE: 'CHANGE_ROLE',
  REMOVE: 'REMOVE',
  ISOLATION: 'ISOLATION',
} as const;
export type MemberAction = keyof typeof MemberAction;

/** What can be done with a friend, from a member's profile. */
export const FriendAction = { DELETE: 'DELETE', BLOCK: 'BLOCK' } as const;
export type FriendAction = keyof typeof FriendAction;
