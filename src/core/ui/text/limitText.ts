import { Children, type ReactNode } from 'react';
import { capMarks, trailingMarks } from '@/core/utils/combiningMarks';
import { beginningOf } from './beginningOf';
import type { TextPart } from './cutText';

/** More than fits on a line of the widest screen, so the ellipsis still shows. */
export const LONGEST_LINE = 500;

/** Wrapping one word of joined letters, as in Arabic, over many lines takes quadratic time. */
export const LONGEST_WORD = 500;

/** Leaves out the scripts that are written without spaces: Thai to Myanmar, Khmer, Chinese and Japanese. */
const WORD = /[^ \n\u0E00-\u109F\u1780-\u17FF\u3000-\u9FFF]+/g;
const WORD_PART = new RegExp(`.{1,${LONGEST_WORD}}\\p{M}*`, 'gsu');
const MAY_BE_URL = /^[!-~]{1,2048}$/;

/** With a real space, since a zero-width one doesn't end the word for the text shaper. A URL stays fit to copy. */
const splitIfEndless = (word: string) =>
  word.length > LONGEST_WORD && !MAY_BE_URL.test(word) ? word.match(WORD_PART)!.join(' ') : word;

/**
 * Anybody can send a text that takes minutes to lay out: endless runs of combining marks, one endless word, or letters
 * that change direction all the time. The limiter takes the strings of one text in order. It caps runs of marks, also
 * across strings, splits endless words, and drops everything after `length` characters.
 */
function createLimiter(length: number) {
  let room = length;
  let openRun = '';
  return {
    limit(text: string) {
      const capped = capMarks(openRun + text);
      const own = capped.slice(openRun.length);
      const shown = own.length > room ? beginningOf(own, Math.max(0, room)) : own;
      openRun = trailingMarks(capped);
      room -= own.length;
      return shown.length > LONGEST_WORD ? shown.replace(WORD, splitIfEndless) : shown;
    },
    isCut: () => room < 0,
  };
}

/** For the children of a text without markup. A nested text limits itself. */
export function limitChildren(children: ReactNode, numberOfLines?: number): ReactNode {
  const { limit } = createLimiter(numberOfLines ? numberOfLines * LONGEST_LINE : Infinity);
  if (typeof children === 'string') return limit(children);
  return Children.map(children, child => (typeof child === 'string' ? limit(child) : child));
}

/** For a text with parsed markup: once the tags are removed, combining marks on both sides form one run. */
export function limitParts(parts: TextPart[], length: number) {
  const { limit, isCut } = createLimiter(length);
  const visit = (part: TextPart): TextPart[] => {
    // A link that is cut off must go altogether, or the keyboard would still stop at it.
    if (isCut()) return [];
    return [typeof part === 'string' ? limit(part) : { ...part, shown: part.shown.flatMap(visit) }];
  };
  return { shown: parts.flatMap(visit), isCut: isCut() };
}
