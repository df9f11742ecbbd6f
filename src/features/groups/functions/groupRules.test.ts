/*
 * Checks the pure rules behind chat lists, folders and member choosers, mostly as tables of input
 * and expected result. The tests need no server; what they share is the signed-in user's id and
 * the clock, which some of them set.
 */
import { afterEach, expect, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { setUid } from '@/core/storage/signInKeys';
import { makeTextBackgroundHighlight, markup } from '@/core/utils/markup';
import { isCurrentFolderDeleted, willExpiredTomorrow } from '@/features/chat/functions/folderRules';
import { emptyFolder, folderRequest, folderValues, isGreetingValid, withChosenFriends } from './folderForm';
import { getLastMessageText, getLockedText } from './getLastMessageText';
import { makePinDataList } from './makePinDataList';
import { getMembersDetail, getMessageDetail } from './rowTexts';
import { toggleAll, togglePerson } from './selectPeople';

// One test sets the clock; without this, the tests after it would keep running at that time.
afterEach(() => void vi.useRealTimers());

test.each([
  ['exactly a day ahead', 'ACTIVE', '2025-03-02T12:00:00.000Z', true],
  ['a millisecond later', 'ACTIVE', '2025-03-02T12:00:00.001Z', false],
  ['past, but still called active', 'ACTIVE', '2025-02-01T00:00:00.000Z', true],
  ['without an end', 'ACTIVE', '', false],
  ['expired already', 'EXPIRED', '2025-03-01T13:00:00.000Z', false],
])('a folder ends within a day: %s', (_, status, expired_at, isEnding) => {
  // The limit is 24 hours and includes its end: from noon on 1 March, noon on 2 March still
  // counts, and a millisecond later doesn't.
  vi.setSystemTime('2025-03-01T12:00:00.000Z');
  expect(willExpiredTomorrow({ status, expired_at })).toBe(isEnding);
});

test('only a chat can say that its folder is deleted', () => {
  const folder = { status: 'DELETED', data: null };
  // The same deleted folder is given once inside a chat's `data` and once bare; only the first
  // counts.
  expect([{ data: { group_folder: folder } }, folder, undefined].map(isCurrentFolderDeleted)).toEqual([
    true,
    false,
    false,
  ]);
});

test.each([
  ['pinning holds the other pinned chats where they are shown', 'b', 1, { a: 0, b: 1, d: 3 }],
  ['unpinning', 'a', -1, { a: -1, d: 3 }],
  ['a chat that is not in the list', 'z', 0, { a: 0, d: 3 }],
])('pins: %s', (_, id, position, pins) => {
  // A missing `pinned` counts as pinned.
  const shown = [{ id: 'a', pinned: 2 }, { id: 'b', pinned: -1 }, { id: 'c', pinned: -1 }, { id: 'd' }];
  // Positions are indexes in the list shown, not the stored `pinned` values: "a" has 2 but is sent
  // as 0, and "d" is sent as 3. "c" has -1, so it is left out.
  const sent = makePinDataList(id, position, shown);
  expect(sent.map(pin => [pin.group_id, pin.position])).toEqual(Object.entries(pins));
});

/**
 * `translation_member` lists who gets the English text, so it names the id that the test signs in
 * with.
 */
const translated = { message: 'Hola', translation_message: { en: 'Hello' }, translation_member: { en: ['me'] } };

test.each([
  ['somebody else’s is translated', { content: translated }, ' Hello'],
  ['the translation may lie in its data', { content: { message: 'Hola', data: translated } }, ' Hello'],
  ['one’s own is not', { creator_id: 'me', content: translated }, 'Hola'],
  ['a recalled one gives nothing away', { is_recalled: true, content: translated }, i18n.t('title_message_deleted')],
  ['nor does a hidden one', { is_hide: true, content: translated }, i18n.t('title_message_hidden')],
  [
    'a correction says whose it is',
    { type: 'HISTORY', content: { action: 'GROUP_EDIT_MESSAGE' }, creator: { id: 'bo', name: 'Bo' } },
    'Bo edited a message.',
  ],
])('the newest message: %s', (_, message, text) => {
  // Whether a message is one's own is decided by this id, so it is set before the text is made.
  setUid('me');
  // The row is spread last, so it can replace the default type and creator.
  expect(getLastMessageText({ type: 'TEXT', creator_id: 'bo', ...message }, i18n.t)).toBe(text);
});

test.each([
  ['something new', { current_message_id: 7, latest_seen: 6 }, i18n.t('title_chat_last_message_locked')],
  ['nothing new', { current_message_id: 7, latest_seen: 7 }, ''],
])('a locked chat’s row with %s', (_, group, text) => {
  // A message id above the last seen one means news: 7 over 6 gives the text, 7 over 7 an empty
  // string.
  expect(getLockedText(group, i18n.t)).toBe(text);
});

test('a search marks its hits and cuts the text around them', () => {
  const hit = makeTextBackgroundHighlight(markup`an`);
  expect(getMessageDetail('Hello, can we meet at nine', 'an')).toBe(`Hello, c${hit} we meet at nine...`);
  expect(getMessageDetail('Hello', 'an')).toBe('');
  const inGroupOf = (...names: string[]) =>
    getMembersDetail({ members: names.map(name => ({ member_id: name, user: { id: name, name } })) }, 'an');
  expect(inGroupOf('Bo', 'Dan')).toBe(`Members: Bo,D${hit}...`);
  // Only the neighbours of the hit are kept: of five names, the first and the last are dropped.
  expect(inGroupOf('Bo', 'Robin', 'Dan', 'Konrad', 'Joe')).toBe(`Members: Robin,D${hit},Konrad...`);
  // Without a hit the names are listed unmarked and without dots.
  expect(inGroupOf('Bo', 'Joe')).toBe('Members: Bo,Joe');
  // A single member gives no line, even though the name matches.
  expect(inGroupOf('Dan')).toBe('');

  // A line that is too long is cut where its text ends, so it has that text's direction.
  const place = makeTextBackgroundHighlight(markup`السوق`);
  // The leading right-to-left mark is kept although the letters after it are cut.
  expect(getMessageDetail('\u200FDaniel Okafor: كشك في السوق', 'السوق')).toBe(`\u200Fniel Okafor: كشك في ${place}...`);
  // A right-to-left name is wrapped in isolating characters, so it can't reorder the names and
  // commas around it.
  expect(inGroupOf('ليلى', 'Bo')).toBe('Members: \u2068ليلى\u2069,Bo');
  expect(inGroupOf('Dan', 'Konrad', 'ليلى')).toBe(`Members: D${hit},Konrad...`);
  expect(inGroupOf('Dan', 'عمر حسن')).toBe(`Members: D${hit},\u2068عمر حسن\u2069...`);
});

/**
 * Makes one person per letter, so "ba" stands for b followed by a, and the comparison also covers
 * the order.
 */
const people = (ids: string) => [...ids].map(id => ({ id }));

// The flag of `toggleAll` tells whether a search is on. With "zab" chosen and "ab" shown, "All"
// clears everything without a search, but keeps "z" during one.
test.each([
  ['a pick goes to the front', togglePerson(people('a'), { id: 'b' }), 'ba'],
  ['a second pick removes', togglePerson(people('ab'), { id: 'a' }), 'b'],
  ['"All" appends, without doubles', toggleAll(people('c'), people('abc'), false), 'cab'],
  ['"All" again clears', toggleAll(people('zab'), people('ab'), false), ''],
  ['during a search it removes only those shown', toggleAll(people('zab'), people('ab'), true), 'z'],
])('choosing members: %s', (_, selected, ids) => {
  expect(selected).toEqual(people(ids));
});

test.each([
  [
    ['', 'hello'],
    [false, true],
  ],
  [
    ['   ', 'hello'],
    [true, true],
  ],
  [['   '], [false]],
])('greetings %j are accepted: %j', (texts, accepted) => {
  const greetings = texts.map(text => ({ text }));
  // An empty greeting is refused in any case, while one of spaces passes if another greeting has
  // text.
  expect(texts.map(text => isGreetingValid(text, { greetings }))).toEqual(accepted);
});

test('a folder is saved with a working time even if it has none, and without members while they are unknown', () => {
  const values = folderValues({ name: 'Shop', suggestions: ['  ', ' hello '] }, undefined, 'VN');
  const hours = { start_time: '08:00', end_time: '18:00', days_of_week: emptyFolder.days, tz: 7, country_code: 'VN' };
  // The JSON round trip drops undefined values, so the unknown `members` vanish instead of being
  // sent as an empty list.
  expect(JSON.parse(JSON.stringify(folderRequest(values)))).toEqual({
    name: 'Shop',
    suggestions: ['hello'],
    settings: { has_check_working_time: false, working_times: [hours] },
  });
});

test('choosing agents drops unticked friends, but nobody whom the chooser can’t show', () => {
  // "ann" is a friend who wasn't chosen, so she goes; "me" and "stranger" aren't among the
  // friends, so they stay, and "bo" is appended.
  expect(withChosenFriends(['me', 'ann', 'stranger'], ['ann', 'bo'], ['bo'])).toEqual(['me', 'stranger', 'bo']);
});
