/*
 * Deletes accounts on a running server and checks what other people can then still see, run and
 * write to. A deletion has two stages here: one day after the request the person is hidden but can
 * return, and after 31 days they are gone. Requests go through devices, while the age of a
 * deletion is set in the database and applied by running the account jobs. The tests share one
 * server and the demo person Emma, so each that deletes somebody registers a newcomer with a phone
 * number of their own.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { RoleType } from '@/features/shops/business/constants/roles';
import { accountFeature } from '../features/account';
import { becomeFriendsAtOnce } from '../features/friends';
import { personalGroupId } from '../features/people';
import { rowsOfPeople } from '../features/removedPeople';
import { findShop } from '../features/shops/store';
import { asJson } from '../kernel/database';
import { startServer, type RunningServer } from '../start';
import { Crew, Device } from './device';

let server: RunningServer;
let crew: Crew;
beforeAll(async () => {
  server = await startServer({ quiet: true });
  crew = new Crew(server);
});
afterAll(async () => {
  // The sockets go first, so that the server doesn't have to close under devices that are still
  // connected.
  crew.close();
  await server.close();
});

/**
 * Noor's location, her card's address and Emma's searches share this point, so a search distance
 * of 1 is enough.
 */
const seoul = { latitude: 37.51, longitude: 126.99 };
const inAMonth = () => new Date(Date.now() + 30 * 24 * 60 * 60 * 1000).toISOString();

/** As if the person had asked for it that many days ago. */
function deleteAccount({ uid }: Device, daysAgo: number) {
  // The column holds the moment when the deletion falls due, 30 days after the request. With
  // daysAgo 1 that is 29 days ahead, with 31 it is one day in the past.
  const at = Date.now() + (30 - daysAgo) * 24 * 60 * 60 * 1000;
  server.backend.db.run('UPDATE people SET delete_at = ? WHERE id = ?', at, uid);
  // Runs the jobs right away instead of waiting for their turn. They must follow the update, as
  // they act on what the table says by then.
  for (const { run } of accountFeature.jobs ?? []) run(server.backend);
}

test('it is decided for every table what becomes of a deleted person’s rows', () => {
  const { db } = server.backend;
  // Asks the schema itself. The left join keeps columns without a foreign key, so a column counts
  // if it refers to people or merely bears one of the usual names for a person.
  const naming = db.all<{ name: string }>(
    `SELECT DISTINCT tables.name || '.' || columns.name name FROM sqlite_master tables, pragma_table_info(tables.name) columns
      LEFT JOIN pragma_foreign_key_list(tables.name) leads ON leads."from" = columns.name
      WHERE tables.type = 'table' AND (leads."table" = 'people'
        OR columns.name IN ('person_id', 'owner_id', 'creator_id', 'author_id', 'user_id'))`,
  );
  // Fails in both directions: for a new column that has no entry, and for an entry whose column is
  // gone.
  expect(Object.keys(rowsOfPeople).toSorted()).toEqual(naming.map(({ name }) => name).toSorted());
});

test('whoever deletes their account is found no longer, unless they come back', async () => {
  const [emma, noor] = [await crew.listening('emma'), await crew.newcomer('Noor', '+61491570130')];
  await noor.call('social/account/location/update', seoul);
  await noor.call('social/account/business-card/create', { company_name: 'Noor Bakes', addresses: [seoul] });
  const contacts = [{ phone: '61491570130', name: 'Noor' }];
  async function findings() {
    const { users } = await emma.call('social/friend/search', { ...seoul, distance: 1 });
    const { address_cards } = await emma.call('social/account/business-card/by-location', { ...seoul, radius: 1 });
    const book = await emma.call('social/account/sync/contact', { contacts });
    // A refusal counts as not found, so that it becomes a false below instead of ending the test.
    const byNumber = emma.call('social/friend/search/phone', { phone: '61491570130' }).catch(() => undefined);
    return [
      users.some(({ id }: { id: string }) => id === noor.uid),
      address_cards.some(({ address }: any) => address.latitude === seoul.latitude),
      book.users.some(({ id }: { id: string }) => id === noor.uid),
      !!(await byNumber),
    ];
  }
  // Without this first round, the four false values after the deletion could also come from
  // searches that never find Noor.
  expect(await findings()).toEqual([true, true, true, true]);
  deleteAccount(noor, 1);
  expect(await findings()).toEqual([false, false, false, false]);
  // Signing in is all it takes to come back. This device never opens a socket, so the crew needn't
  // close it.
  await new Device(server).signIn('+61491570130');
  expect(await findings()).toEqual([true, true, true, true]);
});

