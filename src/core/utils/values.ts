import { makeTextHighlight } from './markup';

type Text = string | null | undefined;

/** A record of named fields, as JSON knows them: no list, no date, no class instance. */
export function isPlainRecord(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}

/** Nothing, an empty text, an empty list or a record without fields. 0 and false are values. */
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

/** Endings of two or three characters only; every other address takes the way of phone numbers. */
export const isEmail = (text: Text) => /^\w+(?:[.-]\w+)*@\w+(?:[.-]\w+)*\.\w{2,3}$/.test(text ?? '');

/** Whether a web address stands anywhere in the text. */
export const isUrl = (text: Text) => /(?:https?|ftp):\/\/\S/.test(text ?? '');

export const isEmoji = (text: Text) => /\p{Emoji_Presentation}|\p{Emoji}\u200D|\u20E3/u.test(text ?? '');

/** The first of several lines is a title. */
export const addTagBeforeNewline = (text: Text) => (text ?? '').replace(/^[^\r\n]*(?=\r?\n)/, makeTextHighlight);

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

/** Screens add it to what they keep free at the bottom; the inset there already covers the navigation bar. */
export const getHeightSoftNaviBar = () => 0;
