/*
 * Checks who may read, change or hear of what: chats, albums, scheduled messages, planner items,
 * phone numbers and guest books. One server without seed data serves all tests, and each test
 * makes its own people, so the tests don't lean on one another. People act through simulated
 * devices; a refusal is recognised by its code or text, and what the server tells others is
 * awaited with `hears`. The date is real here, so a scheduled message is made due by writing an
 * early `schedule_at` straight into the database.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { PlannerDay, PlannerRangeAnswer } from '@/core/network/answers/planner';
import { becomeFriendsAtOnce } from '../features/friends';
import { personalGroupId } from '../features/people';
import { startServer, type RunningServer } from '../start';
import { Crew, type Device, type Refused } from './device';

let server: RunningServer;
let crew: Crew;
beforeAll(async () => {
  server = await startServer({ quiet: true, seed: false });
  crew = new Crew(server);
});
afterAll(async () => {
  crew.close();
  await server.close();
});

/**
 * Gives each person a number of their own: the first gets +821055551001, the next +821055551002.
 * It is raised before anything is awaited, so people made at the same time don't share one either.
 */
let people = 0;
/** With a Korean number that begins with 82 10 5555. */
const somebody = () => crew.newcomer('Noor', `+82105555${1000 + ++people}`);

/**
 * Befriends the two directly in the back-end, without a request and an answer. `as const` makes
 * the pair a tuple, so both places are known to be filled.
 */
async function twoFriends() {
  const pair = [await somebody(), await somebody()] as const;
  becomeFriendsAtOnce(server.backend, pair[0].uid, pair[1].uid);
  return pair;
}

const say = (device: Device, group_id: string, message: string) =>
  device.call('chat/message/send', { group_id, type: 'TEXT', content: { message } });

/**
 * Entries without a text, such as notes about members who come and go, yield an empty list and
 * vanish in `flatMap`. If the chat may not be read, the call rejects, and tests rely on that.
 */
async function textsFor(device: Device, group_id: string): Promise<string[]> {
  const { messages } = await device.call('chat/message/list', { group_id });
  return messages.flatMap((message: any) => message.content.message ?? []);
}

test('customers’ chats are read by those who work for the business now', async () => {
  const [owner, customer] = [await somebody(), await somebody()];
  const [dismissed, leaver, hired] = [await somebody(), await somebody(), await somebody()];
  // Both will lose their place, but in different ways: one leaves, and the other is dropped by the
  // owner.
  const folder = await owner.call('chat/group-folder/create', { name: 'Bakery', members: [dismissed.uid, leaver.uid] });
  const { id } = await customer.call('chat/group/create', { group_type: 'SUPPORT_FOLDER', parent_id: folder.id });
  await say(customer, id, 'I live at number 7');

  await leaver.call('chat/group-folder/leave', { group_id: folder.id });
  // The list replaces the staff as a whole. Being absent from it dismisses one person, and being
  // in it hires another, who then may read what was written before.
  await owner.call('chat/group-folder/update', { group_id: folder.id, name: 'Bakery', members: [hired.uid] });
  for (const former of [dismissed, leaver]) {
    // Former staff get the same 404 as strangers do elsewhere, and not a 403.
    await expect(textsFor(former, id)).rejects.toMatchObject({ code: 404 });
    await former.hears('GroupNewHistory', line => line.content.action === 'GROUP_REMOVED_MEMBERS');
  }
  // The one who was dismissed is also sent the folder, in a state in which they are no longer a
  // member; without it their app would still count them in.
  await dismissed.hears('GroupFolderNewHistoryNoLog', ({ content }) =>
    content.data.group.members.every((member: any) => member.member_id !== dismissed.uid),
  );
  for (const reader of [owner, hired, customer]) expect(await textsFor(reader, id)).toEqual(['I live at number 7']);
});

