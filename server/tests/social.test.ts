/*
 * Checks what passes between people: friendships, contacts, profiles, the planner, map posts,
 * albums and chats. A test acts through one device and then looks through another, either at an
 * answer or at an event that this device hears. The server starts before the first test and is
 * shared to the end, so friendships, settings and chats changed by one test carry over to the
 * next. In a few places a test reaches into the backend to bring about a state without the calls
 * that lead to it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { becomeFriendsAtOnce } from '../features/friends';
import { SUPPORT_FOLDER } from '../kernel/supportFolder';
import { demoFolder } from '../seed/groups';
import { personByKey } from '../seed/people';
import { startServer, type RunningServer } from '../start';
import { Crew, type Device } from './device';

let server: RunningServer;
let crew: Crew;
beforeAll(async () => {
  server = await startServer({ quiet: true });
  crew = new Crew(server);
});
afterAll(async () => {
  crew.close();
  await server.close();
});

/**
 * Looks `crew` up when called, because it is set only once the hook before the tests has run.
 */
const listening = (key: string) => crew.listening(key);

test('a friendship is asked for, announced, answered, named and ended', async () => {
  const [emma, noor] = [await listening('emma'), await crew.newcomer('Noor', '+61491570110')];
  // Registers the device before the request is sent, since a push message is expected as well as
  // the event.
  await noor.call('noti/device/register', { did: noor.id, pid: 'push-token' });
  // The number is found without its plus sign.
  const { uid: found } = { uid: (await emma.call('social/friend/search/phone', { phone: '61491570110' })).id };
  expect(found).toBe(noor.uid);
  await emma.call('social/friend/request', { uid: noor.uid, source: 'PHONE' });
  // One request shows up in five places: as an event, a push message, a badge, a message with the
  // sender's name as its title, and an open invitation.
  expect(await noor.hears('FriendAction')).toEqual({ action: 'FRIEND_ADD_REQUEST', from_user: emma.uid });
  expect((await noor.hears('test:push')).data).toMatchObject({ type: 'FRIEND_REQUEST' });
  expect(await noor.call('noti/message/unseen-badge')).toEqual({ total_unseen: 1 });
  expect((await noor.call('noti/message/get', { page_number: 1 })).messages[0].title).toBe('Emma Clarke');
  expect((await noor.call('social/friend/friend-and-request-list')).invitations).toMatchObject([{ id: emma.uid }]);

  await noor.call('social/friend/accept', { uid: emma.uid });
  // The condition picks out the acceptance, as other events of the same name may have been heard.
  await emma.hears('FriendAction', told => told.action === 'FRIEND_ACCEPT_REQUEST');
  const named = await emma.call('social/friend/update', { uid: noor.uid, nickname: 'Nonni' });
  expect(named).toMatchObject({ type: 'FRIEND', friendship: { nickname: 'Nonni' } });
  // The request was used up by the first answer, so accepting again finds nothing.
  await expect(noor.call('social/friend/accept', { uid: emma.uid })).rejects.toMatchObject({ code: 404 });
  await noor.call('social/friend/delete', { uid: emma.uid });
  // Noor ended the friendship, and it must be gone on emma's side too.
  expect((await emma.call('social/account/profile', { uid: noor.uid })).type).toBeNull();
});

test.each(['delete', 'block'])('no nickname comes back with a new friendship after "%s"', async ending => {
  const [emma, daniel] = [await listening('emma'), await listening('daniel')];
  // `map` gives an array of any length, while the call below takes exactly two ids, hence the
  // cast.
  const both = [emma, daniel].map(({ uid }) => uid) as [string, string];
  await emma.call('social/friend/update', { uid: daniel.uid, nickname: 'Coach' });
  await daniel.call('social/friend/update', { uid: emma.uid, nickname: 'Captain' });
  await daniel.call(`social/friend/${ending}`, { uid: emma.uid });
  // Makes the two friends again without a request and an answer, even after a block. That also
  // gives the second run of this test the friendship it starts from.
  becomeFriendsAtOnce(server.backend, ...both);
  const seen = [await emma.call('social/account/profile', { uid: daniel.uid })];
  seen.push(await daniel.call('social/account/profile', { uid: emma.uid }));
  // Both nicknames must be gone, also the one given by the person who didn't end the friendship.
  expect(seen.map(({ friendship }) => friendship.nickname)).toEqual([null, null]);
});

