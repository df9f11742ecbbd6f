/*
 * Drives the address book through a running server: the first test plays one user's book from
 * empty to full, the second sets two users against each other. The tests share the server and the
 * crew, which start once before them and close at the end. Sign-ups with separate phone numbers
 * keep the books apart. The steps of the first test depend on their order, since each works on the
 * book that the steps before it have left.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { UserAddress } from '@/core/network/answers/addresses';
import { startServer, type RunningServer } from '../start';
import { Crew } from './device';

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

const address = { full_name: 'Noor', phone_number: '+821055550001', name: 'Wattle Street', detail_address: 'Flat 7' };

test('a book of at most five addresses has one default, whatever is added, changed or deleted', async () => {
  const noor = await crew.newcomer('Noor', '+821055550001');
  const add = async (fields = {}): Promise<UserAddress> =>
    (await noor.call('social/address/create', { ...address, ...fields })).address;
  const listed = async (): Promise<UserAddress[]> => (await noor.call('social/address/list')).addresses;
  const defaults = async () => (await listed()).map(({ is_default }) => is_default);

  // The first address becomes the default without asking for it.
  const first = await add({ note: { deliverType: 'DELIVER', needPassCode: true, passCode: '#4711' } });
  expect(first).toMatchObject({ ...address, is_default: true, display_address: 'Wattle Street, Flat 7' });
  expect(first.note).toMatchObject({ needPassCode: true, passCode: '#4711' });
  const second = await add();
  // Asking for the default takes it from the first address. The list keeps the order of creation,
  // hence [false, false, true].
  await add({ is_default: true });
  expect(await defaults()).toEqual([false, false, true]);

  const moved = await noor.call('social/address/update', { ...address, address_id: second.id, is_default: true });
  expect(moved.address).toMatchObject({ id: second.id, is_default: true });
  // The default can only be passed on.
  await noor.call('social/address/update', { ...address, address_id: second.id, is_default: false });
  expect(await defaults()).toEqual([false, true, false]);
  // Deleting the default leaves the first and the third address, and the flag passes to the first
  // of them.
  await noor.call('social/address/delete', { address_id: second.id });
  expect(await defaults()).toEqual([true, false]);

  // Two addresses are left, so three more fill the book to five, even when they arrive at once,
  // and the next is refused.
  await Promise.all([add(), add(), add()]);
  await expect(add()).rejects.toMatchObject({ code: 400 });
  expect(await listed()).toHaveLength(5);
});

test('nobody reads or changes the addresses of another', async () => {
  const [ada, bo] = [await crew.newcomer('Ada', '+821055550011'), await crew.newcomer('Bo', '+821055550012')];
  const { id } = (await ada.call('social/address/create', address)).address;
  // The id is Ada's, while the calls below come from Bo's device.
  const stolen = { ...address, address_id: id, name: 'Elsewhere' };
  await expect(bo.call('social/address/update', stolen)).rejects.toMatchObject({ code: 404 });
  await expect(bo.call('social/address/delete', stolen)).rejects.toMatchObject({ code: 404 });
  expect((await bo.call('social/address/list')).addresses).toEqual([]);
  // The old name shows that the refused update has written nothing, and the entry itself that the
  // refused deletion has removed nothing.
  expect((await ada.call('social/address/list')).addresses).toMatchObject([{ id, name: 'Wattle Street' }]);
});
