import { TAKEN, type MarkupRule, type TextPiece } from './markupRules';

/** A stretch of plain text, or a piece that a rule has made of its match. */
export type TextPart = string | Piece;

export interface Piece extends TextPiece {
  address: string;
  /** What is drawn; holds further pieces where the match enclosed what an earlier rule had taken. */
  shown: TextPart[];
}

const plain = (parts: TextPart[]): string =>
  parts.map(part => (typeof part === 'string' ? part : plain(part.shown))).join('');

/** Puts the pieces back where their marks stand. */
function restore(text: string, pieces: Piece[]): TextPart[] {
  const stretches = text.split(TAKEN);
  return stretches.flatMap((stretch, index) => [pieces[index - 1] ?? '', stretch]).filter(part => part !== '');
}

const countTaken = (text: string) => text.split(TAKEN).length - 1;

/** Cuts a text into plain stretches and pieces. Each rule sees only what the rules before it have left. */
export function cutText(source: string, rules: readonly MarkupRule[]): TextPart[] {
  let text = source.replaceAll(TAKEN, '');
  let pieces: Piece[] = [];
  for (const { type, find } of rules) {
    const left: string[] = [];
    const next: Piece[] = [];
    let end = 0;
    let used = 0;
    const take = (stretch: string) => pieces.slice(used, (used += countTaken(stretch)));
    for (const found of find(text)) {
      const before = text.slice(end, found.index);
      next.push(...take(before));
      end = found.index + found.length;
      const inner = take(text.slice(found.index, end));
      const told = (value: string) => (inner.length > 0 ? plain(restore(value, inner)) : value);
      next.push({
        type,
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
  return restore(text, pieces);
}
