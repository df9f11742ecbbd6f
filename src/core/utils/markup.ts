/**
 * Builders for the inline markup that `MyText` renders. They don't escape their input, so that they can be nested: pass
 * user text through `plainText` first.
 */
type Content = string | number | boolean | null | undefined;

const tagged = (tag: string) => (text: Content) => (text ? `<${tag}>${text}</${tag}>` : '');

export const makeTextHighlight = tagged('b');
export const makeTextColor = tagged('color');
export const makeTag = tagged('tag');
export const makeRedHighlight = tagged('red');
export const makeTextBackgroundHighlight = tagged('background');
/** A tap calls the press handler of the text. */
export const makeActionText = tagged('actiontext');
/** The star of a field that must be filled in. */
export const makeTextRequired = () => '<required>*</required>';
export const makeTextLink = (text: Content, address: Content) => `link[${text}](${address})`;

const OPENINGS = /(<)(?=\/?(?:b|color|tag|red|required|background|actiontext)>)|(link)(?=\[)/g;
/** The word joiner: zero width, and no line break. */
const INVISIBLE = '\u2060';

/**
 * Escapes user text (names, messages, titles) so that it renders as written. Otherwise a message could show a link that
 * reads like one URL and opens another. Mentions are kept.
 */
export const plainText = (text: string | null | undefined) =>
  (text ?? '').replace(OPENINGS, opening => opening + INVISIBLE);