test('nobody is made the staff of somebody whom they have blocked', async () => {
  const [owner, other] = [await somebody(), await somebody()];
  await other.call('social/friend/block', { uid: owner.uid });
  // Left unawaited here so that the next line can examine the rejection.
  const made = owner.call('chat/group-folder/create', { name: 'Bakery', members: [other.uid] });
  await expect(made).rejects.toMatchObject({ code: 403 });
});

test('whoever invites shares no more of a chat than they may read themselves', async () => {
  const [owner, late, accomplice] = [await somebody(), await somebody(), await somebody()];
  const { id } = await owner.call('chat/group/create', { group_type: 'NORMAL', name: 'Party' });
  await say(owner, id, 'Before');
  await owner.call('chat/member/add', { group_id: id, members: [late.uid] });
  await say(owner, id, 'After');
  // `late` joined after "Before" was written and can't read it. Sharing messages with the newcomer
  // must be bounded by that, so "After" is all that is passed on.
  await late.ask('GroupMemberAdd', { gid: id, members: [accomplice.uid], share_messages: true });
  expect(await textsFor(accomplice, id)).toEqual(['After']);
});

test('who may do what with an album', async () => {
  const [owner, ann, bo, isolated, stranger] = await Promise.all([1, 2, 3, 4, 5].map(somebody));
  const members = [ann!, bo!, isolated!].map(({ uid }) => uid);
  const { id: group_id } = await owner!.call('chat/group/create', { group_type: 'NORMAL', name: 'Trip', members });
  // Made before the isolation, so that there is an album which the isolated member owns and yet
  // may no longer rename.
  const { album: older } = await isolated!.call('chat/album/create', { group_id, name: 'Older' });
  await owner!.call('chat/member/isolate', { group_id, user_id: isolated!.uid, is_isolated: true });
  const { album } = await ann!.call('chat/album/create', { group_id, name: 'Lake' });
  // One body serves several routes: it names the album, gives a new name for an update and holds
  // an image to add.
  const inAlbum = { album_id: album.id, name: 'Hill', images: [{ url: 'cat.svg' }], medias: [] };
  const image_ids = (await ann!.call('chat/album/add-images', inAlbum)).album.images.map(({ id }: any) => id);

  // The order counts, since the rows act on the same album. Everything refused comes before the
  // owner of the chat removes the images and Ann deletes the album, after which other rows would
  // find nothing. Bo is an ordinary member and may change neither Ann's album nor her images; the
  // chat's owner may, and Ann may because the album is hers. An isolated member can still look,
  // but not add or change.
  const cases: [who: Device | undefined, path: string, body: object, code: number][] = [
    [stranger, 'get-all-album', { group_id }, 404],
    [stranger, 'get-images', inAlbum, 404],
    [stranger, 'add-images', inAlbum, 404],
    [stranger, 'delete-images', { ...inAlbum, image_ids }, 404],
    [stranger, 'check-duplicate-photos', inAlbum, 400],
    [isolated, 'get-images', inAlbum, 200],
    [isolated, 'create', { group_id, name: 'Mine' }, 403],
    [isolated, 'add-images', inAlbum, 403],
    [isolated, 'update', { album_id: older.id, name: 'Words' }, 403],
    [isolated, 'check-duplicate-photos', inAlbum, 400],
    [bo, 'update', inAlbum, 403],
    [bo, 'delete', inAlbum, 403],
    [bo, 'delete-images', { ...inAlbum, image_ids }, 403],
    [owner, 'update', inAlbum, 200],
    [owner, 'delete-images', { ...inAlbum, image_ids }, 200],
    [ann, 'delete', inAlbum, 200],
  ];
  for (const [who, path, body, code] of cases) {
    // Turns both outcomes into a number: success counts as 200, and a refusal gives its own code.
    const answered = await who!.call(`chat/album/${path}`, body).then(
      () => 200,
      (refusal: Refused) => refusal.code,
    );
    // The path is compared along with the code so that a failure shows which route it was.
    expect([path, answered]).toEqual([path, code]);
  }
});

