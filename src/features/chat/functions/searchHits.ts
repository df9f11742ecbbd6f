import { makeTextBackgroundHighlight } from '@/core/utils/markup';
import { sanitizeText } from '@/core/utils/text';

/** The piece of a long text around what was searched for; empty when that isn't in it. */
export function getSnippetAroundSearch(text: string, keyword: string | null | undefined, radius = 10): string {
  if (!keyword) return text;
  const typed = sanitizeText(keyword);
  const at = sanitizeText(text).indexOf(typed);
  return at < 0 ? '' : `${text.slice(Math.max(at - radius, 0), at + typed.length + radius)}...`;
}

/** A text as a part of a pattern, where its characters stand for themselves. */
export const literally = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** Marks every hit, and leaves each as the text writes it. */
export function replaceWithBackground(text: string, keyword: string | null | undefined): string {
  if (!keyword) return text;
  return text.replace(new RegExp(literally(keyword), 'gi'), hit => makeTextBackgroundHighlight(hit));
}

/** Marks digits in a number that is written in groups: 45 in 010-1234-5678 marks "4-5". */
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
