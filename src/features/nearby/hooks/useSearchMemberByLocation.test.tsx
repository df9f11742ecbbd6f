/*
 * Mounts the nearby search hook and plays out the orders in which positions, answers and blocks
 * can arrive. The two outside sources, the device's position and the server's search, are mocks;
 * the emitter, the stored profiles and the relation order are the real ones. A test opens the hook
 * with openList, holds back a promise where it needs one to be late, and then compares what a
 * person would see. Calls that change state run inside act, so that the hook has rendered before
 * it is read.
 */
import { eq } from 'drizzle-orm';
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { socialApi } from '@/core/network/services/registry';
import type { Position } from '@/core/platform/position/types';
import { database } from '@/core/storage/database/database';
import { profileSchema } from '@/core/storage/tables/profiles';
import { getCurrentLocationWithPermission } from '@/core/utils/actions/location';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { relationOrder } from '@/features/people/data/storeProfiles';
import { mountHook } from '@tests/helpers/mount';
import { useSearchMemberByLocation } from './useSearchMemberByLocation';

vi.mock('@/core/utils/actions/location', () => ({ getCurrentLocationWithPermission: vi.fn() }));

const seoul = { latitude: 37.5, longitude: 127 };
const found = (id: string) => ({ users: [{ id, user: { id, name: id } } as ProfileRecord] });
/**
 * The hook calls the search through this same object, so a spy on it is enough and the rest of the
 * registry stays real.
 */
const ask = vi.spyOn(socialApi, 'searchMemberByLocation');
const locate = vi.mocked(getCurrentLocationWithPermission);

beforeEach(() => {
  // The reset also drops once-answers that an earlier test has left unused. After it, a search
  // with no special setup finds Bo at the fixed position.
  ask.mockReset().mockResolvedValue(found('Bo'));
  locate.mockReset().mockResolvedValue(seoul);
});

async function openList() {
  const { current, unmount } = await mountHook(useSearchMemberByLocation);
  return {
    unmount,
    // current() is read at each call, because the hook returns new functions and values with each
    // render.
    search: (distance: number) => current().searchMemberByLocation({ DISTANCE: distance }),
    refresh: () => current().onRefreshFriendList(),
    // A problem hides the profiles here, so a list that is still held behind a problem doesn't
    // count as shown.
    shown: () => current().problem ?? current().profiles?.map(({ id }) => id),
  };
}

test('neither a late answer nor a late position brings back the filter before', async () => {
  const { search, shown, unmount } = await openList();
  let answer!: (late: ReturnType<typeof found>) => void;
  // The executor runs at once, so answer is assigned before anything can call it.
  ask.mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
  let arrive!: (late: Position) => void;
  await act(async () => {
    const far = search(10);
    // The search for 10 must have sent its request before the next search starts. Otherwise it
    // would be outdated while still waiting for its position, and the late answer would go to
    // another request.
    await vi.waitFor(() => expect(ask).toHaveBeenCalled());
    locate.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)));
    const near = search(5);
    // The search for 1 gets the default position and answer and runs to its end, while 10 still
    // waits for its answer and 5 for its position.
    await search(1);
    answer(found('Far'));
    arrive(seoul);
    await Promise.all([far, near]);
  });
  expect(shown()).toEqual(['Bo']);
  // 5 is missing because its position came after the search for 1 had taken over, so the hook
  // returned before asking the server.
  expect(ask.mock.calls.map(([{ distance }]) => distance)).toEqual([10, 1]);
  await unmount();
});

test('nobody looks at an empty list for as long as the device tries, and a late position still counts', async () => {
  const { search, shown, unmount } = await openList();
  // The fake clock has to be in place before the search, which sets its timer at once.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let arrive!: (late: Position) => void;
  locate.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)));
  const searching = search(5);
  // 15 seconds go past the 10 that the hook waits, so its timer reports the missing position while
  // the promise is still open.
  await act(async () => vi.advanceTimersByTime(15_000));
  vi.useRealTimers();
  expect(shown()).toBe('noPosition');
  // The timer only sets the problem and doesn't end the search, so the position still leads to a
  // request, which clears the problem.
  arrive(seoul);
  await act(() => searching);
  expect(shown()).toEqual(['Bo']);
  await unmount();
});

test('without a position the list says so, and the next try keeps the filter', async () => {
  const { search, refresh, shown, unmount } = await openList();
  locate.mockResolvedValueOnce(undefined);
  await act(() => search(5));
  expect([shown(), ask.mock.calls]).toEqual(['noPosition', []]);
  // No request was kept, as there was no position. The refresh therefore looks for a position
  // again with the last filter, which is how the distance of 5 gets into the request.
  await act(refresh);
  expect(shown()).toEqual(['Bo']);
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ ...seoul, distance: 5 }));
  await unmount();
});

test('whoever is blocked leaves the list', async () => {
  const { search, shown, unmount } = await openList();
  ask.mockResolvedValueOnce({ users: [...found('Bo').users, ...found('Di').users] });
  await act(() => search(5));
  // The hook filters the list it holds, so Di stays without another request.
  await act(async () => myEmitter.emit(EmitEventConstant.ACTION_BLOCK, { uid: 'Bo' }));
  expect(shown()).toEqual(['Di']);
  await unmount();
});

test('whoever is blocked while the list is being fetched doesn’t come with it', async () => {
  const { search, shown, unmount } = await openList();
  let answer!: (late: ReturnType<typeof found>) => void;
  // Two answers are prepared: the first one is outdated by the block, and Di comes with the
  // request that the hook then repeats.
  ask.mockReturnValueOnce(new Promise(resolve => (answer = resolve))).mockResolvedValue(found('Di'));
  await act(async () => {
    const searching = search(5);
    await vi.waitFor(() => expect(ask).toHaveBeenCalled());
    // The hook notes its number of blocks before it asks. The block has to come after that, so
    // that 0 has become 1 when the answer arrives.
    myEmitter.emit(EmitEventConstant.ACTION_BLOCK, { uid: 'Bo' });
    answer(found('Bo'));
    await searching;
  });
  expect(shown()).toEqual(['Di']);
  await unmount();
});

test('a friend keeps the nickname that they got while the list was being fetched', async () => {
  const { search, unmount } = await openList();
  ask.mockImplementationOnce(async () => {
    // This runs while the request is under way, after the hook has taken its place in the order.
    // The change to Captain thus counts as later than the question, and the older Bobo in the
    // answer must not replace it.
    relationOrder.noteChange('Bo');
    await SocialStoreImpl.insertOrUpdateProfiles([{ id: 'Bo', friendship: { nickname: 'Captain' } }]);
    return { users: [{ ...found('Bo').users[0]!, friendship: { nickname: 'Bobo' } }] };
  });
  await act(() => search(5));
  // The stored row is read, since the hook's own list holds the answer as it came.
  const [bo] = await database.query(profileSchema, eq(profileSchema.id, 'Bo')).fetch();
  expect(bo?.friendship?.nickname).toBe('Captain');
  await unmount();
});
