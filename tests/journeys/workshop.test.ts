/*
 * Tries the app's components on the workshop page, which shows them in sections, each behind a
 * tab. Most tests open a section, work its components by key, click or touch, and read the outcome
 * from the page: from the focus, from field values, or from a toast with the values that a
 * component reported, as JSON. One test instead compares the built files of the workshop with
 * those of the app, to see that none of the workshop reaches people. Lists fill and measure
 * themselves while they scroll, so the tests on them repeat the scrolling until the last row
 * shows.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Locator, Page } from '@playwright/test';
import { button, expect, field, pressUntil, test as journey } from './app';
import { workshopSite } from './buildApp';
import { findCrowded } from './textFaults';
import { choose, expectTold, test, text } from './workshop';

declare const galleryDraws: Record<number, number>;

/** Opens it by key, and waits until it has taken the focus. */
async function openDialog(page: Page, name: string) {
  // Callers go on with keys at once. Before the focus is inside the dialog, those keys would go to
  // the page behind it.
  await button(page, name).press('Enter');
  const dialog = page.getByRole('dialog');
  await expect(dialog.locator(':focus')).toBeVisible();
  return dialog;
}

const expectClosed = (page: Page) => expect(page.locator('[aria-modal]')).toHaveCount(0);

/** Scrolls the list that a row stands in. */
const scrollAround = (row: Locator, top: number) =>
  row.evaluate((element, to) => {
    // Climbs to the nearest ancestor that scrolls, and throws if there is none. The browser cuts a
    // position beyond the end down to the end, so callers may pass a far too large number.
    let list = element.parentElement!;
    while (getComputedStyle(list).overflowY !== 'auto') list = list.parentElement!;
    list.scrollTop = to;
  }, top);

journey('the app that people get has nothing of the workshop', async ({ openApp }) => {
  const holds = (site: string, word: string) =>
    readdirSync(site, { recursive: true, encoding: 'utf8' })
      .filter(file => file.endsWith('.js'))
      .some(file => readFileSync(join(site, file), 'utf8').includes(word));
  for (const word of ['galleryDraws', 'benchDatabase', 'openAnything']) {
    // The workshop's build must hold each word. That shows that the words survive the build and
    // that the search finds them; otherwise their absence from the app would prove nothing.
    expect([holds(workshopSite, word), holds(process.env.SITE_DIR ?? 'dist', word)], word).toEqual([true, false]);
  }
  const page = await openApp({ path: '/#workshop' });
  // Waits for the app to be drawn first, as a page that is still empty has no 'Components' either.
  await expect(page.getByRole('button').first()).toBeVisible();
  await expect(text(page, 'Components')).toHaveCount(0);
});

/** Each with something that shows only there. */
const sections = {
  Inputs: 'Digits only',
  Texts: 'Badges',
  Modals: 'Sheets',
  Pictures: 'Avatars',
  Media: 'With location',
  Forms: 'Days and times',
  Rules: 'A form with a list of fields',
  Areas: 'Seoul',
  Map: '10000 points',
  Codes: 'QR codes of a business',
  Shops: 'Roles and ranks',
  Pickers: 'Modes',
  Planner: 'Today',
  Posts: 'Attachments',
  Wallet: 'A business’s points',
  Catalogue: 'Screens of an owner',
  Storefront: 'Filters of a search',
  Ordering: 'A shop’s menu',
  Customers: 'Head of a shop’s page',
  Bookings: 'A visit',
  Chats: 'Pictures of chats',
  Bodies: 'Field 1',
  Bands: 'Colours',
  Letters: 'Anna 1',
  List: 'Person 1',
  Paging: 'Row 1',
  Page: 'Line 1',
  Buttons: 'Check boxes',
};

for (const [theme, brand] of [
  ['light', 'rgb(134, 83, 245)'],
  ['dark', 'rgb(250, 210, 0)'],
] as const) {
  test(`every section is drawn in the ${theme} theme`, async ({ open }) => {
    const page = await open('Buttons');
    // The page opens in the light theme, so only the dark run has to switch.
    if (theme === 'dark') await button(page, 'light').click();
    await expect(button(page, 'Continue')).toHaveCSS('background-color', brand);
    // Fails when a section is added without an entry in the table above, so none goes unvisited.
    await expect(page.getByRole('tab')).toHaveCount(Object.keys(sections).length);
    for (const [section, words] of Object.entries(sections)) {
      await choose(page, section);
      await expect(text(page, words)).toBeVisible();
    }
  });
}

