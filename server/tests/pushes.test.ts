/*
 * Drives one running server through simulated devices and checks which pushes reach a person, what
 * their titles and bodies give away, and whom a push token belongs to. Emma and Daniel connect
 * once and serve most of the tests, so settings, nicknames and the push table carry over from one
 * test to the next and the order of the tests matters. The usual step is to empty a device's
 * `heard` list, cause something through another device, and then wait with `hears` for the push.
 */
import { afterAll, expect, test } from 'vitest';
import { notify } from '../features/notifications';
import { personalGroupId } from '../features/people';
import { sha256 } from '../kernel/accounts';
import { demoFolder } from '../seed/groups';
import { startServer } from '../start';
import { Crew, type Device } from './device';

const server = await startServer({ quiet: true });
const crew = new Crew(server);
const [emma, daniel] = [await crew.listening('emma'), await crew.listening('daniel')];
const register = (device: Device, pid: string) => device.call('noti/device/register', { did: device.id, pid });

afterAll(async () => {
  crew.close();
  await server.close();
});

test('a push tells what was said only if the person wants that and the chat isn’t locked', async () => {
  await register(emma, 'emma’s token');
  const { id: group_id } = await daniel.call('chat/group/create', { group_type: 'NORMAL', name: 'Picnic' });
  await daniel.call('chat/member/add', { group_id, members: [emma.uid] });
  // Waits out the push about being added. If it arrived after `pushOf` had emptied the list, it
  // would be taken for the push of the first message.
  await emma.hears('test:push', ({ data }) => data.type === 'GROUP_ADDED_MEMBERS' && data.group_id === group_id);
  async function pushOf(message: string) {
    // Emptied before the message is sent, because the wait below takes any push and would
    // otherwise be content with an older one.
    emma.heard.length = 0;
    await daniel.call('chat/message/send', { group_id, type: 'TEXT', content: { message } });
    return emma.hears('test:push');
  }
  const prefer = (settings: object) => emma.call('social/account/setting/update', settings);

  // Emma has chosen nothing yet, so this pins the default: the chat is named, but neither the text
  // nor the sender.
  expect(await pushOf('A secret'), 'never touched').toMatchObject({ title: 'Picnic', body: 'New message' });
  await prefer({ accept_preview_message: true });
  expect(await pushOf('Bring oranges')).toMatchObject({
    title: 'Picnic',
    body: expect.stringMatching(/: Bring oranges$/),
  });
  // The name before the colon is the one that the receiver has given the sender, so the body
  // changes from Daniel's own name to "Captain".
  await emma.call('social/friend/update', { uid: daniel.uid, nickname: 'Captain' });
  expect(await pushOf('And apples')).toMatchObject({ body: 'Captain: And apples' });
  // One update covers two effects: the body loses its text again, and the silent sound selects
  // another Android channel.
  await prefer({ accept_preview_message: false, notification_sound: 'silent' });
  expect(await pushOf('A secret')).toMatchObject({
    body: 'New message',
    android: { channelId: 'vemo_chat_default_channel_silent' },
  });
  // In a personal chat the chat's title would itself name the sender, so without a preview the
  // title has to be neutral too.
  const personal = { group_id: personalGroupId(emma.uid, daniel.uid), type: 'TEXT', content: { message: 'A secret' } };
  await daniel.call('chat/message/send', personal);
  await emma.hears('test:push', ({ title, body }) => title === 'VemoChat' && body === 'New message');
  // Previews are switched on again so that the lock is the one thing left that can hold the text
  // back.
  await prefer({ accept_preview_message: true });
  await emma.call('auth/pincode/setup', { pincode: sha256('246810') });
  await emma.call('chat/member/lock', { group_id, is_lock: true });
  // The whole push is searched as JSON, so the text may not slip through in a data field either.
  expect(JSON.stringify(await pushOf('A secret'))).not.toContain('secret');
});

