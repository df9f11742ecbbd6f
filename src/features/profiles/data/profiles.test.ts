import { eq } from 'drizzle-orm';
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { startSession } from '@server/kernel/sessions';
import { startServer } from '@server/start';
import { ask, Device } from '@server/tests/device';

const server = await startServer({ seed: false, quiet: true });
setEndpoints({ API_URL: server.url });

await import('@/core/storage/tables/schema');
const { socialApi } = await import('@/core/network/services/registry');
const { database } = await import('@/core/storage/database/database');
const { profileSchema } = await import('@/core/storage/tables/profiles');
const { saveAuthValidateResponse } = await import('@/core/storage/signInKeys');
const { SocialStoreImpl } = await import('@/features/friends/data/databaseSocialStore');
const { fetchProfile } = await import('@/features/friends/data/fetchProfiles');
const { fetchGroupDetail } = await import('@/features/chat/data/groups/fetchGroups');
const { followFriend, unfollowFriend } = await import('./follow');
const { createFollowLoader, queryFollows } = await import('./followPages');
const { visitProfile } = await import('./visitProfile');
const { getAcceptLocation } = await import('@/core/storage/settings');
const { removeLocation } = await import('@/features/nearby/data/removeLocation');

/** A new person, with a device that they use elsewhere. */
async function addPerson(name: string, index: number) {
  const phone = `+6149157000${index}`;
  const { uid, password } = await ask(server, 'person', { name, phone });
  return { uid, device: await new Device(server).signIn(phone, password) };
}

const [me, mina, jun] = await Promise.all(['Ánh', 'Mina', 'Jun'].map(addPerson));
const stored = async (id: string) => (await database.query(profileSchema, eq(profileSchema.id, id)).fetch())[0];

function postponed<T>() {
  let arrive!: (value: T) => void;
  return [new Promise<T>(resolve => (arrive = resolve)), (value: T) => arrive(value)] as const;
}

beforeEach(async () => {
  await database.reset();
  saveAuthValidateResponse({
    ...startSession(server.backend.db, me!.uid, 'normal', { id: 'here', name: '' }),
    uid: me!.uid,
  });
});
afterAll(() => server.close());

test('following counts on both sides, and the last follower can go', async () => {
  await Promise.all([fetchProfile(mina!.uid), fetchProfile(me!.uid)]);
  await expect.poll(() => stored(mina!.uid)).toBeTruthy();
  const counts = async () => {
    const [person, own] = [await stored(mina!.uid), await stored(me!.uid)];
    return [person?.is_following, person?.total_follower, own?.total_followee];
  };
  await followFriend({ id: mina!.uid }, await stored(me!.uid));
  expect(await counts()).toEqual([true, 1, 1]);
  await unfollowFriend({ id: mina!.uid }, await stored(me!.uid));
  expect(await counts()).toEqual([false, 0, 0]);
  await unfollowFriend({ id: 'nobody' }, await stored(me!.uid));
  expect(await counts()).toEqual([false, 0, 0]);
});

test('a profile that was requested before the person followed somebody does not undo that', async () => {
  const { fetchUserProfile } = socialApi;
  const before = await fetchUserProfile({ uid: jun!.uid });
  const [late, arrive] = postponed<typeof before>();
  vi.spyOn(socialApi, 'fetchUserProfile').mockReturnValueOnce(late);
  const fetching = fetchProfile(jun!.uid);
  await followFriend({ id: jun!.uid });
  arrive({ ...before, gender: 2 });
  await fetching;
  await expect.poll(() => stored(jun!.uid)).toMatchObject({ gender: 2, is_following: true, total_follower: 1 });
});

test('a list of followers is read to its end, and loses only those who have left it', async () => {
  for (const { device } of [mina!, jun!]) await device.call('social/friend/follow', { uid: me!.uid });
  await SocialStoreImpl.insertOrUpdateProfiles([
    { id: 'gone', user: { id: 'gone', name: 'Gone' }, is_followee: true },
    { id: mina!.uid, user: { id: mina!.uid, name: 'Mina' }, type: 'FRIEND' },
  ]);
  const followers = async () => (await queryFollows('followers').fetch()).map(({ id }) => id).sort();

  const load = createFollowLoader('followers');
  await load(1, 1);
  expect(await followers()).toContain('gone');
  await load(2, 1);
  await load(3, 1);
  expect(await followers()).toEqual([mina!.uid, jun!.uid].sort());
  // What the server says of a follower is no news about the friendship.
  expect((await stored(mina!.uid))?.type).toBe('FRIEND');
});

test('a last page that arrives during a refresh takes nobody off the list', async () => {
  const [late, arrive] = postponed<{ followers: ProfileRecord[] }>();
  const [refreshed] = postponed<{ followers: ProfileRecord[] }>();
  vi.spyOn(socialApi, 'fetchFollowerList')
    .mockResolvedValueOnce({ followers: [await socialApi.fetchUserProfile({ uid: mina!.uid })] })
    .mockReturnValueOnce(late)
    .mockReturnValueOnce(refreshed);
  const load = createFollowLoader('followers');
  await load(1, 1);
  const lastPage = load(2, 1);
  void load(1, 1);
  await vi.waitFor(() => expect(socialApi.fetchFollowerList).toHaveBeenCalledTimes(3));
  arrive({ followers: [] });
  await lastPage;
  expect(await queryFollows('followers').fetch()).toHaveLength(1);
});

test('a visit is recorded, but never by the account of somebody who is anonymous before that person', async () => {
  const visitors = async ({ uid, device }: NonNullable<typeof mina>) =>
    (await device.call('social/account/list-view-log', { to_user_id: uid, page_number: 1, page_count: 9 })).view_logs;

  const { id: group_id } = await mina!.device.call('chat/group/create', {
    group_type: 'OPEN_CHAT',
    name: 'Owls',
    info: { allow_anonymous_account: true },
  });
  const { profile_anonymous } = await me!.device.call('social/profile-anonymous/create', { name: 'Barn Owl' });
  await me!.device.call('chat/member/join-open-chat', { group_id, profile_id: profile_anonymous.id });
  await fetchGroupDetail(group_id);

  expect([await visitProfile(mina!.uid), await visitProfile(jun!.uid)]).toEqual([false, true]);
  expect(await visitors(mina!)).toEqual([]);
  expect(await visitors(jun!)).toMatchObject([{ viewer_user: { id: me!.uid } }]);
});

test('whoever stops sharing their position on one device has stopped on the others, too', async () => {
  const elsewhere = me!.device;
  const report = () => elsewhere.call('social/account/location/update', { latitude: 37.5, longitude: 127 });
  const isShownTo = async ({ device }: { device: Device }) =>
    (await device.call('social/friend/search', { latitude: 37.5, longitude: 127 })).users.length > 0;
  await report();
  expect(await isShownTo(mina!)).toBe(true);
  expect(await removeLocation()).toBeUndefined();
  await report().catch(() => {});
  expect(await isShownTo(mina!)).toBe(false);

  const choose = (accept_location: boolean) => elsewhere.call('social/account/setting/update', { accept_location });
  for (const isAccepted of [true, false]) {
    await choose(isAccepted);
    await fetchProfile(me!.uid);
    expect(getAcceptLocation()).toBe(isAccepted);
  }
});