test('long titles and tabs have the room that the buttons beside them leave', async ({ open }) => {
  const page = await open('Inputs');
  await expect(text(page, 'Our publications')).toBeVisible();
  // The function is sent to the browser as source text, so it can use nothing from outside its own
  // body.
  await expect.poll(() => page.evaluate(findCrowded)).toEqual([]);
});

test('a dialog takes the focus, keeps it and gives it back; Escape and going back close it', async ({ open }) => {
  const page = await open('Modals');
  const alert = await openDialog(page, 'Alert');
  await expect(alert).toHaveAccessibleName('Leave the group?');
  await expect(button(page, 'Cancel')).toBeFocused();
  // Two presses go once round: from Cancel to Leave, and from Leave back to Cancel, without a stop
  // outside the dialog.
  for (const next of ['Leave', 'Cancel']) {
    await page.keyboard.press('Tab');
    await expect(button(page, next)).toBeFocused();
  }
  await page.keyboard.press('Escape');
  await expectClosed(page);
  await expect(button(page, 'Alert')).toBeFocused();

  await openDialog(page, 'Menu');
  await page.evaluate(() => history.back());
  await expectClosed(page);

  await openDialog(page, 'Alert that must be answered');
  // Neither Escape nor a click in the corner of the page may close this one. Leave can be pressed
  // afterwards only if the dialog is still open.
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  await button(page, 'Leave').click();
  await expectTold(page, 'left');
});

test('sheets and questions are answered by key and by touch', async ({ open }) => {
  const page = await open('Modals');
  const sheet = await openDialog(page, 'Some of several');
  await sheet.getByRole('checkbox', { name: 'Seoul' }).press('Space');
  // At its lower edge, where the next row begins.
  const busan = sheet.getByRole('checkbox', { name: 'Busan' });
  await busan.tap({ position: { x: 40, y: (await busan.boundingBox())!.height - 3 } });
  await button(page, 'Filter').press('Enter');
  // The toast holds all reported values in one array, here [["Seoul","Busan"],false].
  await expectTold(page, ['Seoul', 'Busan'], false);
  await expectClosed(page);

  await openDialog(page, 'Wheel');
  await button(page, 'Daegu').tap();
  await button(page, 'OK').tap();
  await expectTold(page, { title: 'Daegu' });
  await expectClosed(page);

  await openDialog(page, 'Text');
  await expect(field(page, 'Name of the album')).toBeFocused();
  await field(page, 'Name of the album').fill('Autumn');
  await button(page, 'OK').press('Enter');
  await expectTold(page, 'Autumn');
  await expectClosed(page);

  const stepper = await openDialog(page, 'Number by steps');
  // The number it opens with is out of range, so OK must bring the error and leave the dialog
  // open.
  await button(page, 'OK').click();
  // The toast of the last dialog lies above this one.
  await expect(stepper.getByRole('alert').filter({ hasText: 'Enter a number from 1 to 3.' })).toBeVisible();
  // Two steps down arrive at 3, the highest number allowed, which is then what the dialog reports.
  await button(page, 'Decrease').dblclick();
  await pressUntil(button(page, 'OK'), text(page, '[3]'));
});

test('switches, stars and quantities are set by key', async ({ open }) => {
  const page = await open('Buttons');
  const notifications = page.getByRole('switch', { name: 'Notifications' });
  await notifications.press('Space');
  await expect(notifications).not.toBeChecked();
  await page.getByRole('slider').press('ArrowRight');
  await expect(page.getByRole('slider')).toHaveAttribute('aria-valuenow', '4');
  // The quantity is part of the button's name, so finding the button as 'How many? 5' below proves
  // the change.
  await button(page, 'How many? 2').press('Enter');
  await page.getByRole('dialog').getByRole('textbox').fill('5');
  await button(page, 'OK').press('Enter');
  await expect(button(page, 'How many? 5')).toBeVisible();
});

test('a field keeps the focus when it is tapped, and when the form scrolls to it', async ({ open }) => {
  const page = await open('Bodies');
  for (const body of ['Button below', 'Button in view']) {
    await choose(page, body);
    await field(page, 'Field 1').click();
    // Keys go to whatever has the focus, so the full value shows that the field kept it
    // throughout. The space matters too: outside a field it could press a button or scroll the
    // page.
    await page.keyboard.type('a b');
    await expect(field(page, 'Field 1')).toHaveValue('a b');

    // This field is far enough down that the form has to scroll, which the next check confirms by
    // the first field being out of view.
    await field(page, 'Field 14').focus();
    await expect(field(page, 'Field 1')).not.toBeInViewport();
    await page.keyboard.type('c');
    await expect(field(page, 'Field 14')).toHaveValue('c');
  }
});

