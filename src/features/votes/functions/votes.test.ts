import { afterEach, expect, test, vi } from 'vitest';
import type { Poll } from '@/core/network/answers/votes';
import { lightTheme } from '@/core/ui/theme/theme';
import { findErrors } from '@/core/utils/formRules';
import {
  getBarPercent,
  getListedOption,
  getOptionTitle,
  hasOption,
  toDateOption,
} from '@/features/messages/functions/pollOptions';
import { inVoteOrder, toggleOption, type Selection } from './selection';
import { newVote, valuesToCopy, voteRules } from './voteForm';
import { groupByVoter } from './votersByMember';
import { getVoteAction } from './voteTexts';

afterEach(() => void vi.unstubAllEnvs());

test.each(['Pacific/Pago_Pago', 'America/Los_Angeles', 'Asia/Ho_Chi_Minh', 'Asia/Seoul', 'Pacific/Auckland'])(
  'a date option is the same day in %s',
  zone => {
    vi.stubEnv('TZ', zone);
    const poll = { type: 'DATE', options: [{ text: new Date(2031, 4, 5).toISOString() }] };
    expect(getOptionTitle(poll, toDateOption('2031-05-05'))).toBe('05/05/2031');
    expect(getOptionTitle(poll, toDateOption('2031-01-05'))).toBe('01/05/2031');
    // Another app has stored that day's local midnight.
    expect(['2031-05-05', '2031-05-06'].map(day => hasOption(poll, toDateOption(day)))).toEqual([true, false]);
  },
);

test.each([
  ['the creator before anybody has voted', { isCreator: true, canEdit: true }, ['PIN', 'COPY', 'EDIT', 'DELETE']],
  ['the creator after that', { isCreator: true }, ['PIN', 'COPY', 'DELETE']],
  ['a member', {}, ['PIN', 'COPY', 'REPORT']],
  ['the creator of a closed vote', { isCreator: true, canEdit: true, isClosed: true }, ['COPY', 'DELETE']],
  ['a creator who may not pin', { isCreator: true, canEdit: true, mayPin: false }, ['COPY', 'EDIT', 'DELETE']],
])('the menu of %s', (_, facts, ids) => {
  const none = { isCreator: false, isPinned: false, isClosed: false, canEdit: false, mayPin: true };
  expect(getVoteAction({ ...none, ...facts }, lightTheme).map(({ id }) => id)).toEqual(ids);
});

const poll = (allow_multiple_choices: boolean): Poll => ({
  id: 'poll',
  title: 'Where?',
  type: 'CONTENT',
  settings: { allow_multiple_choices },
  options: [...'abc'].map(id => ({ id, text: id, vote_count: 2, image: { id: 'file', url: 'a.jpg' } })),
});

test.each([
  ['a second tick replaces the first', false, 'ab', 'b'],
  ['the only tick can be taken back', false, 'aa', ''],
  ['several ticks, in the order of the poll', true, 'cbab', 'ac'],
])('%s', (_, isMultiple, presses, chosen) => {
  const asked = poll(isMultiple);
  const ticks = [...presses].reduce<Selection>((now, id) => toggleOption(now, asked, id), []);
  expect(inVoteOrder([asked], ticks)).toEqual(chosen ? [{ poll_id: 'poll', option_ids: [...chosen] }] : []);
});

test.each([
  ['a day', '2031-05-05', '05/05/2031'],
  ['a date as it is stored', toDateOption('2031-05-05'), '05/05/2031'],
  ['a text that begins with a day', '2031-05-05, at noon', '2031-05-05, at noon'],
])('in the activity, %s', (_, text, shown) => expect(getListedOption(text)).toBe(shown));

test('bars are whole percents of all voters', () => {
  expect([getBarPercent(3, 7), getBarPercent(1, 8), getBarPercent(0, 0)]).toEqual([43, 13, 0]);
});

test('a copy has no ids but those of its pictures, and no results', () => {
  const { polls, is_pinned } = valuesToCopy({ id: 'vote', is_pinned: true, polls: [poll(true)] });
  expect(is_pinned).toBe(true);
  expect(polls[0]).not.toHaveProperty('id');
  expect(polls[0]?.options[0]).toEqual({ text: 'a', image: { id: 'file', url: 'a.jpg' } });
});

test('a title of spaces is refused, an option of spaces is not', () => {
  const values = { ...newVote(), polls: [{ title: ' ', options: [{ text: ' ' }, { text: '' }] }] };
  expect([...findErrors(values, voteRules).keys()]).toEqual(['polls.0.title', 'polls.0.options.1.text']);
});

test('voters are listed once, with what they chose in each poll', () => {
  const pair = (title: string, text: string, ...ids: string[]) => ({
    title,
    option: { text, voters_info: ids.map(id => ({ user: { id } })) },
  });
  const voters = groupByVoter([
    pair('Food', 'Soup', 'bo'),
    pair('Day', 'Monday', 'ann', 'bo'),
    pair('Food', 'Cake', 'bo'),
    pair('Food', 'Fish'),
    pair('Food', 'Soup', 'bo'),
  ]);
  expect(voters.map(({ userId, polls }) => [userId, polls.map(each => `${each.title}: ${each.optionTitle}`)])).toEqual([
    ['bo', ['Food: Soup,Cake', 'Day: Monday']],
    ['ann', ['Day: Monday']],
  ]);
});