test('a scheduled message reaches nobody who may no longer read its author', async () => {
  const [writer, reader] = await twoFriends();
  // The time is 864e5 milliseconds ahead, which is one day, so nothing goes out before the test
  // wants it to.
  const sendLater = (group_id: string) =>
    writer.call('chat/message/send', {
      group_id,
      type: 'TEXT',
      content: { message: 'Later' },
      schedule_at: new Date(Date.now() + 864e5).toISOString(),
    });
  // Two cases run side by side: a personal chat whose reader blocks the writer, and a group in
  // which the writer gets isolated.
  const personal = personalGroupId(writer.uid, reader.uid);
  const members = [writer.uid];
  const { id: group_id } = await reader.call('chat/group/create', { group_type: 'NORMAL', name: 'Trip', members });
  const other = await somebody();
  await reader.call('chat/member/add', { group_id, members: [other.uid] });
  await say(writer, personal, 'Now');
  await sendLater(personal);
  await sendLater(group_id);
  // Both steps follow the scheduling, so the right to be read has to be judged when a message goes
  // out, not when it is written.
  await reader.call('social/friend/block', { uid: writer.uid });
  await reader.call('chat/member/isolate', { group_id, user_id: writer.uid, is_isolated: true });

  // A message that still waits has a negative `message_id`. Setting the time to 1 makes the
  // writer's two overdue, so the server picks them up without a day's wait.
  server.backend.db.run('UPDATE messages SET schedule_at = 1 WHERE author_id = ? AND message_id < 0', writer.uid);
  // The reader, who created the group and isolated the writer, still receives the group's message;
  // the ordinary member checked next doesn't.
  await reader.hears('NewMessage', message => message.content.message === 'Later' && message.group_id === group_id);
  expect(await textsFor(other, group_id)).toEqual([]);
  expect(await textsFor(reader, personal)).toEqual(['Now']);

  // Nor does it come once they are friends again.
  await writer.hears('UpdatedMessage', message => message.group_id === personal && message.is_recalled);
  // The unblocking comes after the recall has been heard, otherwise the message might still be
  // waiting and go out rightly.
  await reader.call('social/friend/unblock', { uid: writer.uid });
  // The group's message has been sent and the personal one recalled, so no row of the writer's is
  // left that could go out later.
  const waiting = 'SELECT count(*) n FROM messages WHERE author_id = ? AND message_id < 0 AND is_recalled = 0';
  expect(server.backend.db.one(waiting, writer.uid)).toEqual({ n: 0 });
});

test('a personal chat that begins with a scheduled message is its writer’s alone until that goes out', async () => {
  const [writer, reader] = await twoFriends();
  const group_id = personalGroupId(writer.uid, reader.uid);
  const later = { group_id, type: 'TEXT', content: { message: 'Happy birthday' }, schedule_at: Date.now() + 864e5 };
  const sent = await writer.call('chat/message/send', later);
  expect((await writer.call('chat/group/list')).groups).toMatchObject([{ id: group_id, is_hidden: false }]);
  // Devices delete what they hold of a chat that is gone, also a message that hasn't been sent yet.
  expect(await reader.call('chat/group/list')).toMatchObject({ groups: [], delete_group_ids: [] });
  // For the reader the chat doesn't exist yet: its details are refused as not found, and its
  // albums come as an empty list instead of a refusal.
  await expect(reader.call('chat/group/detail', { group_id })).rejects.toMatchObject({ code: 404 });
  expect(await reader.call('chat/album/get-all-album', { group_id })).toEqual({ album_list: [] });
  // Searches everything the reader's device has been told for the chat's id, as any event naming
  // it would betray the waiting message.
  expect(reader.heard.filter(({ payload }) => JSON.stringify(payload).includes(group_id))).toEqual([]);
  // The reader now schedules a message too, and so sees the chat on account of their own message
  // while the writer's stays unknown to them.
  await reader.call('chat/message/send', later);
  expect((await reader.call('chat/group/list')).groups, 'who waits as well').toMatchObject([{ id: group_id }]);

  // Picks the writer's message by its id; the reader's own goes on waiting.
  server.backend.db.update('messages', { schedule_at: 1 }, 'id = ?', sent.id);
  await reader.hears('NewMessage', message => message.id === sent.id);
  expect((await reader.call('chat/group/list')).groups).toMatchObject([{ id: group_id, is_hidden: false }]);
  // A second round with somebody else, because the first reader already had the chat through their
  // own waiting message. This one has done nothing, and the chat must appear by the arrival alone.
  const other = await somebody();
  becomeFriendsAtOnce(server.backend, writer.uid, other.uid);
  const second = personalGroupId(writer.uid, other.uid);
  // `group_id` stands after the spread, so it replaces that of the first chat.
  const { id } = await writer.call('chat/message/send', { ...later, group_id: second });
  server.backend.db.update('messages', { schedule_at: 1 }, 'id = ?', id);
  await other.hears('NewMessage', message => message.id === id);
  expect(await textsFor(other, second), 'who has written nothing').toEqual(['Happy birthday']);
});

