/**
 * Two filter values, usable both as constants and as a type.
 */
export const FilterMessageType = { IN_CHAT: 'IN_CHAT', MEMBER: 'MEMBER' } as const;
export type FilterMessageType = keyof typeof FilterMessageType;
