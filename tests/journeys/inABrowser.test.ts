// What a browser asks of the app: keyboard focus, scroll positions, password managers, windows of every size.
import type { Locator, Page } from '@playwright/test';
import { eg } from '@/core/i18n/tables/eg';
import { es } from '@/core/i18n/tables/es';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { ask } from '@server/tests/device';
import { button, expect, field, fill, mainTab, test, usedBefore } from './app';
import { chooseForChat, fingerOf } from './dragging';
import { openChat } from './room';

const emma = personByKey('emma');
/**
 * Where several headings have this name, the last in the document is taken, so that Playwright
 * doesn't refuse an ambiguous match.
 */
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true }).last();
/**
 * An element that isn't visible has no box, and reading a side of it then fails the test.
 */
const boxOf = async (element: Locator) => (await element.boundingBox())!;

/** Tabs once round the page. Gives what took the focus although something else is drawn in its place. */
async function hiddenTabStops(page: Page) {
  const hidden: string[] = [];
  // Sixty presses are the limit, whatever the page holds. A stop reached twice is reported twice.
  for (let i = 0; i < 60; i += 1) {
    await page.keyboard.press('Tab');
    const covered = await page.evaluate(() => {
      const focused = document.activeElement!;
      // A point outside the window has no element, so a stop that is merely scrolled away would
      // otherwise count as covered.
      focused.scrollIntoView({ block: 'nearest' });
      const { x, y, width, height } = focused.getBoundingClientRect();
      // Probes the middle: a button 100 wide and 40 high at (20, 300) is tested at (70, 320).
      // Finding the element itself or something inside it means that it is in front.
      return focused.contains(document.elementFromPoint(x + width / 2, y + height / 2)) ? [] : [focused.outerHTML];
    });
    hidden.push(...covered);
  }
  return hidden;
}

test('the keyboard reaches only what is in front; the focus moves into a screen and back', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  // Visiting this tab first leaves a second one behind the chats, whose buttons the Tab key must
  // not reach.
  await mainTab(page, 'My Vemo').click();
  await expect(button(page, 'Settings')).toBeVisible();
  await mainTab(page, 'Chat').press('Enter');
  await expect(heading(page, 'Chat')).toBeVisible();
  await expect(mainTab(page, 'Chat')).toBeFocused();
  expect(await hiddenTabStops(page)).toEqual([]);

  await mainTab(page, 'My Vemo').press('Enter');
  await button(page, 'Settings').press('Enter');
  // Found by a button it contains. Which element inside has the focus is left open.
  const settings = page.locator('[data-screen]', { has: button(page, 'My Profile') });
  await expect(settings.locator(':focus')).toBeAttached();
  expect(await hiddenTabStops(page)).toEqual([]);

  await button(page, 'My Profile').press('Enter');
  await button(page, 'Update name').press('Enter');
  await expect(page.getByRole('dialog').getByRole('textbox')).toBeFocused();
  // From here on the way back is checked: whatever closes, the focus must return to the button
  // that had opened it.
  await page.keyboard.press('Escape');
  await expect(button(page, 'Update name')).toBeFocused();
  await button(page, 'Back').press('Enter');
  await expect(button(page, 'My Profile')).toBeFocused();
  await button(page, 'Back').press('Enter');
  await expect(button(page, 'Settings')).toBeFocused();
});

test('the title gets the focus once the code of a screen has arrived', async ({ openAppAs }) => {
  const page = await openAppAs('emma', { remembers: { DARO_LAST_TAB_INDEX: 1 } });
  // A promise runs its function at once, so this is set before anything can call it.
  let release!: () => void;
  const released = new Promise<void>(resolve => (release = resolve));
  // Holds back the code that is loaded later until the test lets it go, which keeps the screen in
  // its unfinished state for as long as needed.
  await page.route(/\/later-\w+\.js$/, route => released.then(() => route.continue()));
  // Goes on as soon as the new page begins. Waiting for it to load fully could mean waiting for
  // the very script that is held back.
  await page.reload({ waitUntil: 'commit' });
  await page.getByRole('button', { name: /^Brunswick Rovers/ }).press('Enter');
  await expect(page.locator('[data-screen-start]:focus')).toBeAttached();
  release();
  await expect(heading(page, 'Brunswick Rovers')).toBeFocused();
});

