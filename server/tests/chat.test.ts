/*
 * Checks the chat calls of a running server and the events that it sends, with the people of the
 * demo as the users. One server serves all the tests, which meet in the same people and chats, so
 * it is asked to reset before each of them. A typical test lets one device act, waits until
 * another hears of it, and then compares that event with what a list or detail call answers. For
 * matters of time, tests move a date in the database or fake the clock, which works because the
 * server runs in the same process.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { shownTypes } from '@/features/chat/constants/messageTypes';
import { demoPeople, personByKey } from '../seed/people';
import { startServer, type RunningServer } from '../start';
import { ask, Crew, Device } from './device';

let server: RunningServer;
let crew: Crew;
beforeAll(async () => {
  server = await startServer({ quiet: true });
  crew = new Crew(server);
});
// The promise is returned, so a test starts only after the reset has been answered.
beforeEach(() => ask(server, 'reset', {}));
afterAll(async () => {
  crew.close();
  await server.close();
});

/**
 * Takes just the key, so it can be handed to map, whose index and array would otherwise be passed
 * on as well.
 */
const listening = (key: string) => crew.listening(key);

const idOf = (key: string) => personByKey(key).id;
/**
 * The id of a chat between two people is made of their sorted ids, so the order of the keys
 * doesn't matter and both sides arrive at the same chat.
 */
const chatOf = (...keys: string[]) => keys.map(idOf).sort().join('&');

/**
 * The random id makes each message a new one; a repeated id would count as the same message sent
 * again. What is in rest comes last and replaces whole fields, so a content given there takes the
 * place of the text.
 */
const say = (device: Device, group_id: string, message: string, rest: object = {}) =>
  device.call('chat/message/send', { id: `${Math.random()}`, group_id, type: 'TEXT', content: { message }, ...rest });

/**
 * A new group already holds one numbered line, which is why the first text in it gets number 2 in
 * the tests below.
 */
const newGroup = async (owner: Device, ...members: string[]) =>
  (await owner.call('chat/group/create', { group_type: 'NORMAL', name: 'Picnic', members: members.map(idOf) })).id;

/**
 * Without a time this gives the chat as the device may read it; with the mark of an earlier
 * answer, what has changed since.
 */
const messagesOf = async (device: Device, group_id: string, updated_at?: string) =>
  device.call('chat/message/list', { group_id, updated_at });

test('the demo has a message of every type that a chat shows', () => {
  const rows = server.backend.db.all<{ type: string }>('SELECT DISTINCT type FROM messages');
  const sent = new Set(rows.map(({ type }) => type));
  // Collecting the missing types, instead of checking one by one, lets a failure name all of them
  // at once.
  const missing = Object.keys(shownTypes).filter(type => !sent.has(type));
  expect(missing, 'Give server/seed/everyMessage.ts an example of each').toEqual([]);
});

