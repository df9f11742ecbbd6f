/** Where the search box is placed. Only the header variant has a left button. */
export const SearchType = { HEADER: 'HEADER', COMPONENT: 'COMPONENT' } as const;
export type SearchType = (typeof SearchType)[keyof typeof SearchType];

export const LeftIconType = { typeBack: 'back', typeSearch: 'search', none: 'none' } as const;

/** The reason passed to `onTextChange`. */
export enum OnTextChangeType {
  BACK,
  IS_SUBMIT,
  CLEAR_TEXT,
  TEXT_CHANGE,
  EMPTY,
}
