/** Where a rule has found its form, and what it makes of it. */
export interface Found {
  index: number;
  length: number;
  /** What is drawn. */
  shown: string;
  /** What a tap reports. */
  address: string;
  /** The whole match, then its groups. */
  parts: string[];
}

export interface MarkupRule<Type extends string = string> {
  type: Type;
  /** Left to right, without overlaps. */
  find: (text: string) => Iterable<Found>;
}

/** What a tap handler learns of the piece of text that was tapped. */
export interface TextPiece {
  type: string;
  text: string;
  parts?: string[];
}

/** Stands for a piece that an earlier rule has taken. It is no character of any script, so no text holds it. */
export const TAKEN = '\uFFFF';

const LINE = /[^\n\r\u2028\u2029]+/g;
const BETWEEN_TAKEN = /[^\uFFFF]+/g;

/** Any text may come in, so tags are found without a pattern: its running time would grow with the square of the length. */
function* findTag(tag: string, text: string): Iterable<Found> {
  const opening = `<${tag}>`;
  const closing = `</${tag}>`;
  if (!text.includes(closing)) return;
  for (const line of text.matchAll(LINE)) {
    let from = 0;
    for (;;) {
      const start = line[0].indexOf(opening, from);
      const end = start < 0 ? -1 : line[0].indexOf(closing, start + opening.length);
      if (end < 0) break;
      from = end + closing.length;
      const inner = line[0].slice(start + opening.length, end);
      const whole = line[0].slice(start, from);
      yield { index: line.index + start, length: whole.length, shown: inner, address: inner, parts: [whole, inner] };
    }
  }
}

/** A rule written as a pattern, which never reaches across a taken piece. As it is, it shows and reports its match. */
export const patternRule = <Type extends string>(
  type: Type,
  pattern: RegExp,
  shownAndAddress: (...groups: string[]) => [shown: string, address: string] = (whole = '') => [whole, whole],
  searched = (stretch: string) => stretch,
): MarkupRule<Type> => ({
  type,
  *find(text) {
    for (const stretch of text.matchAll(BETWEEN_TAKEN)) {
      const open = searched(stretch[0]);
      // Asking for all matches copies the pattern, which costs more than looking for the first.
      if (open.search(pattern) < 0) continue;
      for (const match of open.matchAll(pattern)) {
        const parts = match.map(part => part ?? '');
        const [shown, address] = shownAndAddress(...parts);
        yield { index: stretch.index + match.index, length: match[0].length, shown, address, parts };
      }
    }
  },
});

const tagRule = <Type extends string>(type: Type, tag: string): MarkupRule<Type> => ({
  type,
  find: text => findTag(tag, text),
});

/**
 * In the order in which they are tried: what an earlier rule has taken is out of reach of the later ones.
 * `myName` is how the app calls its own user in lines of a chat's history.
 */
export const markupRules = (myName: string) => [
  tagRule('Name', 'b'),
  tagRule('Color', 'color'),
  tagRule('Tag', 'tag'),
  tagRule('Red', 'red'),
  tagRule('Required', 'required'),
  patternRule('UserChatHistory', /\[@\[([^[\]]+)]\(([^()]+)\)]/g, (_, name = '', id = '') => [
    name === myName ? name : `[${name}]`,
    id,
  ]),
  patternRule('User', /@\[([^[]*)]\(([^(^)]*)\)/g, (_, name = '', id = '') => [name, id]),
  patternRule('LocalPhone', /\b0\d{9,14}\b/g),
  patternRule('CustomLink', /link\[([^[]*)]\(([^(^)]*)\)/g, (_, title = '', address = '') => [title, address]),
  tagRule('MessageHighlight', 'background'),
  tagRule('TextAction', 'actiontext'),
  patternRule(
    'CustomUser',
    /@([\p{L}0-9\s]+)\(([^)]+)\)/gu,
    (whole = '', name = '', id = '') => [/[\n\r\u2028\u2029]/.test(id) ? whole : `@${name.trimEnd()}`, whole],
    // Nothing beyond the last closing bracket can match, and trying it would take long in a text full of opening ones.
    stretch => stretch.slice(0, stretch.lastIndexOf(')') + 1),
  ),
];

/** False for a text in which none of these rules can find anything, as in nearly every label and message. */
export const mayHoldMarkup = (text: string) => /[<@]|link\[|0\d{9}/.test(text);

export type MarkupType = ReturnType<typeof markupRules>[number]['type'];