test('a contact book names everybody who has an account, also those who join later, but nobody who blocked one', async () => {
  const noor = await crew.newcomer('Noor', '+61491570120');
  const sync = async (...phones: string[]) => {
    // The name is made from the last two digits, so +61491570121 becomes "Book 21" and each result
    // can be traced to its entry.
    const contacts = phones.map(phone => ({ phone, name: `Book ${phone.slice(-2)}` }));
    const { users } = await noor.call('social/account/sync/contact', { contacts });
    return users.map((user: { phone: string; contact_name: string }) => [user.phone, user.contact_name]);
  };
  expect(await sync('+61491570121', '+61491570122')).toEqual([]);
  const joined = await crew.newcomer('Amir', '+61491570121');
  await crew.newcomer('Bo', '+61491570123');
  // Just Bo's number is sent this time, yet Amir comes back too: the server keeps the contacts it
  // was sent before and matches them with people who join later. The number ending in 22 has no
  // account and stays out.
  expect(await sync('+61491570123')).toEqual([
    ['61491570121', 'Book 21'],
    ['61491570123', 'Book 23'],
  ]);
  await joined.call('social/friend/block', { uid: noor.uid });
  // Sends no contacts at all, so the answer comes from the stored book. Amir has blocked its owner
  // and is left out.
  expect(await sync()).toEqual([['61491570123', 'Book 23']]);
});

test('only somebody who allows it can be knocked at', async () => {
  const [emma, noor] = [await listening('emma'), await crew.newcomer('Noor', '+61491570130')];
  await expect(emma.call('social/friend/knock', { uid: noor.uid })).rejects.toThrow(/doesn’t accept knocks/);
  await noor.call('social/account/setting/update', { accept_knock_notification: true });
  const { settings } = await emma.call('social/account/profile', { uid: noor.uid });
  // An exact comparison: others learn whether knocks are accepted, and nothing else from the
  // settings.
  expect(settings).toEqual({ accept_knock_notification: true });
  await emma.call('social/friend/knock', { uid: noor.uid });
});

test('a profile shows others what its owner allows, and its owner everything', async () => {
  const [emma, mai] = [await listening('emma'), await listening('mai')];
  const seenBy = (device: Device) => device.call('social/account/profile', { uid: emma.uid });
  // The number is visible at first, which shows that the change of the setting is what hides it
  // below.
  expect((await seenBy(mai)).phone).toBe(personByKey('emma').phone);
  await emma.call('social/account/setting/update', { share_phone_mode: 'FRIENDS', profile_message_privacy: 'FRIENDS' });
  const stranger = await seenBy(mai);
  // Searches the whole answer as text, so the number can't remain in some nested field either.
  expect(JSON.stringify(stranger)).not.toContain(personByKey('emma').phone);
  expect(stranger).not.toHaveProperty('refer_code');
  expect((await seenBy(emma)).settings).toMatchObject({ share_phone_mode: 'FRIENDS' });
  const write = mai.call('social/account/create-visitor-message', { to_user_id: emma.uid, content: 'Hello' });
  await expect(write).rejects.toMatchObject({ code: 403 });
});