test('the keyboard alone leads to the attachments of a chat', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  // Opened with Enter, the choices must receive the focus themselves: File has it at once, and one
  // Tab leads on to Gallery.
  await button(page, 'Attach').press('Enter');
  await expect(button(page, 'File')).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(button(page, 'Gallery')).toBeFocused();
});

test('a field of a screen that a dialog has opened takes what is typed at once', async ({ openAppAs }) => {
  const page = await openAppAs('emma', { remembers: { DARO_LAST_TAB_INDEX: 1 } });
  const hand = await fingerOf(page);
  const memo = page.getByRole('button', { name: /^Shopping/ });
  await page.getByRole('tab', { name: 'Chat myself' }).click();

  await chooseForChat(hand, memo, 'Lock Chat Room');
  await heading(page, 'Set PIN Code').waitFor();
  // Typed at the page and not into a located field, so the digits arrive only if the field already
  // has the focus.
  await page.keyboard.type('246810');
  await expect(memo.getByRole('img', { name: 'Locked' })).toBeVisible();

  await chooseForChat(hand, memo, 'Delete');
  await page.getByRole('dialog', { name: 'Delete Chat Room' }).getByRole('button', { name: 'Confirm' }).click();
  await heading(page, 'Security Verification').waitFor();
  // The same digits as were set above, again typed blindly. The chat disappears only if they
  // reached the field.
  await page.keyboard.type('246810');
  await expect(memo).toBeHidden();
});

test('a list keeps its place under another screen and in a hidden tab', async ({ openAppAs, server }) => {
  // From 10 to 59 the numbers have two digits, so the phone numbers are equally long and "Person
  // 20" can't be the beginning of another name.
  for (let i = 10; i < 60; i += 1) {
    const { uid } = await ask(server, 'person', { name: `Person ${i}`, phone: `+614915709${i}`, friends: [emma.id] });
    await ask(server, 'message', { from: uid, to: emma.id, text: 'Hello' });
  }
  const page = await openAppAs('emma');
  const chat = page.getByRole('button', { name: /^Person 20/ });
  await mainTab(page, 'Chat').click();
  // The wheel scrolls what is under the mouse, so the mouse must first be over the list.
  await page.getByRole('button', { name: /^Person 59/ }).hover();
  await page.mouse.wheel(0, 2600);
  await expect(chat).toBeInViewport({ ratio: 1 });
  // Hovering waits until the row has stopped moving and is fully reachable. The place noted next
  // is then final, and the click below has no need to scroll.
  await chat.hover();
  const place = await boxOf(chat);

  await chat.click();
  await expect(heading(page, 'Person 20')).toBeVisible();
  await button(page, 'Back').click();
  // Polled because the list may still be moving while the screen above it closes. Position and
  // size must both be as before.
  await expect.poll(() => chat.boundingBox()).toEqual(place);
  // Now the list is hidden behind another tab, on which a screen also opens and closes.
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Settings').click();
  await button(page, 'Back').click();
  await mainTab(page, 'Chat').click();
  await expect.poll(() => chat.boundingBox()).toEqual(place);
});

/** What a password manager finds in the form that this field belongs to. */
const formOf = (input: Locator) =>
  input.evaluate(({ form }: HTMLInputElement) =>
    [...(form?.querySelectorAll('input') ?? [])].map(({ autocomplete }) => autocomplete),
  );

/**
 * Leaves out fields inside inert parts of the page, so that a form on a covered screen isn't taken
 * for the one in front.
 */
const userNameIn = (page: Page) => page.locator('input[autocomplete="username"]:not([inert] *)');