test('a deleted person’s chats and plans don’t stay without anybody who can run them', async () => {
  const [emma, noor] = [await crew.listening('emma'), await crew.newcomer('Noor', '+61491570131')];
  becomeFriendsAtOnce(server.backend, noor.uid, emma.uid);
  const team = await noor.call('chat/group/create', { group_type: 'NORMAL', name: 'Team', members: [emma.uid] });
  const room = await noor.call('chat/group/create', { group_type: 'OPEN_CHAT', name: 'Noor’s room', info: {} });
  const folder = await noor.call('chat/group-folder/create', { name: 'Bakery', members: [emma.uid] });
  const message = { type: 'TEXT', content: { message: 'Later' }, schedule_at: inAMonth() };
  await noor.call('chat/message/send', { ...message, group_id: personalGroupId(noor.uid, emma.uid) });
  const item = await noor.call('social/calendar/event/create', { title: 'Picnic', watchers: [emma.uid] });
  // Emma joins the staff of the café but not of the kiosk, so one shop has somebody to take over
  // and the other has nobody.
  const [cafe, kiosk] = [
    await noor.call('business/owner/profile/create', { name: 'Café' }),
    await noor.call('business/owner/profile/create', { name: 'Kiosk' }),
  ];
  await noor.call('business/owner/member/add', { business_id: cafe.id, members: [emma.uid] });
  const contact = asJson({ person_name: 'Noor', person_phone: '61491570131', note: 'By the window' });
  const booking = { id: 'noor', shop_id: cafe.id, person_id: noor.uid, product_id: '', state: 'accepted' };
  // Written straight into the table, which spares the test a product and opening hours.
  server.backend.db.put('bookings', { ...booking, date: '', time: '', until: '', created_at: 0, fields: contact });

  deleteAccount(noor, 31);
  await emma.call('chat/group/update', { group_id: team.id, name: 'Emma’s team' });
  const { members } = await emma.call('chat/group/detail', { group_id: team.id });
  // Members who left may still be listed, so the inactive ones are dropped before the roles are
  // compared.
  expect(members.filter((member: any) => member.is_active).map((member: any) => member.role)).toEqual(['OWNER']);
  await expect(emma.call('chat/group/detail-public', { group_id: room.id })).rejects.toMatchObject({ code: 404 });
  expect((await emma.call('chat/group-folder/detail', { group_id: folder.id })).can_update_member).toBe(true);
  // Searches what was already heard too, so it doesn't matter if the event came during the calls
  // above.
  await emma.hears('CalendarEvent', ({ data }) => data.deleted_event_id === item.id);
  await expect(emma.call('social/calendar/event/detail', { event_id: item.id })).rejects.toMatchObject({ code: 404 });
  const { members: staff } = await emma.call('business/owner/member/list', { business_id: cafe.id });
  expect(staff).toMatchObject([{ member_id: emma.uid, role: RoleType.OWNER }]);
  const kept = server.backend.db.one<{ fields: string }>(`SELECT fields FROM bookings WHERE id = 'noor'`);
  // The name and phone are emptied, but the note stays for the shop. The text is compared whole,
  // so the order of the keys counts.
  expect(kept?.fields).toBe(asJson({ person_name: '', person_phone: '', note: 'By the window' }));
  expect(findShop(server.backend.db, kiosk.id)).toBeUndefined();
  const waiting = 'SELECT count(*) n FROM messages WHERE author_id = ? AND message_id < 0';
  expect(server.backend.db.one(waiting, noor.uid)).toEqual({ n: 0 });
});

test('nobody writes to a deleted person as if they read it', async () => {
  const [emma, noor] = [await crew.listening('emma'), await crew.newcomer('Noor', '+61491570132')];
  const stranger = await crew.newcomer('Sami', '+61491570133');
  const write = (from: Device) =>
    from.call('chat/message/send', {
      group_id: personalGroupId(from.uid, noor.uid),
      type: 'TEXT',
      content: { message: 'Hello?' },
    });
  await write(emma);
  const folder = await emma.call('chat/group-folder/create', { name: 'Salon' });
  // Noor is the customer here and Emma answers from her folder, which tests a chat that isn't a
  // personal one.
  const customerChat = await noor.call('chat/group/create', { group_type: 'SUPPORT_FOLDER', parent_id: folder.id });
  const answer = () =>
    emma.call('chat/message/send', { group_id: customerChat.id, type: 'TEXT', content: { message: 'At ten?' } });
  deleteAccount(noor, 1);
  // They can still come back.
  await write(emma);
  await answer();
  // Replaces the earlier date, which moves the same account from the first stage to the second.
  deleteAccount(noor, 31);
  for (const attempt of [
    write(emma),
    answer(),
    write(stranger),
    emma.call('social/friend/request', { uid: noor.uid }),
    emma.call('chat/group/create', { group_type: 'NORMAL', name: 'Team', members: [noor.uid] }),
  ])
    await expect(attempt).rejects.toThrow(/no account any more/);

  // The demo's neighbours have no number, but aren't deleted for that.
  const neighbour = server.backend.db.one<{ uid: string }>(
    `SELECT id uid FROM people WHERE acc_type = 'normal' AND phone IS NULL AND name <> '' LIMIT 1`,
  );
  await emma.call('social/friend/request', neighbour);
});