test('whoever leaves a chat while its first message waits finds that again, and an album begins the chat for both', async () => {
  const [writer, reader] = await twoFriends();
  const group_id = personalGroupId(writer.uid, reader.uid);
  const later = { group_id, type: 'TEXT', content: { message: 'Later' }, schedule_at: Date.now() + 864e5 };
  await writer.call('chat/message/send', later);
  await writer.call('chat/member/leave', { group_id });
  // Leaving doesn't lose the waiting message: the writer can still open the chat and read it
  // there.
  expect(await textsFor(writer, group_id)).toEqual(['Later']);

  // The scheduled message is a day away, so it is the album that makes the chat appear for the
  // reader.
  await writer.call('chat/album/create', { group_id, name: 'Party' });
  await reader.hears('GroupNewHistoryNoLog', told => told.data.group.id === group_id);
  expect((await reader.call('chat/group/list')).groups).toMatchObject([{ id: group_id, is_hidden: false }]);
  expect((await reader.call('chat/album/get-all-album', { group_id })).album_list).toHaveLength(1);
});

test('a customer learns that a business has deleted its folder, and can’t write there unread', async () => {
  const [owner, customer] = [await somebody(), await somebody()];
  const folder = await owner.call('chat/group-folder/create', { name: 'Bakery' });
  const { id: group_id } = await customer.call('chat/group/create', {
    group_type: 'SUPPORT_FOLDER',
    parent_id: folder.id,
    name: 'Bakery',
  });
  // Called once before the folder is deleted and once after, so the same request is seen to work
  // and then to be refused.
  const write = () => customer.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'Rye?' } });
  await write();
  // Stored while the folder still exists, to see what becomes of it when the folder has gone.
  const later = { group_id, type: 'TEXT', content: { message: 'Later' }, schedule_at: Date.now() + 864e5 };
  const { message_id } = await customer.call('chat/message/send', later);
  await owner.call('chat/group-folder/delete', { group_id: folder.id });
  await customer.hears('GroupNewHistoryNoLog', ({ action }) => action === 'GROUP_UPDATED');
  const { data } = await customer.call('chat/group/detail', { group_id });
  expect(data.group_folder.status).toBe('DELETED');
  await expect(write()).rejects.toThrow(/closed/);
  // Sending the waiting message at once would be a way round the closed chat, so it is refused
  // with the same words.
  await expect(customer.call('chat/message/send-schedule-now', { group_id, message_id })).rejects.toThrow(/closed/);
  // Puts the chat itself into another state while the folder stays deleted. The message that falls
  // due must be recalled even so, and its writer told.
  server.backend.db.update('groups', { status: 'TEMPORARILY_FINISHED' }, 'id = ?', group_id);
  server.backend.db.update('messages', { schedule_at: 1 }, 'group_id = ? AND message_id = ?', group_id, message_id);
  await customer.hears('UpdatedMessage', message => message.message_id === message_id && message.is_recalled);
});