test('a password manager finds the forms, and can fill in and submit the login', async ({ openApp }) => {
  const page = await openApp({ remembers: usedBefore });
  await button(page, 'Sign Up').click();
  // The types come in document order. The user name stands first, so that a new password is saved
  // along with the account it belongs to.
  expect(await formOf(field(page, 'Confirm Password'))).toEqual(['username', 'new-password', 'new-password']);
  await expect(field(page, 'Full Name')).toHaveAttribute('autocomplete', 'off');
  await button(page, 'Back').click();

  await expect(button(page, 'Log In')).toBeVisible();
  expect(await formOf(field(page, 'Password'))).toEqual(['username', 'current-password']);
  await fill(page, { 'Phone number': `+${emma.phone}`, Password: demoPassword });
  // What is saved must sign in whichever country the form starts with.
  await expect(userNameIn(page)).toHaveValue(`+${emma.phone}`);
  // Unlike submit(), this checks the fields and fires the submit event, so the app's own handler
  // runs. That the main tabs can be used afterwards shows that the login worked.
  await field(page, 'Password').evaluate(({ form }: HTMLInputElement) => form!.requestSubmit());
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Settings').click();

  await button(page, 'Security and Account Management').click();
  await button(page, 'Change Login Password').click();
  // The old password and the two entries of the new one are told apart by their types, and the
  // user name says whose they are.
  expect(await formOf(field(page, 'Old Password'))).toEqual([
    'username',
    'current-password',
    'new-password',
    'new-password',
  ]);
  await expect(userNameIn(page)).toHaveValue(`+${emma.phone}`);
});

test('a password manager can replace one account by another', async ({ openApp }) => {
  const page = await openApp({ remembers: usedBefore });
  await fill(page, { 'Phone number': `+${emma.phone}` });
  // It can't be seen, so Playwright's own fill would wait in vain. The value is set inside the
  // page instead.
  await expect(userNameIn(page)).toBeHidden();
  await userNameIn(page).evaluate(input => {
    // The prototype's setter, or React wouldn't notice the change.
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(input, '+84912345678');
    // React listens further up in the document, so the event has to bubble to be noticed.
    input.dispatchEvent(new Event('input', { bubbles: true }));
  });
  // The country's +84 is split off, and the remaining 912345678 is shown in groups of three. The
  // hidden field must still give the whole number.
  await expect(field(page, 'Phone number')).toHaveValue('912-345-678');
  await expect(userNameIn(page)).toHaveValue('+84912345678');
});

// The last two cases have the same window and differ in touch alone: with it the page fills all
// 1280 pixels, without it the page is 400 wide and the button lower.
for (const [device, options, width, buttonHeight] of [
  ['a tablet', { viewport: { width: 800, height: 1280 } }, 800, 66],
  ['a tablet on its side', { viewport: { width: 1280, height: 800 } }, 1280, 66],
  ['a computer', { viewport: { width: 1280, height: 800 }, hasTouch: false }, 400, 47],
] as const) {
  test(`${device} gets its sizes`, async ({ openApp }) => {
    const page = await openApp({ ...options, remembers: usedBefore });
    // Zero decimal places means less than half a pixel of difference is accepted.
    expect((await boxOf(button(page, 'Log In'))).height).toBeCloseTo(buttonHeight, 0);
    expect((await boxOf(page.locator('body'))).width).toBe(width);
  });
}

test('what fits half a laptop’s window still fits when that is enlarged', async ({ openApp }) => {
  const page = await openApp({ viewport: { width: 560, height: 800 }, hasTouch: false, remembers: usedBefore });
  const before = await boxOf(button(page, 'Log In'));
  await page.setViewportSize({ width: 1280, height: 800 });
  // The content stays in the middle, so it moves by half of what the window gains: (1280 - 560) /
  // 2 = 360. A button at 100 ends up at 460, with its size unchanged.
  await expect.poll(async () => (await boxOf(button(page, 'Log In'))).x).toBe(before.x + (1280 - 560) / 2);
  expect(await boxOf(button(page, 'Log In'))).toMatchObject({ width: before.width, height: before.height });
});

