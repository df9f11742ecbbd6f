import { makeTextBackgroundHighlight } from '@/core/utils/markup';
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

/** Highlights every match, whatever its case, and keeps the text's own spelling. */
export function replaceWithBackground(text: string, keyword: string | null | undefined): string {
  if (!keyword) return text;
  return text.replace(new RegExp(literally(keyword), 'gi'), hit => makeTextBackgroundHighlight(hit));
}

/** Highlights digits across separators: 45 in 010-1234-5678 highlights "4-5". */
export function replaceWithBackgroundIgnoreSymbol<Text extends string | null | undefined>(
  text: Text,
  digits: string | null | undefined,
): Text | string {
  if (!text || !digits) return text;
  const places = [...text.matchAll(/\d/g)].map(({ index }) => index);
  const first = text.replace(/\D/g, '').indexOf(digits);
  if (first < 0) return text;
  const [start, end] = [places[first]!, places[first + digits.length - 1]! + 1];
  return text.slice(0, start) + makeTextBackgroundHighlight(text.slice(start, end)) + text.slice(end);
}
