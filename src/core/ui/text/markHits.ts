import { LONGEST_CUT, textOf, type Piece, type TextPart } from './cutText';
import { patternRule } from './markupRules';

const rule = patternRule('MessageHighlight', /$^/g);
const highlighted = (text: string): Piece => ({ rule, type: rule.type, text, address: text, shown: [text] });

/** Highlights what the pattern finds in the shown text. A hit may begin before a link and end within it. */
export function markHits(parts: TextPart[], pattern: RegExp | undefined): TextPart[] {
  const text = pattern ? textOf(parts).slice(0, LONGEST_CUT) : '';
  const hits = pattern
    ? [...text.matchAll(pattern)].map(({ index, 0: hit }) => [index, index + hit.length] as const)
    : [];
  let next = 0;
  let end = 0;
  const mark = (part: TextPart): TextPart[] => {
    if (typeof part !== 'string') return [{ ...part, shown: part.shown.flatMap(mark) }];
    const start = end;
    end += part.length;
    const marked: TextPart[] = [];
    let done = start;
    for (let hit = hits[next]; hit && hit[0] < end; hit = hits[next]) {
      const from = Math.max(hit[0], start);
      const to = Math.min(hit[1], end);
      if (done < from) marked.push(part.slice(done - start, from - start));
      marked.push(highlighted(part.slice(from - start, to - start)));
      done = to;
      // The rest of this hit stands in the next part.
      if (hit[1] > end) break;
      next += 1;
    }
    return done < end ? [...marked, part.slice(done - start)] : marked;
  };
  return hits.length > 0 ? parts.flatMap(mark) : parts;
}
