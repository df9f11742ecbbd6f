/*
 * Walks the wallet of one account through the app in a browser: buying points, getting those whose
 * confirmation failed, earning a tag from an ad, and the layout of the history in Arabic.
 * Purchases go through a demonstration store. The tests on points start from a balance of 5,364
 * and check the sum after the purchase, so they need data that no earlier purchase has changed.
 * Where the back-end has to behave differently, that is arranged before the step that meets it.
 */
import { eg } from '@/core/i18n/tables/eg';
import { ask } from '@server/tests/device';
import { button, expect, mainTab, test } from './app';

test('a pack of points is bought, and stands in the balance and in the history', async ({ openAppAs }) => {
  const emma = await openAppAs('emma');
  await mainTab(emma, 'My Vemo').click();
  await button(emma, 'Wallet').click();
  await expect(emma.getByText('5,364', { exact: true })).toBeVisible();

  await button(emma, 'Recharge V points').click();
  await emma.getByRole('radio', { name: '$ 10', exact: true }).click();
  // This pack is worth 1,050 points, so the balance must end at 5,364 + 1,050 = 6,414.
  await expect(emma.getByText('1,050 (V)')).toBeVisible();

  await test.step('whoever cancels pays nothing', async () => {
    await button(emma, 'Pay').click();
    await expect(emma.getByText('Demonstration store')).toBeVisible();
    await button(emma, 'Cancel').click();
    await expect(emma.getByText('Demonstration store')).toBeHidden();
    await expect(emma.getByText('5,364V').last()).toBeVisible();
  });

  // The pack isn't chosen again: the choice of $ 10 must have outlived the cancelled payment, or
  // the sum below would differ.
  await button(emma, 'Pay').click();
  await expect(emma.getByText('Demonstration store')).toBeVisible();
  await button(emma, 'Pay').click();
  // As it moves from one window to another, it stands there twice for a moment.
  await expect(emma.getByText('Recharge Completed!').last()).toBeVisible();
  await expect(emma.getByText('6,414', { exact: true })).toBeVisible();
  await emma.getByRole('button', { name: /\+1,050V/ }).click();
  await expect(emma.getByText('Order number')).toBeVisible();
  await expect(emma.getByText('Recharge V', { exact: true }).last()).toBeVisible();
});

test('points whose answer was lost are there as soon as the packs are opened again', async ({ openAppAs, server }) => {
  const emma = await openAppAs('emma');
  await mainTab(emma, 'My Vemo').click();
  await button(emma, 'Wallet').click();
  await button(emma, 'Recharge V points').click();
  // No pack is picked here. The one chosen from the start gives 500 points, which makes 5,364 +
  // 500 = 5,864 at the end.
  await expect(emma.getByText('500 (V)')).toBeVisible();

  // Must be set before the payment. It spoils one answer only, so the attempt that follows when
  // the packs are opened again can succeed.
  await ask(server, 'switch', { name: 'refused', value: 500, path: 'iap/verify', times: 1 });
  await button(emma, 'Pay').click();
  await expect(emma.getByText('Demonstration store')).toBeVisible();
  await button(emma, 'Pay').click();
  await expect(emma.getByText(/Don’t pay again/)).toBeVisible();
  await expect(emma.getByText('5,364V').last()).toBeVisible();

  // Pay isn't pressed again from here on: opening the packs must be enough to complete the
  // purchase.
  await button(emma, 'Back').click();
  await button(emma, 'Recharge V points').click();
  await expect(emma.getByText('Recharge Completed!').last()).toBeVisible();
  await button(emma, 'Back').click();
  await expect(emma.getByText('5,864', { exact: true })).toBeVisible();
});

test('watching an ad to its end earns the chosen tag', async ({ openAppAs }) => {
  const emma = await openAppAs('emma');
  await mainTab(emma, 'My Vemo').click();
  await button(emma, 'Wallet').click();
  await emma.getByRole('tab', { name: 'Stickers' }).click();
  await expect(emma.getByText('X12')).toBeVisible();

  await button(emma, 'Watch an ad to receive a tag').click();
  await expect(emma.getByText('Demonstration ad')).toBeVisible();
  await button(emma, 'Watch to the end').click();
  await expect(emma.getByText('X13')).toBeVisible();
  await expect(emma.getByText('Earn tag from ads')).toHaveCount(2);
});

test('in Arabic, too, what points were for begins below its date', async ({ openAppAs, server }) => {
  // Without a WHERE this applies to every person. It runs before the app opens, so that the app
  // starts with it.
  server.backend.db.run("UPDATE people SET target_language = 'eg'");
  const emma = await openAppAs('emma', { remembers: { DARO_LANGUAGE: 'eg' } });
  await mainTab(emma, eg.menu_bottom_tab_more).click();
  await button(emma, eg.title_more_feature_wallet).click();
  const entry = emma.getByRole('button', { name: eg.title_wallet_token_history_translation }).first();
  /** The date comes first, and what the points were for last. */
  const offset = () =>
    entry.evaluate(row => {
      // Elements without child elements, in document order: the first is the date, the last what
      // the points were for.
      const beginnings = [...row.querySelectorAll(':not(:has(*))')].map(text => {
        // A range measures the words themselves. The box of an element may be as wide as the row,
        // and would then hide where its text begins.
        const words = document.createRange();
        words.selectNodeContents(text);
        return words.getBoundingClientRect().left;
      });
      // A date that begins at 40 and a text at 56 would give 16; 0 means that both have the same
      // left edge.
      return Math.round(beginnings.at(-1)! - beginnings[0]!);
    });
  await expect.poll(offset).toBe(0);
});
