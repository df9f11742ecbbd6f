/*
 * Checks the pure functions behind the search results: narrowing and laying out planner answers,
 * choosing tabs, building the key that resets the reader's page, and ordering sections. Planner
 * answers are built from counts and names, run through narrowing and layout with the same preview
 * flag, and flattened into a short string, so that one comparison covers the kinds, order and
 * counts of the rows. Nothing here needs a store or a network.
 */
import { expect, test } from 'vitest';
import type { PlannerSearchAnswer } from '@/core/network/answers/planner';
import { narrowPlannerAnswer, plannerRows } from './plannerResults';
import { getSearchTabs, prioritizeSectionsByTypes, resultsKey } from './searchTabs';

const items = (count: number) => Array.from({ length: count }, (_, i) => ({ id: `i${i}` }));
const answer = (tasks: number, events: number, birthdays: string[] = [], holidays: string[] = []) =>
  ({
    tasks: items(tasks),
    events: items(events),
    birthdays: birthdays.map(name => ({ id: name, user: { id: name, name } })),
    holidays: holidays.map(holiday_name => ({ holiday_name })),
  }) as PlannerSearchAnswer;

/**
 * The typed text is "an" in all cases, so the names below are chosen by whether they contain it.
 */
const drawn = (shown: PlannerSearchAnswer, isPreview: boolean) =>
  plannerRows(narrowPlannerAnswer('an', isPreview, shown), isPreview)
    .map(row => (row.kind === 'heading' ? `${row.title}(${row.count})` : row.kind))
    .join(' ');

// The preview cuts each kind to 3, not the whole: 2 tasks, 1 event and 1 holiday are all drawn,
// and their sum of 4 exceeds 3, which adds "more". Five tasks are cut to 3, but without birthdays
// or holidays there is no link.
test.each([
  [
    'a page has headings with counts',
    answer(1, 1, ['Anna']),
    false,
    'title_vererizi_task(1) item title_vererizi_event(1) item title_vererizi_list_other_event(1) birthday',
  ],
  ['only a holiday', answer(0, 0, [], ['Lantern Day']), false, 'title_vererizi_list_other_event(1) holiday'],
  ['four in all are more than a preview', answer(2, 1, [], ['Lantern Day']), true, 'item item item holiday more'],
  ['a preview of only items has no link', answer(5, 0), true, 'item item item'],
  [
    'names are compared without accents',
    answer(0, 0, [], ['Ãn trái']),
    false,
    'title_vererizi_list_other_event(1) holiday',
  ],
  ['names that the server matched in its own way are left out', answer(0, 0, [], ['New Year']), false, ''],
])('planner results: %s', (_, shown, isPreview, rows) => {
  expect(drawn(shown, isPreview)).toBe(rows);
});

test('a preview leaves the answer whole for its page', () => {
  const whole = answer(5, 5);
  narrowPlannerAnswer('a', true, whole);
  expect(whole.tasks).toHaveLength(5);
});

test('tabs: only kinds with results, and only people from the friends tab', () => {
  // GROUPS is empty and gets no tab. The tabs keep their fixed order, whatever the order of the
  // keys here.
  const found = { MESSAGES: ['m'], FRIENDS: ['f'], GROUPS: [], SENDED: ['s'], CONTACTS: ['c'] };
  const types = (isOnlyPeople: boolean) => getSearchTabs(found, isOnlyPeople, key => key).map(({ type }) => type);
  expect(types(false)).toEqual(['ALL', 'CONTACTS', 'FRIENDS', 'MESSAGES', 'SENDED']);
  expect(types(true)).toEqual(['ALL', 'CONTACTS', 'FRIENDS', 'SENDED']);
});

test('a reader goes back to the first page for new results, but not when the planner answers', () => {
  const keyOf = (found: object) =>
    resultsKey(
      'a',
      getSearchTabs(found, false, key => key),
      found,
    );
  const before = keyOf({ FRIENDS: ['f'] });
  // PLANNER does get a tab here, but the key skips it.
  expect(keyOf({ FRIENDS: ['f'], PLANNER: ['p'] })).toBe(before);
  expect(keyOf({ FRIENDS: ['f', 'g'] })).not.toBe(before);
  expect(keyOf({ FRIENDS: ['f'], MESSAGES: ['m'] })).not.toBe(before);
});

test('sections follow the place that the search was opened from', () => {
  const sections = [{ type: 'FRIENDS' }, { type: 'GROUPS' }, { type: 'MESSAGES' }, { id: 'phone' }] as const;
  const names = (priority?: Parameters<typeof prioritizeSectionsByTypes>[1]) =>
    prioritizeSectionsByTypes(sections as readonly { type?: 'FRIENDS'; id?: string }[], priority).map(
      ({ type, id }) => type ?? id,
    );
  // Sections outside the priority, and those without a type, share the last rank and keep their
  // given order, as sorting is stable.
  expect(names(['GROUPS', 'MESSAGES'])).toEqual(['GROUPS', 'MESSAGES', 'FRIENDS', 'phone']);
  expect(names('MESSAGES')).toEqual(['MESSAGES', 'FRIENDS', 'GROUPS', 'phone']);
  expect(names()).toEqual(['FRIENDS', 'GROUPS', 'MESSAGES', 'phone']);
});
