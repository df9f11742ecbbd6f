/** A rule's match. */
export interface Found {
  index: number;
  length: number;
  /** The text to render. */
  shown: string;
  /** The value passed to the press handler. */
  address: string;
  /** The whole match, then its groups. */
  parts: string[];
}

export interface MarkupRule<Type extends string = string> {
  type: Type;
  /** Left to right, without overlaps. */
  find: (text: string) => Iterable<Found>;
}

/** The tapped piece, as passed to a press handler. */
export interface TextPiece {
  type: string;
  text: string;
  parts?: string[];
}

/** The placeholder for a piece that an earlier rule matched. A Unicode noncharacter, so real text never has it. */
export const TAKEN = '\uFFFF';

const LINE = /[^\n\r\u2028\u2029]+/g;
const BETWEEN_TAKEN = /[^\uFFFF]+/g;

/** Finds tags with `indexOf`, because a regex would take quadratic time on hostile input. */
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

/** A rule from a regex, which never matches across an earlier piece. By default the match is both text and address. */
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
      // Fast path: `matchAll` clones the regex, which costs more than a `search`.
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

/** A local number, which can be dialled. */
export const phoneRule = patternRule('LocalPhone', /\b0\d{9,14}\b/g);

/**
 * In priority order: later rules can't match text that an earlier rule took. `myName` is the word for the current user
 * in a chat's history messages.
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
  phoneRule,
  patternRule('CustomLink', /link\[([^[]*)]\(([^(^)]*)\)/g, (_, title = '', address = '') => [title, address]),
  tagRule('MessageHighlight', 'background'),
  tagRule('TextAction', 'actiontext'),
  patternRule(
    'CustomUser',
    /@([\p{L}0-9\s]+)\(([^)]+)\)/gu,
    (whole = '', name = '', id = '') => [/[\n\r\u2028\u2029]/.test(id) ? whole : `@${name.trimEnd()}`, whole],
    // Nothing after the last ")" can match, and searching it would be slow in a text full of "(".
    stretch => stretch.slice(0, stretch.lastIndexOf(')') + 1),
  ),
];

/** A cheap pre-check: false if none of these rules can match, as for nearly every label and message. */
export const mayHoldMarkup = (text: string) => /[<@]|link\u2060?\[|0\d{9}/.test(text);
export const mayHoldPhone = (text: string) => /0\d{9}/.test(text);

export type MarkupType = ReturnType<typeof markupRules>[number]['type'];