describe('a message', () => {
  test('reaches every device of the chat, and its marks come back', async () => {
    // Minji is signed in twice, because her second device has to learn both of the message and of
    // what the first one has read.
    const [emma, phone, tablet] = await Promise.all(['emma', 'minji', 'minji'].map(listening));
    const group = chatOf('emma', 'minji');
    const sent = await say(emma!, group, 'Are you there?');
    for (const device of [phone!, tablet!]) {
      const heard = await device.hears('NewMessage', message => message.id === sent.id);
      expect(heard).toMatchObject({ message_id: sent.message_id, creator_id: emma!.uid, content: sent.content });
      // A bookmark belongs to one person, so an event that goes to the whole chat must not carry
      // that field.
      expect(heard).not.toHaveProperty('bookmark');
    }
    // One mark causes two events: the other person learns who has read how far, and the reader's
    // own other device learns which chat it was.
    await phone!.call('chat/message/seen', { group_id: group, message_id: sent.message_id });
    expect(await emma!.hears(`UserSeenMessage_${group}`)).toEqual({ uid: phone!.uid, message_id: sent.message_id });
    expect(await tablet!.hears('MyselfSeenMessage')).toEqual({ group_id: group, message_id: sent.message_id });
    // A late or repeated mark for an earlier message must not move the reader back, so the higher
    // number stays.
    await phone!.call('chat/message/seen', { group_id: group, message_id: sent.message_id - 1 });
    expect((await phone!.call('chat/group/detail', { group_id: group })).latest_seen).toBe(sent.message_id);
  });

  test('whose answer was lost is stored once, and sending it again answers the same', async () => {
    const emma = await listening('emma');
    const group = chatOf('emma', 'daniel');
    // The id is fixed here, since it is by the same id that the second sending is known as a
    // repetition.
    const message = { id: 'made-on-the-device', group_id: group, type: 'TEXT', content: { message: 'Once' } };
    // For one call the message is stored but the answer doesn't arrive. With times at 1 the second
    // attempt gets through.
    await ask(server, 'switch', { name: 'lost_answer', value: true, path: 'message/send', times: 1 });
    await expect(emma.call('chat/message/send', message)).rejects.toThrow(/fetch failed/);
    const again = await emma.call('chat/message/send', message);
    const { messages } = await messagesOf(emma, group);
    expect(messages.filter((one: any) => one.content.message === 'Once')).toHaveLength(1);
    // The repeated call has to answer with the number of the stored message, so that the device
    // can match the two.
    expect(messages.at(-1)).toMatchObject({ id: again.id, message_id: again.message_id });
  });

  test('is numbered without gaps, and only its writer may change or recall it', async () => {
    const [emma, jack] = [await listening('emma'), await listening('jack')];
    const group = await newGroup(emma, 'jack');
    const [first, second] = [await say(emma, group, 'One'), await say(jack, group, 'Two')];
    expect(second.message_id).toBe(first.message_id + 1);
    const named = { group_id: group, message_id: first.message_id };
    await expect(jack.call('chat/message/recall', named)).rejects.toMatchObject({ code: 403 });
    await expect(jack.call('chat/message/update', { ...named, content: { message: 'x' } })).rejects.toThrow('403');
    await emma.call('chat/message/update', { ...named, content: { message: 'One!' } });
    // A change is told twice: the message itself comes again with its new content, and a separate
    // line of the chat's history names the number of the message that was changed.
    await jack.hears('UpdatedMessage', message => message.is_edited && message.content.message === 'One!');
    const line = await jack.hears('GroupNewHistory', ({ content }) => content.action === 'GROUP_EDIT_MESSAGE');
    expect(line.content.data.message_id).toBe(first.message_id);
    await emma.call('chat/message/recall', named);
    expect((await jack.hears('UpdatedMessage', message => message.is_recalled)).content).toEqual({});
  });

  test('with a time waits for it where only its writer sees it', async () => {
    const [emma, jack] = [await listening('emma'), await listening('jack')];
    const group = await newGroup(emma, 'jack');
    // 864e5 milliseconds are one day, far enough ahead that the message can't become due while the
    // test looks at its waiting state.
    const later = await say(emma, group, 'Surprise', { schedule_at: new Date(Date.now() + 864e5).toISOString() });
    // Waiting messages have numbers below zero, apart from the chat's own count, so they leave no
    // gap in it if they are delivered late or recalled.
    expect(later.message_id).toBeLessThan(0);
    expect((await messagesOf(jack, group)).messages.some((one: any) => one.id === later.id)).toBe(false);
    // Moves the time into the past. No call follows: the server has to notice by itself that the
    // message is due.
    server.backend.db.run('UPDATE messages SET schedule_at = 1 WHERE id = ?', later.id);
    const delivered = await jack.hears('NewMessage', message => message.id === later.id);
    // Number 1 is the group's opening line, so the delivered message gets 2, the next free number
    // at delivery.
    expect(delivered).toMatchObject({ message_id: 2, schedule_at: null });
    // The later time is what brings the message to a device that catches up from a mark taken
    // while it was still waiting.
    expect(delivered.updated_at).toBeGreaterThan(later.updated_at);
    // The writer already has the message under its negative number; the event names both numbers,
    // so that the device can replace the one with the other.
    expect(await emma.hears('ForwardedMessage')).toMatchObject({ message_id: later.message_id, new_message_id: 2 });
  });
});

