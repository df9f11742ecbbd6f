/*
 * Walks through three features in a real browser: a shop in a profile, a paid link in a group
 * chat, and a purchase list filtered by period and status. The tests open the app as seeded
 * people, change something in one person's page and look for the effect in another's, in the list
 * or at the server. At chosen moments a request is held back or its answer is lost, which makes
 * the state between a press and the answer visible. Steps within a test build on what earlier ones
 * saved, so their order matters.
 */
import type { Page } from '@playwright/test';
import { personByKey } from '@server/seed/people';
import { Device } from '@server/tests/device';
import { button, expect, field, loseAnswers, mainTab, test, today } from './app';
import { showOptions } from './groupPages';
import { day } from './pickers';
import { holdBack, openChat } from './room';

const emma = personByKey('emma');

/** The page that a press opens beside the app. */
async function pageOpenedBy(page: Page, name: string) {
  // The wait starts before the click. Started afterwards, it could miss a window that opens at
  // once and would then run into its timeout.
  const [opened] = await Promise.all([page.waitForEvent('popup'), button(page, name).click()]);
  return opened;
}

test('somebody’s shop shows in their profile, and opens for others', async ({ openAppAs }) => {
  const hers = await openAppAs('emma');
  await test.step('she chooses one of her businesses', async () => {
    await mainTab(hers, 'My Vemo').click();
    await expect(button(hers, 'Shop')).toHaveCount(0);
    await button(hers, 'Settings').click();
    // This has to stand before the press that opens the page, or the setting could arrive before
    // the disabled controls are seen.
    const release = await holdBack(hers, '**/account/get-shopping-mall');
    await button(hers, 'Ads in profile').click();
    const shown = hers.getByRole('switch', { name: 'Show my shop on profile' });
    // Until the stored setting is known, saving would overwrite it.
    await expect(shown).toBeDisabled();
    await expect(button(hers, 'Save')).toBeDisabled();
    release();
    await shown.click();
    await button(hers, 'Save').click();
    // The switch is on but no business is chosen, so Save has to answer with this reminder.
    const reminder = hers.getByText('To continue, please select a business!');
    await expect(reminder).toBeVisible();
    await button(hers, 'Select Tovik Business').click();
    await expect(hers.getByRole('radio', { name: /^Wattle Street Stall/ })).toBeDisabled();
    await button(hers, 'Select').click();
    // Pressing Select with nothing checked brings the reminder again. `last()` is needed because
    // the first one may still be on the page, and a locator with two matches fails.
    await expect(reminder.last()).toBeVisible();
    await hers.getByRole('radio', { name: /^Merri Cycles/ }).click();
    await button(hers, 'Select').click();
    // The button that asked for a business now bears the chosen name. Opening it again shows that
    // the choice was kept.
    await button(hers, 'Merri Cycles').click();
    await expect(hers.getByRole('radio', { name: /^Merri Cycles/ })).toBeChecked();
    await button(hers, 'Back').click();
    // Without `exact`, a name also matches as part of a longer one.
    await hers.getByRole('button', { name: 'Save', exact: true }).last().click();
  });
  await button(hers, 'Back').click();
  await expect(button(hers, 'Shop')).toBeVisible();

  // He comes in after her save, so his first load of the profile already has the shop.
  const his = await openAppAs('daniel', { path: `/profile/${emma.id}` });
  const shop = await pageOpenedBy(his, 'Shop');
  await expect(shop).toHaveURL(/\/BUSINESS\/shop-merri-cycles\?lang=en$/);
  await expect(shop.getByRole('heading', { name: 'Merri Cycles' })).toBeVisible();
  // A second window of the app would have paused his.
  await expect(button(his, 'Shop')).toBeVisible();
});

