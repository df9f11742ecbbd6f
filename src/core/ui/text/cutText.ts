import { TAKEN, type MarkupRule, type TextPiece } from './markupRules';

/** A stretch of plain text, or a piece that a rule has made of its match. */
export type TextPart = string | Piece;

export interface Piece extends TextPiece {
  rule: MarkupRule;
  address: string;
  /** What is drawn; holds further pieces where the match enclosed what an earlier rule had taken. */
  shown: TextPart[];
}

/**
 * Every piece is an element to make and to lay out, and anybody can send a text of ten thousand of them. Markup is
 * looked for in so many characters, some screens full; what follows is shown as it was written.
 */
export const LONGEST_CUT = 10_000;

/** Between two words where there are any: half an address would lead somewhere else. */
function endOfCut(text: string) {
  if (text.length <= LONGEST_CUT) return text.length;
  const gap = Math.max(text.lastIndexOf(' ', LONGEST_CUT), text.lastIndexOf('\n', LONGEST_CUT));
  return gap > LONGEST_CUT / 2 ? gap : LONGEST_CUT;
}

const plain = (parts: TextPart[]): string =>
  parts.map(part => (typeof part === 'string' ? part : plain(part.shown))).join('');

/** Puts the pieces back where their marks stand. */
function restore(text: string, pieces: Piece[]): TextPart[] {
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

/** Cuts a text into plain stretches and pieces. Each rule sees only what the rules before it have left. */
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
      const told = (value: string) => (inner.length > 0 ? plain(restore(value, inner)) : value);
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