describe('catching up', () => {
  test('misses no change, however close they lie, and names nothing twice', async () => {
    const [emma, jack] = [await listening('emma'), await listening('jack')];
    const group = await newGroup(emma, 'jack');
    const seen: string[] = [];
    // The first mark is taken after the group's opening line, so that line doesn't come up among
    // the texts that are counted.
    let mark = (await messagesOf(jack, group)).last_updated_at;
    for (let round = 0; round < 10; round += 1) {
      // The eight messages are deliberately not awaited yet: the pulls below have to run between
      // them, where a mark could fall among changes that lie close together.
      const burst = Promise.all(Array.from({ length: 8 }, (_, i) => say(emma, group, `${round}.${i}`)));
      for (let pull = 0; pull < 4; pull += 1) {
        const { messages, last_updated_at } = await messagesOf(jack, group, mark);
        seen.push(...messages.map((one: any) => one.content.message));
        mark = last_updated_at;
      }
      await burst;
    }
    // One more pull after the last burst fetches what came too late for the pulls of the loop.
    seen.push(...(await messagesOf(jack, group, mark)).messages.map((one: any) => one.content.message));
    // Ten rounds of eight make 80. The length alone would miss one lost and one doubled message,
    // which cancel each other out; the set finds them.
    expect(seen).toHaveLength(80);
    expect(new Set(seen).size).toBe(80);
  });

  test('lists changed groups, and those that are gone', async () => {
    const [emma, jack] = [await listening('emma'), await listening('jack')];
    const group = await newGroup(emma, 'jack');
    const { last_updated_at } = await jack.call('chat/group/list', {});
    // Each call uses the same first mark, so the answers show the total change since then and not
    // the steps between.
    const changes = () => jack.call('chat/group/list', { updated_at: last_updated_at });
    expect(await changes()).toMatchObject({ groups: [], delete_group_ids: [] });
    await say(emma, group, 'Hello');
    // The opening line and the text make 2. Jack has marked neither as seen, so his own mark is
    // still 0.
    expect((await changes()).groups).toMatchObject([{ id: group, current_message_id: 2, latest_seen: 0 }]);
    await emma.call('chat/member/remove', { group_id: group, members: [jack.uid] });
    // A group that Jack has lost moves from the changed ones to the deleted ids, which is how his
    // device knows to remove it.
    expect(await changes()).toMatchObject({ groups: [], delete_group_ids: [group] });
    const told = await jack.hears('GroupNewHistory', line => line.content.action === 'GROUP_REMOVED_MEMBERS');
    expect(told.content.data.members).toContain(jack.uid);
  });
});

