/** What people nearby can be narrowed by. `ALL` stands for the screen with all of it. */
export const FriendFilterType = {
  ALL: 'ALL',
  GENDER: 'GENDER',
  DISTANCE: 'DISTANCE',
  NATIONAL: 'NATIONAL',
  TARGET_LANGUAGE: 'TARGET_LANGUAGE',
} as const;
export type FriendFilterType = keyof typeof FriendFilterType;

/** Nobody is left out by what is absent. */
export interface PeopleFilter {
  GENDER?: readonly number[];
  /** Kilometres. */
  DISTANCE?: number;
  /** Country codes. */
  NATIONAL?: readonly string[];
  TARGET_LANGUAGE?: readonly string[];
}

export type FilterKind = keyof PeopleFilter;
