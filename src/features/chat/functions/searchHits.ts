import type { MarkupText } from '@/core/i18n/format';
import { startOfLetter } from '@/core/utils/combiningMarks';
import { makeTextBackgroundHighlight, markMatches, plainText } from '@/core/utils/markup';
import { sanitizeText, searchForm } from '@/core/utils/text';

/** Where the text itself has a place of its search form, which leaves out marks and outer blanks. */
function placeInText(text: string, searched: number): number {
  let [place, beyond] = [0, text.length + 1];
  while (beyond - place > 1) {
    const middle = Math.floor((place + beyond) / 2);
    // The full stop keeps the blanks before it.
    if (sanitizeText(`${text.slice(0, middle)}.`).length - 1 > searched) beyond = middle;
    else place = middle;
  }
  return place;
}

/** The part of a text around the first match; empty if there is none. */
export function getSnippetAroundSearch(text: string, keyword: string | null | undefined, radius = 10): string {
  if (!keyword) return text;
  const typed = sanitizeText(keyword);
  const at = sanitizeText(text).indexOf(typed);
  if (at < 0) return '';
  const [start, end] = [placeInText(text, at), placeInText(text, at + typed.length)];
  // An emoji that is found within a longer one stays.
  const cut = Math.max(startOfLetter(text, end + radius), end);
  return `${text.slice(startOfLetter(text, start - radius), cut)}...`;
}

/** Escapes a text for use in a regular expression. */
export const literally = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** Letters with accents, by the plain one that a search takes them for. */
const accented = new Map<string, string>();

function readAccentedLetters() {
  for (const [first, last] of [
    [0xc0, 0x24f],
    [0x622, 0x626],
    [0x1e00, 0x1eff],
  ] as const) {
    for (let code = first; code <= last; code++) {
      const letter = String.fromCharCode(code);
      const plain = searchForm(letter);
      if (plain !== letter.toLowerCase()) accented.set(plain, (accented.get(plain) ?? '') + letter);
    }
  }
}

/** Finds every match, whatever its case and accents. */
export function hitPattern(keyword: string | null | undefined): RegExp | undefined {
  const typed = searchForm(keyword ?? '').trim();
  if (!typed) return undefined;
  if (accented.size === 0) readAccentedLetters();
  const letters = [...typed].map(letter =>
    accented.has(letter) ? `[${letter}${accented.get(letter)}]` : literally(letter),
  );
  return new RegExp(letters.join(''), 'gi');
}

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
