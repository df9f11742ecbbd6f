import { eq } from 'drizzle-orm';
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { FriendListsAnswer } from '@/core/network/answers/friends';
import { decode } from '@/core/network/shapes';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { startSession } from '@server/kernel/sessions';
import { startServer } from '@server/start';

const server = await startServer({ seed: false, quiet: true });
setEndpoints({ API_URL: server.url });

await import('@/core/storage/tables/schema');
const { database } = await import('@/core/storage/database/database');
const { profileSchema } = await import('@/core/storage/tables/profiles');
const { socialApi } = await import('@/core/network/services/registry');
const { connectSocket, featureListeners, getConnectionState, logoutSocket } =
  await import('@/core/network/socket/connection');
const { saveAuthValidateResponse } = await import('@/core/storage/signInKeys');
const { saveLanguage } = await import('@/core/storage/settings');
const { getCurrentLanguage } = await import('@/core/i18n/languages');
const { nextGeneration } = await import('@/core/utils/generation');
const { noChanges, storeProfiles, storeUsers } = await import('@/features/people/data/storeProfiles');
const { SocialStoreImpl } = await import('./databaseSocialStore');
const { observeProfiles } = await import('./observeProfiles');
const { catchUpRelations, fetchProfile, fetchProfileAndRequestList, fetchRelations, fetchUnlisted, refreshRelations } =
  await import('./fetchProfiles');
const { acceptRequestAddFriend, cancelRequestAddFriend, addFriendRequest, rejectRequestAddFriend, unBlockFriend } =
  await import('./friendSteps');
const { fetchSuggestions, refreshSuggestions } = await import('./fetchSuggestions');
const { registerFriendSocket } = await import('./friendEvents');

