/*
 * Checks how the back-end answers when it is started with plain: true: other forms for times, ids,
 * empty lists and events than a device gets otherwise. Emma and Minji listen for events throughout
 * all tests, so a test can compare what a call returns with what is pushed to the other person.
 * Most tests make a group of their own, so that messages of others don't get in the way.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer, type RunningServer } from '../start';
import { Crew, type Device } from './device';

let server: RunningServer;
let crew: Crew;
let emma: Device;
let minji: Device;
beforeAll(async () => {
  server = await startServer({ quiet: true, plain: true });
  crew = new Crew(server);
  [emma, minji] = await Promise.all([crew.listening('emma'), crew.listening('minji')]);
});
afterAll(async () => {
  crew.close();
  await server.close();
});

const newGroup = async (): Promise<string> =>
  (await emma.call('chat/group/create', { group_type: 'NORMAL', members: [minji.uid] })).id;

/**
 * A caller can give the id itself, to send the same request twice.
 */
const say = (group_id: string, id = crypto.randomUUID()) =>
  emma.call('chat/message/send', { id, group_id, type: 'TEXT', content: { message: 'Hello' } });

test('a repeated request is a new message, and nothing leads back to the id that the sender gave it', async () => {
  const [group_id, id] = [await newGroup(), crypto.randomUUID()];
  const [first, second] = [await say(group_id, id), await say(group_id, id)];
  expect(second.message_id).toBe(first.message_id + 1);

  // Waits for the second message by the id that the answer gave it, which isn't the sender's.
  const pushed = await minji.hears('NewMessage', message => message.id === second.id);
  const pulled = [await emma.call('chat/message/list', { group_id }), await emma.call('chat/group/list')];
  // Searches the answer, the event and both lists at once, for the name of the field as well as
  // for the id itself.
  expect(JSON.stringify([second, pushed, pulled])).not.toMatch(new RegExp(`temporary_id|${id}`));
  // Tells seconds from milliseconds. Now is about 1.7e12 in milliseconds, which gives a limit of
  // 1.7e10: a time of 1.7e9 seconds is below it, one in milliseconds is not.
  expect(pushed.updated_at).toBeLessThan(Date.now() / 100);
  await expect(emma.call('chat/message/recall', { group_id, message_id: id })).rejects.toMatchObject({ code: 400 });
});

test.each([
  ['recall', {}],
  ['toggle-hide', { is_hide: true }],
  ['react', { reaction_type: '👍' }],
])('%s does its work and answers with something that is no message', async (path, rest) => {
  const { id, group_id, message_id } = await say(await newGroup());
  // toEqual allows no further defined field, so anything of the message itself in the answer would
  // fail.
  expect(await emma.call(`chat/message/${path}`, { group_id, message_id, ...rest })).toEqual({ id, group_id });
  await minji.hears('UpdatedMessage', message => message.id === id);
});

test('neither a group’s time nor an event tells of the caller’s own changes', async () => {
  const group_id = await newGroup();
  const before = await minji.call('chat/group/detail', { group_id });
  await minji.call('chat/member/update-mute-setting', { group_id, mute: 'FOREVER' });
  await minji.call('chat/member/leave', { group_id });
  await emma.call('chat/member/add', { group_id, members: [minji.uid] });
  expect((await minji.call('chat/group/detail', { group_id })).updated_at).toBe(before.updated_at);

  const noor = await crew.newcomer('Noor', '+61491570110');
  await minji.call('social/friend/request', { uid: noor.uid, source: 'PHONE' });
  // Noor's event shows that the request was passed on. Looking at Minji's events before that would
  // prove little.
  await noor.hears('FriendAction');

  // Minji does hear of what Emma did, so an empty list of events can't be what lets the next check
  // pass.
  await minji.hears('GroupNewHistory', ({ content }) => content.action === 'GROUP_ADDED_MEMBERS');
  expect(JSON.stringify(minji.heard)).not.toMatch(/GROUP_UPDATED|GROUP_REMOVED_MEMBERS|FriendAction/);
});

test('a list without news has null for its lists', async () => {
  const { last_updated_at } = await emma.call('chat/group/list');
  const answer = await emma.call('chat/group/list', { updated_at: last_updated_at });
  // The mark stays the same when there is nothing new.
  expect(answer).toEqual({ groups: null, delete_group_ids: null, last_updated_at });
});

test('a chat leaves out that it isn’t hidden, unless a device may have it stored as such', async () => {
  const group_id = await newGroup();
  expect(await minji.call('chat/group/detail', { group_id })).not.toHaveProperty('is_hidden');
  // A personal chat's id consists of both uids, sorted and joined, so it is the same for either
  // person.
  const personal = [emma.uid, minji.uid].sort().join('&');
  await say(personal);
  await minji.call('chat/member/leave', { group_id: personal });
  await say(personal);
  // Leaving may have made a device store the chat as hidden, and Emma's new message brings it
  // back. Leaving the field out would then not undo what is stored.
  expect(await minji.call('chat/group/detail', { group_id: personal })).toHaveProperty('is_hidden', false);
});

test('times don’t name their zone, and a mark is understood without it', async () => {
  const group_id = await newGroup();
  await say(group_id);
  const { messages, last_updated_at } = await emma.call('chat/message/list', { group_id });
  // Joined, the two times have to match in full: date, time and six decimals, with nothing after
  // them that names a zone.
  expect([messages[0].created_at, last_updated_at].join()).toMatch(/^([-\d]+ [:\d]+\.\d{6},?){2}$/);
  const later = await emma.call('chat/message/list', { group_id, updated_at: last_updated_at });
  // Without news the list may be null instead of empty.
  expect(later.messages ?? []).toEqual([]);
});

test('an address is known by a number, which has to come back as one', async () => {
  const { addresses } = await emma.call('social/address/list');
  const address_id = addresses[0].id;
  expect(address_id).toBeTypeOf('number');
  // The same number as text is refused, and the address is still there to be deleted by the next
  // call.
  await expect(emma.call('social/address/delete', { address_id: String(address_id) })).rejects.toBeTruthy();
  await emma.call('social/address/delete', { address_id });
});