test('the owner of a chat pays for a link once, and its members open it', async ({ openAppAs, server }) => {
  const [hers, his] = [await openAppAs('emma'), await openAppAs('daniel')];
  // The route belongs to the context, not to his page, because the link opens in a new page, which
  // a route on the old one wouldn't cover.
  await his.context().route('https://example.org/**', route => route.fulfill({ body: 'Boots and balls' }));
  await openChat(his, 'Brunswick Rovers');
  await openChat(hers, 'Brunswick Rovers');

  const openSettings = async () => {
    await showOptions(hers);
    await button(hers, 'Show my store in my chatroom').click();
  };
  await openSettings();
  await hers.getByRole('switch').last().click();
  await hers.getByRole('radio', { name: /^External business/ }).click();
  // The text ends like a web address, but its scheme would run a script, so it has to be refused
  // before anything is paid.
  await field(hers, 'Link of external business').fill('javascript:alert(1)//example.org');
  await button(hers, 'Pay & Save').click();
  await expect(hers.getByText('Enter a valid link')).toBeVisible();
  await field(hers, 'Link of external business').fill('example.org/boots');
  await button(hers, 'Pay & Save').click();

  const shop = await pageOpenedBy(his, 'Shop');
  await expect(shop).toHaveURL('https://example.org/boots');

  await openSettings();
  await expect(field(hers, 'Link of external business')).toHaveValue('https://example.org/boots');
  await expect(hers.getByText('Remaining days: 30')).toBeVisible();
  // This changes the form alone; nothing is sent until Save. Her form still holds the link ending
  // in `boots` while the tablet stores the one ending in `balls`.
  await hers.getByRole('switch').last().click();
  // Meanwhile she changes the link on another device.
  const tablet = await new Device(server).signInAs('emma');
  const { groups } = await tablet.call('chat/group/list');
  const { id: group_id } = groups.find(({ name }: { name: string }) => name === 'Brunswick Rovers');
  const change = { visible_shopping_mall: 'VISIBLE', type: 'LINK', value: 'https://example.org/balls' };
  await tablet.call('chat/group/create-shopping-mall', { group_id, ...change });
  await button(hers, 'Save').click();
  await expect(button(his, 'Shop')).toHaveCount(0);
  // Switching off hides the button from him, but must not write her form's old link over the newer
  // one: the server still lists `balls` as selected.
  const { shopping_malls } = await tablet.call('chat/group/get-shopping-mall', { group_id });
  expect(shopping_malls).toContainEqual(expect.objectContaining({ value: change.value, is_selected: true }));

  await test.step('switched on without an answer, it can be switched off again', async () => {
    await openSettings();
    await hers.getByRole('switch').last().click();
    // The server carries out the save, as his button shows, but her page never hears of it. The
    // form stays open, and the second save has to work from there.
    const answerAgain = await loseAnswers(hers, 'group/create-shopping-mall');
    await button(hers, 'Save').click();
    await expect(button(his, 'Shop')).toBeVisible();
    await answerAgain();
    await hers.getByRole('switch').last().click();
    await button(hers, 'Save').click();
    await expect(button(his, 'Shop')).toHaveCount(0);
  });
});

test('purchases are found by their date and status', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Purchase history').click();
  const order = (name: string) => page.getByText(name, { exact: true });
  const cake = order('Birthday cake, lemon and poppy seed');
  await expect(cake).toBeVisible();

  await page.getByRole('tab', { name: '1 Year' }).click();
  const year = Number(today().slice(-4));
  // The space is optional, as the two dates may be joined with or without one. The anchors keep
  // the arrows out, whose names have a dash between the dates.
  const range = (from: string, to: string) => page.getByRole('button', { name: new RegExp(`^${from} ?${to}$`) });
  const thisYear = range(`01/01/${year}`, `12/31/${year}`);
  const arrowTo = (other: number) => button(page, `01/01/${other} – 12/31/${other}`);
  await thisYear.waitFor();
  // The cake is a booking: it stays under this status and goes under Success.
  await page.getByRole('radio', { name: 'Booking' }).click();
  await expect(cake).toBeVisible();
  await page.getByRole('radio', { name: 'Success' }).click();
  await expect(cake).toHaveCount(0);

  await test.step('the arrows lead to other periods', async () => {
    await page.getByRole('radio', { name: 'All' }).click();
    await expect(cake).toBeVisible();
    // An arrow is named after the period it leads to, so from next year the way back is
    // `arrowTo(year)`.
    await arrowTo(year + 1).click();
    await expect(cake).toHaveCount(0);
    await arrowTo(year).click();
    await expect(cake).toBeVisible();
  });

  await test.step('days picked in the calendar belong to no period', async () => {
    await thisYear.click();
    // The first press sets the start of the range and the second its end.
    await day(page, `01/05/${year}`).click();
    await day(page, `01/06/${year}`).click();
    await button(page, 'Select').click();
    await expect(range(`01/05/${year}`, `01/06/${year}`)).toBeVisible();
    await expect(page.getByRole('tab', { name: 'Other' })).toHaveAttribute('aria-selected', 'true');
  });
});