describe('a chat is closed to others:', () => {
  // Each entry is a path and the rest of its body; the test adds the group's id. A new call that
  // takes a group's id can be covered by one more line here.
  const calls: [string, object][] = [
    ['message/list', {}],
    ['message/send', { type: 'TEXT', content: { message: 'Let me in' } }],
    ['message/seen', { message_id: 1 }],
    ['message/react', { message_id: 1, reaction_type: '👍' }],
    ['message/update', { message_id: 1, content: { message: 'Mine' } }],
    ['message/recall', { message_id: 1 }],
    ['message/toggle-hide', { message_id: 1, is_hide: true }],
    ['group/detail', {}],
    ['group/detail-public', {}],
    ['group/update', { name: 'Mine' }],
    ['group/delete', {}],
    ['member/add', { members: [idOf('omar')] }],
    ['album/create', { name: 'Mine' }],
  ];
  test.each(calls)('%s', async (path, body) => {
    const [emma, omar] = [await listening('emma'), await listening('omar')];
    const group = await newGroup(emma, 'jack');
    // Someone outside gets 404, whereas a member who lacks a right gets 403 in the tests further
    // down.
    await expect(omar.call(`chat/${path}`, { group_id: group, ...body })).rejects.toMatchObject({ code: 404 });
  });

  test('a reaction is a picture, not a name that every object has', async () => {
    const emma = await listening('emma');
    const group_id = await newGroup(emma, 'jack');
    const react = (reaction_type: string) =>
      emma.call('chat/message/react', { group_id, message_id: 1, reaction_type });
    // Reactions are kept in an object with the picture as the key, and this name exists on plain
    // objects already, so it must be refused before it is used as one.
    await expect(react('__proto__')).rejects.toMatchObject({ code: 400 });
    // It is not enough that a picture occurs in the text; the whole of it has to be one.
    await expect(react('👍 words')).rejects.toMatchObject({ code: 400 });
    expect((await react('👍')).reactions.reactions).toEqual({ '👍': [emma.uid] });
  });

  test('a text is a text: anything else would break the list of every member', async () => {
    const emma = await listening('emma');
    // An object with a length of 1 would pass a check that looks only at the length, so the type
    // of the text has to be checked as well.
    const sent = say(emma, await newGroup(emma, 'jack'), '', { content: { message: { length: 1 } } });
    await expect(sent).rejects.toMatchObject({ code: 400 });
  });

  test('who was removed from an open chat no longer reads its newest message', async () => {
    const [emma, jack] = [await listening('emma'), await listening('jack')];
    const { id: group_id } = await emma.call('chat/group/create', {
      group_type: 'OPEN_CHAT',
      name: 'Plaza',
      info: { allow_anonymous_account: true },
    });
    await jack.call('chat/member/join-open-chat', { group_id });
    await emma.call('chat/member/remove', { group_id, members: [jack.uid] });
    await say(emma, group_id, 'Now that he is gone');
    // The public detail of an open chat can still be called after the removal, so the call
    // succeeds and only the latest message is withheld.
    expect(await jack.call('chat/group/detail-public', { group_id })).toMatchObject({ latest_message: null });
  });

  test('a hidden message is read only by its writer and by those who run the chat', async () => {
    const [emma, jack, omar] = await Promise.all([listening('emma'), listening('jack'), listening('omar')]);
    const group_id = await newGroup(emma, 'jack', 'omar');
    const { message_id } = await say(jack, group_id, 'Rude');
    const hide = (device: Device) => device.call('chat/message/toggle-hide', { group_id, message_id, is_hide: true });
    await expect(hide(omar)).rejects.toMatchObject({ code: 403 });
    await hide(emma);
    // Emma runs the group and Jack wrote the message, so both keep the text. Omar still gets the
    // message in its place, but without the text.
    for (const [device, text] of [
      [emma, 'Rude'],
      [jack, 'Rude'],
      [omar, undefined],
    ] as const) {
      // The event and the list are produced for each reader, and both have to leave out the same
      // thing; otherwise one would give away what the other hides.
      expect((await device.hears('UpdatedMessage')).content.message).toBe(text);
      expect((await messagesOf(device, group_id)).messages.at(-1).content.message).toBe(text);
    }
  });

  test('members can’t run it, and nobody writes in the server’s name', async () => {
    const [emma, jack] = [await listening('emma'), await listening('jack')];
    const group = await newGroup(emma, 'jack', 'omar');
    const remove = jack.call('chat/member/remove', { group_id: group, members: [emma.uid] });
    await expect(remove).rejects.toMatchObject({ code: 403 });
    await expect(jack.call('chat/group/delete', { group_id: group })).rejects.toMatchObject({ code: 403 });
    // Lines of this type tell of what happened in the group, such as a removal, so a member must
    // not be able to write one by hand.
    const forged = say(jack, group, '', { type: 'HISTORY', content: { action: 'GROUP_REMOVED_MEMBERS' } });
    await expect(forged).rejects.toMatchObject({ code: 403 });
  });

  test('who blocks somebody hears nothing more from them', async () => {
    const [sofia, kenji] = [await listening('sofia'), await listening('kenji')];
    await kenji.call('social/friend/block', { uid: sofia.uid });
    await expect(say(sofia, chatOf('sofia', 'kenji'), 'Hi')).rejects.toThrow(/doesn’t receive/);
    await expect(sofia.call('social/friend/request', { uid: kenji.uid })).rejects.toMatchObject({ code: 403 });
    await kenji.call('social/friend/unblock', { uid: sofia.uid });
    await say(sofia, chatOf('sofia', 'kenji'), 'Hi again');
    // The second text is awaited by its content, which shows that messages arrive again once the
    // block is lifted.
    await kenji.hears('NewMessage', message => message.content.message === 'Hi again');
  });
});

