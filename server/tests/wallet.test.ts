/*
 * Runs purchases, fees, watched ads, tagged posts and shop deposits against one started server,
 * and checks after each what the wallet or the tag count says. Two people, `noor` and `bo`, are
 * signed up once and shared by the tests, so what one test spends or earns is still there in the
 * next. Expectations are therefore either differences from an earlier reading or totals that count
 * on holdings no earlier test has touched. Ordinary requests go through `Device.call`, while fees
 * and the daily limit are driven straight through `backend.write`.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { PointWalletAnswer, StickerHistoryAnswer } from '@/core/network/answers/wallet';
import { RoleType } from '@/features/shops/business/constants/roles';
import { earnSticker } from '../features/ownStickers';
import { balanceOf, takePoints } from '../features/wallet';
import { sha256 } from '../kernel/accounts';
import { startServer, type RunningServer } from '../start';
import { ask, Crew, type Device } from './device';

let server: RunningServer;
let crew: Crew;
let noor: Device;
let bo: Device;
beforeAll(async () => {
  server = await startServer({ quiet: true, seed: false });
  crew = new Crew(server);
  [noor, bo] = await Promise.all([crew.newcomer('Noor', '+821055550001'), crew.newcomer('Bo', '+821055550002')]);
});
afterAll(async () => {
  crew.close();
  await server.close();
});

/**
 * The huge page size brings the whole history in one answer, so entries can be counted and the
 * last one in the list is really the oldest.
 */
const wallet = (who: Device) =>
  who.call<PointWalletAnswer>('social/wallet-token/detail', { include_history: true, page_count: 999999 });
const verify = (who: Device, data: object) => who.call('social/iap/verify', { payment_type: 'GOOGLE', data });

test('a receipt is credited once, to whoever sent it first, and an invented one never', async () => {
  const before = await wallet(noor);
  const purchase = await ask<object>(server, 'store/buy', { account: 'noor', product_id: 'vemochat.points.10' });
  await verify(noor, purchase);
  // The repeat has to pass without an error and still add nothing: below, the total grows by 1050,
  // not 2100, and the history by one entry.
  await verify(noor, purchase);
  await expect(verify(bo, purchase)).rejects.toMatchObject({ code: 409 });
  await expect(verify(noor, { transactionReceipt: 'invented' })).rejects.toMatchObject({ code: 400 });

  const { wallet: after, transactions } = await wallet(noor);
  // A missing wallet cannot slip through here: `Number(undefined)` is NaN, which neither a real
  // total nor undefined matches.
  expect(after?.total_token).toBe(Number(before.wallet?.total_token) + 1050);
  expect(transactions).toHaveLength(before.transactions.length + 1);
  expect(transactions[0]).toMatchObject({ action: 'ADD', transaction_type: 'PURCHASE', token_amount: 1050 });
});

test('nobody looks into another’s wallet', async () => {
  await expect(bo.call('social/wallet-token/detail', { uid: noor.uid })).rejects.toMatchObject({ code: 403 });
});

test('a fee is taken whole or not at all, and the balance is what the history adds up to', async () => {
  const { backend } = server;
  const registered = new Date('2026-03-01T09:00Z');
  // The opening entry must carry the time of registration, so the row is dated back before the
  // wallet is read.
  backend.db.update('people', { created_at: registered.getTime() }, 'id = ?', bo.uid);
  const charge = (points: number) =>
    backend.write(() => takePoints(backend.db, bo.uid, points, 'CREATE_BUSINESS_CARD'));
  charge(30);
  // After the first fee 5000 - 30 = 4970 points are left, so 4971 is one too many. The refusal
  // must leave neither a partial charge nor an entry in the history.
  expect(() => charge(4971)).toThrow('points_missing');
  const { wallet: left, transactions } = await wallet(bo);
  expect(transactions.map(({ token_amount }) => token_amount)).toEqual([-30, 5000]);
  expect(transactions.at(-1)?.created_at).toBe(registered.toISOString());
  expect([left?.total_token, balanceOf(backend.db, bo.uid)]).toEqual([4970, 4970]);
});

