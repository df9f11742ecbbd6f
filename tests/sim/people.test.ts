/*
 * Checks that a device forgets what it may no longer show, and keeps what it may. Ann's is a whole
 * client with its own storage, while Bo acts through bare calls to the back-end, so his changes
 * reach her by a push or by what she fetches next. Before each test the two become friends again
 * and Ann's device loads Bo's facts. The tests then hide, unfriend, rename or delay an answer, and
 * look at her stored rows, planner day and chat titles. One server serves a whole block, so chats
 * last from test to test.
 */
import { eq } from 'drizzle-orm';
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import type { Audience } from '@/core/network/answers/profiles';
import { hideableFields, type HideableField } from '@/features/people/constants/personFields';
import { becomeFriendsAtOnce } from '@server/features/friends';
import { ask, Device } from '@server/tests/device';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet, holdAnswer } from '@tests/helpers/picnic';
import { startTestServer, type TestServer } from '@tests/helpers/server';

const BIRTHDAY = '1990-05-06';
/**
 * The month and day of BIRTHDAY, so that Bo's birthday stands in the planner on this day.
 */
const PARTY = '2030-05-06';

const showAllTo = (audience: Audience) =>
  Object.fromEntries(Object.values(hideableFields).map(setting => [setting, audience]));
const [toFriends, toNobody, toAll] = [showAllTo('FRIENDS'), showAllTo('NOT_ALLOWED'), showAllTo('ALL')];

