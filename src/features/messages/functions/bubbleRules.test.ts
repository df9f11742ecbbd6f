/*
 * Tests the small rules behind message rows, mostly as tables of input and expected result. They
 * cover links, picture tiles, the gallery, the options popup, reactions, read state, copied text
 * and quotes. The rules are called directly, without a screen; those that depend on who is looking
 * take the signed-in user from storage, which is set once before the tests.
 */
import { beforeAll, expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import type { ChatMessage, GroupMember } from '@/features/chat/data/members/observePeople';
import { getCardAddress } from './cardAddress';
import { listGroupImages } from './groupImages';
import { getTileRatio, groupImagesIntoRows } from './mediaGrid';
import { isSameMessage } from './messageKey';
import { getPopupPlace } from './popupPlace';
import { getQuoteKind, readQuoted } from './quoteKind';
import { getReactionSummary } from './reactionSummary';
import { getUnreadMembers, isOnMySide } from './rowRules';
import { getActionText } from './translatedTexts';

beforeAll(() => setUid('me'));

/**
 * The profile id and the person's own id differ on purpose, so a rule that compares the wrong one
 * fails.
 */
const by = (original_id: string, more: object = {}) =>
  ({ creator_id: `profile of ${original_id}`, creator: { original_id }, ...more }) as ChatMessage;

test.each([
  ['https://example.com/a?b=c', 'https://example.com/a?b=c'],
  ['mailto:ann@example.com', 'mailto:ann@example.com'],
  ['example.com:8080/a', 'https://example.com:8080/a'],
  ['//example.com', 'https://example.com'],
  ['javascript:alert(1)', undefined],
  [' \u0001Java\tScript:alert(1)', undefined],
  ['intent://scan#Intent;end', undefined],
  ['file:///data/data/app', undefined],
  ['data:text/html,<script>', undefined],
  ['', undefined],
])('a link card for %j opens %s', (url, opened) => expect(getCardAddress(url)).toBe(opened));

// A received file gives its ratio in percent, so 150 means 1.5, while one with a `localPath` gives
// it directly. The sliver's 0.01 percent is raised to the lower limit of 0.25.
test.each([
  ['a received photo alone keeps its shape', { ratio: 150 }, 1, 1.5],
  ['beside others it is square', { ratio: 150 }, 2, 1],
  ['one that is being sent keeps its shape in any row', { ratio: 0.75, localPath: 'file:///a' }, 3, 0.75],
  ['without a size it is square', {}, 1, 1],
  ['with a ratio of 0 too', { ratio: 0 }, 1, 1],
  ['with a negative one too', { ratio: -50 }, 1, 1],
  ["a sliver doesn't fill many screens", { ratio: 0.01 }, 1, 0.25],
])('tiles: %s', (_, file, tilesInRow, ratio) => {
  expect(getTileRatio({ url: 'a.jpg', ...file }, tilesInRow)).toBe(ratio);
});

test('tiles stand three to a row', () => {
  expect(groupImagesIntoRows([...'abcdefg']).map(row => row.join(''))).toEqual(['abc', 'def', 'g']);
});

// A hidden message remains visible to its author and to the owner, and a recalled one to neither.
// Files of one message keep their order although the messages are turned round.
test.each([
  ['a member', false, ['own hidden', 'new 1', 'new 2', 'old']],
  ['the owner', true, ['hidden', 'own hidden', 'new 1', 'new 2', 'old']],
])('the gallery of %s has what they may see, the newest message first', (_, isOwner, urls) => {
  const photos = (at: number, author: string, names: string[], more = {}) =>
    by(author, { created_at: new Date(at), content: { files: names.map(url => ({ url })) }, ...more });
  const messages = [
    photos(1, 'ann', ['old']),
    photos(2, 'ann', ['new 1', 'new 2']),
    photos(3, 'me', ['own hidden'], { is_hide: true }),
    photos(4, 'ann', ['hidden'], { is_hide: true }),
    photos(5, 'me', ['recalled'], { is_recalled: true }),
  ];
  expect(listGroupImages(messages, isOwner).map(({ url }) => url)).toEqual(urls);
});

// The first key has an `id` and reaches only that row. Number 7 is enough by itself, but 0 without
// an `id` reaches nothing, as it would fit two rows.
test('an event for one unsent message reaches no other', () => {
  const rows = [
    { id: 'a', message_id: 0 },
    { id: 'b', message_id: 0 },
    { id: 'c', message_id: 7 },
  ];
  const reached = (key: object) => rows.filter(row => isSameMessage(key, row)).map(({ id }) => id);
  expect([rows[0]!, { message_id: 7 }, { message_id: 0 }].map(reached)).toEqual([['a'], ['c'], []]);
});

// With a window of 800, the halves meet at 400. In the third case the content ends below the
// message, with inset and gap added: 600 + 50 + 20 + 21 - 400 = 291. The same sum gives 1 in the
// fourth case, where the top is expected instead.
test.each([
  ['in the upper half it starts at the message', 100, 50, 400, { top: 100, isReversed: false, isCut: false }],
  ['or at the top, if it would leave the screen', 390, 50, 400, { top: 0, isCut: false }],
  ['in the lower half it ends at the message', 600, 50, 400, { top: 291, isReversed: true }],
  ['or starts at the top, if there is no room above', 410, 50, 500, { top: 0, isReversed: true }],
  ['a tall message is cut, and its menu is on the screen', -9500, 9600, 10_000, { top: 0, isCut: true }],
])('the popup: %s', (_, y, height, contentHeight, place) => {
  expect(getPopupPlace({ windowHeight: 800, topInset: 20, gap: 21, y, height, contentHeight })).toMatchObject(place);
});

// The total is 1 + 2 + 1 + 1 + 0 = 5, so it includes reactions whose emoji isn't shown. Among
// those given once, the earlier ones win, which leaves out the fourth.
test('the chip counts all reactions and shows the three most given', () => {
  const reactions = { '😡': ['a'], '👍': ['a', 'b'], '😊': ['c'], '😆': ['d'], '😥': [] };
  expect(getReactionSummary(reactions)).toEqual({ total: 5, emojis: ['👍', '😡', '😊'] });
});

// The bot speaks for the support staff, so its messages stand on their side and opposite the
// customer. A colleague's messages don't change sides.
test.each([
  ['the own message under an anonymous profile', 'me', {}, true],
  ['the bot, for the staff', 'BOT_SUPPORT_ID', { groupType: 'SUPPORT_FOLDER', isStaff: true }, true],
  ['the bot, for the customer', 'BOT_SUPPORT_ID', { groupType: 'SUPPORT_FOLDER', isStaff: false }, false],
  ['a colleague, for the staff', 'ann', { groupType: 'SUPPORT_FOLDER', isStaff: true }, false],
])('the side of %s', (_, author, room, isMine) => expect(isOnMySide(by(author), room)).toBe(isMine));

// For message 5 by `bo`, `ann` has seen only 4 and `cy` nothing, which null stands for. `me` is
// left out in spite of the 0. If `ann` wrote it, only `cy` remains, since `bo` has seen exactly 5.
test('unread are the others who have seen less, but for the writer, and nobody for an unsent or scheduled message', () => {
  const members = Object.entries({ me: 0, ann: 4, bo: 5, cy: null }).map(
    ([id, latest_seen]) =>
      ({ id, member_id: `profile of ${id}`, user: { original_id: id }, latest_seen }) as GroupMember,
  );
  const unread = (message_id: number, creator_id = 'profile of bo') =>
    getUnreadMembers(members, { message_id, creator_id }).map(({ id }) => id);
  expect([5, 0, -1].map(id => unread(id))).toEqual([['ann', 'cy'], [], []]);
  expect(unread(5, 'profile of ann')).toEqual(['cy']);
});

// A translation is copied only if the user is listed for its language; with `bo` in the list, the
// original stands alone.
test('a copy has the translations, then the text', () => {
  const content = { message: '안녕', translation_message: { en: 'Hello' }, translation_member: { en: ['me'] } };
  expect(getActionText(by('ann', { content }))).toBe('Hello\n안녕');
  expect(getActionText(by('ann', { content: { ...content, translation_member: { en: ['bo'] } } }))).toBe('안녕');
});

// The last two columns are the input and the bubble. They agree when `file_type` is given; without
// it, only the input guesses from the name, and the bubble falls back to text.
test.each([
  [{ file_type: 'video' }, 'media', 'media'],
  [{ file_type: 'image/jpeg' }, 'media', 'media'],
  [{ file_type: 'application/pdf' }, 'document', 'document'],
  [{ origin_name: 'a.png' }, 'media', 'text'],
  [{ origin_name: 'a.zip' }, 'document', 'text'],
])('a quoted file %j', (file, inInput, inBubble) => {
  const message = { type: 'DOCUMENT', content: { files: [{ url: 'a', ...file }] } };
  expect([getQuoteKind(message, { guessesByName: true }), getQuoteKind(message)]).toEqual([inInput, inBubble]);
});

// Objects and lists stand where texts are expected, and a text where a list is. Such fields must
// come out as empty strings, so that a malformed message neither throws nor puts an object on the
// screen.
test('a quote takes only texts from what a peer sent', () => {
  const content = { data: { content: {}, images: 'none' }, contact: { name: ['x'], user: null } };
  expect(readQuoted({ type: 'ALBUM', content })).toMatchObject({ noticeText: '', picture: '', contactName: '' });
});
