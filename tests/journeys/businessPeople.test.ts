// The dialogs in which owners deal with the people of their business, in the workshop: no screen of the app opens them.
import { button, expect } from './app';
import { expectTold, test } from './workshop';

test('an owner hands the business over to one of the staff, and a cancelled choice is forgotten', async ({ open }) => {
  const page = await open('Shops');
  const people = page.getByRole('radio');
  const confirm = button(page, 'Confirm');

  await button(page, 'A new owner').click();
  await expect(people).toHaveText([/^Bo Admin/, /^Kim Staff/]);
  await expect(confirm).toBeDisabled();
  await people.first().click();
  await expect(people.first()).toBeChecked();
  await button(page, 'Cancel').click();
  await expect(people).toHaveCount(0);

  await button(page, 'A new owner').click();
  await expect(people.first()).not.toBeChecked();
  await people.last().click();
  await confirm.click();
  await expectTold(page, 'kim');
});

test('without anybody to choose, there is nothing to confirm', async ({ open }) => {
  const page = await open('Shops');
  await button(page, 'A new owner, with nobody to choose').click();
  await expect(page.getByText('No data')).toBeVisible();
  await expect(button(page, 'Confirm')).toBeDisabled();
});
