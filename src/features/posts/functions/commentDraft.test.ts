/*
 * Follows a comment from typing to sending and back, using one small group of members. Drafts are
 * built through `changeText` and `pickMention`, as typing and picking would do it, so a fault in
 * either shows up in several tables. The last tests cover who wrote a comment and whose profile a
 * tap opens, where account ids and ids in the group must not be mixed up.
 */
import { expect, test, vi } from 'vitest';
import {
  changeText,
  EMPTY_COMMENT,
  fromStoredComment,
  getCandidates,
  getCommentAuthor,
  pickMention,
  startReply,
  toStoredComment,
  type CommentDraft,
} from './commentDraft';
import { getProfileTarget } from './profileTarget';

// Only `isMe` is replaced; the account "me" is the one signed in.
vi.mock(import('@/core/storage/signInKeys'), async original => ({ ...(await original()), isMe: id => id === 'me' }));

const member = (id: string, name: string, more = {}) => ({ user: { id, original_id: id, name, ...more } });
const [ann, annLee, minji, odd] = [
  member('ann', 'Ann'),
  member('lee', 'Ann Lee'),
  member('minji', '김민지'),
  member('odd', 'C++ (fan)'),
];
/** Both take part under a profile. This back-end also names the other one's account. */
const maskedMe = member('my-mask', 'Mint Tea', { original_id: 'me', is_default: false });
const masked = member('mask', 'Owl', { original_id: 'omar', is_default: false });
const members = [ann, annLee, minji, odd, maskedMe, masked];

const type = (draft: CommentDraft, more: string) => changeText(draft, draft.text + more);
/**
 * The "@" has to be typed before each pick, because `pickMention` replaces from the last "@" on.
 * Without it, the second pick would overwrite the first mention.
 */
const mentioning = (...people: typeof members) =>
  people.reduce((draft, person) => pickMention(type(draft, '@'), person), EMPTY_COMMENT);

test.each([
  ['nobody without an at sign', { ...EMPTY_COMMENT, text: 'Ann' }, []],
  ['by what follows the last at sign, in any case', { ...EMPTY_COMMENT, text: '@x and @aNN' }, [ann, annLee]],
  ['by Hangul', { ...EMPTY_COMMENT, text: '@민' }, [minji]],
  ['nobody twice', type(mentioning(ann), '@Ann'), [annLee]],
  ['nobody right after a pick', mentioning(ann), []],
])('candidates: %s', (_, draft, expected) => {
  expect(getCandidates(draft, members)).toEqual(expected);
});

test.each([
  ['a name that begins another', mentioning(ann, annLee), '@ann @lee '],
  ['a name with signs in it', type(mentioning(odd), 'hi'), '@odd hi'],
  ['a token typed again by hand', type(mentioning(minji), 'and @김민지 '), '@minji and @minji '],
  ['two members of one name', mentioning(ann, member('ann2', 'Ann')), '@ann @ann2 '],
])('sending converts %s, and editing converts it back', (_, draft, stored) => {
  const sent = toStoredComment(draft);
  expect(sent).toEqual({ text: stored, tagUserIds: draft.mentions.map(({ id }) => id) });
  // Compares what would be sent again, not the drafts. The second Ann must be among the members,
  // or her id would stay in the text as it is.
  expect(toStoredComment(fromStoredComment(stored, [...members, member('ann2', 'Ann')]))).toEqual(sent);
});

test.each([
  ['inside a mention removes it whole', '@Ann @Ann Le see you', '@Ann see you', ['ann']],
  ['inside the shorter name leaves the longer one', '@An @Ann Lee see you', '@Ann Lee see you', ['lee']],
  ['elsewhere leaves the mentions', '@Ann @Ann Lee see yo', '@Ann @Ann Lee see yo', ['ann', 'lee']],
  ['by typing over a selection keeps what was typed', 'On Monday, then', 'On Monday, then', []],
  ['everything brings nothing back', '', '', []],
])('deleting %s', (_, typed, text, ids) => {
  const draft = changeText(type(mentioning(ann, annLee), 'see you'), typed);
  expect([draft.text, draft.mentions.map(({ id }) => id)]).toEqual([text, ids]);
});

// A mention replaces what was typed; in the other cases the draft comes back untouched.
test.each([
  ['a comment without replies', { creator: { id: 'ann' } }, 'typed'],
  ['a comment with a reply', { creator: { id: 'ann' }, replies: [{ id: 'reply' }] }, '@Ann '],
  ['a reply', { creator: { id: 'ann' }, quote_id: 'top' }, '@Ann '],
  ['one’s own anonymous reply', { creator: { id: 'my-mask' }, quote_id: 'top' }, 'typed'],
  ['somebody who has left', { creator: { id: 'gone' }, quote_id: 'top' }, 'typed'],
])('answering %s', (_, comment, text) => {
  expect(startReply({ text: 'typed', mentions: [] }, { id: 'comment', ...comment }, members).text).toBe(text);
});

test('an anonymous author knows their own comment', () => {
  const isMine = (id: string) => getCommentAuthor({ id: 'comment', creator: { id } }, members).isMine;
  expect([isMine('my-mask'), isMine('mask')]).toEqual([true, false]);
  const comment = { id: 'comment', creator: { id: 'mask', name: 'Owl' } };
  expect(getCommentAuthor(comment, []).user, 'before the members are read').toMatchObject({ name: 'Owl' });
});

// "omar" is an account's id, yet the member found by it is anonymous, so the result names the
// profile "mask" instead. For "old-mask" no member is found, and only the person's own
// `is_default` tells that it is a profile.
test.each([
  ['a member', { id: 'ann' }, { userId: 'ann' }],
  ['a mention of a member under the default profile', { id: 'own-profile' }, { userId: 'sofia' }],
  ['a mention of an anonymous member', { id: 'mask' }, { profileId: 'mask' }],
  ['an anonymous liker who comes with the account’s id', { id: 'omar' }, { profileId: 'mask' }],
  ['an anonymous liker who has left', { id: 'old-mask', is_default: false }, { profileId: 'old-mask' }],
])('a tap on %s', (_, person, target) => {
  const sofia = member('own-profile', 'Sofia', { original_id: 'sofia', is_default: true });
  expect(getProfileTarget(person, [...members, sofia])).toEqual(target);
});
