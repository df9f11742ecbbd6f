/** Who may see a map post, and by whom posts are filtered. */
export enum MapPostPrivacyType {
  ALL = 100,
  MINE = 101,
  FRIENDS = 105,
  FAMILY = 102,
  COLLEAGUE = 103,
  WORK = 104,
  OTHERS = 129,
}

/** Every audience, in ascending order. */
export const ALL_AUDIENCES: readonly MapPostPrivacyType[] = Object.values(MapPostPrivacyType)
  .filter(value => typeof value === 'number')
  .sort((a, b) => a - b);

/** The buckets in which the map store keeps post ids. */
export const MapPostFilterType = { ALL: 'ALL', FRIENDS: 'FRIENDS', MINE: 'MINE', FAMILY: 'FAMILY' } as const;
export type MapPostFilterType = keyof typeof MapPostFilterType;