/**
 * Gives undefined, not 0, for a kind that is not in the list. A check for 0 therefore also demands
 * that a used-up kind is still listed.
 */
const held = async (who: Device, id: string) =>
  (await who.call<StickerHistoryAnswer>('social/sticker/history/list')).user_stickers.find(
    ({ sticker }) => sticker.id === id,
  )?.quantity;

test('a watched ad earns one tag: for this person, of this kind, however often the request is sent', async () => {
  const sticker_id = 'RECRUITMENT';
  const { verify_code } = await noor.call('social/sticker/pre-receive', { sticker_id });
  // Each device hashes its own uid with the kind and the code. Bo's value is thus well formed, and
  // what is wrong with it is that the code was given to Noor.
  const receive = (who: Device, id = sticker_id) => {
    const verify_value = sha256([who.uid, id, verify_code].join(':'));
    return who.call('social/sticker/receive', { sticker_id: id, verify_code, verify_value });
  };
  // Both refusals come before Noor's first success, so the code cannot be refused for being spent,
  // and the success afterwards shows that failed attempts do not use it up.
  await expect(receive(bo)).rejects.toMatchObject({ code: 400 });
  await expect(receive(noor, 'SELL_OLD_STUFF')).rejects.toMatchObject({ code: 400 });
  const first = await receive(noor);
  expect(await receive(noor)).toEqual(first);
  expect(first).toMatchObject({ history: { action: 'EARN_FROM_WATCH_ADS' }, user_sticker: { quantity: 11 } });
  expect(await held(noor, sticker_id)).toBe(11);
});

test('ads earn only so many tags a day', () => {
  const { backend } = server;
  // Each call has a text of its own, `ad 1` to `ad 21`, so the last one cannot be refused as a
  // repeat.
  const watch = (nth: number) => backend.write(() => earnSticker(backend.db, bo.uid, 'RECRUITMENT', `ad ${nth}`));
  for (let nth = 1; nth <= 20; nth += 1) watch(nth);
  expect(() => watch(21)).toThrow('sticker_limit');
});

test('a post uses up its tag, and there is none without one', async () => {
  const tagged = { enable_type_tag: true, stickers: ['SELL_OLD_STUFF'], images: [{ url: 'bike.png' }] };
  const post = () => bo.call('social/map/post/create-v2', { ...tagged, content: 'A red bike' });
  // The posts go out one after another and use up the ten tags Bo holds, which leaves the eleventh
  // to be refused.
  for (let i = 0; i < 10; i += 1) await post();
  await expect(post()).rejects.toMatchObject({ code: 412 });
  expect(await held(bo, 'SELL_OLD_STUFF')).toBe(0);
  const { items } = await bo.call<StickerHistoryAnswer>('social/sticker/history/list');
  expect(items[0]).toMatchObject({ action: 'USED', quantity: 1, data: { post: { images: [{ url: 'bike.png' }] } } });
});

test('a business’s points are paid on a page, once, and only those who run it may buy or see them', async () => {
  const { db } = server.backend;
  db.put('shops', { id: 'bakery', name: 'Bakery' });
  db.put('shop_staff', { shop_id: 'bakery', person_id: noor.uid, role: RoleType.OWNER });
  const business = { business_id: 'bakery', amount: 5 };
  const { payment_data } = await noor.call('wallet/wallet/business-deposit', business);
  // Asking for a deposit only yields the address of a page. The points, 500 for an amount of 5,
  // are there after the page has been posted to, and a second post adds none.
  expect(await noor.call('wallet/wallet/detail', business)).toEqual({ point: 0 });
  expect(await (await fetch(payment_data)).text()).toContain('500 V points');
  await fetch(payment_data, { method: 'POST' });
  await fetch(payment_data, { method: 'POST' });
  expect(await noor.call('wallet/wallet/detail', business)).toEqual({ point: 500 });
  await expect(bo.call('wallet/wallet/detail', business)).rejects.toMatchObject({ code: 403 });
  await expect(bo.call('wallet/wallet/business-deposit', business)).rejects.toMatchObject({ code: 403 });
});
