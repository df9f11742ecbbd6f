/** Where the box stands: only in a header has it a button at its left. */
export const SearchType = { HEADER: 'HEADER', COMPONENT: 'COMPONENT' } as const;
export type SearchType = (typeof SearchType)[keyof typeof SearchType];

export const LeftIconType = { typeBack: 'back', typeSearch: 'search', none: 'none' } as const;

/** Why a text is reported. */
export enum OnTextChangeType {
  BACK,
  IS_SUBMIT,
  CLEAR_TEXT,
  TEXT_CHANGE,
  EMPTY,
}
