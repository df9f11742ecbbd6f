/*
 * Builds a small world around Sul with top-level awaits, then puts the same questions to each
 * viewer in `circle` and compares the collected answers with the expected tables. `questions`
 * joins one request per route with the hand-written situations; `ask` runs a single one for a
 * single viewer and rolls it back; `answersTo` turns the results into a table. The setup works on
 * one shared database and its order matters: friendships, messages and memberships must exist
 * before they are cut off by removal, isolation or blocking. The last test changes the database
 * for good, so it has to stay last.
 */
import { afterAll, expect, test } from 'vitest';
import { features } from '../featureList';
import { becomeFriendsAtOnce } from '../features/friends';
import { personalGroupId } from '../features/people';
import type { Call, Route } from '../kernel/calls';
import { groupBy } from '../kernel/database';
import { routesOf } from '../kernel/feature';
import { checkRights, openCall } from '../kernel/gate';
import type { Body } from '../kernel/reading';
import { Refusal } from '../kernel/refusal';
import { startServer } from '../start';
import { Crew, Device } from './device';
import { makeGoodBodies } from './goodBodies';
import { circle, reaches, reads, remains, type Viewer } from './whoGetsWhat';

/*
 * Everybody calls every route in turn, with a request about Sul or something of Sul's, and each request is undone. A
 * route that gives away something of Sul's, or that reaches Sul, must have its row in `whoGetsWhat.ts`.
 */

const server = await startServer({ quiet: true, seed: false });
const crew = new Crew(server);
const { caller: sul, goodBodyFor } = await makeGoodBodies(server, crew);
afterAll(async () => {
  crew.close();
  await server.close();
});

/**
 * Empty at first in spite of its type. The loop and the guest's login below fill it, and `idsOf`
 * may be used only after that.
 */
const devices = {} as Record<Viewer, Device>;
// The index becomes the last digit of the phone number, so index 2 gives +821055560002. Index 9
// would give the number that Host signs up with below.
for (const [i, viewer] of circle.entries()) {
  if (viewer !== 'guest') devices[viewer] = await crew.newcomer(viewer, `+82105556000${i}`);
}
devices.guest = new Device(server, 'guest');
// The guest has no phone number and gets in by the anonymous login. The device must take in that
// answer, because `ask` later uses the token of the device.
devices.guest.accept(await devices.guest.call('auth/login/anonymous', { device_id: 'guest' }));
const host = await crew.newcomer('Host', '+821055560009');
const idsOf = (viewers: Viewer[]) => viewers.map(viewer => devices[viewer].uid);

// The values given to Sul from here on are the ones the patterns in `ofSul` look for. If one is
// changed here, its pattern has to follow, or the tests search for something that no answer can
// hold.
await sul.call('social/account/profile/update', { name: 'Sul', birthday: '1990-05-06' });
await sul.call('social/account/location/update', { latitude: 37.512345, longitude: 127 });
await sul.call('social/account/setting/update', { share_phone_mode: 'FRIENDS', share_birthday_mode: 'FRIENDS' });
/**
 * Makes pairs such as `['enable_map_post_notifications', true]`, which become one settings object
 * in the next call.
 */
const switches = ['post', 'comment', 'like'].map(kind => [`enable_map_${kind}_notifications`, true]);
await sul.call('social/account/setting/update', {
  ...Object.fromEntries(switches),
  accept_knock_notification: true,
});
// The token contains Sul's name, so an answer that gave it away would be caught by the `name`
// pattern.
await sul.call('noti/device/register', { did: sul.id, pid: 'Sul’s token' });

const card = goodBodyFor('social/account/business-card/update');
// The company name contains "Sul" as well, so a card shown without its owner's name still counts
// as giving away the name.
await sul.call('social/account/business-card/update', { ...card, company_name: 'Tea with Sul' });

await sul.call('chat/album/add-images', goodBodyFor('chat/album/add-images'));

/**
 * The two who end up on either side of a block begin as friends. They therefore hold everything a
 * friend holds, and the tables show what the block takes away.
 */
const friends = idsOf(['friend', 'blocked', 'blocker']);
for (const id of [...friends, host.uid]) becomeFriendsAtOnce(server.backend, sul.uid, id);

