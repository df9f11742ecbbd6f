/** The order of the friend list: by name, or by how long the friendship lasts. */
export const SortType = { NAME: 'NAME', DATE: 'DATE' } as const;
export type SortType = keyof typeof SortType;
