/*
 * Takes a shop's products, vouchers and stamps through the app's own actions against a started
 * server. Two clients share that server: minji makes the changes, and seojun shows what staff are
 * refused. `askAs` turns the callbacks of an action into a promise, and `stored` and `list` read
 * what the action left in minji's store. Several steps compare that state with a fresh fetch, to
 * see that the app and the back-end agree. Answers are also appended to a log file for reading.
 * The tests share one shop, so what one leaves there the next one meets.
 */
import type { Action } from '@reduxjs/toolkit';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '@server/start';
import { personByKey } from '@server/seed/people';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';

let server: any;
let minji: Client;
let seojun: Client;
import { appendFileSync } from 'node:fs';
/**
 * Strings go in as they are and other values as JSON, one line for each call. `appendFileSync`
 * creates the file but not its folder, so the folder must exist or the logging test fails.
 */
const log = (...a: unknown[]) => appendFileSync('/tmp/s/out-RS/sim.log', a.map(x => typeof x === 'string' ? x : JSON.stringify(x)).join(' ') + '\n');
const business_id = 'shop-onda';
type Act = Client['app']['businessActions'];
/**
 * `make` builds the action around the callback it is given. The promise resolves with what
 * `onSuccess` gets and rejects with what `onFailure` gets. An action that calls neither leaves it
 * pending until the test times out.
 */
const askAs = (who: Client) => <A = any>(make: (a: Act, c: any) => Action) =>
  new Promise<A>((resolve, onFailure) => {
    const callback = { onSuccess: (answer: unknown) => resolve(answer as A), onFailure };
    who.run(({ store, businessActions }) => store.dispatch(make(businessActions, callback)));
  });
/**
 * Both are filled in `beforeAll`, since they need running clients.
 */
let ask: ReturnType<typeof askAs>;
let staff: ReturnType<typeof askAs>;
/**
 * Functions rather than values, because each action replaces parts of the state and a kept
 * reference would show the old one.
 */
const stored = () => minji.app.store.getState().business;
/**
 * Throws until the shop's products have been fetched once, which `beforeAll` sees to.
 */
const list = () => stored().productList[business_id]!.products;
const fetchList = () => ask((a, callback) => a.fetchBusinessProductList({ businessId: business_id, callback }));
/**
 * Sets a switch of the back-end for one path, by default for a single request.
 */
const server1 = (m: string, path: string, times = 1) => server.backend.switches.set({ name: m, path, times, value: true });

async function picture(name: string) {
  // The name inside the SVG comment gives each picture different bytes.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg"><!-- ${name} --></svg>`;
  const file = await minji.app.files.keep(new Blob([svg]), name);
  return { uri: file.uri, name };
}

beforeAll(async () => {
  beQuiet();
  // Any text in PLAIN that isn't empty chooses the plain back-end, even '0'.
  server = await startServer({ port: 0, quiet: true, plain: !!process.env.PLAIN });
  minji = await startClient(server, { uid: personByKey('minji').id } as any);
  seojun = await startClient(server, { uid: personByKey('seojun').id } as any);
  ask = askAs(minji);
  staff = askAs(seojun);
  await ask((a, callback) => a.getBusinessDetail({ businessId: business_id, callback }));
  await fetchList();
}, 120_000);
// The question marks let this run when `beforeAll` failed halfway. The clients stop before the
// server they talk to.
afterAll(async () => { await minji?.stop(); await seojun?.stop(); await server?.close(); });

