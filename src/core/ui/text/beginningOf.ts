/** Truncates without splitting a surrogate pair: half an emoji renders as a box. */
export const beginningOf = (text: string, length: number) => text.slice(0, length).replace(/[\uD800-\uDBFF]$/, '');
