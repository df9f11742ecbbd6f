/** A phone shows texts the same way in every language. */
export const setPageLanguage = (_locale: string) => {};