for (const viewport of [
  { width: 360, height: 640 },
  { width: 800, height: 1280 },
  { width: 1280, height: 800 },
]) {
  test(`the last welcome page's bubble stays clear of its drawing at ${viewport.width} by ${viewport.height}`, async ({
    openApp,
  }) => {
    const page = await openApp({ viewport, remembers: { DARO_LANGUAGE: 'es' } });
    // The text is looked up and its parent taken, because the bubble is the box around the text.
    const bubble = page.getByText(es.title_onboarding_page_3_text_extra!).locator('..');
    const drawing = bubble.locator('..').locator('svg').first().locator('> g');
    // Being in the document is enough, as this welcome page needn't be in view yet.
    await expect(bubble).toBeAttached();
    // In one go: the pager may be moving.
    const gap = await bubble.evaluate(
      (element, other) => element.getBoundingClientRect().left - other!.getBoundingClientRect().right,
      await drawing.elementHandle(),
    );
    // The distance from the drawing's right edge to the bubble's left edge. Zero would mean that
    // they touch.
    expect(gap).toBeGreaterThan(0);
  });
}

test('in Arabic a label stands beside its icon', async ({ openApp }) => {
  const page = await openApp({ remembers: { DARO_LANGUAGE: 'eg' } });
  await button(page, eg.btn_onboarding_skip!).click();
  const gap = await page.getByText(eg.title_app_permission_camera!, { exact: true }).evaluate(label => {
    // The letters, not their box, which may fill the row.
    const letters = document.createRange();
    // A range around the contents measures the text as drawn, even where its element is wider.
    letters.selectNodeContents(label);
    const text = letters.getBoundingClientRect();
    const icon = label.parentElement!.parentElement!.querySelector('svg')!.getBoundingClientRect();
    // Works for either side. With letters from 200 to 290 and an icon from 300 to 324, the two
    // differences are -124 and 10, and the larger one is the gap.
    return Math.max(text.left - icon.right, icon.left - text.right);
  });
  expect(gap).toBeLessThan(40);
});

test('in Arabic a sentence with a field reads from the right, and times stand below the names', async ({
  openAppAs,
  server,
}) => {
  // Applies to everybody on this test's server, and is done before the app opens.
  server.backend.db.run("UPDATE people SET target_language = 'eg'");
  const page = await openAppAs('emma', { remembers: { DARO_LANGUAGE: 'eg' } });
  await page.getByRole('tab', { name: eg.menu_bottom_tab_more! }).click();
  await page.getByRole('button', { name: /Golazo/ }).click();
  for (const name of ['Sofía Herrera', '김민지']) {
    const gap = await page.getByText(name, { exact: true }).evaluate(label => {
      // The time is the element right after the name. Comparing the left edges of the letters
      // shows whether both lines start at the same side, also for names written from left to
      // right.
      const [nameAt, timeAt] = [label, label.nextElementSibling!].map(element => {
        const letters = document.createRange();
        letters.selectNodeContents(element);
        return letters.getBoundingClientRect().left;
      });
      return Math.abs(nameAt! - timeAt!);
    });
    expect(gap).toBeLessThan(5);
  }
  // Leaves the chat, so that the planner's button can be reached.
  await page.goBack();

  await button(page, eg.title_more_feature_planner!).click();
  await button(page, eg.btn_vererizi_add_task_create!).click();
  await button(page, eg.title_vererizi_create_repeat_none!).click();
  await page.getByRole('radio', { name: eg.title_vererizi_create_repeat_monthly! }).click();
  const leftOf = async (text: string) => (await page.getByText(text, { exact: true }).boundingBox())!.x;
  // Read from the right, the earlier part of a sentence has the larger x. "Every" must therefore
  // lie further right than the month.
  expect(await leftOf(eg.title_create_vererizi_repeat_every!)).toBeGreaterThan(
    await leftOf(eg.title_create_vererizi_repeat_month!),
  );
  // The same rule for the second sentence, whose opening words must lie to the right of the part
  // about the number.
  expect(await leftOf(eg.title_create_vererizi_repeat_number_total_repeat!)).toBeGreaterThan(
    await leftOf(eg.title_create_vererizi_repeat_number!),
  );
});
