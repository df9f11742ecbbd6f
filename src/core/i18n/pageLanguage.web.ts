/** Screen readers pronounce a page by its language, and browsers pick Chinese or Japanese glyphs by it. */
export function setPageLanguage(locale: string) {
  if (typeof document !== 'undefined') document.documentElement.lang = locale;
}