const say = async (device: Device, group_id: string, message: string): Promise<number> =>
  (await device.call('chat/message/send', { group_id, type: 'TEXT', content: { message } })).message_id;

// Sul owns one group, and is a member like others in the other one.
const members = idsOf(['friend', 'blocked', 'blocker', 'removed', 'isolated']);
/**
 * Kept as a string because `bodyAboutSul` compares it with `===` to find the requests about this
 * group.
 */
const own = String(goodBodyFor('chat/message/list').group_id);
await sul.call('chat/member/add', { group_id: own, members });
const { id: common } = await host.call('chat/group/create', {
  group_type: 'NORMAL',
  name: 'Walks',
  members: [sul.uid, ...members],
});
/**
 * Remembers which message each member wrote in Host's group, for the questions about editing and
 * pinning it. It has to be written before the removal and isolation below. Viewers who were never
 * members have no entry, and their questions carry an undefined id.
 */
const written = new Map<string, number>();
for (const viewer of circle) {
  if (members.includes(devices[viewer].uid)) written.set(viewer, await say(devices[viewer], common, 'Mine'));
}
for (const [owner, group_id] of [
  [sul, own],
  [host, common],
] as const) {
  await owner.call('chat/member/remove', { group_id, members: idsOf(['removed']) });
  await owner.call('chat/member/isolate', { group_id, user_id: devices.isolated.uid, is_isolated: true });
}
/**
 * Sent after one member was removed and another isolated, so whoever reads it does so in spite of
 * that. `bodyAboutSul` puts this id into requests about the group.
 */
const message_id = await say(sul, own, 'Hello');

// Sul has looked at everybody, likes a post, and follows somebody who follows back.
for (const profile_owner_user_id of idsOf(['friend', 'stranger', 'blocked', 'blocker', 'removed', 'isolated'])) {
  await sul.call('social/account/visit', { profile_owner_user_id });
}
await sul.call('social/map/post/like', goodBodyFor('social/map/post/like'));
await sul.call('social/friend/follow', { uid: host.uid });
await host.call('social/friend/follow', { uid: sul.uid });

// The friends share their planners, and everybody with an account has written to Sul and to Sul's shop.
const { event_id } = goodBodyFor('social/calendar/event/detail');
await sul.call('social/calendar/event/update', { event_id, title: 'Picnic', watchers: friends });
/**
 * These three maps keep what each viewer has made, for the questions that come back to it. A
 * viewer without an entry, such as a stranger asked about a planner item, sends an undefined id.
 */
const items = new Map<string, { id: string; group_chat_id: string }>();
const customerChats = new Map<string, string>();
const shops = new Map<string, string>();
for (const viewer of circle) {
  const device = devices[viewer];
  if (viewer === 'guest') continue;
  // The questions about editing, pinning and reacting name message 1 of this chat, so something
  // must have been written there beforehand.
  await say(device, personalGroupId(sul.uid, device.uid), 'Mine');
  const shop = { group_type: 'SUPPORT_FOLDER', parent_id: sul.uid };
  customerChats.set(viewer, (await device.call('chat/group/create', shop)).id);
  shops.set(viewer, (await device.call('business/owner/profile/create', { name: 'Mine' })).id);
  if (!friends.includes(device.uid)) continue;
  const item = await device.call('social/calendar/event/create', { title: 'Mine', watchers: [sul.uid] });
  // Sul has to be a guest who accepted, not just somebody invited, before the questions about
  // changing the item and writing in its chat are asked.
  await sul.call('social/calendar/event-watcher/action', { event_id: item.id, action: 'ACCEPT' });
  await sul.call('chat/group/detail-calendar', { group_id: item.group_chat_id });
  items.set(viewer, item);
}

// Sul's open room was on the map once.
const lane = { address_detail: 'Lane', latitude: 37.512345, longitude: 127 };
const { id: room } = await sul.call('chat/group/create', {
  group_type: 'OPEN_CHAT',
  name: 'Sul’s room',
  info: { country: 'en', enable_location: false, origin_location: lane },
});

const { post } = await host.call('social/map/post/create-v2', { content: 'Fair' });
/**
 * Sul's words stand under a post of Host's here, which shows whether they can be read there and
 * lets a situation quote them.
 */
