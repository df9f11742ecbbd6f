/*
 * Checks where the app goes at startup, given the device's stored state and the server's answer.
 * Navigation, database clearing and the chat list are mocks that only record calls, while storage,
 * settings and sign-in keys are the real modules, so each test sets its device up through them.
 * The installed version is pinned to 120, which makes 125 and 126 newer. Time is faked, so waits
 * of 20 seconds finish at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { onGotoUpdateScreen } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { GeneralAnswer } from '@/core/network/answers/general';
import { storage } from '@/core/storage/keyValue';
import { saveNeedClearData, setIsFirstRunApp } from '@/core/storage/settings';
import { setToken } from '@/core/storage/signInKeys';
import { clearAppDatabase } from '@/core/utils/actions/clearAppDatabase';
import { fetchGroupList } from '@/features/chat/data/groups/fetchGroups';
import { setSkippedUpdateVersion } from './skippedVersion';
import { awaitAnswer, decideTarget } from './startUp';

vi.mock('@/core/navigation/navigation', () => ({ onGotoUpdateScreen: vi.fn() }));
vi.mock('@/core/utils/actions/clearAppDatabase', () => ({ clearAppDatabase: vi.fn(async () => {}) }));
vi.mock('@/features/chat/data/groups/fetchGroups', () => ({ fetchGroupList: vi.fn(async () => {}) }));
// Replaces only the version code and keeps the rest of the module real. The code is a string while
// the answers carry numbers, so the comparison has to cope with both.
vi.mock('@/core/utils/identity', async original => ({ ...(await original<object>()), getAppVersionCode: () => '120' }));

const { MAIN, ON_BOARDING } = ScreenConstant;
/**
 * Stands for "no target": `decideTarget` resolves to undefined when it has opened the update
 * screen itself.
 */
const UPDATE = 'update';

interface Device {
  /** Defaults to false: the first run is over. */
  isNew?: boolean;
  token?: string;
  skipped?: number | string;
}

// The stored state outlives a test, so it is emptied before each one. `clearAllMocks` forgets the
// recorded calls but keeps the implementations, so the mocked functions still return promises.
beforeEach(() => {
  for (const key of storage.keys()) storage.delete(key);
  setToken(undefined);
  vi.clearAllMocks();
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

// Each row gives a name, the device, the answer and the expected target. The skipped version
// appears both as '125' and as 125, since either form must match the server's 125.
test.each<[string, Device, Partial<GeneralAnswer>, string]>([
  ['a new installation begins with the introduction', { isNew: true }, {}, ON_BOARDING],
  ['a guest comes in', {}, {}, MAIN],
  ['somebody who is signed in comes in, also without an answer', { isNew: true, token: 'mine' }, {}, MAIN],
  ['an expired sign-in counts as none', { isNew: true, token: 'mine' }, { token_expired: true }, ON_BOARDING],
  ['the newest app goes on', {}, { version: 120, required_update: true }, MAIN],
  ['an older app hears of the newer one', {}, { version: 125, required_update: false }, UPDATE],
  ['and not again once the person has said no', { skipped: '125' }, { version: 125, required_update: false }, MAIN],
  ['but of the next one', { skipped: 125 }, { version: 126, required_update: false }, UPDATE],
  ['a no doesn’t count when the server insists', { skipped: 125 }, { version: 125, required_update: true }, UPDATE],
  ['a server that doesn’t say takes the no', { skipped: 125 }, { version: 125 }, MAIN],
])('%s', async (_, { isNew = false, token, skipped }, answer, target) => {
  setIsFirstRunApp(isNew);
  setToken(token);
  setSkippedUpdateVersion(skipped);
  expect((await decideTarget(answer)) ?? UPDATE).toBe(target);
  // Guards against a wrong mix of the two outcomes: the update screen is opened exactly once when
  // there is no target, and not at all when there is one.
  expect(onGotoUpdateScreen).toHaveBeenCalledTimes(target === UPDATE ? 1 : 0);
});

test.each<[string, GeneralAnswer['required_update'], boolean | undefined]>([
  ['demanded', true, true],
  ['offered', false, false],
  ['offered by null', null, false],
  ['left to the screen, which demands it', undefined, undefined],
])('an update is %s', async (_, required_update, isRequired) => {
  // Version 125 exceeds the installed 120, so the update screen opens in every row. The answer has
  // no message, hence the empty string expected below. Null arrives as false, but undefined is
  // passed on unchanged.
  await decideTarget({ version: 125, required_update });
  expect(onGotoUpdateScreen).toHaveBeenCalledWith('', isRequired, 125);
});

test('local data is cleared only when the server or the stored flag asks for it, and chats are refetched', async () => {
  await decideTarget({});
  expect(clearAppDatabase).not.toHaveBeenCalled();
  saveNeedClearData(true);
  await decideTarget({});
  expect(clearAppDatabase).toHaveBeenCalledOnce();
  expect(fetchGroupList).toHaveBeenCalledOnce();
  // Turned off by hand so that the next clearing can come only from the answer. The count of calls
  // is cumulative, which is why two are expected at the end.
  saveNeedClearData(false);
  await decideTarget({ need_clear_data: true });
  expect(clearAppDatabase).toHaveBeenCalledTimes(2);
});

/**
 * `setTimeout` hands its third argument to `resolve`, so the promise yields the answer once the
 * fake clock has advanced by `time` milliseconds.
 */
const after = (time: number, answer: Partial<GeneralAnswer>) =>
  new Promise<Partial<GeneralAnswer>>(resolve => setTimeout(resolve, time, answer));

test.each<[string, Partial<GeneralAnswer>, number]>([
  ['an update that is demanded still takes over', { version: 125, required_update: true }, 1],
  ['one that is offered doesn’t interrupt', { version: 125, required_update: false }, 0],
  ['nor does a clearing', { version: 120, need_clear_data: true }, 0],
])('on a slow connection the chats come first: %s', async (_, answer, updates) => {
  // Being signed in is what allows the wait to be cut short; the guest in the last test waits to
  // the end.
  setToken('mine');
  const waiting = awaitAnswer(after(20_000, answer));
  await vi.advanceTimersByTimeAsync(5000);
  // By 5 seconds the wait has been given up and yields an empty answer, with which startup can go
  // on. The real answer is still on its way.
  expect(await waiting).toEqual({});
  // 5 and 15 seconds make 20, the moment the late answer arrives. Only a demanded update may still
  // act on it.
  await vi.advanceTimersByTimeAsync(15_000);
  expect(onGotoUpdateScreen).toHaveBeenCalledTimes(updates);
  expect(clearAppDatabase).not.toHaveBeenCalled();
});

test('a guest waits for a slow answer, which could otherwise undo a sign-in made meanwhile', async () => {
  const waiting = awaitAnswer(after(20_000, { version: 120 }));
  // Advances the whole 20 seconds in one go. Had the wait been given up earlier, the result would
  // be an empty object instead of version 120.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await waiting).toEqual({ version: 120 });
});
