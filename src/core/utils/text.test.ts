import { expect, test } from 'vitest';
import {
  arrayToString,
  checkPhoneFormat,
  formatCardNumber,
  getCleanValue,
  getFirstCharacter,
  hasHighLightText,
  highlightTextInOriginText,
  includeText,
  isAlphabeticCharacter,
  isKoreanCharacter,
  removeSpecialCharacter,
  replaceAllByObject,
  sanitizeText,
  stringToArray,
  stringToArrayFromEnd,
  stringToSlug,
} from './text';

test.each([
  ['Vietnamese loses its accents', '  Đặng Văn Lâm ', 'dang van lam'],
  ['typed with combining marks', 'Cafe\u0301', 'cafe'],
  ['Hangul stays composed', '김치'.normalize('NFD') + ' 김치', '김치 김치'],
  ['beside Hangul, too', 'Café Đ phở 김', 'cafe d pho 김'],
  ['Arabic loses its vowel signs and hamzas', 'أَحْمَد', 'احمد'],
  ['Kana keeps its marks, which tell letters apart', 'ガ'.normalize('NFD'), 'ガ'],
  ['nothing', undefined, undefined],
])('search form: %s', (_, text, searched) => {
  expect(sanitizeText(text)).toBe(searched);
});

test.each([
  ['an accent that was not typed', 'Nguyễn', 'nguyen', true],
  ['an accent that was typed', 'Nguyen', 'NGUYỄN', true],
  ['no query', 'Nguyễn', '', true],
  ['no text', '', 'a', false],
  ['neither', undefined, undefined, false],
])('filter of a list: %s', (_, text, query, isShown) => {
  expect(includeText(text, query)).toBe(isShown);
});

test.each([
  ['1234567890123456', '1234 **** **** 3456'],
  ['1234567890', '1234 ** 7890'],
  ['123456789', '1234 * 6789'],
  ['12345678', '12345678'],
  [undefined, ''],
])('card number %s', (number, shown) => {
  expect(formatCardNumber(number)).toBe(shown);
});

test('taking texts apart and putting them together', () => {
  expect(stringToArrayFromEnd('1234567', 3)).toEqual(['1', '234', '567']);
  expect(stringToArrayFromEnd('123456', 3)).toEqual(['123', '456']);
  expect(stringToArray('1234567', 3)).toEqual(['123', '456', '7']);
  expect([stringToArray(''), stringToArrayFromEnd('')]).toEqual([[], []]);
  expect(arrayToString(Object.freeze(['b', 'a']), true)).toBe('a, b');
  expect(arrayToString(undefined)).toBe('');
  expect(removeSpecialCharacter('`~!@#$%^&*()_|+-=?;:\'",.<>{}[]\\/a 1')).toBe('a 1');
  expect([getCleanValue('1,234 000'), getCleanValue(''), getCleanValue('x')]).toEqual([1234000, 0, Number.NaN]);
  expect(replaceAllByObject('a1b2', { '\\d': '$&', b: 'c' })).toBe('a$&c$&');
  expect(stringToSlug('  Phở Bò — Hà Nội! ')).toBe('pho-bo-ha-noi-');
});

test('kinds of characters', () => {
  expect(['+82-10', '٠١٠', '010 1', '+-', ''].map(checkPhoneFormat)).toEqual([true, true, false, false, false]);
  expect(['12!', '12a', '김', '', undefined].map(isAlphabeticCharacter)).toEqual([false, true, true, false, false]);
  expect(['ㄱ', '가', 'a', '中'].map(isKoreanCharacter)).toEqual([true, true, false, false]);
  expect([getFirstCharacter('😀a'), getFirstCharacter('')]).toEqual(['😀', undefined]);
});

test.each([
  ['Phở Bò', 'bo', 'Phở <b>Bò</b>'],
  ['a+b', '+', 'a<b>+</b>b'],
  ['none', 'x', 'none'],
  ['none', '', 'none'],
])('hits in %j for %j', (text, query, marked) => {
  expect(highlightTextInOriginText(text, query)).toBe(marked);
  expect(hasHighLightText(text, query)).toBe(marked !== text);
});
