export type FormatValue = string | number;

declare const isSafe: unique symbol;

/**
 * A text whose inline markup may be drawn: one of our tables, or made by the builders in `core/utils/markup`. Filled
 * with anything else, such as a person's name, it becomes an ordinary string, and those are shown as written.
 */
export type MarkupText = {
  readonly [isSafe]: true;
  format(...values: readonly (MarkupText | number)[]): MarkupText;
} & string;

const PLACES = /%s([1-3])?|\{([^{}|]*)\|([^{}|]*)\}/g;

/** It stops at the next "<", since a text of nothing else would take quadratic time. */
const TAG = /<[^<>]*>/g;

const RIGHT_TO_LEFT = /[\u200F\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC]/;

/** Whether the text begins from right to left, by its first letter or mark. Undefined without one. */
export function isReversed(text: string): boolean | undefined {
  const letter = /[\p{L}\u200E\u200F]/u.exec(text.replace(TAG, ''))?.[0];
  return letter === undefined ? undefined : RIGHT_TO_LEFT.test(letter);
}

/** A browser gives a text the direction of its first letter. If that isn't the right one, an invisible mark in front is. */
export const inDirection = (text: string, isRightToLeft: boolean) =>
  (isReversed(text) ?? false) === isRightToLeft ? text : (isRightToLeft ? '\u200F' : '\u200E') + text;

/** A sentence that begins with a name in another script would be scrambled, so it gets the direction of its own words. */
function withDirection(filled: string, sentence: string): string {
  const own = isReversed(sentence.replace(PLACES, ''));
  return own === undefined ? filled : inDirection(filled, own);
}

/**
 * Fills a text's placeholders: "%s" in order, "%s1" to "%s3" by number. Of "{day|days}", the first word stands after a 1.
 * It uses one pass and a replacer function, so that "%s2" or "$&" inside a value is not expanded.
 */
export function formatText(text: string, ...values: readonly FormatValue[]): string {
  let next = 0;
  let last = '';
  const filled = text.replace(PLACES, (_, number?: string, one?: string, more?: string) => {
    // A count may be highlighted.
    if (more !== undefined) return last.replace(TAG, '') === '1' ? one! : more;
    last = String(values[number ? Number(number) - 1 : next++] ?? '');
    return last;
  });
  return withDirection(filled, text);
}

declare global {
  interface String {
    /** Fills the placeholders of a looked-up text: `t('title_app_day_amount').format(3)`. */
    format(...values: readonly FormatValue[]): string;
  }
}

// oxlint-disable-next-line no-extend-native -- every looked-up text is filled this way, all over the app
Object.defineProperty(String.prototype, 'format', {
  value(this: string, ...values: readonly FormatValue[]) {
    return formatText(String(this), ...values);
  },
  configurable: true,
  writable: true,
});