test('a question that waits opens the chat again that the business has closed meanwhile; its own messages don’t', async () => {
  const [owner, customer] = [await somebody(), await somebody()];
  const folder = await owner.call('chat/group-folder/create', { name: 'Bakery' });
  const about = { group_type: 'SUPPORT_FOLDER', parent_id: folder.id };
  const { id: group_id } = await customer.call('chat/group/create', about);
  const later = { group_id, type: 'TEXT', schedule_at: Date.now() + 864e5 };
  // One message from each side waits in the same chat. The owner's comes first, and the steps
  // below use that order.
  const sent = [
    await owner.call('chat/message/send', { ...later, content: { message: 'Anything else?' } }),
    await customer.call('chat/message/send', { ...later, content: { message: 'Rye?' } }),
  ];
  await owner.call('chat/group/finish', { group_id });

  // The times become 1 and 2, so the owner's message is due before the customer's. The other way
  // round, the customer's question would have opened the chat first and the owner's message could
  // have gone out. Nothing is awaited between the two updates, so the server can't act on one
  // without the other.
  for (const [i, { id }] of sent.entries()) server.backend.db.update('messages', { schedule_at: i + 1 }, 'id = ?', id);
  await owner.hears('NewMessage', message => message.content.message === 'Rye?');
  await owner.hears('UpdatedMessage', message => message.id === sent[0].id && message.is_recalled);
  // The customer's question has made the finished chat active again, and it isn't hidden from the
  // owner.
  expect(await owner.call('chat/group/detail', { group_id })).toMatchObject({ status: 'ACTIVE', is_hidden: false });
});

test('an album doesn’t tell who is behind a name in an open chat', async () => {
  const [masked, other] = [await somebody(), await somebody()];
  const { profile_anonymous: owl } = await masked.call('social/profile-anonymous/create', { name: 'Owl' });
  const { id: group_id } = await other.call('chat/group/create', {
    group_type: 'OPEN_CHAT',
    name: 'Birds',
    info: { allow_anonymous_account: true },
  });
  // Joins under the profile and not under the account, and from then on the others in the chat
  // should meet the profile's id alone.
  await masked.call('chat/member/join-open-chat', { group_id, profile_id: owl.id });
  const { album } = await masked.call('chat/album/create', { group_id, name: 'Nests' });
  await masked.call('chat/album/add-images', { album_id: album.id, images: [{ url: 'cat.svg' }] });
  const albumsFor = async (device: Device) => (await device.call('chat/album/get-all-album', { group_id })).album_list;
  // Checked both for the album and for the image in it, as each carries an owner of its own. The
  // masked person gets their real uid in the same places.
  expect(await albumsFor(other)).toMatchObject([{ owner: owl.id, images: [{ owner: owl.id }] }]);
  expect(await albumsFor(masked)).toMatchObject([{ owner: masked.uid, images: [{ owner: masked.uid }] }]);
});

test('a hidden number can’t be spelled out with the filter for countries', async () => {
  const [hidden, curious] = [await somebody(), await somebody()];
  // Searcher and hidden person stand at the same spot, so distance can't be why somebody isn't
  // found.
  const here = { latitude: 37.5, longitude: 127 };
  await hidden.call('social/account/setting/update', { share_phone_mode: 'NOT_ALLOWED' });
  await hidden.call('social/account/location/update', here);
  const isFound = async (code: string) =>
    (await curious.call('social/friend/search', { ...here, phone_codes: [code] })).users.length > 0;
  // "82" is the country's code and finds the person, and "84" shows that the filter does exclude.
  // "82105555" is a true beginning of the number but must find nobody, or the rest could be tried
  // digit by digit.
  expect([await isFound('82'), await isFound('84'), await isFound('82105555')]).toEqual([true, false, false]);
});

