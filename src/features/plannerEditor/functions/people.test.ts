import { expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { findPeople, groupByLetter, toggleWatcher } from './friendSections';
import { canChangeStatus } from './participation';

const friend = (name: string, phone?: string) => ({ id: name, user: { id: name, name, phone } });

test.each([
  ['nobody', undefined, true],
  ['somebody invited', 'PENDING', false],
  ['somebody who has accepted', 'ACCEPTED', true],
  ['somebody who has refused', 'REFUSED', false],
])('whether %s can move a task on', (_, status, expected) => {
  setUid('me');
  const others = [{ id: '1', user: { id: 'bo' }, status: 'ACCEPTED' }];
  const watchers = status ? [...others, { id: '2', user: { id: 'me' }, status }] : others;
  expect(canChangeStatus({ watchers_data: { watchers } })).toBe(expected);
});

test('friends stand under their letters, digits first, and are found without accents or by number', () => {
  const friends = [friend('ana'), friend('Café'), friend('Álex'), friend('7Up'), friend('Ada', '+82 10')];
  const shown = groupByLetter(friends).map(({ letter, friends: under }) => letter + under.length);
  expect(shown).toEqual(['71', 'A2', 'C1', 'Á1']);
  expect(findPeople(friends, 'cafe').map(({ id }) => id)).toEqual(['Café']);
  expect(findPeople(friends, '82').map(({ id }) => id)).toEqual(['Ada']);
});

test('a friend who is a watcher already is the same person', () => {
  const chosen = [{ id: 'entry', user: { id: 'bo' }, status: 'ACCEPTED' }];
  expect(toggleWatcher(chosen, friend('bo'))).toEqual([]);
  expect(toggleWatcher(chosen, friend('al')).map(({ user }) => user?.id)).toEqual(['bo', 'al']);
});