test('product', async () => {
  const F = await import('@/features/catalogue/functions/productForm');
  const code = await ask((a, callback) => a.productGenerateCode({ business_id, callback }));
  log('code', code, list().map(p => [p.id, p.name, p.type]));
  const form = { ...F.productForm(), name: String(code), type: 'ALLOW_BOOKING', imagesSelected: [await picture('a.svg'), await picture('b.svg')] as any };
  // Copied before the change, so that a list which `productForm` might share between forms stays
  // as it was.
  form.dynamic_links = [...form.dynamic_links]; form.dynamic_links[1] = 'https://vemo.example/x/1';
  const before = list().length;
  const made = await ask((a, callback) => a.createProduct({ product: F.getCreateRequest(form, business_id) as any, callback }));
  log('made', JSON.stringify(made));
  // No fetch came in between, so the action itself must have added the product to the list.
  expect(list()).toHaveLength(before + 1);
  expect(made.images).toHaveLength(2);
  // open again, change name, remove first photo
  const known = list().find(p => p.id === made.id)!;
  const edit = F.productForm(known);
  // Drops a.svg and keeps b.svg, hence the single image expected below.
  edit.name = 'By the window'; edit.imagesSelected = edit.imagesSelected.slice(1); edit.capacity = 6;
  const upd = F.getUpdateRequest(edit, known, business_id);
  log('update', JSON.stringify(upd));
  const updated = await ask((a, callback) => a.updateProduct({ product: upd as any, callback }));
  log('updated', JSON.stringify(updated));
  expect(updated.images).toHaveLength(1);
  expect(updated.capacity).toBe(6);
  expect(updated.type).toBe('ALLOW_BOOKING');
  // The link was set at index 1 and must keep that place, with null in the empty ones.
  expect(updated.dynamic_links).toEqual([null, 'https://vemo.example/x/1', null, null]);
  // copy
  const { id: _, ...source } = list().find(p => p.id === made.id)!;
  const dup = F.productForm(source);
  dup.name = 'Copy';
  // The images come after the spread and so replace those of the request: the copy takes over the
  // one picture its source has left.
  const copied = await ask((a, callback) => a.duplicateProduct({ product: { ...F.getCreateRequest(dup, business_id), images: source.images ?? [] } as any, callback }));
  log('copied', JSON.stringify(copied));
  expect(copied.images).toHaveLength(1);
  expect(copied.avatar).toBeTruthy();
  // Sorted on both sides, so this compares which products there are and not their order.
  const shown = JSON.stringify(list().map(p => p.id).toSorted());
  await fetchList();
  expect(JSON.stringify(list().map(p => p.id).toSorted())).toBe(shown);

  // lost answer
  const n = list().length;
  server1('lost_answer', 'business/owner/product/create');
  const again = { ...F.productForm(), name: 'Lost 1', type: 'ALLOW_BOOKING', imagesSelected: [await picture('c.svg')] as any };
  // Success and failure are both accepted here. What counts is the fetch after it: exactly one
  // more product, so the creation neither got lost nor happened twice.
  await ask((a, callback) => a.createProduct({ product: F.getCreateRequest(again, business_id) as any, callback })).then(x => log('after loss', JSON.stringify(x)), e => log('failed', String(e.reason)));
  await fetchList();
  expect(list()).toHaveLength(n + 1);

  // staff may look, not change
  expect((await staff((a, callback) => a.fetchBusinessProductList({ businessId: business_id, callback }))).products).toHaveLength(n + 1);
  // Tried while the product still exists, so the refusal is about who asks.
  await expect(staff((a, callback) => a.deleteProduct({ product: { business_id, product_id: made.id }, callback }))).rejects.toMatchObject({ reason: 'refused' });
  for (const id of [made.id, copied.id]) await ask((a, callback) => a.deleteProduct({ product: { business_id, product_id: id }, callback }));
  // Unlike the comparison above, this one includes the order. 'Lost 1' stays in the shop.
  const ids = list().map(p => p.id);
  await fetchList();
  expect(list().map(p => p.id)).toEqual(ids);
  expect(ids).not.toContain(made.id);
});

test('vouchers', async () => {
  for (const status of ['pending', 'active', 'expired']) {
    const { vouchers } = await ask((a, callback) => a.fetchListVoucher({ business_id, status, page_number: 1, callback }));
    log(status, JSON.stringify(vouchers));
  }
  const setting = await minji.run(({ businessApis }) => businessApis.updateVoucherSetting({ business_id, allow_display_nearby_voucher: true }));
  log('setting', JSON.stringify(setting));
  // Leaves the setting off, and the refused request after it must not turn it on.
  const off = await minji.run(({ businessApis }) => businessApis.updateVoucherSetting({ business_id, allow_display_nearby_voucher: false }));
  log('setting', JSON.stringify(off));
  await expect(seojun.run(({ businessApis }) => businessApis.updateVoucherSetting({ business_id, allow_display_nearby_voucher: true }))).rejects.toMatchObject({ reason: 'refused' });
  const made = await ask((a, callback) => a.createVoucher({ request: { business_id, name: 'X', discount_code: 'XX12', discount_type: 'by_percent', discount_percent: 5, discount_amount: 3 }, callback }));
  log('voucher', JSON.stringify(made));
  log('active', stored().voucherListActive[business_id]?.map(v => v.name), 'pending', stored().voucherList[business_id]?.map(v => v.name));
  // The status names the list from which the voucher goes, so `shown` is what the app made of it
  // before the back-end is asked again.
  await ask((a, callback) => a.deleteVoucher({ request: { voucher_id: made.id }, status: 'active', businessId: business_id, callback }));
  const shown = stored().voucherListActive[business_id]?.map(v => v.id);
  await ask((a, callback) => a.fetchListVoucher({ business_id, status: 'active', page_number: 1, callback }));
  expect(stored().voucherListActive[business_id]?.map(v => v.id)).toEqual(shown);
  // reads the stored settings anew
  log('detail', JSON.stringify((await ask((a, callback) => a.getBusinessDetail({ businessId: business_id, callback })))).slice(0, 1500));
});

test('stamps', async () => {
  const answer = await ask((a, callback) => a.adminFetchStampList({ request: { business_id, page_number: 1, page_count: 20 }, callback }));
  log('stamps', JSON.stringify(answer));
  // Relies on the fetch above to fill the list, and on seeded data with at least one stamp that
  // has a reward.
  const stamp = stored().stampList[business_id]![0]!;
  const reward = stamp.rewards![0]!;
  const give = (who: Client, uid: string) => who.run(({ businessApis }) => businessApis.giveRewardToCustomer({ stamp_id: stamp.id, reward_ids: [String(reward.id)], uid }));
  for (const key of ['emma', 'yuna', 'seojun', 'jiho']) {
    // A key that `personByKey` throws on is skipped.
    let uid; try { uid = personByKey(key as any).id; } catch { continue; }
    // Handling the rejection here keeps one refusal from ending the loop. Both outcomes go to the
    // log and neither is asserted.
    await give(minji, uid).then(x => log(key, 'got', JSON.stringify(x)), e => log(key, 'refused', e.message, e.code));
  }
});
