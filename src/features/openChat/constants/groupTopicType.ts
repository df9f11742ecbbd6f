export const GroupTopicType = {
  /** Only a filter, never a room's topic. */
  ALL: 'ALL',
  LOVE: 'LOVE',
  BUSINESS: 'BUSINESS',
  REGION: 'REGION',
  COMMUNICATION: 'COMMUNICATION',
  HOBBY: 'HOBBY',
  EDUCATION: 'EDUCATION',
  POLITICS: 'POLITICS',
  OTHER: 'OTHER',
  // No longer offered. Rooms that have one of these show as "Other".
  FANDOM: 'FANDOM',
  HEALTHY: 'HEALTHY',
  TRAVEL: 'TRAVEL',
  SPORT: 'SPORT',
  GAME: 'GAME',
  CAREER: 'CAREER',
  ENTERTAINMENT: 'ENTERTAINMENT',
  FRIENDSHIP: 'FRIENDSHIP',
  BEAUTY_FASHION: 'BEAUTY_FASHION',
  FOOD: 'FOOD',
} as const;
export type GroupTopicType = keyof typeof GroupTopicType;

/** The kinds of profile under which somebody takes part in an open chat. */
export const ProfileAnonymousType = { DEFAULT: 'DEFAULT', ANONYMOUS: 'ANONYMOUS' } as const;
export type ProfileAnonymousType = keyof typeof ProfileAnonymousType;
