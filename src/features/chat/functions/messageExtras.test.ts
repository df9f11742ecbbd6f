import { beforeEach, expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { markup, plainText } from '@/core/utils/markup';
import { getGroupId, getPersonalGroupId, makeDraftPersonGroup } from './draftGroups';
import { getMentionText, getMentionTextBlog, handleConvertComment } from './mentions';
import { getReactionDetail, getReactionTab } from './reactions';
import { getTranslateTextContentList } from './translations';
import { insertFileTypeByMessageType } from './typedFiles';

beforeEach(() => setUid('me'));

test('reactions: the most given first, and everybody once', () => {
  const reactions = { '❤': ['a', 'b'], '👍': ['b', 'c', 'd'] };
  expect(getReactionTab(reactions)).toEqual([
    { type: null, name: 'All (5)' },
    { type: '👍', name: '👍 3' },
    { type: '❤', name: '❤ 2' },
  ]);
  expect(getReactionTab({})).toEqual([]);
  expect(getReactionDetail(reactions)[1]).toEqual({ userId: 'b', emojis: ['❤', '👍'], total: 2 });
  expect(getReactionDetail(reactions, '❤')).toEqual([
    { userId: 'a', emojis: ['❤'], total: 1 },
    { userId: 'b', emojis: ['❤'], total: 1 },
  ]);
});

const translated = {
  translation_message: { ko: '안녕', vi: 'Chào', ja: '' },
  translation_member: { ko: ['me', 'x'], vi: ['me'], ja: ['me'] },
};
test.each([
  ['my own, as others read it', translated, true, ['안녕', 'Chào'], true],
  ['my own, not translated', {}, true, [], false],
  ["another's, in my language", translated, false, ['안녕'], true],
  ["another's, not for me", { ...translated, translation_member: { ko: ['x'] } }, false, ['Hi'], false],
])('translations: %s', (_, given, isMine, texts, hasTranslate) => {
  expect(getTranslateTextContentList(given, isMine, 'Hi')).toEqual({ translateTextList: texts, hasTranslate });
});

const members = [
  { member_id: 'm1', user: { id: 'u1', name: 'Ann (work)' } },
  { member_id: 'm2', user: { id: 'u2', name: '$&' } },
];
test.each([
  ['at the end', 'Thanks @Ann (work)', ['m1'], 'Thanks @Ann (work)(u1) '],
  ['in the middle', '@Ann (work)\nand @$& there', ['m1', 'm2'], '@Ann (work)(u1) and @$&(u2) there'],
  ['followed by a letter', '@$&x', ['m2'], '@$&x'],
  ['of somebody who is not named', '@$& ', ['m1'], '@$& '],
])('a mention %s', (_, text, mentions, shown) => {
  expect(getMentionText(plainText(text), members, mentions)).toBe(shown);
});

test("a mention is found by the account's name or the nickname, the longest name first", () => {
  const anns = [
    { member_id: 'm1', user: { id: 'u1', name: 'Ann', nick_name: 'Boss' } },
    { member_id: 'm2', user: { id: 'u2', name: 'Ann Lee' } },
  ];
  expect(getMentionText(markup`@Ann Lee @Ann @Boss`, anns, ['m1', 'm2'])).toBe('@Ann Lee(u2) @Boss(u1) @Boss(u1) ');
});

test('comments name people by their ids', () => {
  expect(handleConvertComment('Look @Ann (work) and @$&', members, members)).toBe('Look @m1 and @m2');
  expect(getMentionTextBlog(markup`Look @u1 and @u2`, members, ['u2'])).toBe('Look @u1 and @$&(u2) ');
});

test('files say of what kind they are', () => {
  const files = [{ url: 'a.JPG' }, { url: 'b.mp4' }, { url: 'c.pdf' }];
  const kindsIn = (type: string) =>
    insertFileTypeByMessageType({ type, content: { files } }).content.files.map(file => Object(file).file_type);
  expect(kindsIn('MEDIA')).toEqual(['photo', 'video', 'video']);
  expect(kindsIn('DOCUMENT')).toEqual(['', '', 'file']);
  const note = { type: 'EXTEND_MESSAGE', content: { files } };
  expect(insertFileTypeByMessageType(note)).toBe(note);
});

test('the chat between two people has one id, whoever asks', () => {
  expect(getGroupId('b', 'a')).toBe(getGroupId('a', 'b'));
  expect(getPersonalGroupId({ user: { id: 'ann' } })).toBe('ann&me');
  const friend = {
    group_id: 'given',
    user: { id: 'ann', name: 'Ann', avatar: 'a.png' },
    friendship: { nickname: 'Annie' },
  };
  expect(makeDraftPersonGroup(friend)).toEqual({
    id: 'given',
    group_type: 'PERSONAL',
    display_name: 'Annie',
    avatar: 'a.png',
  });
});
