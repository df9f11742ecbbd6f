// What an owner sells, and the vouchers and stamp cards for it, in the workshop: no screen of the app leads there.
import { button, expect } from './app';
import { expectTold, test, text } from './workshop';

test('the form of a room says what is missing, and sends it once it is complete', async ({ open }) => {
  const page = await open('Catalogue');
  const errors = page.getByRole('alert');

  await button(page, 'A room without prices').click();
  await button(page, 'Save').click();
  await expect(errors).toContainText([
    'Please choose a category.',
    'Please enter the price of a night.',
    'Please enter the price of an hour.',
  ]);
  const name = page.getByRole('textbox', { name: 'Room name' });
  await name.fill('Room #3');
  await expect(errors.first()).toContainText('A name can’t contain');
  await name.fill(' ');
  await expect(errors.first()).toHaveText('Please enter a name.');
  const moreIncluded = page.getByRole('button', { name: 'Increase' }).first();
  for (let people = 2; people < 5; people++) await moreIncluded.click();
  await expect(text(page, 'The maximum can’t be lower than the number of people included in the price.')).toBeVisible();

  await button(page, 'All examples').click();
  await button(page, 'A new room').click();
  await expect(name).toHaveValue('Table 8');
  await expect(text(page, '₩ 120,000')).toBeVisible();
  await text(page, 'By the hour and by the night').click();
  await page.getByRole('radio', { name: /^By the hour Guests/ }).click();
  await button(page, 'Apply').click();
  await expect(text(page, '₩ 120,000')).toHaveCount(0);
  await button(page, 'Create').click();
  await expect(page.getByText(/"name":"Table 8".*"type":"RENT_ONLY"/)).toBeVisible();
  await expect(button(page, 'A new room')).toBeVisible();
});

test('a room with open orders can’t be deleted, and the staff can only look', async ({ open }) => {
  const page = await open('Catalogue');
  await button(page, 'A room with open orders').click();
  await button(page, 'Delete').click();
  await button(page, 'Delete').last().click();
  await expect(text(page, 'This room can’t be deleted yet')).toBeVisible();
  await button(page, 'Cancel').click();

  await button(page, 'All examples').click();
  await button(page, 'A table, for the staff').click();
  await expect(page.getByRole('textbox', { name: 'Name', exact: true })).not.toBeEditable();
  await expect(button(page, 'Save')).toHaveCount(0);
  await expect(button(page, 'Delete')).toHaveCount(0);
});

test('an owner deletes a voucher, and the staff can read one', async ({ open }) => {
  const page = await open('Catalogue');
  await button(page, 'The voucher manager').click();
  const rainy = text(page, 'Rainy days');
  await expect(rainy).toBeVisible();
  await page.getByRole('switch', { name: 'Show vouchers to people nearby' }).click();
  await expect(text(page, 'Age: 20 ~ 39 years old')).toBeVisible();

  const deleteLast = async () => {
    await button(page, 'Voucher').last().click();
    await button(page, 'Delete').click();
    await expect(text(page, 'Delete this voucher? Customers can no longer use it.')).toBeVisible();
  };
  await deleteLast();
  await button(page, 'Cancel').click();
  await expect(rainy).toBeVisible();
  await deleteLast();
  await button(page, 'Delete').click();
  await expect(rainy).toHaveCount(0);

  await button(page, 'All examples').click();
  await button(page, 'The voucher manager, for the staff').click();
  await expect(button(page, 'Voucher')).toHaveCount(0);
  await page.getByRole('button', { name: /Your first visit/ }).click();
  await expect(text(page, 'Ends soon')).toBeVisible();
});

test('an owner moves a reward to another stamp', async ({ open }) => {
  const page = await open('Catalogue');
  const dialog = page.getByRole('dialog', { name: 'Place the reward' });
  const cell = (name: string) => dialog.getByRole('button', { name, exact: true });

  await button(page, 'Place a reward').click();
  await expect(text(dialog, 'Customers get it with stamp 3.')).toBeVisible();
  await cell('5').click();
  await expect(text(dialog, 'Customers get it with stamp 5.')).toBeVisible();
  await cell('10, A coffee of your choice').click();
  await expect(cell('3')).toBeVisible();
  await button(page, 'Apply').click();
  await expectTold(page, 5);
});

test('menu groups and options get their names', async ({ open }) => {
  const page = await open('Catalogue');
  const name = page.getByRole('dialog').getByRole('textbox');

  await button(page, 'Rename a menu group').click();
  await name.fill(' Cakes and pies ');
  await button(page, 'Save').click();
  await expect(page.getByText(/"name":"Cakes and pies".*"menu_item_id":"pie","position":1/)).toBeVisible();

  await button(page, 'A new option').click();
  await button(page, 'Create').click();
  await expect(text(page, 'Please enter a name.')).toBeVisible();
  await name.fill('Size');
  await button(page, 'Create').click();
  await expect(text(page, 'There is already an option with this name.')).toBeVisible();
  await name.fill('Milk');
  await button(page, 'Create').click();
  await expectTold(page, 'Milk');
});
