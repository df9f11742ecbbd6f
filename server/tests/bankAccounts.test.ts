/*
 * Checks the bank accounts that users store: who may change one, what decides its bank, how many
 * fit and which is the default. The tests share one server, started before them and closed after
 * them, and sign up users of their own, so the count of five in the second test starts from
 * nothing.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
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

const account = { bank_id: 'bank-1', bank_account_number: '000-1', account_holder: 'Noor' };

test('an account changes its bank by the id, whatever bank’s record comes along, and nobody else can change it', async () => {
  const [ada, bo] = [await crew.newcomer('Ada', '+821055550201'), await crew.newcomer('Bo', '+821055550202')];
  const stored = await ada.call('social/bank/account/create', account);
  expect(stored).toMatchObject({ ...account, bank: { id: 'bank-1' }, is_default: true });

  // The stored answer is sent back whole, so the request still holds the record of bank-1 under
  // "bank" while bank_id says bank-2. The id has to win.
  const change = { ...stored, bank_account_id: stored.id, bank_id: 'bank-2' };
  expect(await ada.call('social/bank/account/update', change)).toMatchObject({ bank: { id: 'bank-2' } });
  await expect(bo.call('social/bank/account/update', change)).rejects.toMatchObject({ code: 404 });
  await expect(bo.call('social/bank/account/delete', change)).rejects.toMatchObject({ code: 404 });
  expect((await bo.call('social/bank/account/list')).items).toEqual([]);
});

test('of at most five accounts one is the default', async () => {
  const noor = await crew.newcomer('Noor', '+821055550203');
  const add = () => noor.call('social/bank/account/create', account);
  const first = await add();
  // Four more after the first make five, and the sixth is refused.
  for (let i = 0; i < 4; i++) await add();
  await expect(add()).rejects.toMatchObject({ code: 400 });
  await noor.call('social/bank/account/delete', { bank_account_id: first.id });
  const { items } = await noor.call('social/bank/account/list');
  // The deleted account was the default. Four are left, and the first of them takes over the flag.
  expect(items.map((item: { is_default: boolean }) => item.is_default)).toEqual([true, false, false, false]);
});
