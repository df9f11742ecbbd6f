import { expect, test } from 'vitest';
import {
  isDeepEqual,
  addTagBeforeNewline,
  getBlackColorWithOpacity,
  getInt,
  getLighterColor,
  getShortName,
  isEmail,
  isEmoji,
  isEmpty,
  isUrl,
  trimMultipleWhiteSpace,
} from './values';

test.each([
  ['12abc', 12],
  ['  -7', -7],
  ['0x1F', 31],
  ['abc', 0],
  [undefined, 0],
  [3.9, 3],
])('whole number of %j', (value, number) => {
  expect(getInt(value)).toBe(number);
});

test.each([
  ['nguyen van a', 'NV'],
  ['Minh', 'MI'],
  ['\tA\n', 'A'],
  ['  ', ''],
  [undefined, ''],
  ['😀 kim', '😀K'],
])('initials of %j', (name, initials) => {
  expect(getShortName(name)).toBe(initials);
});

test('e-mail addresses', () => {
  const good = ['a@b.co', 'first.last-x@mail.example.com', 'a_1@b-c.kr'];
  const bad = ['', 'a@b', 'a@b.info', 'a..b@c.com', '.a@b.com', 'a.@b.com', 'é@b.com', 'a@b.com ', 'a@b-com'];
  expect(good.filter(address => !isEmail(address))).toEqual([]);
  expect(bad.filter(isEmail)).toEqual([]);

  // A regex with catastrophic backtracking would hang on these.
  const long = ['a'.repeat(200_000), `a@${'b.'.repeat(100_000)}`, `a@${'b'.repeat(200_000)}`];
  expect(long.map(isEmail)).toEqual([false, false, false]);
});

test('what a text holds', () => {
  expect(['see https://a.b', 'ftp://x', 'HTTPS://a.b', 'https:// a', '', undefined].map(isUrl)).toEqual([
    true,
    true,
    false,
    false,
    false,
    false,
  ]);
  expect(['hi 😀', '1️⃣', '👩‍💻', '12#*', 'é', undefined].map(isEmoji)).toEqual([true, true, true, false, false, false]);
  expect([0, false, new Date(), '', [], {}, null].map(isEmpty)).toEqual([false, false, false, true, true, true, true]);
  expect(trimMultipleWhiteSpace('a  b\tc \n d')).toBe('a b\tc d');
  expect(addTagBeforeNewline('Title\nline\nline')).toBe('<b>Title</b>\nline\nline');
  expect(addTagBeforeNewline('Title\r\nline')).toBe('<b>Title</b>\r\nline');
  expect(addTagBeforeNewline('One line')).toBe('One line');
});

test('colours', () => {
  expect([undefined, 1.5, -1].map(getBlackColorWithOpacity)).toEqual(['#00000099', '#000000ff', '#00000000']);
  expect(['123456', '#123456', undefined].map(getLighterColor)).toEqual(['12345656', '#123456', undefined]);
});

test.each([
  ['nested copies', { a: [{ at: new Date(5) }], b: undefined }, { a: [{ at: new Date(5) }] }, true],
  ['other dates', new Date(5), new Date(6), false],
  ['a longer list', [1], [1, 2], false],
  ['an added field', {}, { a: 0 }, false],
  ['different empty values', '', null, false],
])('deep equality: %s', (_, a, b, isEqual) => expect(isDeepEqual(a, b)).toBe(isEqual));
