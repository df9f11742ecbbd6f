import type { Page } from '@playwright/test';
import { button, expect } from './app';
import { expectTold, test } from './workshop';

const tick = (page: Page, name: string) => page.getByRole('checkbox', { name }).click();

test('the filters of a search report what has been chosen', async ({ open }) => {
  const page = await open('Storefront');
  const openFilter = (name: string) => page.getByRole('button', { name, exact: true }).first().click();

  await test.step('stars come in their order, whatever was ticked first', async () => {
    await openFilter('Rating');
    for (const stars of ['3', '5', '1']) await tick(page, stars);
    await button(page, 'Apply').click();
    await expect(page.getByText('Stars: 1, 3, 5')).toBeVisible();
  });

  await test.step('what was cancelled is forgotten', async () => {
    await openFilter('Category');
    await tick(page, 'Restaurants');
    await button(page, 'Cancel').click();
    await openFilter('Category');
    await expect(page.getByRole('checkbox', { name: 'Restaurants' })).not.toBeChecked();
    await expect(button(page, 'Apply')).toBeDisabled();
    await tick(page, 'Other');
    await tick(page, 'Restaurants');
    await button(page, 'Apply').click();
  });

  await test.step('districts come back with their province', async () => {
    await openFilter('Area');
    const sheet = page.getByRole('dialog', { name: 'Area' });
    await sheet.getByRole('tab', { name: 'Seoul' }).click();
    await sheet.getByRole('checkbox', { name: 'Gangdong-gu' }).click();
    await sheet.getByRole('tab', { name: 'Busan' }).click();
    await expect(button(page, 'Apply')).toBeDisabled();
    await sheet.getByRole('tab', { name: 'Seoul' }).click();
    await expect(sheet.getByRole('checkbox', { name: 'Gangdong-gu' })).toBeChecked();
    await button(page, 'Apply').click();
    await expect(page.getByText('Gangdong-gu').first()).toBeVisible();
  });

  await openFilter('Rating');
  await button(page, 'Reset').click();
  await openFilter('Area');
  await button(page, 'Reset').click();
  await button(page, 'Show shops').click();
  await expectTold(page, { business_areas: ['999', '002'] });
});
