/** Only a browser page has a language attribute. */
export const setPageLanguage = (_locale: string) => {};