test('a planner item that is sent twice is one, and those who are invited follow it', async () => {
  const [emma, kenji] = [await listening('emma'), await listening('kenji')];
  const item = {
    id: 'made-offline',
    event_type: 'TASK',
    title: 'Paint the goal',
    watchers: [kenji.uid],
    from_date: new Date(),
  };
  const made = await emma.call('social/calendar/event/create', item);
  expect((await emma.call('social/calendar/event/create', item)).id).toBe(made.id);
  const heard = await kenji.hears('CalendarEvent', told => told.data.id === made.id);
  expect(heard).toMatchObject({ action: 'CALENDAR_EVENT_CREATED', data: { title: 'Paint the goal', can_edit: false } });
  // The item brings its own statuses, so the id of the finished one is looked up by its type.
  const done = made.statuses.find((status: any) => status.type === 'DONE').id;
  const finish = () => kenji.call('social/calendar/event/change-status', { event_id: made.id, status_id: done });
  // Being invited isn't enough to change the status; the invitation has to be accepted first.
  // Deleting stays refused even after that.
  await expect(finish()).rejects.toMatchObject({ code: 403 });
  await kenji.call('social/calendar/event-watcher/action', { event_id: made.id, action: 'ACCEPT' });
  expect((await finish()).event.status.type).toBe('DONE');
  await expect(kenji.call('social/calendar/event/delete', { event_id: made.id })).rejects.toMatchObject({ code: 403 });
  const range = { from_date: '2020-01-01', to_date: '2021-01-01' };
  const day = new Date().toISOString().slice(0, 10);
  const { updated_at } = await emma.call('social/calendar/event/list-by-date-v2', {
    ...range,
    from_date: day,
    to_date: day,
  });
  await emma.call('social/calendar/event/delete', { event_id: made.id });
  // `updated_at` comes from a list read before the deletion. Sent back, it makes the server name
  // what has been deleted since, so a device can drop its own copy.
  const later = await kenji.call('social/calendar/event/list-by-date-v2', { from_date: day, to_date: day, updated_at });
  expect(later.deleted_event_ids).toEqual([made.id]);
});

test('map posts keep to their audience, and the overview stays the same between equal calls', async () => {
  const [emma, minji, mai] = [await listening('emma'), await listening('minji'), await listening('mai')];
  const images = [{ url: 'cat.svg', latitude: -37.76, longitude: 144.96 }];
  // Taken before the post is made, as the counts depend on what the server already holds.
  const before: Record<string, number> = await emma.call('social/map/overview');
  const { post } = await emma.call('social/map/post/create-v2', {
    content: 'For friends',
    privacy_settings: [105],
    images,
  });
  expect((await minji.call('social/map/post/like', { post_id: post.id })).post).toMatchObject({
    is_like: true,
    total_likes: 1,
  });
  // Somebody outside the audience gets 404 and so doesn't learn that the post exists.
  await expect(mai.call('social/map/post/detail', { post_id: post.id })).rejects.toMatchObject({ code: 404 });
  const near = { latitude: -37.76, longitude: 144.96, radius: 1 };
  const shown = async (device: Device) => (await device.call('social/map/image/get-near', near)).images;
  // Both ask about the same place, so the difference of one is the picture that just minji may
  // see.
  expect((await shown(minji)).length).toBe((await shown(mai)).length + 1);
  const overview = await emma.call('social/map/overview');
  // One post with one picture raises each count of the overview by exactly one, and asking again
  // must not change them.
  expect(overview).toEqual(Object.fromEntries(Object.entries(before).map(([name, count]) => [name, count + 1])));
  expect(await emma.call('social/map/overview')).toEqual(overview);
});

test('the map’s “Business” means the friends who are labelled so', async () => {
  const BUSINESS = 104;
  const [emma, linh, minji] = [await listening('emma'), await listening('linh'), await listening('minji')];
  const request = { content: 'To colleagues', privacy_settings: [BUSINESS] };
  const { post } = await emma.call('social/map/post/create-v2', request);
  // Linh carries the label and can open the post. Minji doesn't and gets 404.
  expect((await linh.call('social/map/post/detail', { post_id: post.id })).post.id).toBe(post.id);
  await expect(minji.call('social/map/post/detail', { post_id: post.id })).rejects.toMatchObject({ code: 404 });
  const { posts } = await emma.call('social/map/post/list', { privacy_settings_filters: [BUSINESS], page_count: 100 });
  // The filter also works the other way round: the list holds posts by linh, and not the one that
  // emma has just made herself. The set allows for several posts by one person.
  expect(new Set(posts.map(({ creator_id }: any) => creator_id))).toEqual(new Set([linh.uid]));
});

