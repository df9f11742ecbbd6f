/** Screen readers pronounce a page by its language, and Chinese and Japanese share characters that they draw differently. */
export function setPageLanguage(locale: string) {
  if (typeof document !== 'undefined') document.documentElement.lang = locale;
}