test('in an open chat another name hides the account from everybody else', async () => {
  const [omar, emma] = [await listening('omar'), await listening('emma')];
  const { groups } = await omar.call('chat/group/popular-open-chat', { keyword: 'hikers' });
  const group_id = groups[0].id;
  const { profile_anonymous } = await omar.call('social/profile-anonymous/create', { name: 'Mint Tea' });
  await omar.call('chat/member/update-profile', { group_id, profile_id: profile_anonymous.id });
  const sent = await say(omar, group_id, 'Guess who');
  // The reaction matters because reactions list the ids of those who reacted, another place where
  // the account could show.
  await omar.call('chat/message/react', { group_id, message_id: sent.message_id, reaction_type: '👍' });
  const seen = [
    await emma.hears('UpdatedMessage', message => message.id === sent.id),
    (await messagesOf(emma, group_id)).messages.at(-1),
    (await emma.call('chat/group/detail', { group_id })).members,
  ];
  // Asking for the real id has to find nothing; an answer with the other name would tie the two
  // together.
  expect(await emma.ask('GroupMemberInfo', { gid: group_id, members: [omar.uid] })).toEqual({ members: [] });
  expect(JSON.stringify(seen)).toContain('Mint Tea');
  // The event, the message and the members are searched as one text, so the id is found in
  // whatever field it might turn up.
  expect(JSON.stringify(seen)).not.toContain(omar.uid);
  const own = (await omar.call('chat/group/detail', { group_id })).members;
  // To himself he stays the member with his own id, without which his device couldn't tell which
  // member he is.
  expect(own.some((member: any) => member.member_id === omar.uid)).toBe(true);
});

test('every demo person finds chats, people and plans that hang together', async () => {
  // The first ten characters of an ISO time are its date, so this asks for the days from a week
  // ago to a week ahead.
  const [from_date, to_date] = [-7, 7].map(days => new Date(Date.now() + days * 864e5).toISOString().slice(0, 10));
  for (const { key } of demoPeople) {
    const device = await new Device(server).signInAs(key);
    const { groups } = await device.call('chat/group/list', {});
    expect(groups.length, key).toBeGreaterThan(0);
    for (const group of groups) {
      const { messages } = await messagesOf(device, group.id);
      const numbers = messages.map((message: any) => message.message_id);
      // The numbers have to be exactly 1, 2, 3 and so on; a gap, a wrong order or a waiting
      // message with a negative number would fail here.
      expect(numbers, group.name).toEqual(numbers.map((_: number, i: number) => i + 1));
      expect(group.current_message_id).toBe(messages.length);
      expect(Date.parse(messages.at(-1)?.delivered_at ?? 0)).toBeLessThan(Date.now());
    }
    const { friends } = await device.call('social/friend/friend-and-request-list');
    expect(friends.length, key).toBeGreaterThan(0);
    const plans = await device.call('social/calendar/event/list-by-date-v2', { from_date, to_date });
    const days = Object.values<any>(plans.list_by_date);
    const planned = days.flatMap(({ tasks, events }) => tasks.concat(events));
    expect(planned.length, key).toBeGreaterThan(0);
    // The days hold only ids, and one plan may appear on several days, hence the set. Both sides
    // have to agree: no day names a plan that isn't delivered, and no plan is delivered that no
    // day names.
    expect([...new Set(planned)].sort(), key).toEqual(plans.datas.map(({ id }: any) => id).sort());
  }
  const emma = await new Device(server).signInAs('emma');
  expect((await emma.call('social/map/post/list', {})).posts.length).toBeGreaterThan(5);
  const folders = (await emma.call('chat/group-folder/list')).groups;
  expect(folders).toMatchObject([{ id: 'DEFAULT' }, { id: 'INDEX' }, { id: 'OPEN_CHAT' }]);
});

