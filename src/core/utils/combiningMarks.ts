/**
 * What attaches to the letter before it: combining marks (variation selectors are among them), skin tones, the Thai and
 * Lao vowel "am", half-width kana voicing marks. Joiners and other invisible characters count too: they don't end a
 * run.
 */
const MARKS = '\\p{M}\\p{Cf}\\u{1F3FB}-\\u{1F3FF}\\u0E33\\u0EB3\\uFF9E\\uFF9F';

/** Real writing needs up to eight (a Tibetan stack), the flag of Scotland six. */
export const MOST_MARKS = 10;

const FULL_RUN = new RegExp(`[${MARKS}]{${MOST_MARKS}}`, 'gu');
const NOT_A_MARK = new RegExp(`[^${MARKS}]`, 'gu');
const LAST_RUN = new RegExp(`[${MARKS}]*$`, 'u');

/** Laying out a run of marks takes quadratic time, so one letter with thousands of them would freeze the app. */
export function capMarks(text: string) {
  let capped = '';
  let from = 0;
  // Not one `replace`: matching a huge run with `+` fills the backtracking stack, which is twenty times slower.
  for (FULL_RUN.lastIndex = 0; FULL_RUN.test(text); FULL_RUN.lastIndex = from) {
    capped += text.slice(from, FULL_RUN.lastIndex);
    NOT_A_MARK.lastIndex = FULL_RUN.lastIndex;
    from = NOT_A_MARK.exec(text)?.index ?? text.length;
  }
  return capped + text.slice(from);
}

/** The marks at the end of a capped text. They form one run with those at the start of the text that follows it. */
export const trailingMarks = (capped: string) => LAST_RUN.exec(capped.slice(-2 * MOST_MARKS))?.[0] ?? '';

/**
 * A flag is a pair of letters, and an emoji may be several that are joined, each with its skin tone. A Korean syllable that
 * was taken apart goes on with its vowel.
 */
const LETTER = new RegExp(`(?:[\\u{1F1E6}-\\u{1F1FF}]{2}|.)(?:\\u200D.|[${MARKS}\\u1160-\\u11FF])*`, 'suy');

/** The nearest place, at this one or before it, where a cut leaves no half emoji and takes no letter's marks away. */
export function startOfLetter(text: string, place: number): number {
  // No letter goes on after a blank.
  let start = Math.max(text.lastIndexOf(' ', place), 0);
  LETTER.lastIndex = start;
  while (LETTER.test(text) && LETTER.lastIndex <= place) start = LETTER.lastIndex;
  return start;
}
