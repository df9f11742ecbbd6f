/** The labels that a person gives their friends. A friend can have several, which are stored joined by "_". */
export const RELATIONSHIP_TYPES = {
  NONE: 'NONE',
  FRIEND: 'FRIEND',
  FAMILY: 'FAMILY',
  WORK: 'WORK',
  COLLEAGUE: 'COLLEAGUE',
  COMPANY: 'COMPANY',
} as const;
export type RELATIONSHIP_TYPES = keyof typeof RELATIONSHIP_TYPES;
