/*
 * Takes Jack through making, paying for, editing and sending business cards, and then through the
 * same with bank accounts. Beside the app he has a second sign-in that speaks to the back-end
 * directly. It reads balance and cards, and it also plays his other device, which changes a record
 * while the app's form is open on the old state. Both journeys then check that saving the form
 * keeps that change. The steps of the first journey build on one another: the edited card is the
 * paid one, and the free one is sent.
 */
import type { Page } from '@playwright/test';
import { Device } from '@server/tests/device';
import { button, expect, field, fill, loseAnswers, mainTab, test } from './app';
import { pickAndCrop } from './pictures';
import { openChat, rowsWith } from './room';

/** A card needs a place. The form is in front. */
async function choosePlace(page: Page, title: string) {
  await page.getByRole('button', { name: 'Address (1/3), Search on a map' }).click();
  await button(page, 'Search address').click();
  await field(page, 'Search address').fill('Da Nang');
  await page.getByRole('button', { name: /^Da Nang/ }).click();
  await expect(page.getByText(/^Da Nang/).last()).toBeVisible();
  // The title goes in as the detailed address. The form then shows it alone, while the preview
  // puts the found place behind it, as in "Workshop: Da Nang".
  await field(page, 'Detailed address').fill(title);
  await button(page, 'Save').click();
  await expect(field(page, 'Address (1/3)')).toHaveValue(title);
}

test('a first card is free, a second costs its fee; both are edited, and one is sent', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('jack', { permissions: ['geolocation'] });
  await page.context().setGeolocation({ latitude: 37.5606, longitude: 126.9256 });
  const jack = await new Device(server).signInAs('jack');
  // Functions rather than values, so that each call asks the server for the present state.
  const cards = async () => (await jack.call('social/account/business-card/list')).items;
  const points = async () => (await jack.call('social/wallet-token/detail')).wallet.total_token;
  const before = await points();

  await test.step('the first, with what the profile knows', async () => {
    await mainTab(page, 'My Vemo').click();
    await button(page, 'Business card').click();
    await button(page, 'Create business card').click();
    await expect(field(page, 'Full name')).toHaveValue('Jack Clarke');
    await button(page, 'Preview').click();
    await expect(page.getByText('Company name is required!')).toBeVisible();
    await expect(page.getByText('Address is required!')).toBeAttached();

    await field(page, 'Company name').fill('Clarke Cycles');
    await page.getByRole('button', { name: /^Industry/ }).click();
    await page.getByRole('radio', { name: 'Trade' }).click();
    await button(page, 'Apply').click();
    await choosePlace(page, 'Workshop');
    await button(page, 'Preview').click();
    await expect(page.getByText(/^Workshop: Da Nang/)).toBeVisible();
    await expect(page.getByText('Payment amount')).toHaveCount(0);
    // Nothing is created yet, so whoever leaves is asked first.
    await button(page, 'Back').click();
    await expect(page.getByRole('heading', { name: 'Business card details' })).toHaveCount(0);
    // The first Back merely closed the preview; this one would leave the form and so brings up the
    // question. After Cancel the entries must still be there, or the next Preview would be
    // refused.
    await button(page, 'Back').click();
    await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click();
    await button(page, 'Preview').click();
    await button(page, 'Create').click();
    await expect(page.getByRole('heading', { name: 'Successfully created' })).toBeVisible();
    expect(await points()).toBe(before);
  });

  await test.step('another one, whose price is said before', async () => {
    await button(page, 'Create more').click();
    await expect(field(page, 'Company name')).toHaveValue('');
    await expect(field(page, 'Full name')).toHaveValue('Jack Clarke');
    await field(page, 'Company name').fill('Night Rides');
    await choosePlace(page, 'Start');
    await button(page, 'Preview').click();
    await expect(page.getByText('30V', { exact: true })).toBeVisible();
    await button(page, 'Create').click();
    await button(page, 'Skip').click();
    await expect(button(page, 'Edit: Night Rides')).toBeVisible();
    // Measured against the balance at the start, which the free card left unchanged: from 100
    // points, 70 would remain.
    expect(await points()).toBe(before - 30);
  });

  await test.step('a number that is taken off the card is gone', async () => {
    const [, rides] = await cards();
    expect(rides.phone_numbers).toHaveLength(1);
    await button(page, 'Edit: Night Rides').click();
    // Waits until the form has been filled from the server. If the other device came first, the
    // form would already know the added number and the test would lose its point.
    await expect(field(page, 'Phone number (1/3)')).not.toHaveValue('');
    // Meanwhile he adds one on another device.
    const added = '+61491570158';
    const phone_numbers = [...rides.phone_numbers, added];
    await jack.call('social/account/business-card/update', { card_id: rides.id, phone_numbers });
    // The form knows one number, the server by now two. Emptying this field must remove the old
    // one, while the number from the other device, which the form has never shown, has to survive.
    // Sending the form's list as a whole would wipe it out.
    await field(page, 'Phone number (1/3)').fill('');
    await field(page, 'Homepage').fill('https://rides.example');
    await button(page, 'Business card photo').click();
    await pickAndCrop(page);
    await button(page, 'Add phone number').click();
    await field(page, 'Phone number (2/3)').fill('0491 570 159');
    await button(page, 'Preview').click();
    // The server has it all, but he doesn't hear so, and begins again in the form.
    const answerAgain = await loseAnswers(page, 'business-card/update');
    // The wait has to start before the press, or the failure could pass unnoticed. By then the
    // server has carried out the update, since loseAnswers fetches first and aborts afterwards.
    await Promise.all([page.waitForEvent('requestfailed'), button(page, 'Update').click()]);
    await answerAgain();
    await button(page, 'Back').click();
    await field(page, 'Company introduction').fill('After dark');
    await button(page, 'Preview').click();
    await button(page, 'Update').click();
    await expect(page.getByRole('heading', { name: 'Business card details' })).toHaveCount(0);
    await expect(page.getByText('rides.example')).toBeVisible();
    const { email, addresses } = rides;
    const photo = { url: expect.stringMatching(/^[\w-]+\.jpg$/) };
    const phones = [added, '+61491570159'];
    // The second Update repeats changes that the server already has. toMatchObject wants arrays of
    // equal length, so a number or photo added twice would fail here. Email and addresses were
    // read before the edit and must be unchanged.
    expect((await cards())[1]).toMatchObject({ phone_numbers: phones, card_images: [photo], email, addresses });
    await button(page, 'Back').click();
  });

  await test.step('into a chat, where the others can open it', async () => {
    await openChat(page, 'The Clarkes');
    await button(page, 'Attach').click();
    await button(page, 'Business card').click();
    await page.getByRole('radio', { name: 'Clarke Cycles' }).click();
    await button(page, 'Send business card').click();
    await expect(rowsWith(page, 'Clarke Cycles')).toBeVisible();

    const emma = await openAppAs('emma');
    await openChat(emma, 'The Clarkes');
    await rowsWith(emma, 'Clarke Cycles').getByText('Clarke Cycles').click();
    await expect(emma.getByRole('heading', { name: 'Business card details' })).toBeVisible();
    await expect(emma.getByText('(+61) 491-570-156').last()).toBeVisible();
    await button(emma, 'Contact').click();
    await expect(emma.getByRole('heading', { name: 'Clarke Cycles' })).toBeVisible();
  });
});

