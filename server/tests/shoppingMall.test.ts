/*
 * Checks the paid advert, a link or a business, that a person or a chat can show to others, and
 * the list of a person's orders. The tests share one server but sign in their own devices, and
 * they compare what the payer is charged with what somebody else gets to see. Time isn't waited
 * for: a test moves `paid_until` in the database, and the end of a chat's advert is then carried
 * out by calling `endPaidDays` directly.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { ShoppingMallAdvert, TovikOrdersAnswer } from '@/core/network/answers/shoppingMall';
import { endPaidDays } from '../features/shoppingMall';
import { startServer, type RunningServer } from '../start';
import { Device } from './device';

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0, quiet: true });
});
afterAll(() => server.close());

const signIn = (key: string) => new Device(server).signInAs(key);

async function pointsOf(device: Device): Promise<number> {
  return (await device.call('social/wallet-token/detail', { uid: device.uid })).wallet.total_token;
}

test('a link is paid once for 30 days, however often it is saved or switched off and on', async () => {
  const [emma, daniel] = [await signIn('emma'), await signIn('daniel')];
  // Asks as daniel, because what counts is what others see of emma's profile and not her own
  // settings.
  const shown = async (): Promise<ShoppingMallAdvert | null> =>
    (await daniel.call('social/account/profile', { uid: emma.uid })).shopping_mall;
  const save = (visible_shopping_mall: string, value = 'https://example.org') =>
    emma.call('social/account/create-shopping-mall', { visible_shopping_mall, type: 'LINK', value });

  const before = await pointsOf(emma);
  expect(await shown()).toBeNull();
  await save('NOT_VISIBLE');
  // Saving a hidden link is free and leaves the profile as it was.
  expect([await pointsOf(emma), await shown()]).toEqual([before, null]);

  await save('VISIBLE');
  const setting = await emma.call('social/account/get-shopping-mall');
  // The price is read from the server's answer, so the sum below holds whatever the fee is.
  const { fee } = setting.shopping_malls.find(({ type }: ShoppingMallAdvert) => type === 'LINK');
  expect(setting.user).toMatchObject({ visible_shopping_mall: 'VISIBLE', visible_shopping_remaining_duration: 30 });
  // Three more saves within the paid days, with a new address and one switch off and on, change
  // the link but must not charge again: the balance stays at `before - fee`.
  for (const visibility of ['VISIBLE', 'NOT_VISIBLE', 'VISIBLE']) await save(visibility, 'https://example.com');
  expect(await pointsOf(emma)).toBe(before - fee);
  expect(await shown()).toMatchObject({ type: 'LINK', value: 'https://example.com' });

  // When the profile is read, the clock has reached or passed this moment, so the advert is hidden
  // at once, without a run of `endPaidDays`.
  server.backend.db.run('UPDATE shopping_malls SET paid_until = ? WHERE owner_id = ?', Date.now(), emma.uid);
  expect(await shown()).toBeNull();
});

test('the members of a chat hear when its shop is paid for no longer', async () => {
  const [emma, daniel] = [await signIn('emma'), await signIn('daniel')];
  const { id: group_id } = await emma.call('chat/group/create', {
    group_type: 'NORMAL',
    name: 'Market',
    members: [daniel.uid],
  });
  const advert = { visible_shopping_mall: 'VISIBLE', type: 'LINK', value: 'https://example.org' };
  await emma.call('chat/group/create-shopping-mall', { group_id, ...advert });
  const fetch = () => daniel.call('chat/group/detail', { group_id });
  const paid = await fetch();
  expect(paid.shopping_mall).toMatchObject({ type: 'LINK' });

  // The days are still running, so this run must leave the chat untouched, down to its
  // `updated_at`.
  endPaidDays(server.backend);
  expect((await fetch()).updated_at).toBe(paid.updated_at);
  // `owner_id` holds the id of the chat here and that of a person in the test above. The end is
  // set to the chat's last change, a moment that has already come.
  server.backend.db.run(
    'UPDATE shopping_malls SET paid_until = ? WHERE owner_id = ?',
    Date.parse(paid.updated_at),
    group_id,
  );
  // The new `updated_at` must be strictly later, and it is compared in milliseconds, so an attempt
  // could come too soon to show a difference. `waitFor` repeats the whole callback, with its run
  // of `endPaidDays`, until nothing in it throws.
  const over = await vi.waitFor(async () => {
    endPaidDays(server.backend);
    const group = await fetch();
    expect(Date.parse(group.updated_at)).toBeGreaterThan(Date.parse(paid.updated_at));
    return group;
  });
  expect(over.shopping_mall).toBeNull();
  // The end is announced once: another run finds nothing to do and doesn't move the chat's time
  // again.
  endPaidDays(server.backend);
  expect((await fetch()).updated_at).toBe(over.updated_at);
});

test('a link that can’t be paid isn’t shown, and costs nothing', async () => {
  const poor = await signIn('omar');
  const points = await pointsOf(poor);
  const advert = { visible_shopping_mall: 'VISIBLE', type: 'LINK', value: 'https://example.org' };
  // Shrinks each entry of the person's history to 1, which lowers the balance too. The next line
  // makes sure of that, so the 412 below comes from a wallet that is really smaller.
  server.backend.db.run('UPDATE point_history SET amount = 1 WHERE owner_id = ?', poor.uid);
  expect(await pointsOf(poor)).toBeLessThan(points);
  await expect(poor.call('social/account/create-shopping-mall', advert)).rejects.toMatchObject({ code: 412 });
  const { user } = await poor.call('social/account/get-shopping-mall');
  expect(user).toMatchObject({ visible_shopping_mall: 'NOT_VISIBLE', visible_shopping_remaining_duration: 0 });
});

test('nobody shows a business of somebody else’s, nor anything in a chat that isn’t theirs', async () => {
  const [minji, seojun] = [await signIn('minji'), await signIn('seojun')];
  const { groups } = await seojun.call('chat/group/list');
  // The chat comes from seojun's own list, so he takes part in it and is refused all the same,
  // even when he just reads the advert's settings.
  const group_id = groups.find(({ name }: { name: string }) => name.includes('온다')).id;
  const advert = { visible_shopping_mall: 'VISIBLE', type: 'TOVIK_BUSINESS', value: 'shop-onda' };
  const refused = { code: 403 };
  await expect(seojun.call('social/account/create-shopping-mall', advert)).rejects.toMatchObject(refused);
  await expect(seojun.call('chat/group/create-shopping-mall', { ...advert, group_id })).rejects.toMatchObject(refused);
  await expect(seojun.call('chat/group/get-shopping-mall', { group_id })).rejects.toMatchObject(refused);

  const shownTo = async (device: Device) => (await device.call('chat/group/detail', { group_id })).shopping_mall;
  // The same advert in the same chat is accepted from minji, so the refusals above depend on who
  // asks. Seojun then sees it as a member, until she hides it.
  await minji.call('chat/group/create-shopping-mall', { ...advert, group_id });
  expect(await shownTo(seojun)).toMatchObject({ type: 'TOVIK_BUSINESS', value: 'shop-onda' });
  await minji.call('chat/group/create-shopping-mall', { ...advert, group_id, visible_shopping_mall: 'NOT_VISIBLE' });
  expect(await shownTo(seojun)).toBeNull();
});

test('others are led to web pages only', async () => {
  const kenji = await signIn('kenji');
  const save = (value: string) =>
    kenji.call('social/account/create-shopping-mall', { visible_shopping_mall: 'NOT_VISIBLE', type: 'LINK', value });
  // The first link contains a web address further on, so looking for a host name somewhere in the
  // text isn't enough. Both are saved as hidden, which costs nothing, so the refusal has nothing
  // to do with points.
  for (const link of ['javascript:alert(1)//example.org', 'sms:+821055550001']) {
    await expect(save(link)).rejects.toMatchObject({ code: 400 });
  }
  await save('example.org');
  const { shopping_malls } = await kenji.call('social/account/get-shopping-mall');
  expect(shopping_malls).toContainEqual(expect.objectContaining({ value: 'https://example.org' }));
});

test('orders come by day and status, the last day included', async () => {
  const emma = await signIn('emma');
  // Gives a calendar day in UTC: 0 is today and 1 is yesterday.
  const dayBefore = (days: number) => new Date(Date.now() - days * 24 * 60 * 60 * 1000).toISOString().slice(0, 10);
  const statusesBetween = async (from: number, to: number, ...bill_statuses: string[]) => {
    const range = { from_date: dayBefore(from), to_date: dayBefore(to) };
    const { orders } = await emma.call<TovikOrdersAnswer>('social/account/get-tovik-order', {
      bill_statuses,
      ...range,
    });
    return orders.map(({ status }) => status);
  };
  // No test here places an order, so the answers rest on those that emma has from the start.
  expect(await statusesBetween(1, 0, 'DONE', 'CANCELLED', 'WAITING_PAYMENT')).toEqual(['WAITING_PAYMENT']);
  expect(await statusesBetween(30, 0, 'DONE')).toEqual(['DONE', 'DONE']);
  // With both ends counted, the finished orders lie neither in the last two days nor 20 to 30 days
  // back, so the two found above are between 2 and 19 days old.
  expect(await statusesBetween(30, 20, 'DONE', 'CANCELLED')).toEqual(['CANCELLED']);
});