const { comment } = await sul.call('social/map/post/comment', { post_id: post.id, content: 'Hello' });
const { id: walkers } = await host.call('chat/group/create', { group_type: 'NORMAL', name: 'Walkers', members });
const user = { id: sul.uid, name: 'Sul', phone: '821055550001' };
/**
 * Host is Sul's friend and puts the number and birthday into the message in full. Sul is not in
 * this group, and some of its members are not Sul's friends, so whatever they must not see has to
 * be taken out on the way.
 */
const profile = { contact: { id: sul.uid, birthday: '1990-05-06', user } };
await host.call('chat/message/send', { group_id: walkers, type: 'PROFILE_MESSAGE', content: profile });

// The blocks come last, since the chats, groups and planner items above are made while both people
// are still on good terms with Sul.
await sul.call('social/friend/block', { uid: devices.blocked.uid });
await devices.blocker.call('social/friend/block', { uid: sul.uid });

// --- The questions ---

const routes = new Map<string, Route>(
  Object.entries(routesOf(features)).flatMap(([service, table]) =>
    Object.entries(table).map(([path, route]) => [`${service}/${path}`, route] as const),
  ),
);

interface Question {
  address: string;
  /**
   * A function, because many requests name something that belongs to the viewer, such as their own
   * chat with Sul.
   */
  bodyFor: (viewer: Viewer) => Body;
}

/** A request for Sul's things in which nothing that is written is Sul's. */
function bodyAboutSul(address: string): Body {
  // Replacing in the JSON text reaches nested fields too: `{"title":"Picnic"}` becomes
  // `{"title":"Mine"}`. Without this, a route that merely repeats the request would seem to give
  // away Sul's words. Parsing the text again also yields a copy, so the fields set below do not
  // change the shared good body.
  const others = JSON.stringify(goodBodyFor(address)).replaceAll(/Hello|Picnic|Lunch/g, 'Mine');
  const body = JSON.parse(others.replaceAll('821055550001', '821055550009').replaceAll('a.png', 'b.png')) as Body;
  const named = ['uid', 'user_id', 'to_user_id', 'profile_owner_user_id', 'creator_id'];
  // Only fields the body already has are pointed at Sul; none is added.
  for (const field of named) if (body[field]) body[field] = sul.uid;
  // A search has to name Sul's real number, which the replacement above may have taken out.
  if (/search(-by)?.phone$/.test(address)) body.phone = '+821055550001';
  // The contact is called "Mine", so if Sul's name is in the answer, it came from the server and
  // not from the request.
  if (/sync.contact$/.test(address)) body.contacts = [{ phone: '+821055550001', name: 'Mine' }];
  // Host and Sul follow each other, so Sul stands in both of Host's lists.
  if (/(follower|following)s?$/.test(address)) body.uid = host.uid;
  if (address.endsWith('GroupMemberInfo')) body.members = [sul.uid];
  // Requests about Sul's own group are aimed at the "Hello" message, whatever message the good
  // body named.
  return body.group_id === own ? { ...body, message_id } : body;
}

const words = { type: 'TEXT', content: { message: 'Mine' } };
const chatWithSul = (viewer: Viewer) => personalGroupId(sul.uid, devices[viewer].uid);

