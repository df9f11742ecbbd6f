/** An emoji counts as two characters, and half of one is drawn as a box. */
export const beginningOf = (text: string, length: number) => text.slice(0, length).replace(/[\uD800-\uDBFF]$/, '');