test('what is written outside of a chat’s hours waits for their beginning, by the clock of its country', async () => {
  // Only the date is faked, so timers and the network go on working. The time stands still at
  // 10:00 UTC, which is 20:00 on Wednesday at ten hours ahead.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-07-15T10:00Z') });
  // Registered before anything can fail, so the real clock comes back for the next tests even if
  // this one breaks off.
  onTestFinished(() => void vi.useRealTimers());
  const emma = await new Device(server).signInAs('emma');
  // Days count from Monday as 0, so 3 is Thursday. Its 08:00 at ten hours ahead is 22:00 UTC on
  // Wednesday, the time expected below.
  const working_times = [{ start_time: '08:00', end_time: '18:00', days_of_week: [3], tz: 10, country_code: 'AU' }];
  const settings = { has_check_working_time: true, working_times };
  const { id: group_id } = await emma.call('chat/group/create', { group_type: 'NORMAL', name: 'Bakery', settings });
  const write = (more?: object) =>
    emma.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'Rye?' }, ...more });
  const held = { message_id: expect.toSatisfy(id => id < 0), schedule_at: '2026-07-15T22:00:00.000Z' };
  const message = await write();
  expect(message).toMatchObject(held);
  // A time that the writer chooses gives no way around the hours: 13:00 UTC is 23:00 there, so it
  // is moved to the same opening.
  expect(await write({ schedule_at: '2026-07-15T13:00:00Z' })).toMatchObject(held);
  // Sending at once is held back as well and leaves the message waiting for the opening.
  expect(await emma.call('chat/message/send-schedule-now', { group_id, message_id: message.message_id })).toMatchObject(
    held,
  );

  vi.setSystemTime('2026-07-15T22:00Z');
  // The sign-in has run out meanwhile.
  await emma.signInAs('emma');
  expect((await write()).message_id).toBeGreaterThan(0);
  const waiting = 'SELECT count(*) n FROM messages WHERE group_id = ? AND message_id < 0';
  // The server delivers by a timer of its own, so the test asks repeatedly, for up to 15 seconds,
  // until no message with a negative number is left.
  await vi.waitUntil(() => server.backend.db.one<{ n: number }>(waiting, group_id)?.n === 0, 15_000);
});

test('a customer who writes to a business on Friday night is greeted, and the business hears of it when it opens', async () => {
  // 13:01 UTC is 23:01 on Friday at ten hours ahead. The days 0 to 4 are Monday to Friday, so the
  // next opening is Monday at 09:00, which is 23:00 UTC on Sunday.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-07-17T13:01Z') });
  onTestFinished(() => void vi.useRealTimers());
  const [mina, emma] = [await new Device(server).signInAs('minji'), await new Device(server).signInAs('emma')];
  const days_of_week = [0, 1, 2, 3, 4];
  const working_times = [{ start_time: '09:00', end_time: '18:00', days_of_week, tz: 10, country_code: 'AU' }];
  const open = { name: 'Salon', suggestions: ['Hello!'], settings: { has_check_working_time: true, working_times } };
  const folder = await mina.call('chat/group-folder/create', open);
  const { id: group_id, settings } = await emma.call('chat/group/create', {
    group_type: 'SUPPORT_FOLDER',
    parent_id: folder.id,
  });
  // The customer's chat takes over the hours of the folder in which it is opened, though the
  // request doesn't mention them.
  expect(settings).toMatchObject(open.settings);
  const { messages } = await emma.call('chat/message/list', { group_id });
  // The greeting is written in the name of the folder's owner and is there at once, although the
  // business is closed.
  expect(messages.at(-1)).toMatchObject({ creator_id: mina.uid, content: { message: 'Hello!' } });
  const write = () => emma.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'Tuesday?' } });
  expect(await write()).toMatchObject({ schedule_at: '2026-07-19T23:00:00.000Z' });

  const { last_updated_at } = await emma.call('chat/group/list', {});
  await mina.call('chat/group-folder/update', { ...open, group_id: folder.id, settings: {} });
  // Nothing was written in the chat meanwhile. The change to the folder alone has to list it as
  // changed, or the customer's device would go on showing the old hours.
  expect((await emma.call('chat/group/list', { updated_at: last_updated_at })).groups).toMatchObject([
    { id: group_id },
  ]);
  // The clock still stands at Friday night; the text goes out now because the folder no longer
  // checks its hours.
  expect((await write()).message_id).toBeGreaterThan(0);
});