/** What the same routes do elsewhere. */
const situations: [name: string, address: string, bodyFor: Question['bodyFor']][] = [
  ['writing to Sul', 'chat/message/send', viewer => ({ group_id: chatWithSul(viewer), ...words })],
  [
    'editing what was written to Sul',
    'chat/message/update',
    viewer => ({ group_id: chatWithSul(viewer), message_id: 1, content: { message: 'New' } }),
  ],
  [
    'a reaction in the chat with Sul',
    'chat/message/react',
    viewer => ({ group_id: chatWithSul(viewer), message_id: 1, reaction_type: '👍' }),
  ],
  ['a pin in the chat with Sul', 'chat/message/pin', viewer => ({ group_id: chatWithSul(viewer), message_id: 1 })],
  [
    'contacting Sul about a business card',
    'chat/group/create',
    () => ({ group_type: 'SUPPORT_FOLDER', parent_id: sul.uid, info: { business_card_id: 'card' } }),
  ],
  ['writing to Sul’s shop', 'chat/message/send', viewer => ({ group_id: customerChats.get(viewer), ...words })],
  ['reopening that chat', 'chat/group/reopen', viewer => ({ group_id: customerChats.get(viewer) })],
  ['renaming that chat', 'chat/group/update', viewer => ({ group_id: customerChats.get(viewer), name: 'Mine' })],
  [
    'inviting somebody into that chat',
    'chat/member/add',
    viewer => ({ group_id: customerChats.get(viewer), members: [host.uid] }),
  ],
  [
    'answering Sul under somebody else’s post',
    'social/map/post/comment',
    () => ({ post_id: post.id, quote_id: comment.id, content: 'Mine' }),
  ],
  ['inviting Sul to a planner item', 'social/calendar/event/create', () => ({ title: 'Mine', watchers: [sul.uid] })],
  [
    'changing a planner item of which Sul is a guest',
    'social/calendar/event/update',
    viewer => ({ event_id: items.get(viewer)?.id, title: 'New' }),
  ],
  [
    'writing in the chat of such an item',
    'chat/message/send',
    viewer => ({ group_id: items.get(viewer)?.group_chat_id, ...words }),
  ],
  [
    'putting Sul on a shop’s staff',
    'business/owner/member/add',
    viewer => ({ business_id: shops.get(viewer), members: [sul.uid] }),
  ],
  ['inviting Sul to a group', 'chat/group/create', () => ({ group_type: 'NORMAL', name: 'Mine', members: [sul.uid] })],
  ['looking at Sul’s open room', 'chat/group/detail-public', () => ({ group_id: room })],
  ['joining Sul’s open room', 'chat/member/join-open-chat', () => ({ group_id: room })],
  ['reading Sul’s profile where a friend has sent it', 'chat/message/list', () => ({ group_id: walkers })],
  ['writing in somebody else’s group', 'chat/message/send', () => ({ group_id: common, ...words })],
  [
    'editing an old message in somebody else’s group',
    'chat/message/update',
    viewer => ({ group_id: common, message_id: written.get(viewer), content: { message: 'New' } }),
  ],
  [
    'a pin in somebody else’s group',
    'chat/message/pin',
    viewer => ({ group_id: common, message_id: written.get(viewer) }),
  ],
];

/**
 * Each route gets a question by itself, so a new route is asked about without any change here. The
 * keys are also the row names in the expected tables: renaming a situation means renaming its row,
 * and two equal names would leave only the later question.
 */
const questions = new Map<string, Question>([
  ...[...routes.keys()].map(address => [address, { address, bodyFor: () => bodyAboutSul(address) }] as const),
  ...situations.map(([name, address, bodyFor]) => [name, { address, bodyFor }] as const),
]);

// --- The answers ---

const UNDO = Symbol('undo');

/** What the viewer is answered, as JSON, and what Sul's devices are told meanwhile. A refusal says nothing. */
async function ask(viewer: Viewer, { address, bodyFor }: Question) {
  const route = routes.get(address)!;
  const question = { path: address, token: devices[viewer].token, language: 'en', appVersion: 1, timeZone: 0 };
  // Stands outside the `try`, so an error while opening the call fails the test instead of passing
  // for a refusal.
  const call = openCall(server.backend, question);
  const told: string[] = [];
  // Stands in for the live connections. It takes one id or a list as its first argument, ignores
  // the rest, and notes the kind only if Sul is among those addressed. Pushes are noted apart from
  // other messages.
  const tell = (kind: string) => (people: string | string[]) => [people].flat().includes(sul.uid) && told.push(kind);
  const live = { tell: tell('told'), tellSeen: tell('told'), push: tell('pushed'), tellSupportGroup: tell('told') };
  // Handlers may call these too; they do nothing here and are not recorded.
  const others = { withhold() {}, join() {}, dismiss() {}, dismissAll() {} };
  let answer = '';
  try {
    checkRights(call, route);
    const body = bodyFor(viewer);
    // Awaited before the write begins, because the callback given to `write` is synchronous.
    const prepared = await route.prepare?.(body, call);
    // The answer is turned into text first, then the throw makes `write` roll everything back, so
    // the next viewer finds the same world. `JSON.stringify` gives undefined for a handler that
    // returns nothing, hence the empty string.
    server.backend.write(() => {
      const data = route.handle(body, { ...call, prepared, live: { ...live, ...others } as unknown as Call['live'] });
      answer = JSON.stringify(data) ?? '';
      throw UNDO;
    });
  } catch (error) {
    // The deliberate throw and a refusal end here quietly. Anything else is a real failure in a
    // handler and must fail the test.
    if (error !== UNDO && !(error instanceof Refusal)) throw error;
  }
  // A refused request has no answer, and whatever was noted before the refusal is dropped along
  // with it.
  return { answer, told: answer ? told : [] };
}

