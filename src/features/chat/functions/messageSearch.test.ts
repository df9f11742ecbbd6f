import { expect, test } from 'vitest';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { FilterMessageType } from '../constants/filterMessageType';
import { filterMessages } from '../data/messages/filterMessages';
import { getSnippetAroundSearch, replaceWithBackground, replaceWithBackgroundIgnoreSymbol } from './searchHits';
import { searchMessages, searchMessagesOld } from './searchMessages';
import { sortMessages } from './sortMessages';

const text = (message_id: number, message: string, rest: object = {}) => ({
  message_id,
  type: 'TEXT',
  content: { message },
  ...rest,
});

test('the search in a room skips recalled messages', () => {
  const messages = [
    text(1, 'Lunch at noon?'),
    text(2, 'No LUNCH today', { is_recalled: true }),
    text(3, 'lunch.pdf', { type: 'DOCUMENT' }),
    text(4, 'After lunch', { type: 'EVENT' }),
    text(5, '', { type: 'EXTEND_MESSAGE', content: { message: '', extend_title: 'Lunch ideas' } }),
    text(6, '', { type: 'EXTEND_MESSAGE', content: { title: 'Lunch ideas', message: 'Soup' } }),
  ];
  expect(searchMessages(messages, 'lunch')).toEqual([1, 6]);
  expect(searchMessages(messages, 'soup', true)).toEqual([messages[5]]);
  for (const nothing of ['', '  ']) expect(searchMessages(messages, nothing)).toEqual([]);
  expect(searchMessagesOld(messages, 'lunch')).toEqual([1, 4, 5]);
  expect(searchMessagesOld(messages)).toEqual([1, 4, 5, 6]);
});

test('the order of a room: delivered, unsent, scheduled', () => {
  const messages = [5, -2, 0, 3, -1].map(message_id => ({ message_id }));
  expect(sortMessages(messages).map(({ message_id }) => message_id)).toEqual([3, 5, 0, -1, -2]);
  expect(messages[0]).toEqual({ message_id: 5 });
});

test("a member's messages are theirs, those that name them, and the answers to theirs", () => {
  const [monday, tuesday] = ['2026-03-02T10:00:00Z', '2026-03-03T10:00:00Z'];
  const messages = [
    { message_id: 10, group_id: 'g', creator_id: 'ann', delivered_at: monday },
    { message_id: 12, group_id: 'g', creator_id: 'bo', delivered_at: tuesday, content: { quoteId: 10 } },
    { message_id: 13, group_id: 'g', creator_id: 'bo', delivered_at: monday, mentions: ['ann'] },
    { message_id: 14, group_id: 'g', creator_id: 'bo', delivered_at: monday },
    { message_id: -1, group_id: 'g', creator_id: 'ann', delivered_at: monday },
    { message_id: -3, group_id: 'g', creator_id: 'ann', delivered_at: monday },
  ];
  const numbers = (...given: [FilterMessageType, { id: string }?, string?]) =>
    filterMessages(messages, ...given).map(({ message_id }) => message_id);
  expect(numbers(FilterMessageType.MEMBER, { id: 'ann' })).toEqual([-3, -1, 13, 12, 10]);
  expect(numbers(FilterMessageType.MEMBER, { id: 'ann' }, formatDateMMDDYYYY(monday))).toEqual([-3, -1, 13, 10]);
  expect(numbers(FilterMessageType.IN_CHAT, undefined, formatDateMMDDYYYY(tuesday))).toEqual([12]);
  expect(numbers(FilterMessageType.MEMBER)).toEqual([]);
});

test.each([
  ['near the beginning', 'We are going home', 'are', 10, 'We are going hom...'],
  ['with accents', 'Xin chào các bạn', 'chao', 2, 'n chào c...'],
  ['between emojis', '😀😀 tea 😀😀', 'tea', 2, '😀 tea ...'],
  ['after a skin tone', '👍🏽 tea', 'tea', 3, '👍🏽 tea...'],
  ['between flags and a family', '🇰🇷🇰🇷 tea 👨‍👩‍👧', 'tea', 3, '🇰🇷 tea ...'],
  ['in a family', 'Us 👨‍👩‍👧', '👨', 2, 's 👨...'],
  ['after vowel signs', 'مَرْحَبًا بِكُمْ فِي المَدِينَةِ', 'المدينة', 2, 'ي المَدِينَةِ...'],
  [
    'in Hangul that was taken apart',
    '안녕하세요 오늘 날씨가 좋네요'.normalize('NFD'),
    '날씨',
    1,
    ' 날씨...'.normalize('NFD'),
  ],
  ['after a letter with endless marks', `Hi a${'\u0301'.repeat(190_000)} tea`, 'tea', 1, ' tea...'],
  ['after blanks', '    Tea, please', 'please', 1, ' please...'],
  ['not in the text', 'Hello', 'bye', 10, ''],
  ['nothing searched for', 'Hello', '', 10, 'Hello'],
])('the piece around a hit: %s', (_, whole, keyword, radius, piece) => {
  expect(getSnippetAroundSearch(whole, keyword, radius)).toBe(piece);
});

const marked = (hit: string) => `<background>${hit}</background>`;

test('matches keep their spelling, and a keyword is not read as a pattern', () => {
  expect(replaceWithBackground('Ha ha (ha.)', 'HA')).toBe(`${marked('Ha')} ${marked('ha')} (${marked('ha')}.)`);
  expect(replaceWithBackground('Ha (ha.) $&', '(ha.)')).toBe(`Ha ${marked('(ha.)')} $&`);
});

test.each([
  ['45', `010-123${marked('4-5')}678`],
  ['0101', `${marked('010-1')}234-5678`],
  ['999', '010-1234-5678'],
  ['', '010-1234-5678'],
])('digits are found through the signs between them: %s', (digits, result) => {
  expect(replaceWithBackgroundIgnoreSymbol('010-1234-5678', digits)).toBe(result);
});
