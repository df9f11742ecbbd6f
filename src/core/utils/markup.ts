import type { MarkupText } from '@/core/i18n/format';

/**
 * Builders for the inline markup that `MyText` draws. They don't escape their input, so that they can be nested: a
 * person's text has to go through `plainText` first, and the types insist on it.
 */
type Content = MarkupText | number | boolean | null | undefined;

const tagged = (tag: string) => (text: Content) => (text ? `<${tag}>${text}</${tag}>` : '') as MarkupText;

export const makeTextHighlight = tagged('b');
export const makeTextColor = tagged('color');
export const makeTag = tagged('tag');
export const makeRedHighlight = tagged('red');
export const makeTextBackgroundHighlight = tagged('background');
/** A tap calls the press handler of the text. */
export const makeActionText = tagged('actiontext');
/** The star of a field that must be filled in. */
export const makeTextRequired = () => markup`<required>*</required>`;
export const makeTextLink = (text: Content, address: string) => `link[${text}](${address})` as MarkupText;

/** Joins texts of ours: markup`[${names}] ${sentence}`. */
export const markup = (written: TemplateStringsArray, ...values: readonly (MarkupText | number)[]) =>
  String.raw({ raw: written }, ...values) as MarkupText;

export const joinMarkup = (texts: readonly MarkupText[], separator: string) => texts.join(separator) as MarkupText;

const OPENINGS = /<(?=\/?(?:b|color|tag|red|required|background|actiontext)>)|link(?=\[)|@(?=\[|[\p{L}\d\s]+\()/gu;
/** The word joiner: zero width, and no line break. */
export const INVISIBLE = '\u2060';

/**
 * Escapes user text (names, messages, titles) that stands within markup, so that it renders as written. Otherwise a
 * message could show a link that reads like one URL and opens another.
 */
export const plainText = (text: string | number | null | undefined) =>
  String(text ?? '').replace(OPENINGS, opening => opening + INVISIBLE) as MarkupText;

/** Takes back the escapes of `plainText`, once the markup has been parsed. */
export const asWritten = (text: string) => text.replace(/(<|link|@)\u2060/g, '$1');

/** Marks what a pattern finds in user text. */
export const markMatches = (
  text: string | null | undefined,
  pattern: RegExp,
  mark: (match: MarkupText) => MarkupText,
) => plainText(text).replace(pattern, match => mark(match as MarkupText)) as MarkupText;
