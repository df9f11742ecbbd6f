import { expect, test } from 'vitest';
import { MOST_MARKS } from '@/core/utils/combiningMarks';
import { cutText, type TextPart } from './cutText';
import { limitChildren, limitParts, LONGEST_LINE, LONGEST_WORD } from './limitText';
import { markupRules, TAKEN } from './markupRules';

const ACUTE = '\u0301';
const shown = (parts: TextPart[]): string =>
  parts.map(part => (typeof part === 'string' ? part : shown(part.shown))).join('');
const withMarkup = (text: string, length = Infinity) =>
  shown(limitParts(cutText(text, markupRules('Me')), length).shown);

test.each([
  ['Vietnamese, decomposed', 'Nguyễn Thị Phượng ở đường Điện Biên'.normalize('NFD')],
  ['Arabic with vowel signs', 'مُحَمَّدٌ يُحِبُّ اللُّغَةَ'],
  ['Hindi', 'स्त्रियाँ ज़िंदगी क्\u200Dष'],
  ['Thai', 'น้ำที่นี่ปั๊มกุ๊กกิ๊ก'],
  ['Tibetan', 'ཧྐྵྨླྺྼྻྂ'],
  ['emoji', '👩🏽‍❤️‍💋‍👨🏿 👨‍👩‍👧‍👦 1️⃣ 🏳️‍🌈 🏴󠁧󠁢󠁳󠁣󠁴󠁿'],
])('real writing stays whole: %s', (_, text) => {
  expect(limitChildren(`${text} `.repeat(20))).toBe(`${text} `.repeat(20));
});

test.each([
  ['marks alone', ACUTE],
  ['between joiners', `${ACUTE}\u200D`],
  ['between non-joiners', `${ACUTE}\u200C`],
  ['variation selectors', '\uFE0F\u{E0100}'],
  ['skin tones', '🏽'],
  ['Thai "am"', '\u0E33'],
])('a long run is capped and the text after it stays: %s', (_, unit) => {
  const kept = [...unit.repeat(MOST_MARKS)].slice(0, MOST_MARKS).join('');
  expect(limitChildren(`a${unit.repeat(190_000)} end`)).toBe(`a${kept} end`);
});

test.each([
  ['mentions', `@[${ACUTE}](1)`],
  ['tags', `<b>${ACUTE}</b>${ACUTE}`],
  ['the character that cutting removes', ACUTE + TAKEN],
])('a run is capped although it is split by %s', (_, unit) => {
  expect(withMarkup(`a${unit.repeat(500)} end`)).toBe(`a${ACUTE.repeat(MOST_MARKS)} end`);
});

test('a run is capped across the strings of one text', () => {
  const marks = ACUTE.repeat(MOST_MARKS);
  expect(limitChildren(['a', marks, marks, 7])).toEqual(['a', marks, '', 7]);
});

test('a preview keeps only what its lines could show, without breaking markup or an emoji', () => {
  const almost = 'a'.repeat(LONGEST_LINE - 1);
  expect(limitChildren(`${almost}😀${almost}`, 1)).toBe(almost);
  expect(limitChildren(`${almost.slice(2)}🇰🇷${almost}`, 1)).toBe(almost.slice(2));
  expect(withMarkup(`${almost}<b>bold</b> more`, LONGEST_LINE)).toBe(`${almost}b`);
  expect(limitChildren(`${almost} ${almost}`, 2)).toBe(`${almost} ${almost}`);
});

test('an endless word is split between letters, never inside an emoji or before a mark', () => {
  const part = `${'😀'.repeat(LONGEST_WORD - 1)}e${ACUTE}`;
  expect(limitChildren(`Hi ${part}${part}!`)).toBe(`Hi ${part} ${part} !`);
  expect(limitChildren('AV'.repeat(5 * LONGEST_WORD))).toMatch(/^(\w{500} ){9}\w{500}$/);
});

test.each([
  ['Chinese', '今天天气很好，我们一起去公园散步吧。'],
  ['Thai', 'วันนี้อากาศดีมาก'],
  ['an address', 'https://example.com/?next='],
])('a long text without spaces is not changed: %s', (_, unit) => {
  expect(limitChildren(unit.repeat(70))).toBe(unit.repeat(70));
});

test('pieces after the cut are dropped, and a text that just fits is not cut', () => {
  const parts = cutText('<tag>ab</tag><tag>cd</tag>', markupRules('Me'));
  expect(limitParts(parts, 1)).toMatchObject({ shown: [{ shown: ['a'], address: 'ab' }], isCut: true });
  expect(limitParts(parts, 4)).toEqual({ shown: parts, isCut: false });
});