test('an album takes each picture once, and only from the chat', async () => {
  // The third device is signed in as mai, who isn't in this chat.
  const [emma, jack, omar] = [await listening('emma'), await listening('jack'), await listening('mai')];
  const { groups } = await emma.call('chat/group/list', {});
  const group_id = groups.find((group: any) => group.name === 'The Clarkes').id;
  const { album } = await emma.call('chat/album/create', { group_id, name: 'Soup' });
  // Each call uploads the same bytes again, so the two results stand for one picture sent twice.
  const upload = async () => {
    const form = new FormData();
    form.append('files', new Blob(['the same bytes']), 'soup.jpg');
    return (await emma.call('file/upload', form))[0];
  };
  const [first, copy] = [await upload(), await upload()];
  const added = await emma.call('chat/album/add-images', { album_id: album.id, images: [first] });
  // The first picture added also becomes the cover of the album.
  expect(added.album).toMatchObject({ total_images: 1, avatar: first.url });
  const medias = [copy, { url: 'file:///new.jpg' }];
  const fresh = await jack.call('chat/album/check-duplicate-photos', { album_id: album.id, medias });
  // The second upload is recognised as already in the album, so just the new picture is left to
  // add.
  expect(fresh.medias).toEqual([{ url: 'file:///new.jpg' }]);
  // A member who didn't create the album gets 403, while somebody outside the chat gets 404.
  await expect(jack.call('chat/album/delete', { album_id: album.id })).rejects.toMatchObject({ code: 403 });
  await expect(omar.call('chat/album/get-images', { album_id: album.id })).rejects.toMatchObject({ code: 404 });
});

test('an album is changed by its creator and the owner, a picture by whoever added it and the owner', async () => {
  const [owner, creator, admin] = [await listening('emma'), await listening('daniel'), await listening('jack')];
  const { groups } = await owner.call('chat/group/list', {});
  const group_id = groups.find((group: any) => group.name === 'Brunswick Rovers').id;
  // Writes the role straight into the database, so that an admin who is neither the album's
  // creator nor the chat's owner can be tested.
  server.backend.db.run(`UPDATE members SET role = 'ADMIN' WHERE group_id = ? AND person_id = ?`, group_id, admin.uid);
  // The name has 254 characters and must be accepted.
  const album_id = (await creator.call('chat/album/create', { group_id, name: 'x'.repeat(254) })).album.id;
  const added = await admin.call('chat/album/add-images', { album_id, images: [{ url: 'a.jpg' }, { url: 'b.jpg' }] });
  // Makes a request for each of the two pictures, so that they can be deleted separately.
  const [first, second] = added.album.images.map(({ id }: any) => ({ album_id, image_ids: [id] }));

  await expect(admin.call('chat/album/update', { album_id, name: 'Mine' })).rejects.toMatchObject({ code: 403 });
  // The creator of the album can't remove a picture that the admin added. The admin can remove
  // that one, and the owner can remove the other without having added it.
  await expect(creator.call('chat/album/delete-images', first)).rejects.toMatchObject({ code: 403 });
  await admin.call('chat/album/delete-images', first);
  await owner.call('chat/album/delete-images', second);
  expect((await owner.call('chat/album/update', { album_id, name: 'Ours' })).album).toMatchObject({
    name: 'Ours',
    images: [],
  });
});

test('a customer has one chat with a business, and everybody one with the makers of the app', async () => {
  const [omar, minji] = [await listening('omar'), await listening('minji')];
  const open = () => omar.call('chat/group/create', { group_type: 'SUPPORT_FOLDER', parent_id: demoFolder.id });
  const chat = await open();
  // Opening the chat again leads to the existing one.
  expect((await open()).id).toBe(chat.id);
  await minji.hears('GroupNewHistoryNoLog', told => told.data.group.id === chat.id);
  const served = await minji.call('chat/group/detail', { group_id: chat.id });
  // Minji sees the chat as the business does: she counts as staff, and the folder it belongs to is
  // hers.
  expect(served).toMatchObject({ is_staff: true, data: { group_folder: { name: demoFolder.name, role: 'OWNER' } } });
  const team = await omar.call('chat/group/create', { group_type: 'SUPPORT_FOLDER', parent_id: SUPPORT_FOLDER });
  const write = () =>
    omar.call('chat/message/send', { group_id: team.id, type: 'TEXT', content: { message: 'Anybody there?' } });
  await write();
  // Waits for the automatic answer before writing again; otherwise the order of the messages below
  // wouldn't be certain.
  await omar.hears('NewMessage', ({ type }) => type === 'BOT_SUPPORT');
  await write();
  const { messages } = await omar.call('chat/message/list', { group_id: team.id });
  // Oldest first: the second text isn't followed by another automatic answer.
  expect(messages.map(({ type }: any) => type)).toEqual(['HISTORY', 'TEXT', 'BOT_SUPPORT', 'TEXT']);

  const support = await omar.ask('GroupRequestSupport');
  expect(support).toMatchObject({ id: `supported_group_${omar.uid}`, latest_message: { type: 'BOT_SUPPORT' } });
  expect((await omar.ask('GroupRequestSupport')).id).toBe(support.id);
});

