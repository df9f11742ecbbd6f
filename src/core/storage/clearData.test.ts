/*
 * Runs `clearAppDatabase` on the app's own `database` and key-value stores, with the server call
 * replaced by a spy. Before each test the tables are reset and then filled with one group, a
 * persisted chat store, a sign-in token, fetch marks and a pending request to clear. The tests
 * check what is gone, what stays, and whether the request counts as done.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { socialApi } from '@/core/network/services/registry';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { latest } from '@/core/utils/generation';
import { clearAppDatabase, onLocalDataCleared } from './clearData';
import { database } from './database/database';
import { create } from './database/operations';
import { storage } from './keyValue';
import {
  getLastFetchGroup,
  getLastFetchMessage,
  getNeedClearData,
  saveNeedClearData,
  setLastFetchGroup,
  setLastFetchMessage,
} from './settings';
import { getToken, setToken } from './signInKeys';
import { groupSchema } from './tables/groups';
import './tables/schema';

const told = vi.spyOn(socialApi, 'updateNeedClear');

beforeEach(async () => {
  told.mockReset().mockResolvedValue(undefined);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await database.reset();
  await database.write(create(groupSchema, { id: 'g1' }));
  openKeyValueStore('Chat-Store').set('chat-storage', 'albums');
  setToken('sign-in');
  setLastFetchGroup('2026-01-01');
  setLastFetchMessage('g1', '2026-01-01');
  storage.set('LAST_FETCH_CALENDAR_2026', '1');
  // This key lies in the same store as the marks. It has to survive, so the clearing must pick its
  // keys rather than empty the store.
  storage.set('2026-01-02', '[]');
  saveNeedClearData(true);
});

test('what was fetched is gone with its marks, and the person stays signed in', async () => {
  // Taken before the clearing, so it must turn false when a new generation begins.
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
  // What was asked for before would bring a new mark with a part of the list.
  expect(isWanted()).toBe(false);
  expect(getNeedClearData()).toBe(false);
  expect(told).toHaveBeenCalledWith({ need_clear_data: false });
});

test('a clearing that failed is not reported as done', async () => {
  // The call still resolves. The flag stays set, so the clearing remains due.
  vi.spyOn(database, 'reset').mockRejectedValueOnce(new Error('locked'));
  await clearAppDatabase();
  expect(getNeedClearData()).toBe(true);
  expect(told).not.toHaveBeenCalled();
});

test('a fetch that begins during the clearing finds no mark', async () => {
  // Not awaited, so the next line sees what has run synchronously: the marks must go before the
  // first wait.
  const clearing = clearAppDatabase();
  expect([getLastFetchGroup(), getLastFetchMessage('g1')]).toEqual([undefined, undefined]);
  await clearing;
});