async function post<Answer>(path: string, body: object, token = ''): Promise<Answer> {
  const headers = { 'Content-Type': 'application/json', 'x-access-token': token };
  const answer = await fetch(`${server.url}/${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
  return ((await answer.json()) as { data: Answer }).data;
}
const addPerson = async (name: string, phone: string, friends: string[] = []) =>
  (await post<{ uid: string }>('test/person', { name, phone, friends })).uid;

const signIn = (uid: string) => startSession(server.backend.db, uid, 'normal', { id: uid, name: 'Phone' });
/** What somebody else does, on a phone of their own. */
const as = (uid: string, path: string, body: object) => post(`social/v1/friend/${path}`, body, signIn(uid).token);

const mina = await addPerson('Mina', '+821012345678');
const jun = await addPerson('Jun', '+821012345679');
const me = await addPerson('Ánh', '+821012345670', [mina]);

const profile = async (id: string) => (await database.query(profileSchema, eq(profileSchema.id, id)).fetch())[0];
const relation = async (id: string) => (await profile(id))?.type;

beforeEach(async () => {
  // What an earlier test has requested must not be stored in this one.
  nextGeneration();
  await database.reset();
  saveAuthValidateResponse({ ...signIn(me), uid: me });
  saveLanguage('en');
});
afterAll(async () => {
  logoutSocket();
  await server.close();
});

test('a record with a few fields changes only these, and the person is still found', async () => {
  const emile = { id: 'a', user: { id: 'a', name: 'Émile' } };
  await SocialStoreImpl.insertOrUpdateProfiles([{ ...emile, type: 'FRIEND', is_followee: true }]);
  await SocialStoreImpl.insertOrUpdateProfiles([{ id: 'a', total_follower: 3 }]);
  const whole = { user_id: 'a', type: 'FRIEND', search_name: 'emile', first_character: 'E', is_followee: true };
  expect(await profile('a')).toMatchObject({ ...whole, total_follower: 3 });

  await SocialStoreImpl.insertOrUpdateProfiles([{ ...emile, friendship: { nickname: 'Captain' } }]);
  expect(await profile('a')).toMatchObject({ search_name: 'captain', first_character: 'E' });
  expect(await SocialStoreImpl.getUserByIds(['a'])).toMatchObject([{ name: 'Émile', nick_name: 'Captain' }]);
});

test('the chats hear of other people’s new names, but not of one’s own, which is in no title', async () => {
  const changes = noChanges();
  const named = (name: string) => [me, mina].map(id => ({ id, user: { id, name } }));
  await database.write(...storeProfiles(named('Before'), changes));
  expect(changes).toEqual(noChanges());
  await database.write(...storeProfiles(named('After'), changes));
  expect([...changes.renamed]).toEqual([mina]);
});

test('the chats hear of the nickname of a new friend whom only they knew so far', async () => {
  const changes = noChanges();
  const user = { id: 'c', name: 'Cho' };
  await database.write(storeUsers([user]));
  await database.write(...storeProfiles([{ id: 'c', user, friendship: { nickname: 'Captain' } }], changes));
  expect([...changes.renamed]).toEqual(['c']);
});

test('a number is kept wherever a back-end writes it, and whatever stands in the other place', async () => {
  const answer = { id: mina, phone: '821012345678', user: { id: mina, name: 'Mina', phone: '' } };
  vi.spyOn(socialApi, 'fetchUserProfile').mockResolvedValueOnce(answer);
  await fetchProfile(mina);
  await expect.poll(async () => (await profile(mina))?.phone).toBe(answer.phone);
});

test('somebody who begins as a relationship alone gets a name, a letter and a person later', async () => {
  await SocialStoreImpl.updateFriendRelationships('b', 'INVITATIONS');
  expect(await profile('b')).toMatchObject({ type: 'INVITATIONS', search_name: '', first_character: '#' });

  const seen: (string | null | undefined)[] = [];
  const invitations = database.query(profileSchema, eq(profileSchema.type, 'INVITATIONS'));
  const reading = observeProfiles(invitations).subscribe(items => seen.push(items[0]?.user?.name));
  await vi.waitUntil(() => seen.length === 1);
  await SocialStoreImpl.insertOrUpdateProfiles([{ id: 'b', user: { id: 'b', name: '민아' } }]);
  await vi.waitUntil(() => seen.length > 1);
  reading.unsubscribe();
  expect(seen.at(-1)).toBe('민아');
  expect(await profile('b')).toMatchObject({ type: 'INVITATIONS', search_name: '민아', first_character: '민' });
});

test('requests and answers reach both sides, and a withdrawn request goes', async () => {
  featureListeners.add(registerFriendSocket);
  connectSocket();
  await vi.waitUntil(() => getConnectionState() === 'REGISTERED');

  await as(jun, 'request', { uid: me });
  await vi.waitUntil(async () => (await profile(jun))?.search_name === 'jun');
  expect(await relation(jun)).toBe('INVITATIONS');
  await as(jun, 'cancel', { uid: me });
  await vi.waitUntil(async () => (await relation(jun)) === null);

  await as(jun, 'request', { uid: me });
  await vi.waitUntil(async () => (await relation(jun)) === 'INVITATIONS');
  await acceptRequestAddFriend({ uid: jun });
  expect(await relation(jun)).toBe('FRIEND');
  await as(jun, 'delete', { uid: me });
  await vi.waitUntil(async () => (await relation(jun)) === null);

  await socialApi.blockFriend({ uid: jun });
  await SocialStoreImpl.updateFriendRelationships(jun, 'BLOCK');
  const profiles = vi.spyOn(socialApi, 'fetchUserProfile');
  server.backend.live.tell(me, 'FriendAction', { action: 'FRIEND_DELETE_RELATIONSHIP', from_user: jun });
  await vi.waitUntil(() => profiles.mock.settledResults.length > 0);
  expect(await relation(jun), 'somebody blocked stays so, whatever they do').toBe('BLOCK');
  await socialApi.unblockRequestFriend({ uid: jun });
  logoutSocket();
});

test('what the person does on another device shows here, too', async () => {
  featureListeners.add(registerFriendSocket);
  connectSocket();
  await vi.waitUntil(() => getConnectionState() === 'REGISTERED');
  await as(jun, 'request', { uid: me });
  await vi.waitUntil(async () => (await relation(jun)) === 'INVITATIONS');
  for (const [step, after] of [
    ['accept', 'FRIEND'],
    ['delete', null],
    ['request', 'MY_REQUESTS'],
    ['cancel', null],
    ['block', 'BLOCK'],
    ['unblock', null],
  ] as const) {
    await as(me, step, { uid: jun });
    await vi.waitFor(async () => expect([step, await relation(jun)]).toEqual([step, after]));
  }
  logoutSocket();
});

test.each([
  ['', 0],
  [', also if the answer is lost', 1],
])('two people who ask each other at the same time are friends%s', async (_, times) => {
  await as(jun, 'request', { uid: me });
  if (times) server.backend.switches.set({ name: 'lost_answer', value: true, path: 'friend/request', times });
  expect(await addFriendRequest({ uid: jun, source: 'PHONE' })).toBe(true);
  await vi.waitUntil(async () => (await relation(jun)) === 'FRIEND');
  await as(jun, 'delete', { uid: me });
});

test('somebody who is asked without being known gets a name; what is taken back is over', async () => {
  await addFriendRequest({ uid: jun, source: 'PHONE' });
  await vi.waitUntil(async () => (await profile(jun))?.search_name === 'jun');
  expect(await relation(jun)).toBe('MY_REQUESTS');
  await cancelRequestAddFriend({ uid: jun });
  expect(await relation(jun)).toBe('');

  await SocialStoreImpl.updateFriendRelationships(jun, 'BLOCK');
  await unBlockFriend({ uid: jun });
  expect(await relation(jun)).toBe('');
});

test.each([
  ['accepted', acceptRequestAddFriend, 'FRIEND'],
  ['rejected', rejectRequestAddFriend, ''],
  ['answered with one', (request: { uid: string }) => addFriendRequest({ ...request, source: 'PHONE' }), 'FRIEND'],
] as const)(
  'a friend request that was %s by a call without an answer is settled by the next',
  async (_, answer, after) => {
    await as(jun, 'request', { uid: me });
    await SocialStoreImpl.insertOrUpdateProfiles([{ id: jun, type: 'INVITATIONS', user: { id: jun, name: 'Jun' } }]);
    // Nor can the server be asked what has become of it.
    server.backend.switches.set({ name: 'lost_answer', value: true, uid: me });
    expect([await answer({ uid: jun }), await relation(jun)]).toEqual([false, 'INVITATIONS']);
    server.backend.switches.reset();
    expect([await answer({ uid: jun }), await relation(jun)]).toEqual([true, after]);
    if (after) await as(jun, 'delete', { uid: me });
  },
);

test('a step that the server refuses changes nothing', async () => {
  await SocialStoreImpl.insertOrUpdateProfiles([{ id: jun, type: 'INVITATIONS', user: { id: jun, name: 'Jun' } }]);
  expect(await acceptRequestAddFriend({ uid: jun })).toBe(false);
  expect(await relation(jun)).toBe('INVITATIONS');
});

test('nobody becomes a suggestion again who is a friend or has been asked in the meantime', async () => {
  await SocialStoreImpl.insertOrUpdateProfiles([{ id: mina, type: 'FRIEND' }]);
  vi.spyOn(socialApi, 'fetchFriendSuggestion').mockImplementationOnce(async () => {
    await SocialStoreImpl.updateFriendRelationships(jun, 'MY_REQUESTS');
    const suggestions = [mina, jun, 'someone'].map(id => ({ id, type: 'SUGGEST', user: { id, name: id } }));
    return { suggestions, total: 40 } as never;
  });
  expect(await fetchSuggestions(1, 20)).toBe(40);
  expect(await Promise.all([mina, jun, 'someone'].map(relation))).toEqual(['FRIEND', 'MY_REQUESTS', 'SUGGEST']);
});

test('suggestions that another device has removed go with the first page; a later page takes none away', async () => {
  const suggested = (...ids: string[]) => ids.map(id => ({ id, type: 'SUGGEST', user: { id, name: id } }));
  await SocialStoreImpl.insertOrUpdateProfiles(suggested('removed', 'kept'));
  const answer = vi.spyOn(socialApi, 'fetchFriendSuggestion');
  const ask = async (page: number, ...ids: string[]) => {
    answer.mockResolvedValueOnce({ suggestions: suggested(...ids), total: 2 } as never);
    await fetchSuggestions(page, 1);
    return Promise.all(['removed', 'kept', 'next'].map(relation));
  };
  expect(await ask(1, 'kept')).toEqual([null, 'SUGGEST', undefined]);
  expect(await ask(2, 'next')).toEqual([null, 'SUGGEST', 'SUGGEST']);

  // The list comes into view again, at once and later on.
  await refreshSuggestions();
  expect(await relation('kept')).toBe('SUGGEST');
  vi.spyOn(performance, 'now').mockReturnValueOnce(performance.now() + 10 * 60_000);
  answer.mockResolvedValueOnce({ suggestions: [], total: 0 } as never);
  await refreshSuggestions();
  expect(await relation('kept')).toBeNull();
});

test('whoever is suggested still is after a look at their profile, until something else begins or ends', async () => {
  const store = (type: string) => SocialStoreImpl.insertOrUpdateProfiles([{ id: jun, type, user: { id: jun } }]);
  await store('SUGGEST');
  await fetchProfile(jun);
  await vi.waitFor(async () => expect((await profile(jun))?.phone).toBeTruthy());
  expect(await relation(jun)).toBe('SUGGEST');
  await SocialStoreImpl.updateFriendRelationships(jun, '');
  expect(await relation(jun)).toBeFalsy();
  await store('SUGGEST');
  await store('INVITATIONS');
  expect(await relation(jun)).toBe('INVITATIONS');
});

test('the lists bring friends, and take away who has left them while this device was off', async () => {
  await SocialStoreImpl.insertOrUpdateProfiles([
    { id: jun, type: 'INVITATIONS', user: { id: jun, name: 'Jun' } },
    { id: 'someone', type: 'SUGGEST' },
  ]);
  fetchProfileAndRequestList();
  await vi.waitFor(async () =>
    expect(await Promise.all([mina, jun, 'someone'].map(relation))).toEqual(['FRIEND', null, 'SUGGEST']),
  );
});

test('a friend’s new number is there when the list comes into view later on, which is not asked for at every look', async () => {
  await fetchRelations();
  const asking = vi.spyOn(socialApi, 'fetchFriendAndRequestList');
  const number = async () => (await profile(mina))?.phone;
  const before = await number();
  server.backend.db.run('UPDATE people SET phone = ? WHERE id = ?', '821099999999', mina);
  refreshRelations();
  const later = performance.now() + 10 * 60_000;
  vi.spyOn(performance, 'now').mockReturnValueOnce(later);
  refreshRelations();
  await vi.waitUntil(async () => (await number()) === '821099999999');
  expect(before).not.toBe('821099999999');
  expect(asking).toHaveBeenCalledOnce();
});

test('a line that breaks again and again has the lists fetched once, and none of what was missed is lost', async () => {
  await fetchRelations();
  const asking = vi.spyOn(socialApi, 'fetchFriendAndRequestList').mockClear();
  vi.useFakeTimers();
  for (let i = 0; i < 4; i += 1) {
    catchUpRelations();
    await vi.advanceTimersByTimeAsync(60_000);
  }
  expect(asking).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(4 * 60_000 + 500);
  vi.useRealTimers();
  await vi.waitFor(() => expect(asking).toHaveBeenCalledOnce());
});

const people = (...ids: string[]) => ids.map(id => ({ id, type: 'FRIEND', user: { id, name: id } }));

test.each([
  ['a friendship that began meanwhile', () => SocialStoreImpl.updateFriendRelationships('jun', 'FRIEND'), people('a')],
  ['somebody whose profile can’t be read', async () => {}, [...people('a'), { id: {} }]],
  ['what was there when the person signed out', async () => void nextGeneration(), people('a')],
])('the lists leave %s', async (_, meanwhile, friends) => {
  await SocialStoreImpl.insertOrUpdateProfiles(people('jun'));
  vi.spyOn(socialApi, 'fetchFriendAndRequestList').mockImplementationOnce(async () => {
    await meanwhile();
    return decode(FriendListsAnswer, { friends, invitations: [], requests: [], blocks: [] });
  });
  await fetchRelations();
  expect(await relation('jun')).toBe('FRIEND');
});

test('news of friendships asks only about people whom the lists lack', async () => {
  const types = { a: 'FRIEND', b: 'INVITATIONS', c: 'MY_REQUESTS' };
  const known = Object.entries(types).map(([id, type]) => ({ id, type, user: { id, name: id } }));
  await SocialStoreImpl.insertOrUpdateProfiles(known);
  const asking = vi.spyOn(socialApi, 'fetchUserProfile').mockClear();
  await fetchUnlisted(new Set(['a', 'b', 'c', 'd']));
  expect(asking.mock.calls).toEqual([[{ uid: 'c' }], [{ uid: 'd' }]]);
});

test('a profile that was requested before a friendship ended does not bring it back', async () => {
  vi.spyOn(socialApi, 'fetchUserProfile').mockImplementationOnce(async () => {
    await SocialStoreImpl.updateFriendRelationships(jun, null);
    const friendship = { nickname: 'Captain' };
    return { id: jun, type: 'FRIEND', user: { id: jun, name: 'Jun' }, friendship } as never;
  });
  await fetchProfile(jun);
  await vi.waitUntil(async () => (await profile(jun))?.search_name === 'jun');
  expect(await relation(jun)).toBeNull();
});

test('an answer that comes after signing out is not stored', async () => {
  const answer = vi.spyOn(socialApi, 'fetchUserProfile').mockImplementation(async () => {
    nextGeneration();
    return { id: mina, user: { id: mina, name: 'Mina' } } as never;
  });
  expect(await fetchProfile(mina)).toBeUndefined();
  answer.mockRestore();
  expect(await profile(mina)).toBeUndefined();
});

test.each([
  ['follows the account', 'ko', 'en', 'ko'],
  ['stays when the account names only its variant', 'en_dev', 'en', 'en'],
  ['is told to an account without one', '', 'vi', 'vi'],
])('the language %s', async (_, ofAccount, ofApp, expected) => {
  const setLanguage = 'UPDATE people SET target_language = ? WHERE id = ?';
  server.backend.db.run(setLanguage, ofAccount, me);
  saveLanguage(ofApp);
  await fetchProfile();
  expect(getCurrentLanguage()).toBe(expected);
  const { target_language } = await socialApi.fetchUserProfile({ uid: me });
  expect(target_language).toBe(ofAccount || ofApp);
});
