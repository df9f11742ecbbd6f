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

/**
 * Fills a text's placeholders: "%s" in order, "%s1" to "%s3" by number. It uses one pass and a replacer function, so
 * that "%s2" or "$&" inside a value is not expanded.
 */
export function formatText(text: string, ...values: readonly FormatValue[]): string {
  let next = 0;
  return text.replace(/%s([1-3])?/g, (_, number?: string) =>
    String(values[number ? Number(number) - 1 : next++] ?? ''),
  );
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