/**
 * The patterns are tried on the whole JSON text of an answer, and the keys are the words used in
 * the tables. The phone pattern has no plus sign, so it finds the number written either way.
 * "Hello" is matched with its quotes, that is, only as a complete string.
 */
const ofSul = {
  name: /Sul/,
  phone: /821055550001/,
  // Also without its year, but not the digits of an id.
  birthday: /\b05-06/,
  place: /37\.512345/,
  words: /"Hello"|Picnic|Lunch/,
  pictures: /a\.png/,
};

/** For each question, who gets which of these things. Those that the same people get stand together. */
async function answersTo(
  thingsIn: (asked: Awaited<ReturnType<typeof ask>>) => string[],
  viewers: readonly Viewer[] = circle,
) {
  const table: Record<string, Record<string, string>> = {};
  for (const [name, question] of questions) {
    const viewersOf = new Map<string, Viewer[]>();
    for (const viewer of viewers) {
      // The set keeps a viewer from being listed twice when Sul is told the same kind of thing
      // more than once by one request.
      const things = new Set(thingsIn(await ask(viewer, question)));
      for (const thing of things) viewersOf.set(thing, [...(viewersOf.get(thing) ?? []), viewer]);
    }
    // If `name` goes to friend and stranger, but `phone` and `birthday` only to friend, the row
    // becomes `{ name: 'friend stranger', 'phone birthday': 'friend' }`. Viewers stand in the
    // order of `circle` and things in the order they were first found, so reordering either can
    // change the expected text.
    const together = groupBy(viewersOf, ([, viewers]) => viewers.join(' '));
    // Questions that yield nothing are left out, so the expected tables hold only those that do,
    // and an unexpected row fails the comparison.
    if (together.size === 0) continue;
    table[name] = Object.fromEntries(
      [...together].map(([viewers, things]) => [things.map(([thing]) => thing).join(' '), viewers]),
    );
  }
  return table;
}

const thingsOfSul = ({ answer }: { answer: string }) =>
  Object.entries(ofSul).flatMap(([thing, sign]) => (sign.test(answer) ? thing : []));

test('who reads what of Sul', async () => {
  const found = await answersTo(thingsOfSul);
  expect(found).toEqual(reads);
});

test('who reaches Sul', async () => {
  const found = await answersTo(({ told }) => told);
  expect(found).toEqual(reaches);
});

test('a profile that is sent arrives with the number only where its owner shows it', async () => {
  // Reads the profile message as it reached the device when Host sent it during setup. Both
  // viewers belong to that group, but only the first is Sul's friend, and Sul shows the number to
  // friends.
  const numberFor = async (viewer: Viewer) =>
    (await devices[viewer].hears('NewMessage', ({ type }) => type === 'PROFILE_MESSAGE')).content.contact.user.phone;
  expect([await numberFor('friend'), await numberFor('isolated')]).toEqual(['821055550001', undefined]);
});

test('what a friend still reads once Sul has deleted the account', async () => {
  // Written directly and not through `ask`, so nothing undoes it. The time lies far in the past,
  // which makes the deletion due at the next login.
  server.backend.db.run('UPDATE people SET delete_at = 1 WHERE id = ?', sul.uid);
  // Deletions are finished before anybody signs in.
  await new Device(server).call('auth/login', { account: '+821055560009', device_id: 'any' });
  expect(await answersTo(thingsOfSul, ['friend'])).toEqual(remains);
});
