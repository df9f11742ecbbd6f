import type { MarkupText } from '@/core/i18n/format';
import { makeTextHighlight, plainText } from './markup';

type Text = string | null | undefined;

/** The business side's currency sign. */
export const DEFAULT_CURRENCY = '₩';

/** Every text that is plain already, and most are, needs no more than this. */
const ASCII = /^[\0-\x7F]*$/;

/** Letters with a stroke don't decompose into a base letter and an accent. */
const BASE_LETTERS: Record<string, string> = {
  Đ: 'D',
  đ: 'd',
  Ħ: 'H',
  ħ: 'h',
  Ł: 'L',
  ł: 'l',
  Ø: 'O',
  ø: 'o',
  Ŧ: 'T',
  ŧ: 't',
};

/** Also the Arabic vowel signs and the hamza above or below a letter, which few people type. */
const ACCENTS = /[\u0300-\u036F]|[\u064B-\u0655]|\u0640|\u0670/g;

/**
 * The form in which every search compares texts: without accents and outer blanks, in one case, and composed alike, since
 * a Mac takes Hangul apart. The database's search columns store it, so changing it means rewriting them.
 */
export function sanitizeText<T extends Text>(text: T): T extends string ? string : undefined;
export function sanitizeText(text: Text) {
  if (text === undefined || text === null) return undefined;
  if (ASCII.test(text)) return text.trim().toLowerCase();
  return text
    .normalize('NFD')
    .replace(ACCENTS, '')
    .replace(/[ĐđĦħŁłØøŦŧ]/g, letter => BASE_LETTERS[letter]!)
    .normalize('NFC')
    .trim()
    .toLowerCase();
}

/** For list filters: an empty query matches every text, but a missing text never matches. */
export function includeText(text: Text, query: Text): boolean {
  if (!text) return false;
  return !query || sanitizeText(text).includes(sanitizeText(query));
}

export const removeSpecialCharacter = (text: Text) =>
  (text ?? '').replace(/[`~!@#$%^&*()_|+\-=?;:'",.<>{}[\]\\/]/g, '');

export const getCleanValue = (text: Text) => Number(removeSpecialCharacter(text).replace(/ /g, ''));

/** The record's keys are regular expressions. */
export const replaceAllByObject = (text: string, replacements: Record<string, string>) =>
  Object.entries(replacements).reduce(
    (result, [pattern, replacement]) => result.replace(new RegExp(pattern, 'g'), () => replacement),
    text,
  );

export const removeStringAllKey = (text: string, patterns: readonly string[]) =>
  patterns.reduce((result, pattern) => result.replace(new RegExp(pattern, 'g'), ''), text);

export function arrayToString(list: readonly unknown[] | null | undefined, sort = false, separator = ', ') {
  const items = [...(list ?? [])];
  return (sort ? items.sort() : items).join(separator);
}

export function stringToArray(text: Text, size = 4): string[] {
  const rest = text ?? '';
  return Array.from({ length: Math.ceil(rest.length / size) }, (_, i) => rest.slice(i * size, (i + 1) * size));
}

/** Counted from the end, so the first piece may be shorter: 1 234 567. */
export function stringToArrayFromEnd(text: Text, size = 4): string[] {
  const first = (text ?? '').length % size;
  const rest = stringToArray(text?.slice(first), size);
  return text && first ? [text.slice(0, first), ...rest] : rest;
}

export const checkPhoneFormat = (text: Text) => /^\p{Nd}+$/u.test((text ?? '').replace(/[+-]/g, ''));

/** Whether the text holds a letter of any script. */
export const isAlphabeticCharacter = (text: Text) => /\p{L}/u.test(text ?? '');

export const isKoreanCharacter = (text: Text) => /[\u3131-\u3163\uAC00-\uD7A3]/.test(text ?? '');

export const capitalizeFirstLetter = (text: Text) => (text ? text.charAt(0).toUpperCase() + text.slice(1) : '');

export function getFirstCharacter(text: Text): string | undefined {
  const [first] = text ?? '';
  return first;
}

/** Shows the first and the last four characters of a card or account number. */
export function formatCardNumber(number: Text): string {
  if (!number || number.length <= 8) return number ?? '';
  const hidden = stringToArray('*'.repeat(number.length - 8)).join(' ');
  return `${number.slice(0, 4)} ${hidden} ${number.slice(-4)}`;
}

/** Maps one character to one, so that an index in the result is the same index in the input. */
const transliterate = (text: string) =>
  text.replace(
    /[\u00C0-\u024F\u0622-\u0626\u1E00-\u1EFF]/g,
    letter => BASE_LETTERS[letter] ?? letter.normalize('NFD').charAt(0),
  );

/** Without accents and capitals; "đ" becomes "d". */
export const searchForm = (text: string) => transliterate(text.normalize('NFC')).toLowerCase();

const searchWords = (query: string) => searchForm(query).split(/\s+/).filter(Boolean);

/** Returns markup that highlights the query in user text. */
export function highlightTextInOriginText(text: Text, query: Text): MarkupText {
  if (!text || !query) return plainText(text);
  const words = searchWords(query).map(word => word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'));
  if (words.length === 0) return plainText(text);
  const composed = text.normalize('NFC');
  const pieces = transliterate(composed).split(new RegExp(`(${words.join('|')})`, 'gi'));
  let start = 0;
  return pieces
    .map((piece, index) => {
      const original = plainText(composed.slice(start, start + piece.length));
      start += piece.length;
      return index % 2 === 1 ? makeTextHighlight(original) : original;
    })
    .join('') as MarkupText;
}

export function hasHighLightText(text: Text, query: Text): boolean {
  if (!text || !query) return false;
  const searched = searchForm(text);
  return searchWords(query).some(word => searched.includes(word));
}

const SLUG_LETTERS = {
  a: /[àáãảạăằắẳẵặâầấẩẫậä]/g,
  e: /[èéẻẽẹêềếểễệë]/g,
  d: /đ/g,
  u: /[ùúủũụưừứửữựüû]/g,
  o: /[òóỏõọôồốổỗộơờớởỡợö]/g,
  i: /[ìíỉĩịïî]/g,
  n: /ñ/g,
  c: /ç/g,
  y: /[ýỳỹỵỷ]/g,
};

export const stringToSlug = (text: string) =>
  Object.entries(SLUG_LETTERS)
    .reduce((slug, [base, accented]) => slug.replace(accented, base), text.normalize('NFC').toLowerCase())
    .trim()
    .replace(/[^a-z0-9-]/g, '-')
    .replace(/-+/g, '-');
