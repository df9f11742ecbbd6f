import { beforeEach, expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { getGroupId, getPersonalGroupId, makeDraftPersonGroup } from './draftGroups';
import { findCommentMentions, findMentions, handleConvertComment, readComment } from './mentions';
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

const people = [
  { id: 'u1', name: 'Ann', nick_name: 'Boss' },
  { id: 'u2', name: 'Ann Lee' },
  { id: 'u3', name: '$& (work)' },
];
test.each([
  ['at the end', 'Thanks @$& (work)', ['u3'], ['@$& (work) u3']],
  [
    'by the account’s name or the nickname',
    '@Ann Lee\n@Ann @Boss ',
    ['u1', 'u2'],
    ['@Ann Lee u2', '@Boss u1', '@Boss u1'],
  ],
  ['but not where a letter follows', '@Ann Lee and @Ann Leea', ['u2'], ['@Ann Lee u2']],
  ['by earlier names', '@Jo Kim and @Mia and @Jo', ['u2', 'u3'], ['@Jo u2', '@Mia u3', '@Jo u2']],
  ['by an earlier name that the new one begins', '@Bossanova', ['u1'], ['@Bossanova u1']],
  ['not by what else stands behind an at sign', 'jo@mail.com @home @Ann', ['u1'], ['@Boss u1']],
  ['not where it is unclear who is meant', '@Jo or @home', ['u2'], []],
])('people are mentioned %s', (_, text, ids, found) => {
  const known = people.filter(({ id }) => ids.includes(id));
  expect(findMentions(ids, known)(text).map(({ shown, address }) => `${shown} ${address}`)).toEqual(found);
});

test('comments name people by their ids, and are read with their names', () => {
  const members = people.map(user => ({ member_id: user.id, user }));
  expect(handleConvertComment('Look @Boss and @$& (work)', members, members)).toBe('Look @u1 and @u3');
  expect(readComment('Look @u1\nand @u3 or @u2', ['u1', 'u3', 'u4'], people)).toBe('Look @Boss\nand @$& (work) or @u2');
  const whileReading = findCommentMentions(['u1'], undefined);
  expect(whileReading('Look @u1').map(({ shown }) => shown)).toEqual(['@…']);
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
