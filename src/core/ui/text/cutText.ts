import { asWritten } from '@/core/utils/markup';
import { TAKEN, type MarkupRule, type TextPiece } from './markupRules';

/** A run of plain text, or a piece that a rule matched. */
export type TextPart = string | Piece;

export interface Piece extends TextPiece {
  rule: MarkupRule;
  address: string;
  /** The rendered content. It has nested pieces if the match encloses those of an earlier rule. */
  shown: TextPart[];
}

/**
 * Only this many characters are parsed for markup; the rest is shown as written. Each piece is an element to render,
 * and anyone could send a text with thousands of them.
 */
export const LONGEST_CUT = 10_000;

/** Ends between two words if possible, because a truncated URL would link somewhere else. */
function endOfCut(text: string) {
  if (text.length <= LONGEST_CUT) return text.length;
  const gap = Math.max(text.lastIndexOf(' ', LONGEST_CUT), text.lastIndexOf('\n', LONGEST_CUT));
  return gap > LONGEST_CUT / 2 ? gap : LONGEST_CUT;
}

export const textOf = (parts: readonly TextPart[]): string =>
  parts.map(part => (typeof part === 'string' ? part : textOf(part.shown))).join('');

/** Replaces each `TAKEN` placeholder with its piece, and takes back the escapes: they would break a link's address. */
function restore(escaped: string, pieces: Piece[]): TextPart[] {
  const text = asWritten(escaped);
  if (pieces.length === 0) return text ? [text] : [];
  const parts: TextPart[] = [];
  text.split(TAKEN).forEach((stretch, index) => {
    const piece = pieces[index - 1];
    if (piece) parts.push(piece);
    if (stretch) parts.push(stretch);
  });
  return parts;
}

const countTaken = (text: string) => (text.includes(TAKEN) ? text.split(TAKEN).length - 1 : 0);

/** Splits a text into plain runs and pieces. Each rule sees only the text that earlier rules didn't match. */
export function cutText(source: string, rules: readonly MarkupRule[]): TextPart[] {
  const cutEnd = endOfCut(source);
  let text = source.slice(0, cutEnd).replaceAll(TAKEN, '');
  let pieces: Piece[] = [];
  for (const rule of rules) {
    const left: string[] = [];
    const next: Piece[] = [];
    let end = 0;
    let used = 0;
    const take = (stretch: string) => pieces.slice(used, (used += countTaken(stretch)));
    for (const found of rule.find(text)) {
      const before = text.slice(end, found.index);
      next.push(...take(before));
      end = found.index + found.length;
      const inner = take(text.slice(found.index, end));
      const told = (value: string) => textOf(restore(value, inner));
      next.push({
        rule,
        type: rule.type,
        text: told(found.parts[0] ?? ''),
        parts: found.parts.map(told),
        address: told(found.address),
        shown: restore(found.shown, inner),
      });
      left.push(before);
    }
    if (next.length === 0) continue;
    const rest = text.slice(end);
    next.push(...take(rest));
    text = [...left, rest].join(TAKEN);
    pieces = next;
  }
  return restore(text + source.slice(cutEnd).replaceAll(TAKEN, ''), pieces);
}
