import { makeTextHighlight, markMatches } from './markup';

type Text = string | null | undefined;

/** A record of named fields, as JSON knows them: no list, no date, no class instance. */
export function isPlainRecord(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}

/** True for null, undefined, "", [] and {}. 0 and false are not empty. */
export const isEmpty = (value: unknown): boolean =>
  value === undefined ||
  value === null ||
  value === '' ||
  (Array.isArray(value) && value.length === 0) ||
  (isPlainRecord(value) && Object.keys(value).length === 0);

/** The whole number at the start of the value's text, else 0. */
export const getInt = (value: unknown): number => Number.parseInt(String(value)) || 0;

/** Push data carries booleans as texts. */
export const isTrueServer = (value: unknown) => value === 'true' || value === 'True';

export const onCheckType = (value: unknown, kind: 'string' | 'number' | 'boolean' | 'object' | 'function') =>
  typeof value === kind;

export const trimMultipleWhiteSpace = (text: string) => text.replace(/\s{2,}/g, ' ');

/** The initials of a person's name: NV for "nguyen van a", MI for "Minh". */
export function getShortName(name: Text): string {
  const [first = '', second = ''] = (name ?? '').trim().split(/\s+/);
  const initials = second ? [...first].slice(0, 1).concat([...second].slice(0, 1)) : [...first].slice(0, 2);
  return initials.join('').toUpperCase();
}

/** Accepts only top-level domains of two or three characters; callers treat anything else as a phone number. */
export const isEmail = (text: Text) => /^\w+(?:[.-]\w+)*@\w+(?:[.-]\w+)*\.\w{2,3}$/.test(text ?? '');

/** Whether the text contains a URL. */
export const isUrl = (text: Text) => /(?:https?|ftp):\/\/\S/.test(text ?? '');

export const isEmoji = (text: Text) => /\p{Emoji_Presentation}|\p{Emoji}\u200D|\u20E3/u.test(text ?? '');

/** Marks the first of several lines as a title. */
export const addTagBeforeNewline = (text: Text) => markMatches(text, /^[^\r\n]*(?=\r?\n)/, makeTextHighlight);

export const clampScale = (value: number, minimum: number, maximum: number) =>
  Math.min(Math.max(value, minimum), maximum);

export const getScaleFromDimensions = (width: number, height: number) =>
  (Math.max(width, height) / Math.min(width, height)) * 0.8;

export const getBlackColorWithOpacity = (opacity = 0.6) =>
  `#000000${Math.round(clampScale(opacity, 0, 1) * 255)
    .toString(16)
    .padStart(2, '0')}`;

/** For colours written without "#". */
export const getLighterColor = (color: Text) => (color?.length === 6 ? `${color}56` : color);

/** Screens add it to their bottom padding. It is 0 because the bottom inset already covers the navigation bar. */
export const getHeightSoftNaviBar = () => 0;

/** Compares lists, plain records and dates by their content. A missing field equals an undefined one. */
export function isDeepEqual(a: unknown, b: unknown): boolean {
  if (a instanceof Date && b instanceof Date) return Object.is(a.getTime(), b.getTime());
  if (Array.isArray(a) && Array.isArray(b))
    return a.length === b.length && a.every((item, i) => isDeepEqual(item, b[i]));
  if (!isPlainRecord(a) || !isPlainRecord(b)) return Object.is(a, b);
  return Object.keys({ ...a, ...b }).every(key => isDeepEqual(a[key], b[key]));
}
