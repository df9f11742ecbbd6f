import { expect, test } from 'vitest';
import { openAppAs, openTab } from './steps';

test('points that were paid just before the app was killed are credited once it is open again', async () => {
  const { server, phone } = await openAppAs('emma');

  const openPacks = async () => {
    await openTab(phone, 'My Vemo');
    await phone.press('Wallet');
    await phone.press('Recharge V points');
    await phone.see('$ 50');
  };
  await openPacks();
  // The back-end is out of reach just when the store has taken the money.
  await phone.press('$ 50');
  await phone.press('Pay');
  phone.android.isOnline = false;
  await phone.answer('Buy vemochat.points.50', 'Buy');
  await expect.poll(() => phone.android.purchases.size).toBe(1);
  const [purchase] = phone.android.purchases.values();
  const bought = { receipt: purchase!.dataAndroid, product_id: purchase!.productId, account: 'emma', bought_at: 1 };
  server.backend.db.put('store_purchases', bought);
  phone.restart();
  phone.android.isOnline = true;

  await openPacks();
  await phone.see('Recharge Completed!');
  expect(phone.android.purchases.size).toBe(0);
  await phone.press('Back');
  await phone.see('11,164');
});