/**
 * Lists the days on which the given list holds something. Days with an empty or absent list drop
 * out, and an answer without `list_by_date` gives no days.
 */
const daysWith = (list: keyof PlannerDay, { list_by_date }: PlannerRangeAnswer) =>
  Object.entries(list_by_date ?? {}).flatMap(([day, entry]) => (entry[list]?.length ? day : []));

test('a hidden birthday stands in no friend’s planner', async () => {
  const [owner, friend] = await twoFriends();
  await owner.call('social/account/profile/update', { birthday: '1990-05-06' });
  const may = { from_date: '2030-05-01', to_date: '2030-05-31' };
  // A function, so that the planner is asked again after the setting has changed.
  const days = async () => daysWith('birthdays', await friend.call('social/calendar/event/list-by-date-v2', may));
  // Born in 1990 and asked for in 2030: the birthday returns each year on its month and day.
  expect(await days()).toEqual(['2030-05-06']);
  await owner.call('social/account/setting/update', { share_birthday_mode: 'NOT_ALLOWED' });
  expect(await days()).toEqual([]);
});

test('who has turned a planner item down hears no more of it', async () => {
  const [owner, friend] = await twoFriends();
  const { id: event_id } = await owner.call('social/calendar/event/create', { title: 'Walk', watchers: [friend.uid] });
  await friend.call('social/calendar/event-watcher/action', { event_id, action: 'REFUSE' });
  await owner.call('social/calendar/event/update', { event_id, title: 'Surprise' });
  await owner.call('social/calendar/event/delete', { event_id });
  // The deletion is still told to the one who refused. As it comes after the update, hearing it
  // shows that news of the new title would have arrived by now.
  await friend.hears('CalendarEvent', told => told.action === 'CALENDAR_EVENT_DELETED');
  expect(JSON.stringify(friend.heard)).not.toContain('Surprise');
});

test('a friend’s item without an end doesn’t bring the planner to a halt', async () => {
  const [owner, friend] = await twoFriends();
  // The end lies in the year 200000, written in the form with a sign that JavaScript dates accept.
  // Going through the item day by day to its end would take more than 72 million steps, so the
  // work has to be bounded by the range asked for.
  const endless = { event_type: 'EVENT', from_date: '2030-05-02T10:00:00Z', to_date: '+200000-01-01T00:00:00Z' };
  await owner.call('social/calendar/event/create', { ...endless, watchers: [friend.uid] });
  const range = { from_date: '2030-05-01', to_date: '2030-05-03' };
  const answer = await friend.call('social/calendar/event/list-by-date-v2', range);
  // The item starts on the 2nd, so the 1st is empty, and the days stop with the range on the 3rd.
  expect(daysWith('events', answer)).toEqual(['2030-05-02', '2030-05-03']);
});

test('a guest book loses only the one message, by its author or the owner', async () => {
  const [owner, guest, stranger] = [await somebody(), await somebody(), await somebody()];
  // Read anew by the owner at each call, so it shows what is left after every deletion.
  const book = async (): Promise<{ id: string; content: string }[]> =>
    (await owner.call('social/account/list-visitor-message', { to_user_id: owner.uid })).messages;
  for (const content of ['One', 'Two', 'Three']) {
    await guest.call('social/account/create-visitor-message', { to_user_id: owner.uid, content });
  }
  // Looks the message up by its text and deletes it by its id, in the name of the given device.
  const strike = async (device: Device, content: string) => {
    const message = (await book()).find(written => written.content === content);
    return device.call('social/account/delete-visitor-message', { visitor_message_id: message?.id });
  };
  // The stranger neither wrote the message nor owns the book. The guest then removes their own and
  // the owner removes one of the guest's, which leaves "One" and shows that a deletion doesn't
  // take the author's other messages along.
  await expect(strike(stranger, 'One')).rejects.toMatchObject({ code: 403 });
  await strike(guest, 'Two');
  await strike(owner, 'Three');
  expect((await book()).map(({ content }) => content)).toEqual(['One']);
});
