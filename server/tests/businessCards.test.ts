/*
 * Checks the business card calls of a running server: what cards cost, what an update changes, who
 * sees the contact details, where a card is found and which chat it opens. The server starts
 * without seed data and is shared, so each test brings in newcomers under phone numbers of its
 * own. Steps go through a device's calls, except where a test reaches into the server's database
 * for a state that would take long to come about, such as spent points or a card whose time is
 * over.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import { extractPathData } from '@/core/utils/appLinks/pathData';
import { takePoints } from '../features/wallet';
import { startServer, type RunningServer } from '../start';
import { Crew, type Device } from './device';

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
 * The template has no email, so a test that needs one adds it. The digits matter too: the masked
 * form expected below ends in this number's last three, 001.
 */
const card = {
  company_name: 'Onda',
  phone_numbers: ['+821055550001'],
  addresses: [{ latitude: 37.5, longitude: 127, name: 'Yeonnam-dong' }],
};
const cards = (device: Device, call: string, body: object = {}) =>
  device.call(`social/account/business-card/${call}`, body);
const pointsOf = async (device: Device) =>
  (await device.call('social/wallet-token/detail')).wallet.total_token as number;

test('the first card is free; a further one and each renewal cost 30 points for 30 days', async () => {
  const noor = await crew.newcomer('Noor', '+821055550101');
  const before = await pointsOf(noor);
  expect(await cards(noor, 'create', card)).toMatchObject({ card_limit_type: 'UNLIMITED', expired_at: null });
  expect(await pointsOf(noor)).toBe(before);

  const second: BusinessCard = await cards(noor, 'create', card);
  expect(second).toMatchObject({ card_limit_type: 'LIMITED', is_expired: false });
  // A renewal adds its 30 days to the old end, not to the present moment, so the two ends lie
  // exactly 30 days apart however long the test takes.
  const renewed: BusinessCard = await cards(noor, 'renew', { card_id: second.id });
  expect(Date.parse(renewed.expired_at!) - Date.parse(second.expired_at!)).toBe(30 * 24 * 60 * 60 * 1000);
  // Nothing for the first card, 30 for the second and 30 for its renewal make 60.
  expect(await pointsOf(noor)).toBe(before - 60);

  const { backend } = server;
  // After the 60 are paid this leaves 29 points, one short of the price. The starting balance has
  // to be at least 89, or the amount taken would be negative.
  backend.write(() => takePoints(backend.db, noor.uid, before - 60 - 29, 'SHOPPING_MALL'));
  await expect(cards(noor, 'create', card)).rejects.toThrow('V points');
  // The refused card must not be stored either, so the list still has the two from before.
  expect((await cards(noor, 'list')).items).toHaveLength(2);
});

test('an update changes what it names, and what it names as empty is gone', async () => {
  const noor = await crew.newcomer('Noor', '+821055550102');
  const { id: card_id } = await cards(noor, 'create', { ...card, email: 'noor@example.com' });
  // Fields that the call leaves out, here the company name and the addresses, keep their values,
  // while an empty list replaces the old one.
  const updated = await cards(noor, 'update', { card_id, phone_numbers: [], email: '' });
  expect(updated).toMatchObject({ company_name: 'Onda', phone_numbers: [], email: null, addresses: card.addresses });
});

test('the number and the address are for the owner, and for whoever was sent the card', async () => {
  const [ada, bo, cy] = [
    await crew.newcomer('Ada', '+821055550105'),
    await crew.newcomer('Bo', '+821055550106'),
    await crew.newcomer('Cy', '+821055550107'),
  ];
  const email = 'ada@example.com';
  const sent: BusinessCard = await cards(ada, 'create', { ...card, email });
  // Gives the number and the address as a pair, so that one comparison with the open or the masked
  // pair settles what a device may see.
  const seenBy = async (device: Device) => {
    const seen: BusinessCard = await cards(device, 'detail', { card_id: sent.id });
    return [seen.phone_numbers, seen.email];
  };
  const [open, masked] = [
    [card.phone_numbers, email],
    [['(+82) *******001'], '***@example.com'],
  ];
  const { items } = await cards(bo, 'public', { user_id: ada.uid });
  expect([items[0].phone_numbers, items[0].email]).toEqual(masked);
  expect(await seenBy(ada)).toEqual(open);

  // Each call opens a new group for the two, so a card reaches exactly one person at a time.
  const hand = async (from: Device, to: Device, data: object) => {
    const { id: group_id } = await from.call('chat/group/create', { group_type: 'NORMAL', members: [to.uid] });
    await from.call('chat/message/send', { group_id, type: 'BUSINESS_CARD', content: { data } });
  };
  // Bo has only seen the masked card, and naming its id must open it neither to the receiver nor
  // to himself.
  await hand(bo, cy, { id: sent.id });
  expect([await seenBy(bo), await seenBy(cy)], 'a message that only names the card').toEqual([masked, masked]);
  // The owner hands over the card with its details: that opens it to Bo, and Cy still sees the
  // masked form.
  await hand(ada, bo, sent);
  expect([await seenBy(bo), await seenBy(cy)]).toEqual([open, masked]);
  await hand(bo, cy, sent);
  expect(await seenBy(cy), 'passed on').toEqual(open);
});