test('what is pinned is read also by those who came later, or have deleted the chat, and nothing else from before', async () => {
  const [emma, jack, minji, daniel] = await Promise.all(['emma', 'jack', 'minji', 'daniel'].map(listening));
  // Lines without a text, such as those of the history or recalled messages, become an empty list
  // and drop out.
  const texts = async (device: Device, group: string) =>
    (await messagesOf(device, group)).messages.flatMap((one: any) => one.content.message ?? []);
  const group = await newGroup(emma!, 'jack');
  const [rules, later] = [await say(emma!, group, 'The rules'), await say(emma!, group, 'The new rules')];
  await emma!.call('chat/message/pin', { group_id: group, message_id: rules.message_id });
  await emma!.call('chat/member/add', { group_id: group, members: [idOf('minji')] });
  // Both texts were written before Minji came; she gets the pinned one and not the other.
  expect(await texts(minji!, group)).toEqual(['The rules']);
  await emma!.call('chat/message/pin', { group_id: group, message_id: later.message_id });
  // Minji doesn't have this message yet, so its pinning has to bring her its content too.
  await minji!.hears('UpdatedMessage', message => message.content.message === 'The new rules');
  // What she has on her device she may read on, and its recall reaches her.
  expect(await texts(minji!, group)).toEqual(['The rules', 'The new rules']);
  await emma!.call('chat/member/add', { group_id: group, members: [idOf('daniel')] });
  // The second pin has taken the place of the first, so Daniel, who came after it, gets only the
  // newer rules.
  expect(await texts(daniel!, group)).toEqual(['The new rules']);
  await emma!.call('chat/message/recall', { group_id: group, message_id: rules.message_id });
  await minji!.hears('UpdatedMessage', message => message.id === rules.id && message.is_recalled);
  expect(await texts(minji!, group)).toEqual(['The new rules']);

  const pair = chatOf('emma', 'jack');
  const code = await say(emma!, pair, 'The code is 4711');
  // It has to be pinned before Jack leaves, since the point is that the pin outlasts his deletion
  // of the chat.
  await emma!.call('chat/message/pin', { group_id: pair, message_id: code.message_id });
  await jack!.call('chat/member/leave', { group_id: pair });
  expect((await jack!.call('chat/group/list', {})).groups.map(({ id }: any) => id)).not.toContain(pair);
  await say(emma!, pair, 'Are you there?');
  // The new text brings the chat back to Jack with just the pinned message from before.
  expect(await texts(jack!, pair)).toEqual(['The code is 4711', 'Are you there?']);
});

test('what somebody has yet to see stays unread, whatever of their own comes after it', async () => {
  const [emma, jack] = [await listening('emma'), await listening('jack')];
  const group_id = await newGroup(emma, 'jack');
  // The number that a chat's badge would show: how far the chat's last number lies beyond the last
  // one seen.
  const badge = async (device: Device) => {
    const { current_message_id, latest_seen } = await device.call('chat/group/detail', { group_id });
    return current_message_id - latest_seen;
  };
  const own = await say(emma, group_id, 'Off to bed');
  expect(await badge(emma)).toBe(0);
  const unseen = await say(jack, group_id, 'Please call');
  const greeting = await say(emma, group_id, 'Good morning!', {
    schedule_at: new Date(Date.now() + 500).toISOString(),
  });
  await jack.hears('NewMessage', message => message.id === greeting.id);
  await emma.call('chat/event/create', { group_id, title: 'Notes', content_list: [{ content: 'Hi' }] });
  const { message_id } = own;
  await emma.call('chat/message/update', { group_id, message_id, content: { message: 'Off to work' } });
  // The numbers now reach 6. Emma has seen up to her own 2, so 3 to 6 are open, among them Jack's
  // text. Jack has marked nothing, and writing number 3 didn't mark the two before it, so he has
  // all 6.
  expect([await badge(emma), await badge(jack)]).toEqual([4, 6]);

  await emma.call('chat/message/seen', { group_id, message_id: unseen.message_id });
  // Jack's text is number 3. The three after it are Emma's own, so reading his text takes her mark
  // on to 6, and that is the number others hear.
  const last = unseen.message_id + 3;
  expect(await jack.hears(`UserSeenMessage_${group_id}`)).toEqual({ uid: emma.uid, message_id: last });
  expect(await badge(emma)).toBe(0);
});

