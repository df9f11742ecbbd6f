/*
 * Checks who may do what in chat rooms and folders by calling a running server as several people
 * and comparing what it grants and refuses. One server without demo data and one set of people are
 * shared by the tests, so rooms pile up while they run, and a test looks at the ids it created
 * itself. Many tests build a room with newRoom and pass their calls through isAllowed, which turns
 * an answer into true or false. Some also reach into the back-end, to move a date in the database
 * and then run the matching renewal by hand.
 */
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { renewFreePeriods } from '../features/folders';
import { renewShownHours } from '../features/groups';
import { withDisplayTimes } from '../features/workingTimes';
import { startServer, type RunningServer } from '../start';
import { Crew, type Device, type Refused } from './device';

/**
 * The position gives the phone number, from 10 at the end for the owner to 15 for otherMember, so
 * the numbers keep the same length. In the table of roles, otherAdmin and otherMember are those to
 * whom something is done, not callers.
 */
const NAMES = ['owner', 'admin', 'member', 'isolated', 'otherAdmin', 'otherMember'] as const;
type Name = (typeof NAMES)[number];

let server: RunningServer;
let crew: Crew;
/**
 * Empty until beforeAll has run, in spite of its type. What is evaluated while the tests are being
 * collected must not read from it.
 */
const people = {} as Record<Name, Device>;

beforeAll(async () => {
  server = await startServer({ quiet: true, seed: false });
  crew = new Crew(server);
  for (const [i, name] of NAMES.entries()) people[name] = await crew.newcomer(name, `+8210555520${10 + i}`);
});
afterAll(async () => {
  crew.close();
  await server.close();
});

/** An open chat with everybody in it. The isolated member was an admin before. */
async function newRoom(more: object = {}): Promise<string> {
  const { owner, admin, otherAdmin, isolated } = people;
  const { id: group_id } = await owner.call('chat/group/create', { group_type: 'OPEN_CHAT', name: 'Birds' });
  // Everybody joins before roles are given and before the settings in `more` arrive: a password
  // set earlier would keep out those who join without one.
  for (const name of NAMES) await people[name].call('chat/member/join-open-chat', { group_id });
  await owner.call('chat/member/promote', { group_id, members: [admin.uid, otherAdmin.uid, isolated.uid] });
  await owner.call('chat/member/isolate', { group_id, user_id: isolated.uid, is_isolated: true });
  await owner.call('chat/group/update', { group_id, ...more });
  return group_id;
}

/**
 * Only a refusal with code 403 counts as "not allowed". With another code the expectation throws,
 * so a mistyped path or a broken call fails the test and doesn't pass for a missing right.
 */
const isAllowed = (call: Promise<unknown>) =>
  call.then(
    () => true,
    (refusal: Refused) => {
      expect(refusal.code).toBe(403);
      return false;
    },
  );

/**
 * These return functions because the table below is built before beforeAll has filled `people`.
 * The uid is read when the test runs.
 */
const some = (name: Name) => () => ({ members: [people[name].uid] });
const isolating = (name: Name, is_isolated: boolean) => () => ({ user_id: people[name].uid, is_isolated });

// The last column lists who succeeds, in the order in which the test tries them, as the names are
// joined and compared as one string. An empty string means that all four are refused.
test.each<[what: string, path: string, body: () => object, allowed: string]>([
  ['rename', 'group/update', () => ({ name: 'Mine' }), 'owner admin'],
  ['set the password', 'group/update', () => ({ settings: { password: 'secret' } }), 'owner admin'],
  ['delete', 'group/delete', () => ({}), 'owner'],
  ['end the chat, which is no business’s', 'group/finish', () => ({}), ''],
  ['add members, who must join by themselves', 'member/add', some('otherMember'), ''],
  ['promote a member', 'member/promote', some('otherMember'), 'owner admin'],
  ['demote an admin', 'member/demote', some('otherAdmin'), 'owner'],
  ['remove a member', 'member/remove', some('otherMember'), 'owner admin'],
  ['remove an admin', 'member/remove', some('otherAdmin'), 'owner'],
  ['isolate a member', 'member/isolate', isolating('otherMember', true), 'owner admin'],
  ['isolate an admin', 'member/isolate', isolating('otherAdmin', true), 'owner'],
  ['isolate the owner', 'member/isolate', isolating('owner', true), ''],
  ['end the isolation of an admin', 'member/isolate', isolating('isolated', false), 'owner'],
  ['list the isolated', 'member/isolated-members', () => ({}), 'owner admin'],
])('who may %s', async (_, path, body, allowed) => {
  const succeeded: string[] = [];
  for (const name of ['owner', 'admin', 'member', 'isolated'] as const) {
    // Each caller gets a new room, since a call that succeeds changes it: once the owner has
    // deleted the room or removed a member, the next caller would be judged in a different
    // situation.
    if (await isAllowed(people[name].call(`chat/${path}`, { group_id: await newRoom(), ...body() })))
      succeeded.push(name);
  }
  expect(succeeded.join(' ')).toBe(allowed);
});