test('of 10,000 rows only those in view are in the page, and only one that changes is drawn again', async ({
  open,
}) => {
  const page = await open('List');
  const rows = page.getByTestId('person');
  // Counts how often each of the first five rows was drawn, by ids from 0. Person 3 has id 2, so
  // renaming it raises the third count alone: [1, 1, 2, 1, 1].
  const draws = () => page.evaluate(() => [0, 1, 2, 3, 4].map(id => galleryDraws[id] ?? 0));
  await expect.poll(draws).toEqual([1, 1, 1, 1, 1]);
  await button(page, 'Rename person 3').click();
  await expect(text(page, 'Person 3!')).toBeVisible();
  await expect.poll(draws).toEqual([1, 1, 2, 1, 1]);

  // The list learns its height as it goes.
  await expect(async () => {
    // The first row is looked up anew on each try, since rows that leave the view also leave the
    // page.
    await scrollAround(rows.first(), 10_000_000);
    await expect(text(page, 'Person 10000')).toBeInViewport({ timeout: 1000 });
  }).toPass();
  expect(await rows.count()).toBeLessThan(60);
});

test('a list asks for its next page at its end', async ({ open }) => {
  const page = await open('Paging');
  await expect(async () => {
    // Each try goes to the end the list has at that moment; the rows loaded there move the end
    // further down, until row 45 is reached.
    await scrollAround(page.getByText(/^Row \d+$/).first(), 10_000);
    await expect(text(page, 'Row 45')).toBeInViewport({ timeout: 1000 });
  }).toPass();
});

test('what is hostile or broken is drawn as text or not at all', async ({ open }) => {
  const page = await open('Texts');
  const hostile = page.getByTestId('hostile');
  await expect(hostile).toContainText('<img src=x onerror=');
  await expect(hostile.locator('img, script, b, a[href]')).toHaveCount(0);
  // Of a text of 100,000 characters, only what three lines could show is laid out.
  await expect(hostile).toContainText('<b>');
  // The text content includes what is merely hidden from view, so cutting the text off by style
  // alone would not pass.
  expect((await hostile.textContent())!.length).toBeLessThan(2000);
  await expect(hostile).toContainText('link[A prize for you](javascript:');
  await expect(hostile.getByRole('link')).toHaveCount(0);

  await choose(page, 'Pictures');
  for (const name of ['Sound', 'With a script']) await expect(page.getByTestId(name).locator('img')).toHaveCount(1);
  // The drawing is stored as its source, so the stored values are searched for the start of a
  // path. Waiting for it also gives the pictures time to load before the next line expects some to
  // be missing.
  await expect.poll(() => page.evaluate(() => Object.values(localStorage).join())).toContain('<path d="M0 0');
  for (const name of ['Broken', 'No drawing']) await expect(page.getByTestId(name).locator('img')).toHaveCount(0);
  await expect(page).toHaveTitle('VemoChat');
});

test('a form with a list of fields shows each error under its row, and sends what is left', async ({ open }) => {
  const page = await open('Rules');
  const greeting = (row: number) => field(page, `Greeting ${row}`);
  const errors = page.getByText('Enter a greeting');
  await greeting(1).fill('Hello');
  await button(page, 'Add a greeting').click();
  await expect(greeting(2)).toBeVisible();
  await expect(errors).toHaveCount(0);
  // An empty row shows its error only once its field has been left, so the focus goes in and out
  // again.
  await greeting(2).focus();
  await greeting(1).focus();
  await expect(errors).toHaveCount(1);

  await button(page, 'Remove greeting 1').click();
  await expect(greeting(2)).toHaveCount(0);
  // The second row has moved up with its own empty value and its error. If rows were told apart by
  // position, 'Hello' or a missing error would show here.
  await expect(greeting(1)).toHaveValue('');
  await expect(errors).toHaveCount(1);
  await greeting(1).pressSequentially('Welcome');
  await expect(errors).toHaveCount(0);

  // The shop has no name yet, so this press must show an error at that field instead of sending.
  await button(page, 'Save the shop').click();
  await expect(text(page, 'Enter a name')).toBeVisible();
  await field(page, 'Shop').fill('Bakery');
  // The outer brackets are the toast's list of reported values. Within it, the removed 'Hello' is
  // gone and only 'Welcome' is left.
  await pressUntil(button(page, 'Save the shop'), text(page, '[{"name":"Bakery","greetings":[{"text":"Welcome"}]}]'));
});