// Hidden facts are either missing from an answer or null in it, and the device has to drop them in
// both cases, so the whole suite runs twice.
describe.each([
  ['leaves out', false],
  ['gives null for', true],
])('a back-end that %s what is hidden', (_, plain) => {
  let server: TestServer<'Ann' | 'Bo' | 'Cy', 'Club'>;
  let ann: Client;
  let bo: Device;
  /** What Bo can hide. */
  let facts: Record<HideableField, string>;

  beforeAll(async () => {
    server = await startTestServer({ plain, people: ['Ann', 'Bo', 'Cy'], groups: { Club: ['Ann', 'Bo', 'Cy'] } });
    const { phone, password } = server.people.Bo;
    facts = { phone: phone.slice(1), birthday: BIRTHDAY };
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

  /** Which of these facts Ann's device has stored, wherever it is. */
  async function known() {
    const { database, profileSchema, userSchema } = ann.app;
    // Whole rows are searched as text, so a fact counts in whatever column or nested field it
    // sits. The result keeps the order of `facts`, however many rows hold one, and can be compared
    // with `everything()`.
    const people = [await database.query(profileSchema).fetch(), await database.query(userSchema).fetch()];
    return Object.values(facts).filter(fact => JSON.stringify(people).includes(fact));
  }
  const planned = () => ann.app.readDay(PARTY)?.birthdays?.map(({ name }) => name) ?? [];
  const relation = async () => {
    const { database, profileSchema } = ann.app;
    return (await database.query(profileSchema, eq(profileSchema.id, bo.uid)).fetch())[0]?.type;
  };
  const everything = () => Object.values(facts);

  beforeEach(async () => {
    // Earlier tests may have ended the friendship or changed the settings, so both are put right
    // before Ann's device fetches.
    becomeFriendsAtOnce(server.backend, ann.person.uid, bo.uid);
    await set(toFriends);
    await ann.app.fetchRelations();
    // Cy's profile lists Bo as a friend of both.
    await ann.app.fetchProfile(server.people.Cy.uid);
    await ann.app.fetchWholeRange({ from_date: PARTY, to_date: PARTY });
    // Without this check, an empty result later could mean that the device never had the facts.
    expect(await known()).toEqual(everything());
    expect(planned()).toEqual(['Bo']);
  });

  test.each([
    ['the profile is opened', () => ann.app.fetchProfile(bo.uid)],
    ['the friends are listed', () => ann.app.fetchRelations()],
  ])('what a friend hides is gone once %s, and comes back when they show it', async (_, fetch) => {
    await set(toNobody);
    await fetch();
    await expect.poll(known).toEqual([]);
    await expect.poll(planned).toEqual([]);
    await set(toAll);
    await fetch();
    await expect.poll(known).toEqual(everything());
  });

  const ends: [string, () => Promise<void>][] = [
    ['while the device is on', async () => void (await endFriendship())],
    [
      'while the device is off',
      async () => {
        // Offline, the device misses the news of the end, and has to conclude it from a list of
        // friends without Bo.
        ann.goOffline();
        await endFriendship();
        await ann.goOnline();
        await ann.app.fetchRelations();
      },
    ],
  ];

  test.each(ends)('what only friends may see goes with a friendship that ends %s', async (_, end) => {
    await end();
    await expect.poll(known).toEqual([]);
    await expect.poll(planned).toEqual([]);
    await set(toAll);
    await ann.app.fetchProfile(bo.uid);
    await expect.poll(known).toEqual(everything());
  });

  test('what anybody may see outlives the friendship', async () => {
    await set(toAll);
    await endFriendship();
    // Waits until the device has learnt of the end; otherwise the next line could pass on what was
    // stored before. Null also means that the row is still there, as a missing one would give
    // undefined.
    await expect.poll(relation).toBeNull();
    await expect.poll(known).toEqual(everything());
  });

  test('records that say less than a profile take nothing away', async () => {
    await ann.app.fetchGroupDetail(server.groups.Club);
    const { friends } = await ann.app.socialApi.fetchFriendAndRequestList();
    const { id, user, type } = friends.find(friend => friend.id === bo.uid)!;
    // The user has only an id and a name. Here a missing phone or birthday says nothing, although
    // in a profile it can mean hidden.
    const listed = { id, type, user: { id: user!.id, name: user!.name } };
    vi.spyOn(ann.app.socialApi, 'fetchFollowerList').mockResolvedValueOnce({ followers: [listed] });
    await ann.app.createFollowLoader('followers')(1, 20);
    expect(await known()).toEqual(everything());
  });

  // Takes the first personal chat in the list, so where Cy has one too, Bo's must come before it.
  const title = async () =>
    (await ann.app.fetchGroupsOnce()).find(({ group_type }) => group_type === 'PERSONAL')?.display_name;

  /** Messages and searches read them there. */
  async function nicknames() {
    const { database, profileSchema, userSchema } = ann.app;
    // A person can have a nickname in a user row and in a profile row. Both are listed, so a
    // nickname stored in both places appears twice, and some tests below look for 2.
    const [users, profiles] = [await database.query(userSchema).fetch(), await database.query(profileSchema).fetch()];
    return [...users.map(user => user.nick_name), ...profiles.map(profile => profile.friendship?.nickname)].filter(
      Boolean,
    );
  }

  test.each(ends)(
    'a friend’s new nickname reaches the list of chats, and goes with a friendship that ends %s',
    async (_, end) => {
      await ask(server, 'message', { from: bo.uid, to: ann.person.uid, text: 'Hello' });
      await expect.poll(title).toBe('Bo');
      await bo.call('social/friend/follow', { uid: ann.person.uid });
      const byProfile = () => ann.app.fetchProfile(bo.uid);
      const byFollowers = () => ann.app.createFollowLoader('followers')(1, 20);
      // The first two differ only in case, which still counts as a new nickname. The third is
      // learnt from the followers, not from a profile.
      for (const [nickname, learn] of [
        ['captain', byProfile],
        ['Captain', byProfile],
        ['Chief', byFollowers],
      ] as const) {
        await ann.app.socialApi.updateFriendShip({ uid: bo.uid, nickname });
        await learn();
        await expect.poll(title).toBe(nickname);
      }
      // The next list has no reason to name the chat.
      await ann.app.fetchGroupList();
      await end();
      await expect.poll(title).toBe('Bo');
      await expect.poll(nicknames).toEqual([]);
    },
  );

  test('a nickname that only the chats have heard of goes with the friendship, too', async () => {
    await ask(server, 'message', { from: bo.uid, to: ann.person.uid, text: 'Hello' });
    await expect.poll(title).toBe('Bo');
    // Given on another device.
    await ann.app.socialApi.updateFriendShip({ uid: bo.uid, nickname: 'Stoker' });
    const chat = (await ann.app.fetchGroupsOnce()).find(({ group_type }) => group_type === 'PERSONAL');
    await ann.app.fetchGroupDetail(chat!.id);
    await expect.poll(title).toBe('Stoker');
    await endFriendship();
    await expect.poll(title).toBe('Bo');
  });

  test.each([
    ['the line is back', () => ann.goOnline()],
    [
      'the app has started again',
      async () => {
        await ann.restart();
        await ann.app.fetchRelations();
      },
    ],
  ])('a friend’s new nickname reaches the list of chats after a failed request, once %s', async (when, comeBack) => {
    beQuiet();
    await ask(server, 'message', { from: bo.uid, to: ann.person.uid, text: 'Hello' });
    await ann.app.fetchGroupList();
    // Spying again on a method can hand back the earlier spy, so its old results are cleared; a
    // rejected one among them would end the wait below too soon.
    const details = vi.spyOn(ann.app.chatApi, 'fetchGroupDetail').mockClear();
    server.turnOn({ name: 'lost_answer', path: 'group/detail', uid: ann.person.uid, times: 1 });
    // Each case has its own nickname, so the second can't pass on the title that the first has
    // left.
    const nickname = `Skipper, when ${when}`;
    await ann.app.socialApi.updateFriendShip({ uid: bo.uid, nickname });
    await ann.app.fetchProfile(bo.uid);
    // The one lost answer must have failed before the line is cut, so that the title can only come
    // from what the device does on its return.
    await vi.waitUntil(() => details.mock.settledResults.some(({ type }) => type === 'rejected'));
    ann.goOffline();
    await comeBack();
    await expect.poll(title).toBe(nickname);
  });

  test('a friend’s new nickname outlives the older answer about a chat that has a name of its own', async () => {
    const { uid } = server.people.Cy;
    // The answer is held after the back-end has given it, so it carries the old nickname. Released
    // last, it must not overwrite the newer one.
    const held = holdAnswer(ann.app.chatApi, 'fetchGroupDetail');
    const pull = ann.app.fetchGroupDetail(server.groups.Club);
    await held.isAnswered;
    await ann.app.socialApi.updateFriendShip({ uid, nickname: 'Cook' });
    await ann.app.fetchProfile(uid);
    held.release();
    await pull;
    expect((await nicknames()).filter(name => name === 'Cook')).toHaveLength(2);
  });

  test('a friend’s new nickname reaches a chat that was on its way to the device', async () => {
    const { uid } = server.people.Cy;
    // No event brings the chat.
    ann.app.connection.default.disconnect();
    await ask(server, 'message', { from: uid, to: ann.person.uid, text: 'Hello' });
    // The list is answered before the nickname is given, and the chat is not on the device yet.
    // Renaming stored chats is therefore not enough: the late list must take the new title too.
    const held = holdAnswer(ann.app.chatApi, 'fetchGroups');
    const pull = ann.app.fetchGroupList();
    await held.isAnswered;
    await ann.app.socialApi.updateFriendShip({ uid, nickname: 'Helmsman' });
    await ann.app.fetchRelations();
    held.release();
    await pull;
    const titles = async () => (await ann.app.fetchGroupsOnce()).map(({ display_name }) => display_name);
    await expect.poll(titles).toContain('Helmsman');
    expect((await nicknames()).filter(name => name === 'Helmsman')).toHaveLength(2);
    await ann.goOnline();
  });

  test('a chat that can’t be fetched keeps no other from its new title', async () => {
    beQuiet();
    const { uid } = server.people.Cy;
    for (const from of [bo.uid, uid]) await ask(server, 'message', { from, to: ann.person.uid, text: 'Hello' });
    await ann.app.fetchGroupList();
    // Taken before the spy, as the mock calls it; through `chatApi` it would call itself.
    const { fetchGroupDetail } = ann.app.chatApi;
    let broken: string | undefined;
    const details = vi.spyOn(ann.app.chatApi, 'fetchGroupDetail').mockImplementation(request => {
      // Whichever chat is asked about first becomes the broken one, and each later request for it
      // fails as well. Both friends get one nickname, so the test need not know which chat that
      // is.
      broken ??= request.group_id;
      const isBroken = request.group_id === broken;
      if (isBroken) server.turnOn({ name: 'lost_answer', path: 'group/detail', uid: ann.person.uid, times: 1 });
      return fetchGroupDetail(request);
    });
    for (const other of [bo.uid, uid]) await ann.app.socialApi.updateFriendShip({ uid: other, nickname: 'Mate' });
    await ann.app.fetchRelations();
    const titles = async () => (await ann.app.fetchGroupsOnce()).map(({ display_name }) => display_name);
    await expect.poll(titles).toContain('Mate');
    details.mockRestore();
    ann.goOffline();
    await ann.goOnline();
    await expect.poll(async () => (await titles()).filter(name => name === 'Mate')).toHaveLength(2);
  });

  test('a line that comes back has the friends listed again only if that was long ago', async () => {
    const asking = vi.spyOn(ann.app.socialApi, 'fetchFriendAndRequestList').mockClear();
    ann.goOffline();
    await ann.goOnline();
    expect(asking).not.toHaveBeenCalled();
    // Bound before the spy replaces it, so the mock can add ten minutes to the real clock without
    // calling itself.
    const now = performance.now.bind(performance);
    const clock = vi.spyOn(performance, 'now').mockImplementation(() => now() + 10 * 60_000);
    ann.goOffline();
    await ann.goOnline();
    clock.mockRestore();
    expect(asking).toHaveBeenCalledOnce();
  });

  test('titles that are on their way are not asked for again with every list of people', async () => {
    await ask(server, 'message', { from: bo.uid, to: ann.person.uid, text: 'Hello' });
    await ann.app.fetchGroupList();
    const details = vi.spyOn(ann.app.chatApi, 'fetchGroupDetail').mockClear();
    const held = holdAnswer(ann.app.chatApi, 'fetchGroupDetail');
    await ann.app.socialApi.updateFriendShip({ uid: bo.uid, nickname: 'Purser' });
    await ann.app.fetchRelations();
    await held.isAnswered;
    // The request for the title is answered but held, so the device is still waiting when this
    // second list of friends comes. One call in all shows that it did not ask twice.
    await ann.app.fetchRelations();
    held.release();
    await expect.poll(title).toBe('Purser');
    expect(details).toHaveBeenCalledTimes(1);
  });

  test('the new name of somebody who is no friend any more comes with the next list of chats', async () => {
    await endFriendship();
    await ann.app.fetchGroupList();
    await bo.call('social/account/profile/update', { name: 'Bobby' });
    await ann.app.fetchGroupList();
    await expect.poll(title).toBe('Bobby');
    // The server is shared, and other tests expect the name 'Bo'.
    await bo.call('social/account/profile/update', { name: 'Bo' });
  });
});