test('a change of role leaves no badge, as there is nothing to read', async () => {
  const { owner, member } = people;
  const group_id = await newRoom();
  const newest = async () => (await member.call('chat/group/detail', { group_id })).current_message_id;
  const before = await newest();
  await owner.call('chat/member/promote', { group_id, members: [member.uid] });
  expect(await newest()).toBe(before);
});

test('in a planner group only the owner adds members, and only the others may leave', async () => {
  const { owner, member, admin } = people;
  const { id: group_id } = await owner.call('chat/group/create', {
    group_type: 'CALENDAR_EVENT',
    name: 'Party',
    members: [member.uid],
  });
  const add = (by: Device) => isAllowed(by.call('chat/member/add', { group_id, members: [admin.uid] }));
  const leave = (by: Device) => isAllowed(by.call('chat/member/leave', { group_id }));
  // The calls run one after another in this order. The member's attempt to add comes before the
  // owner's, while the admin is still outside, and the member leaves last, as somebody who has
  // left could no longer show what a member may do.
  expect([await add(member), await add(owner), await leave(owner), await leave(member)]).toEqual([
    false,
    true,
    false,
    true,
  ]);
});

test('the owner of the folder ends a customer’s chat, and the customer may reopen it', async () => {
  const { owner, admin: consultant, member: customer } = people;
  const folder = await owner.call('chat/group-folder/create', { name: 'Bakery', members: [consultant.uid] });
  const { id: group_id } = await customer.call('chat/group/create', {
    group_type: 'SUPPORT_FOLDER',
    parent_id: folder.id,
  });
  const end = (by: Device) => isAllowed(by.call('chat/group/finish', { group_id }));
  expect([await end(customer), await end(consultant), await end(owner)]).toEqual([false, false, true]);
  expect(await customer.call('chat/group/reopen', { group_id })).toMatchObject({ status: 'ACTIVE' });
});

test('the free period of a folder goes on before the app asks to extend it', async () => {
  const { owner, admin: consultant } = people;
  const { id } = await owner.call('chat/group-folder/create', { name: 'Florist', members: [consultant.uid] });
  const inAnHour = Date.now() + 3_600_000;
  // Puts the end of the period one hour ahead, so that the renewal finds it about to run out. The
  // new end must lie more than seven days (7 × 86,400,000 ms) after that one, for the owner as
  // well as the consultant.
  server.backend.db.update('folders', { expired_at: inAnHour }, 'id = ?', id);
  renewFreePeriods(server.backend);
  for (const device of [owner, consultant]) {
    await device.hears('GroupFolderNewHistoryNoLog', ({ content }) => content.data.group.id === id);
    const { expired_at } = await device.call('chat/group-folder/detail', { group_id: id });
    expect(new Date(expired_at).getTime()).toBeGreaterThan(inAnHour + 7 * 86_400_000);
  }
});

test('a password can be switched off and on again, and no record holds what lets somebody in', async () => {
  const { owner, admin, member } = people;
  const group_id = await newRoom({ settings: { password: 'digest', is_has_password: true } });
  const settingsFor = async (device: Device) => (await device.call('chat/group/detail', { group_id })).settings;
  const { password } = await settingsFor(admin);
  expect(password).toBeTruthy();
  expect(await settingsFor(member)).not.toHaveProperty('password');

  async function getsIn(typed?: string) {
    // The member may be outside already, after a join that was refused, so a failure to leave is
    // ignored. Without leaving first, a join would say nothing about the password.
    await member.call('chat/member/leave', { group_id }).catch(() => {});
    return member.call('chat/member/join-open-chat', { group_id, password: typed }).then(Boolean, () => false);
  }
  // Sends back the password just as the admin was shown it, together with the switch. That must
  // not replace the stored one: at the end "digest" still opens the room, while the value shown to
  // the admin doesn't.
  await owner.call('chat/group/update', { group_id, settings: { password, is_has_password: false } });
  expect(await getsIn()).toBe(true);
  await owner.call('chat/group/update', { group_id, settings: { password, is_has_password: true } });
  expect([await getsIn(), await getsIn(password), await getsIn('digest')]).toEqual([false, false, true]);
});