test('a correction’s line goes to those who can read what was corrected, and brings no deleted chat back', async () => {
  const [emma, jack, minji] = await Promise.all(['emma', 'jack', 'minji'].map(listening));
  // The random text makes each edit a real change, even when the same message is edited twice.
  const edit = (group_id: string, { message_id }: any) =>
    emma!.call('chat/message/update', { group_id, message_id, content: { message: `Edited ${Math.random()}` } });
  const linesOf = async (device: Device, group_id: string) =>
    (await messagesOf(device, group_id)).messages.filter(({ content }: any) => content.action === 'GROUP_EDIT_MESSAGE');
  const group = await newGroup(emma!, 'jack');
  const [old, rules] = [await say(emma!, group, 'Who comes?'), await say(emma!, group, 'The rules')];
  await emma!.call('chat/member/add', { group_id: group, members: [minji!.uid] });
  const added = await minji!.call('chat/group/detail', { group_id: group });
  // Minji starts with everything seen, so that whatever moves her mark afterwards comes from the
  // edits below.
  await minji!.call('chat/message/seen', { group_id: group, message_id: added.current_message_id });

  await edit(group, old);
  expect([await linesOf(jack!, group), await linesOf(minji!, group)].map(lines => lines.length)).toEqual([1, 0]);
  const { message_id } = await say(jack!, group, 'Me');
  const { current_message_id, latest_seen } = await minji!.call('chat/group/detail', { group_id: group });
  // The line about the edit took the number just before Jack's text. Minji doesn't get it, so it
  // counts as seen for her and her badge shows 1 instead of 2.
  expect([current_message_id, latest_seen]).toEqual([message_id, message_id - 1]);
  await minji!.hears('MyselfSeenMessage', mark => mark.message_id === latest_seen);
  await say(minji!, group, 'Me too');
  await edit(group, old);
  const read = (await jack!.call('chat/group/detail', { group_id: group })).current_message_id;
  await jack!.call('chat/message/seen', { group_id: group, message_id: read });
  // Its number is that of the line which she doesn't get.
  await minji!.hears(`UserSeenMessage_${group}`, mark => mark.message_id === read);
  await emma!.call('chat/message/pin', { group_id: group, message_id: rules.message_id });
  await edit(group, rules);
  // Once the message is pinned she can read it, so the line about its edit reaches her; the two
  // earlier lines stay hidden.
  expect(await linesOf(minji!, group)).toHaveLength(1);

  const pair = chatOf('emma', 'jack');
  const sent = await say(emma!, pair, 'See you at six');
  await jack!.call('chat/member/leave', { group_id: pair });
  await edit(pair, sent);
  const chats = async () => (await jack!.call('chat/group/list', {})).groups.map(({ id }: any) => id);
  // The edit alone must not bring the chat back for Jack, who has left it. Only the next text
  // does, and even then the line from before stays out.
  expect(await chats()).not.toContain(pair);
  await say(emma!, pair, 'Or at seven');
  expect(await chats()).toContain(pair);
  expect(await linesOf(jack!, pair)).toEqual([]);
});

test('a deleted chat begins anew, without what was recalled before its time', async () => {
  const [minji, jack] = await Promise.all(['minji', 'jack'].map(listening));
  const group_id = chatOf('minji', 'jack');
  const schedule_at = new Date(Date.now() + 3_600_000).toISOString();
  const [recalled, waiting] = [
    await say(minji!, group_id, 'Never mind', { schedule_at }),
    await say(minji!, group_id, 'In an hour', { schedule_at }),
  ];
  // The recalled message was still waiting, so it has a negative number and can't be told from the
  // other by comparing numbers with the point of deletion.
  await minji!.call('chat/message/recall', { group_id, message_id: recalled.message_id });
  await minji!.call('chat/member/leave', { group_id });
  const news = await say(jack!, group_id, 'Are you there?');
  const { messages } = await messagesOf(minji!, group_id);
  // The message that still waits survives the deletion, since it is yet to be sent. Both sides are
  // sorted because only what is in the list matters here, not its order.
  expect(messages.map(({ id }: any) => id).sort()).toEqual([news.id, waiting.id].sort());
});
