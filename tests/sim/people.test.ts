import { eq } from 'drizzle-orm';
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { becomeFriendsAtOnce } from '@server/features/friends';
import { ask, Device } from '@server/tests/device';
import { startClient, type Client } from '@tests/helpers/client';
import { startTestServer, type TestServer } from '@tests/helpers/server';

const BIRTHDAY = '1990-05-06';
const PARTY = '2030-05-06';

const toFriends = { share_phone_mode: 'FRIENDS', share_birthday_mode: 'FRIENDS' };
const toNobody = { share_phone_mode: 'NOT_ALLOWED', share_birthday_mode: 'NOT_ALLOWED' };
const toAll = { share_phone_mode: 'ALL', share_birthday_mode: 'ALL' };

describe.each([
  ['leaves out', false],
  ['gives null for', true],
])('a back-end that %s what is hidden', (_, plain) => {
  let server: TestServer<'Ann' | 'Bo', 'Club'>;
  let ann: Client;
  let bo: Device;
  let number: string;

  beforeAll(async () => {
    server = await startTestServer({ plain, people: ['Ann', 'Bo'], groups: { Club: ['Ann', 'Bo'] } });
    const { phone, password } = server.people.Bo;
    number = phone.slice(1);
    ann = await startClient(server, server.people.Ann);
    bo = await new Device(server).signIn(phone, password);
    await bo.call('social/account/profile/update', { birthday: BIRTHDAY });
  });
  afterAll(async () => {
    await ann.stop();
    await server.close();
  });

  const set = (settings: object) => bo.call('social/account/setting/update', settings);
  const endFriendship = () => bo.call('social/friend/delete', { uid: ann.person.uid });

  /** What Ann's device has stored of Bo. */
  async function known() {
    const { database, profileSchema, userSchema } = ann.app;
    const [profile] = await database.query(profileSchema, eq(profileSchema.id, bo.uid)).fetch();
    const [user] = await database.query(userSchema, eq(userSchema.id, bo.uid)).fetch();
    return [profile?.phone, profile?.birthday, user?.phone].map(field => field ?? undefined);
  }
  const planned = () => ann.app.readDay(PARTY)?.birthdays?.map(({ name }) => name) ?? [];
  const relation = async () => {
    const { database, profileSchema } = ann.app;
    return (await database.query(profileSchema, eq(profileSchema.id, bo.uid)).fetch())[0]?.type;
  };
  const everything = () => [number, BIRTHDAY, number];
  const nothing = [undefined, undefined, undefined];

  beforeEach(async () => {
    becomeFriendsAtOnce(server.backend, ann.person.uid, bo.uid);
    await set(toFriends);
    await ann.app.fetchRelations();
    await ann.app.fetchWholeRange({ from_date: PARTY, to_date: PARTY });
    expect(await known()).toEqual(everything());
    expect(planned()).toEqual(['Bo']);
  });

  test.each([
    ['the profile is opened', () => ann.app.fetchProfile(bo.uid)],
    ['the friends are listed', () => ann.app.fetchRelations()],
  ])('what a friend hides is gone once %s, and comes back when they show it', async (_, fetch) => {
    await set(toNobody);
    await fetch();
    await expect.poll(known).toEqual(nothing);
    await expect.poll(planned).toEqual([]);
    await set(toAll);
    await fetch();
    await expect.poll(known).toEqual(everything());
  });

  test.each([
    ['while the device is on', async () => void (await endFriendship())],
    [
      'while the device is off',
      async () => {
        ann.goOffline();
        await endFriendship();
        await ann.goOnline();
        await ann.app.fetchRelations();
      },
    ],
  ])('what only friends may see goes with a friendship that ends %s', async (_, end) => {
    await end();
    await expect.poll(known).toEqual(nothing);
    await expect.poll(planned).toEqual([]);
    await set(toAll);
    await ann.app.fetchProfile(bo.uid);
    await expect.poll(known).toEqual(everything());
  });

  test('what anybody may see outlives the friendship', async () => {
    await set(toAll);
    await endFriendship();
    await expect.poll(relation).toBeNull();
    await expect.poll(known).toEqual(everything());
  });

  test('records that say less than a profile take nothing away', async () => {
    await ann.app.fetchGroupDetail(server.groups.Club);
    const [whole] = (await ann.app.socialApi.fetchFriendAndRequestList()).friends;
    const { id, user, type } = whole!;
    const listed = { id, type, user: { id: user!.id, name: user!.name } };
    vi.spyOn(ann.app.socialApi, 'fetchFollowerList').mockResolvedValueOnce({ followers: [listed] });
    await ann.app.createFollowLoader('followers')(1, 20);
    expect(await known()).toEqual(everything());
  });

  test('a friend’s new nickname reaches the list of chats, and goes with the friendship', async () => {
    await ask(server, 'message', { from: bo.uid, to: ann.person.uid, text: 'Hello' });
    const title = async () =>
      (await ann.app.fetchGroupsOnce()).find(({ group_type }) => group_type === 'PERSONAL')?.display_name;
    await expect.poll(title).toBe('Bo');
    for (const nickname of ['captain', 'Captain']) {
      await ann.app.socialApi.updateFriendShip({ uid: bo.uid, nickname });
      await ann.app.fetchProfile(bo.uid);
      await expect.poll(title).toBe(nickname);
    }
    await endFriendship();
    await expect.poll(title).toBe('Bo');
  });
});
