/*
 * Checks mentions from typing to sending, on drafts that `compose` builds with the real functions:
 * a string is appended as typed text, and a member replaces whatever follows the last at sign. The
 * tables then compare suggestions, sent text and the result of deletions.
 */
import { beforeEach, expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { addMention, editDraft, getMentionQuery, suggestMembers, toSentText, type Draft } from './draftMentions';

beforeEach(() => setUid('me'));

const member = (id: string, name: string, nickname?: string) => ({
  member_id: id,
  user: { id, original_id: id, name },
  friend_ship: { nickname },
});
/**
 * The signs in two names have a meaning in patterns and replacements: brackets would form a group,
 * and `$&` would insert the match if the replacement were a string instead of a function.
 */
const [me, ann, annLee, minji, boss, kim] = [
  member('me', 'Emma'),
  member('ann', 'Ann'),
  member('lee', 'Ann Lee'),
  member('minji', '김민지'),
  member('boss', '$& (work)', 'Grumpy'),
  member('kim', 'Kim (Team)'),
];

/** Types the texts and chooses the members, in turn. */
const compose = (...steps: (string | typeof me)[]) =>
  steps.reduce<Draft>(
    (draft, step) => (typeof step === 'string' ? editDraft(draft, draft.text + step) : addMention(draft, step)),
    { text: '', mentions: [] },
  );

test.each([
  ['everybody for a bare at sign', compose('Hi @'), ['me', 'ann', 'lee', 'minji', 'boss']],
  ['by the last at sign, in any case', compose('a@b.c @ANN'), ['ann', 'lee']],
  ['by the name that this person uses', compose('@grum'), ['boss']],
  ['nobody twice', compose('@', ann, '@an'), ['lee']],
])('suggests %s', (_, { text, mentions }, ids) => {
  // The `!` holds because each text in the table has an at sign; a bare one gives an empty query.
  const suggested = suggestMembers([me, ann, annLee, minji, boss], getMentionQuery(text)!, mentions);
  expect(suggested.map(({ member_id }) => member_id)).toEqual(ids);
});

test.each([
  ['a query in Korean', compose('안녕 @민', minji), '안녕 @김민지 ', ['minji']],
  ['a query with a blank', compose('@Ann L', annLee), '@Ann Lee ', ['lee']],
  ['no nickname and no "Me"', compose('@', boss, 'and @', me), '@$& (work) and @Emma ', ['boss', 'me']],
  ['a name with signs in it', compose('@', kim), '@Kim (Team) ', ['kim']],
  ['a name that only stands inside a longer one', compose('@', ann, 'L', annLee), '@Ann Lee ', ['lee']],
  ['a token typed over by a longer text', editDraft(compose('@', ann), 'Never mind'), 'Never mind', []],
])('sends %s', (_, draft, text, mentionIds) => {
  expect(toSentText(draft)).toEqual({ text, mentionIds });
});

test.each([
  ['inside a token removes all of it', compose('Hi @', annLee, 'there'), 'Hi @Ann Le there', 'Hi there', 0],
  ['beside a token leaves it', compose('Hi @', ann, 'there'), 'Hi @Ann ther', 'Hi @Ann ther', 1],
  ['one of two equal tokens keeps the mention', compose('@', ann, '@Ann '), '@Ann @Ann', '@Ann @Ann', 1],
  ['everything leaves nothing', compose('Hi @', ann, 'there'), '', '', 0],
  ['a selection that ends inside a token', compose('Hi dear @', ann, 'there'), 'Hi nn there', 'Hi there', 0],
])('deleting %s', (_, draft, typed, text, mentioned) => {
  // With two equal tokens, the one left intact keeps the mention standing, so the damaged one
  // stays as typed.
  const edited = editDraft(draft, typed);
  expect([edited.text, edited.mentions.length]).toEqual([text, mentioned]);
});