test('an anonymous profile is refused where none is allowed, and shown to others without its account', async () => {
  const { member, owner } = people;
  const { id } = (await member.call('social/profile-anonymous/create', { name: 'Owl' })).profile_anonymous;
  const takeOn = (group_id: string) =>
    isAllowed(member.call('chat/member/update-profile', { group_id, profile_id: id }));
  const look = () => owner.call('social/profile-anonymous/get-profile-anonymous-detail', { id });
  expect(await takeOn(await newRoom({ info: { allow_anonymous_account: false } }))).toBe(false);
  expect(await takeOn(await newRoom()), 'a room that doesn’t allow it in so many words').toBe(false);
  // The profile can't be looked up yet, since the member hasn't been able to use it in a room.
  // After the next step succeeds, the same lookup works.
  expect(await isAllowed(look())).toBe(false);
  expect(await takeOn(await newRoom({ info: { allow_anonymous_account: true } }))).toBe(true);
  const group_id = [owner.uid, id].sort().join('&');
  expect(await look()).toEqual({ profile_anonymous: { id, name: 'Owl', avatar: '', is_default: false, group_id } });
});

test('working times are also given by the viewer’s clock', async () => {
  const working_times = [{ start_time: '03:00', end_time: '18:00', tz: 5.5 }];
  const group_id = await newRoom({ settings: { working_times } });
  const response = await fetch(`${server.url}/chat/v1/group/detail`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', 'x-access-token': people.member.token, 'x-client-tz': '-8' },
    body: JSON.stringify({ group_id }),
  });
  // From 5.5 to -8 is 13.5 hours back: 03:00 becomes 13:30 of the day before, and 18:00 becomes
  // 04:30. The entered start_time stays as it was.
  expect(await response.json()).toMatchObject({
    data: {
      settings: { working_times: [{ start_time: '03:00', display_start_time: '13:30', display_end_time: '04:30' }] },
    },
  });
});

test.each([
  ['2026-01-15T12:00Z', '06:00'],
  ['2026-07-15T12:00Z', '07:00'],
])('working times follow the clock of their country, at %s', (now, display_start_time) => {
  // Only Date is replaced, so real timers go on. The clock is put back even if the expectation
  // fails.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(now) });
  onTestFinished(() => void vi.useRealTimers());
  // The country decides over the fixed tz of 10. In January eastern Australia is at +11, two hours
  // ahead of a viewer at +9, so 08:00 shows as 06:00; in July it is at +10, which gives 07:00.
  const bakery = { start_time: '08:00', end_time: '18:00', tz: 10, country_code: 'AU' };
  expect(withDisplayTimes(bakery, 9)).toMatchObject({ display_start_time });
});

test('a chat’s working times come with the next pull once their country has changed its clocks', async () => {
  const { owner } = people;
  const working_times = [{ start_time: '08:00', end_time: '18:00', country_code: 'AU' }];
  const rooms = [await newRoom({ settings: { working_times } }), await newRoom({ settings: { working_times } })];
  const lastYear = new Date().getFullYear() - 1;
  // One was last changed in summer and one in winter.
  for (const [i, id] of rooms.entries()) {
    // Month 0 is January and month 6 is July, both of last year and so in the past. Whatever the
    // season in which the test runs, one of the two dates had the other clock, and exactly one
    // room must come back.
    server.backend.db.update('groups', { changed: Date.UTC(lastYear, i * 6, 15) }, 'id = ?', id);
  }
  // The mark is taken before the renewal, so the second list holds what the renewal itself has
  // touched.
  const { last_updated_at: updated_at } = await owner.call('chat/group/list', {});
  renewShownHours(server.backend);
  const { groups } = await owner.call('chat/group/list', { updated_at });
  expect(groups.filter((group: { id: string }) => rooms.includes(group.id))).toHaveLength(1);
});
