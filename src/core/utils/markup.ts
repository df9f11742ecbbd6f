/**
 * Makers of the inline markup that `MyText` draws. They take their text as it comes, markup in it included, so that
 * made pieces can be put together: text by people goes through `plainText` first.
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
/** Takes no room and allows no line break. */
const INVISIBLE = '\u2060';

/**
 * Text by people (names, messages, titles), so that it is drawn as they wrote it: without this, a message can show a
 * link that reads like one address and opens another. Mentions stay: people do make those.
 */
export const plainText = (text: string | null | undefined) =>
  (text ?? '').replace(OPENINGS, opening => opening + INVISIBLE);