test('an open chat with a password lets in those who know it; members who come later read from there on', async () => {
  const [kenji, emma] = [await listening('kenji'), await listening('emma')];
  // There is room for two, so the chat is full as soon as one person has joined its creator.
  const room = { group_type: 'OPEN_CHAT', name: 'Birds', settings: { password: 'lyrebird' }, info: { max_member: 2 } };
  const { id: group_id } = await kenji.call('chat/group/create', room);
  await kenji.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'Before you came' } });
  const join = (password?: string) => emma.call('chat/member/join-open-chat', { group_id, password });
  await expect(join()).rejects.toMatchObject({ code: 412 });
  const joined = await join('lyrebird');
  // The answer to joining must not give the password away, in whatever field.
  expect(JSON.stringify(joined)).not.toContain('lyrebird');
  const { messages } = await emma.call('chat/message/list', { group_id });
  // The list starts with the newcomer's own arrival, without the message written before it.
  expect(messages.map((message: any) => message.content.action)).toEqual(['GROUP_JOIN_MEMBER']);
  // The password is right here, so the chat being full is the only thing in the way.
  const late = (await listening('omar')).call('chat/member/join-open-chat', { group_id, password: 'lyrebird' });
  await expect(late).rejects.toThrow(/full/);
});

test('an owner who leaves hands the chat on; a personal chat that was left comes back with the next message', async () => {
  const [emma, jack] = [await listening('emma'), await listening('jack')];
  const members = [jack.uid];
  const { id: group_id } = await emma.call('chat/group/create', { group_type: 'NORMAL', name: 'Chairs', members });
  await emma.call('chat/member/leave', { group_id });
  const { members: left } = await jack.call('chat/group/detail', { group_id });
  // Those who have left can still be listed, so the new owner is looked for among the active
  // members.
  const heir = left.find((member: any) => member.is_active);
  expect(heir).toMatchObject({ member_id: jack.uid, role: 'OWNER' });

  // A personal chat is named by the ids of its two people, sorted and joined with "&", so both
  // sides arrive at the same name.
  const personal = [emma.uid, jack.uid].sort().join('&');
  const write = (message: string) =>
    jack.call('chat/message/send', { group_id: personal, type: 'TEXT', content: { message } });
  await write('Old');
  // Has to be read before emma leaves: the list asked for with this time then reports the chat
  // among those to delete.
  const { last_updated_at: updated_at } = await emma.call('chat/group/list', {});
  await emma.call('chat/member/leave', { group_id: personal });
  expect((await emma.call('chat/group/list', { updated_at })).delete_group_ids).toContain(personal);
  await write('New');
  const { messages } = await emma.call('chat/message/list', { group_id: personal });
  // The chat is back for emma, but what was written before she left is not.
  expect(messages.map((message: any) => message.content.message)).toEqual(['New']);
});

test('what somebody types brings back earlier items of the kind, each title once and none of others', async () => {
  const [emma, mai] = [await listening('emma'), await listening('mai')];
  const make = (device: Device, title: string, event_type = 'TASK') =>
    device.call('social/calendar/event/create', { title, event_type });
  await make(emma, 'Oil the gate');
  await make(emma, 'Oil the gate');
  await make(emma, 'Oil painting show', 'EVENT');
  await make(mai, 'Oil the bike');
  // The keyword has an accent and a small letter but still finds "Oil". Of the four items, one is
  // a repeated title, one is of another kind and one belongs to mai, so a single title is left.
  const found = await emma.call('social/calendar/event/suggestion', { keyword: 'oíl', event_type: 'TASK' });
  expect(found.map(({ title }: { title: string }) => title)).toEqual(['Oil the gate']);
});