test('others can’t change a card, and find it only where it is public', async () => {
  const [ada, bo] = [await crew.newcomer('Ada', '+821055550103'), await crew.newcomer('Bo', '+821055550104')];
  // The template's place is replaced, because cards of other tests lie there and would disturb the
  // count for this location.
  const { id: card_id } = await cards(ada, 'create', { ...card, addresses: [{ latitude: 1, longitude: 1 }] });
  for (const call of ['update', 'renew', 'delete'])
    await expect(cards(bo, call, { card_id, company_name: 'Mine' })).rejects.toMatchObject({ code: 404 });

  // Counts the cards that Bo finds on the profile and on the map, in this order.
  const seen = async () => [
    (await cards(bo, 'public', { user_id: ada.uid })).items.length,
    (await cards(bo, 'by-location', { latitude: 1, longitude: 1 })).address_cards.length,
  ];
  expect(await seen()).toEqual([1, 1]);
  await cards(ada, 'update', { card_id, is_public_on_map: false, is_public_on_profile: false });
  expect(await seen()).toEqual([0, 0]);
  // Being unlisted hides a card from the two searches, but whoever knows its id can still open it.
  expect(await cards(bo, 'detail', { card_id })).toMatchObject({ company_name: 'Onda' });

  const flags = "'$.is_public_on_map', '$.is_public_on_profile'";
  // Removes both flags from the stored card, as opposed to setting them to false: a missing flag
  // has to count as not public.
  server.backend.db.run(`UPDATE business_cards SET card = json_remove(card, ${flags}) WHERE id = ?`, card_id);
  expect(await seen(), 'it doesn’t say that it is public').toEqual([0, 0]);

  // The flags have to be back before the card expires; otherwise the zeros below would only repeat
  // the case above.
  await cards(ada, 'update', { card_id, is_public_on_map: true, is_public_on_profile: true });
  server.backend.db.run('UPDATE business_cards SET expired_at = 1 WHERE id = ?', card_id);
  expect(await seen(), 'its time is over').toEqual([0, 0]);
});

test('every card leads to a chat with its owner, which the customer knows by the card and the owner by the customer', async () => {
  const [ada, bo] = [await crew.newcomer('Ada', '+821055550108'), await crew.newcomer('Bo', '+821055550109')];
  const chatAbout = async (company_name: string) => {
    const { id } = await cards(ada, 'create', { ...card, company_name });
    const { support_link }: BusinessCard = await cards(bo, 'detail', { card_id: id });
    // The link carries all that a customer needs to open the chat: the id of the card, and in its
    // data the parent for the request.
    const { type, data } = extractPathData(support_link!);
    expect([type, data.business_card_id]).toEqual(['channel', id]);
    const request = { group_type: 'SUPPORT_FOLDER', parent_id: data.data, info: { business_card_id: id } };
    await expect(ada.call('chat/group/create', request)).rejects.toMatchObject({ code: 3000 });
    const open = () => bo.call('chat/group/create', { ...request, name: company_name });
    const chat = await open();
    // Opening the chat twice must lead to the same one, not to a second chat about the same card.
    expect((await open()).id).toBe(chat.id);
    const served = await ada.call('chat/group/detail', { group_id: chat.id });
    return [chat.id, chat.display_name, served.display_name];
  };
  const folders = async () => (await ada.call('chat/group-folder/list')).groups.map(({ name }: any) => name);
  expect(await folders()).not.toContain('Ada');
  const [bakery, cafe] = [await chatAbout('Bakery'), await chatAbout('Café')];
  expect([bakery.slice(1), cafe.slice(1)]).toEqual([['Bakery', ''], ['Café', '']]); // prettier-ignore
  expect(bakery[0]).not.toBe(cafe[0]);
  expect(await folders()).toContain('Ada');

  // Bo has made no card, so there is nothing under his id to open a chat with.
  const stranger = { group_type: 'SUPPORT_FOLDER', parent_id: bo.uid };
  await expect(ada.call('chat/group/create', stranger)).rejects.toMatchObject({ code: 404 });
});
