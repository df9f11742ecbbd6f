/*
 * Checks what clearing the local data removes, what it keeps and what it reports. Each test starts
 * with a signed-in person, one stored group, the marks of earlier fetches and a flag that a
 * clearing is due. The tests cover a clearing that succeeds, one that fails and the moment while
 * one is still running.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { socialApi } from '@/core/network/services/registry';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { database } from '@/core/storage/database/database';
import { create } from '@/core/storage/database/operations';
import { storage } from '@/core/storage/keyValue';
import { onLocalDataCleared } from '@/core/storage/personal';
import {
  getLastFetchGroup,
  getLastFetchMessage,
  getNeedClearData,
  saveNeedClearData,
  setLastFetchGroup,
  setLastFetchMessage,
} from '@/core/storage/settings';
import { getToken, setToken } from '@/core/storage/signInKeys';
import { groupSchema } from '@/core/storage/tables/groups';
import { EmitEventConstant, myEmitter } from '../emitter';
import { latest } from '../generation';
import { clearAppDatabase } from './clearAppDatabase';
import '@/core/storage/tables/schema';

const told = vi.spyOn(socialApi, 'updateNeedClear');

beforeEach(async () => {
  // Resolves without a request to the server, and forgets the calls of the test before.
  told.mockReset().mockResolvedValue(undefined);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await database.reset();
  await database.write(create(groupSchema, { id: 'g1' }));
  openKeyValueStore('Chat-Store').set('chat-storage', 'albums');
  setToken('sign-in');
  setLastFetchGroup('2026-01-01');
  setLastFetchMessage('g1', '2026-01-01');
  storage.set('LAST_FETCH_CALENDAR_2026', '1');
  // A key that is a bare date and no fetch mark, so it must survive the clearing.
  storage.set('2026-01-02', '[]');
  saveNeedClearData(true);
});

test('what was fetched is gone with its marks, and the person stays signed in', async () => {
  // Taken before the clearing, as a request under way would have done.
  const isWanted = latest('groups');
  const [emptied, reset] = [vi.fn(), vi.fn()];
  myEmitter.addListener(EmitEventConstant.CLEAR_DATA_BASE, emptied);
  onLocalDataCleared(reset);
  await clearAppDatabase();

  expect(await database.query(groupSchema).fetch()).toEqual([]);
  expect(openKeyValueStore('Chat-Store').keys()).toEqual([]);
  expect(getLastFetchGroup()).toBeFalsy();
  expect(storage.keys().filter(key => /LAST_FETCH_(MESSAGE|CALENDAR)/.test(key))).toEqual([]);
  expect([getToken(), storage.get('2026-01-02')]).toEqual(['sign-in', '[]']);
  expect(emptied).toHaveBeenCalledOnce();
  expect(reset).toHaveBeenCalledOnce();
  // A response requested before the clearing would store a new mark for an incomplete list.
  expect(isWanted()).toBe(false);
  expect(getNeedClearData()).toBe(false);
  expect(told).toHaveBeenCalledWith({ need_clear_data: false });
});

test('a clearing that failed is not reported as done', async () => {
  // Rejects only once, and after `beforeEach` has done its own reset, so the set-up of other tests
  // still works.
  vi.spyOn(database, 'reset').mockRejectedValueOnce(new Error('locked'));
  await clearAppDatabase();
  // The flag stays set, so the clearing is still known to be due.
  expect(getNeedClearData()).toBe(true);
  expect(told).not.toHaveBeenCalled();
});

test('a fetch that begins during the clearing finds no mark', async () => {
  // Not awaited on purpose: the marks must be gone before the first pause in the clearing.
  // Otherwise a fetch starting now would read an old mark and ask only for what is newer, though
  // the older rows are being deleted.
  const clearing = clearAppDatabase();
  expect([getLastFetchGroup(), getLastFetchMessage('g1')]).toEqual([undefined, undefined]);
  // Lets the clearing finish, so that it doesn't run on after the test.
  await clearing;
});
