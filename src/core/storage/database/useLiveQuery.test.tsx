/*
 * Mounts the hook in React to check which value each render gets and when subscriptions start and
 * end. The first test uses a real database and logs the ids that a component renders. The other
 * two replace the query with subjects, which isolates the roles of `key` and `listKey`. The steps
 * of the first test build on each other, so their order matters.
 */
import { eq } from 'drizzle-orm';
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { BehaviorSubject, Subject } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { openLibsqlDriver } from '@/core/platform/database/libsqlDriver';
import { mountHook } from '@tests/helpers/mount';
import { sortBy, take } from './clauses';
import { defineTable, number, text } from './columns';
import { createDatabase } from './createDatabase';
import { databaseEvents } from './lifecycle';
import { create, upsert } from './operations';
import { useLiveQuery } from './useLiveQuery';

const notes = defineTable('notes', { number: number(), group_id: text() }, { scope: 'group_id' });

test('a component renders the current rows of its query', async () => {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
  const schema = { version: 1, tables: [notes] };
  const database = createDatabase({ name: 'x', openDriver: openLibsqlDriver, newId: () => 'new', schema });
  const group = (name: string) => [1, 2, 3].map(i => ({ id: name + i, number: i, group_id: name }));
  await database.write(upsert(notes, [...group('a'), ...group('b')]));

  const shown: string[] = [];
  function Notes({ of, rows }: { of: string; rows: number }) {
    const list = useLiveQuery(database.query(notes, eq(notes.group_id, of), sortBy(notes.number, 'desc'), take(rows)));
    // '-' means that the hook returned undefined; an empty list is truthy and joins to ''.
    const ids = list ? list.map(({ id }) => id).join() : '-';
    // Both roots log here, and repeated renders of the same ids count once.
    if (shown.at(-1) !== ids) shown.push(ids);
    return null;
  }
  const root = createRoot(document.createElement('div'));
  const neighbour = createRoot(document.createElement('div'));
  const settled = async (step: () => unknown) => {
    shown.length = 0;
    await act(async () => {
      await step();
      // This extra fetch gives the component's own read time to finish inside `act`, and it counts
      // in the expectation of two fetches.
      await database.query(notes).fetch();
    });
    return shown;
  };

  const fetched = vi.spyOn(database, 'fetch');
  expect(await settled(() => root.render(<Notes of="a" rows={1} />))).toEqual(['-', 'a3']);
  expect(fetched, 'one read for the component, one to settle').toHaveBeenCalledTimes(2);
  // The limit is part of `key` but not of `listKey`, so the hook subscribes again while 'a3' stays
  // visible.
  expect(await settled(() => root.render(<Notes of="a" rows={2} />)), 'a wider window').toEqual(['a3', 'a3,a2']);
  // The group id is among the bound values in `listKey`, so the rows of 'a' are hidden at once.
  expect(await settled(() => root.render(<Notes of="b" rows={2} />)), 'another group').toEqual(['-', 'b3,b2']);
  await database.write(create(notes, { id: 'b4', number: 4, group_id: 'b' }));
  expect(await settled(() => {})).toEqual(['b4,b3']);
  // No '-' comes first, because the initial state takes the value of the running observation.
  expect(await settled(() => neighbour.render(<Notes of="b" rows={2} />)), 'observed already').toEqual(['b4,b3']);
  await act(async () => neighbour.unmount());

  database.stopObserving();
  await database.reset();
  // The event raises `refreshKey`, which is part of the hook's list key, so the old rows vanish
  // before the empty result arrives.
  expect(await settled(() => databaseEvents.clearCompleted$.next()), 'after clearing').toEqual(['-', '']);
  expect(await settled(() => database.write(create(notes, { group_id: 'b' })))).toEqual(['new']);
  await act(async () => root.unmount());
});

test('an observation ends when the query changes, and on unmount', async () => {
  const sources = { a: new Subject<string>(), b: new Subject<string>() };
  const observed = () => [sources.a.observed, sources.b.observed];
  // Each render builds a new object, but only a changed key makes the effect run again.
  const useSource = (key: 'a' | 'b') => useLiveQuery({ key, observe: () => sources[key] });
  const { update, unmount } = await mountHook(useSource, 'a');
  await update('b');
  expect(observed()).toEqual([false, true]);
  await unmount();
  expect(observed()).toEqual([false, false]);
});

test('what is read for one list is shown for the next one with the same key', async () => {
  const lists = { a: new BehaviorSubject('of a'), b: new BehaviorSubject('of b') };
  const useList = (listKey: 'a' | 'b') => useLiveQuery({ key: 'newest', listKey, observe: () => lists[listKey] });
  const { current, update, unmount } = await mountHook(useList, 'a');
  expect(current()).toBe('of a');
  // `key` stays 'newest', so the new subscription depends on `listKey` alone; without it the hook
  // would return undefined, as 'of a' is held for the other list.
  await update('b');
  expect(current()).toBe('of b');
  await unmount();
});
