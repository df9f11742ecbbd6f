import type { MarkupText } from '@/core/i18n/format';
import { makeTextBackgroundHighlight, markMatches, plainText } from '@/core/utils/markup';
import { sanitizeText } from '@/core/utils/text';

/** The part of a text around the first match; empty if there is none. */
export function getSnippetAroundSearch(text: string, keyword: string | null | undefined, radius = 10): string {
  if (!keyword) return text;
  const typed = sanitizeText(keyword);
  const at = sanitizeText(text).indexOf(typed);
  return at < 0 ? '' : `${text.slice(Math.max(at - radius, 0), at + typed.length + radius)}...`;
}

/** Escapes a text for use in a regular expression. */
export const literally = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** Finds every match, whatever its case. */
export const hitPattern = (keyword: string | null | undefined) =>
  keyword ? new RegExp(literally(keyword), 'gi') : undefined;

/**
 * Highlights every match, and keeps the text's own spelling. A text whose addresses are links takes the pattern as its
 * `hits` instead: tags would break an address in two.
 */
export function replaceWithBackground(text: string | null | undefined, keyword: string | null | undefined): MarkupText {
  const pattern = hitPattern(keyword);
  return pattern ? markMatches(text, pattern, makeTextBackgroundHighlight) : plainText(text);
}

/** Highlights digits across separators: 45 in 010-1234-5678 highlights "4-5". */
export function replaceWithBackgroundIgnoreSymbol(
  text: string | null | undefined,
  digits: string | null | undefined,
): MarkupText {
  const pattern = new RegExp(digits?.match(/\d/g)?.join('\\D*') ?? '$^');
  return markMatches(text, pattern, makeTextBackgroundHighlight);
}