test('the map’s notifications come only while their switches are on', async () => {
  const { post } = await emma.call('social/map/post/create-v2', { content: 'Blossom' });
  // The order here is also the order in which the pushes are expected further down.
  const happenings: [type: string, happen: () => Promise<unknown>][] = [
    ['CREATE_POST', () => daniel.call('social/map/post/create-v2', { content: 'Rain' })],
    ['COMMENT_POST_AUTHOR', () => daniel.call('social/map/post/comment', { post_id: post.id, content: 'Lovely' })],
    [
      'LIKE_POST',
      async () => {
        // A fresh post for each round, as likes from an earlier round could otherwise silence this
        // one. The loop likes, takes the like back and likes again, and one LIKE_POST is expected.
        const { post: liked } = await emma.call('social/map/post/create-v2', { content: 'Blossom' });
        // Taken back and given again, it is told once.
        for (let i = 0; i < 3; i += 1) await daniel.call('social/map/post/like', { post_id: liked.id });
      },
    ],
  ];
  // Runs all happenings under one position of the three switches and returns the types of the
  // pushes in order of arrival. `undefined` stands for switches that nobody has set.
  async function pushesWith(isOn: boolean | undefined) {
    const names = ['post', 'comment', 'like'].map(kind => `enable_map_${kind}_notifications`);
    const settings = Object.fromEntries(names.map(name => [name, isOn]));
    await emma.call('social/account/setting/update', settings);
    emma.heard.length = 0;
    // Awaited one by one, since the result is compared as an ordered list.
    for (const [, happen] of happenings) await happen();
    // A message that comes last shows that all others have come.
    const group_id = personalGroupId(emma.uid, daniel.uid);
    await daniel.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'Seen?' } });
    await emma.hears('test:push', ({ data }) => data.type === 'NEW_MESSAGE');
    return emma.heard.filter(({ event }) => event === 'test:push').map(({ payload }) => payload.data.type);
  }
  // Unset counts as off: the chat message alone comes through.
  expect(await pushesWith(undefined)).toEqual(['NEW_MESSAGE']);
  await emma.call('social/friend/update', { uid: daniel.uid, nickname: 'Captain' });
  expect(await pushesWith(true)).toEqual([...happenings.map(([type]) => type), 'NEW_MESSAGE']);
  expect(await emma.hears('test:push')).toMatchObject({ title: 'Captain' });
  expect(await pushesWith(false)).toEqual(['NEW_MESSAGE']);
  // Renamed after the comments were made, and the list still says "Goalie": names in the list are
  // looked up when it is read, not kept from the time of the event.
  await emma.call('social/friend/update', { uid: daniel.uid, nickname: 'Goalie' });
  const { messages } = await emma.call('noti/message/get', { page_number: 1, page_count: 50 });
  const comment = { title: 'Goalie', body: 'Has commented on your post.\nLovely' };
  expect(messages).toContainEqual(expect.objectContaining(comment));
});

test('what somebody marks as seen is news for their other devices, and not for the one that marks it', async () => {
  // A second device of the same person, connected before the news is written so that it hears all
  // of it.
  const tablet = await crew.listening('emma');
  emma.heard.length = 0;
  server.backend.write(() => notify(server.backend, emma.uid, 'Daniel Okafor', 'Knock, knock!', {}));
  await emma.call('noti/message/seen', {});
  // A message that comes last shows that all news has come.
  const group_id = personalGroupId(emma.uid, daniel.uid);
  await daniel.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'Seen?' } });
  const timesTold = async (device: Device) => {
    await device.hears('NewMessage');
    return device.heard.filter(({ event }) => event === 'FETCH_NOTIFICATION').length;
  };
  // The new notification is told to both devices, which makes one each. Marking it as seen is told
  // to the tablet alone, which makes two there.
  expect([await timesTold(emma), await timesTold(tablet)]).toEqual([1, 2]);
});

test('a push token belongs to the newest person who registers it', async () => {
  await register(emma, 'the phone’s token');
  await register(daniel, 'the phone’s token');
  // The whole table is compared. Emma's earlier token is gone because she registered again with
  // the same device id, and the shared token has moved from her row to Daniel.
  expect(server.backend.db.all('SELECT person_id FROM push_devices')).toEqual([{ person_id: daniel.uid }]);
});

test('to a customer, whoever answers is the shop', async () => {
  const [customer, staff] = [await crew.listening('sofia'), await crew.listening(demoFolder.members[0]!)];
  await register(customer, 'the customer’s token');
  await customer.call('social/account/setting/update', { accept_preview_message: true });
  const request = { group_type: 'SUPPORT_FOLDER', parent_id: demoFolder.id };
  const { id: group_id } = await customer.call('chat/group/create', request);
  await staff.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'At nine' } });
  // The title is the folder's name and the body is the bare text, without the "name: " that a
  // group's push puts before it, so the member of staff isn't named.
  expect(await customer.hears('test:push')).toMatchObject({ title: demoFolder.name, body: 'At nine' });
});

test('a folder’s own staff is told by the code that it has no customer chat to begin', async () => {
  // The same request succeeds for a customer in the test above; what differs is that the caller
  // belongs to the folder.
  const staff = await crew.listening(demoFolder.members[0]!);
  const request = { group_type: 'SUPPORT_FOLDER', parent_id: demoFolder.id };
  await expect(staff.call('chat/group/create', request)).rejects.toMatchObject({ code: 3000 });
});
