const GRAPHEMES = new Intl.Segmenter();

/** Lines may break before and after these without a blank. */
const IDEOGRAPH = /[\p{scx=Han}\p{scx=Hiragana}\p{scx=Katakana}\p{scx=Hangul}]/u;

const STARTS_FROM_THE_RIGHT = /^\P{L}*(?=\p{L})[\p{scx=Arab}\p{scx=Hebr}\p{scx=Syrc}\p{scx=Thaa}\p{scx=Nkoo}]/u;

/** A line by itself doesn't tell which way its paragraph runs, and its words and full stop would change places. */
const fromTheRight = (line: string) => `\u2067${line}\u2069`;

const lettersOf = (text: string) => Array.from(GRAPHEMES.segment(text), ({ segment }) => segment);

/** Pieces that stay together: blanks, words, and the single characters of scripts without blanks. */
function piecesOf(line: string) {
  const pieces: string[] = [];
  for (const letter of lettersOf(line)) {
    const last = pieces.at(-1);
    const isApart = IDEOGRAPH.test(letter) || (last !== undefined && IDEOGRAPH.test(last));
    if (last === undefined || isApart || /\s/.test(letter) !== /\s$/.test(last)) pieces.push(letter);
    else pieces[pieces.length - 1] = last + letter;
  }
  return pieces;
}

/** Breaks a text as a text field does: at blanks, between ideographs, and inside a word that is wider than the line. */
export function breakLines(text: string, width: number, measure: (line: string) => number): string[] {
  return text.split('\n').flatMap(paragraph => {
    const lines: string[] = [];
    let line = '';
    for (const piece of piecesOf(paragraph)) {
      if (measure((line + piece).trimEnd()) <= width) {
        line += piece;
        continue;
      }
      if (line) lines.push(line.trimEnd());
      line = '';
      for (const letter of lettersOf(piece)) {
        if (line && measure(line + letter) > width) {
          lines.push(line);
          line = '';
        }
        line += letter;
      }
    }
    lines.push(line.trimEnd());
    return STARTS_FROM_THE_RIGHT.test(paragraph) ? lines.map(fromTheRight) : lines;
  });
}

/**
 * The field where the text was typed may have had another font, in which a line was a little shorter. So the lines may
 * grow from `width` to `widest` to be no more than the field had.
 */
export function breakLikeField(
  text: string,
  { width, widest, lineCount }: { width: number; widest: number; lineCount: number },
  measure: (line: string) => number,
): string[] {
  for (let tried = width; ; tried += 1) {
    const lines = breakLines(text, tried, measure);
    if (lines.length <= lineCount || tried >= widest) return lines;
  }
}