test('of two new accounts the second is sent, although it isn’t the default', async ({ openAppAs, server }) => {
  const page = await openAppAs('jack');
  await openChat(page, 'The Clarkes');
  await button(page, 'Attach').click();

  await test.step('without an account, nothing is sent', async () => {
    await button(page, 'Payment account').click();
    await expect(page.getByText('Account (0/5)')).toBeVisible();
    // That this sends nothing shows at the very end, where the chat may hold exactly one message
    // with an account.
    await button(page, 'Send account').click();
  });

  // Expects the list of accounts in front. The empty form is saved first to see it refused, and
  // the bank's name within the holder's lets the right Edit button be found later.
  const add = async (bank: string, number: string) => {
    await button(page, 'Add account').click();
    await button(page, 'Save').click();
    await expect(page.getByRole('alert').getByText(/^Please complete/)).toBeVisible();
    await page.getByRole('button', { name: /^Bank name/ }).click();
    await page.getByRole('radio', { name: bank }).click();
    await fill(page, { 'Bank account number': number, 'Account holder': `Jack at ${bank}` });
    await button(page, 'Save').click();
  };
  await button(page, 'Payment account').click();
  await add('Latchkey', '000111122223333');
  await add('Wattle & Gum', '000444455556666');
  await expect(page.getByText('Account (2/5)')).toBeVisible();
  await expect(page.getByRole('radio', { name: /Latchkey/ }).first()).toBeChecked();

  // The first account stays the chosen one after the second is added, so the second has to be
  // picked by hand, and must remain picked after the edit.
  await page.getByRole('radio', { name: /^Wattle/ }).click();
  await button(page, 'Edit: Jack at Wattle & Gum').click();
  // Meanwhile he corrects the number on another device.
  const jack = await new Device(server).signInAs('jack');
  const account = (await jack.call('social/bank/account/list')).items.at(-1);
  const bank_account_number = '000444455557777';
  // Later properties win: the spread brings the account as it was, and the new number after it
  // replaces the old. The form in the app was opened before this and still holds the old number.
  await jack.call('social/bank/account/update', { ...account, bank_account_id: account.id, bank_account_number });
  await field(page, 'Account holder').fill('Jack Clarke');
  await button(page, 'Apply').click();
  await expect(page.getByRole('radio', { name: 'Wattle & Gum, Jack Clarke' })).toBeChecked();
  await button(page, 'Send account').click();
  await expect(rowsWith(page, bank_account_number)).toBeVisible();

  const emma = await new Device(server).signInAs('emma');
  const { groups } = await emma.call('chat/group/list');
  const group_id = groups.find(({ name }: { name: string }) => name === 'The Clarkes').id;
  const sent = async () => {
    const { messages } = await emma.call('chat/message/list', { group_id });
    return messages.filter(({ type }: { type: string }) => type === 'BANK_ACCOUNT');
  };
  const data = { bank_account_number, bank: { name: 'Wattle & Gum' } };
  // Read as Emma, so it is what the recipient gets. One element in the list means exactly one such
  // message, and it has to carry the number corrected elsewhere, although Jack changed just the
  // holder in the app.
  await expect.poll(sent).toMatchObject([{ content: { data } }]);
});
