/** By keys alone, on a computer. Whatever a press takes away, the focus stays where somebody can go on. */
import type { Locator, Page } from '@playwright/test';
import { personByKey } from '@server/seed/people';
import { button, codeSentTo, expect, field, fill, mainTab, test, usedBefore } from './app';
import { holdBack, messageField } from './room';
import { choose, test as workshop } from './workshop';

const computer = { hasTouch: false, remembers: { ...usedBefore, IS_SHOWED_GUIDELINE_MAP: true } };

const row = (page: Page, name: RegExp) => page.getByRole('button', { name }).last();
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).last();

/** The focus may go to nothing only once a request has ended, so it has to stay. */
async function expectFocus(page: Page, target: Locator) {
  await expect(target).toBeFocused();
  await page.waitForLoadState('networkidle');
  await expect(target).toBeFocused();
}

test('a friend is ticked, and a room’s page and a profile open', async ({ openAppAs }) => {
  const page = await openAppAs('emma', computer);
  await mainTab(page, 'Chat').click();
  await button(page, 'Create group').click();
  const daniel = page.getByRole('checkbox', { name: /Daniel/ }).last();
  await daniel.press('Space');
  await expect(daniel).toBeChecked();
  await expectFocus(page, daniel);

  await page.reload();
  await row(page, /^Brunswick Rovers/).click();
  await tab(page, 'Option').press('Enter');
  await expect(row(page, /^Vote/)).toBeVisible();
  await expectFocus(page, page.getByRole('heading', { name: 'Brunswick Rovers' }).last());
  await tab(page, 'Blog').press('Enter');
  await expect(button(page, 'Create post')).toBeVisible();
  // This page has no title.
  await expectFocus(page, tab(page, 'Blog'));
  for (const name of ['Comments 3', '3 views']) await expect(page.getByRole('img', { name })).toBeVisible();

  await page.reload();
  await mainTab(page, 'Friends').click();
  await row(page, /^김민지/).press('Enter');
  await expectFocus(page, page.getByRole('heading', { name: '김민지' }).last());
});

test('the planner’s month and the photo picker say where somebody is', async ({ openAppAs }) => {
  const page = await openAppAs('emma', computer);
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Planner').press('Enter');
  await expectFocus(page, page.getByRole('heading', { name: /^\d+\/\d{4}$/ }));
  await button(page, 'Back').press('Enter');
  await button(page, 'Settings').press('Enter');
  await button(page, 'My Profile').press('Enter');
  await button(page, 'Photo').press('Enter');
  await expectFocus(page, page.getByRole('heading', { name: 'All' }));
});

test('a wrong code can be typed again, and a new one can be asked for', async ({ openApp, server }) => {
  const page = await openApp(computer);
  const { phone, name } = personByKey('ruth');
  await button(page, 'Forgot Password').press('Enter');
  await fill(page, { 'Phone / Email': `+${phone}`, Name: name });
  await button(page, 'Send Verification Code').press('Enter');
  const sent = await codeSentTo(server, phone);
  const code = field(page, 'Verification Code');
  await code.pressSequentially(sent === '111111' ? '222222' : '111111');
  await expect(page.getByRole('alert').last()).toBeVisible();
  await expectFocus(page, code);

  await page.clock.setSystemTime(Date.now() + 4 * 60_000);
  await button(page, 'Resend').press('Enter');
  await expect(button(page, 'Resend')).toBeHidden();
  await expectFocus(page, code);
});

test('a refused registration can be sent again', async ({ openApp }) => {
  const page = await openApp(computer);
  await button(page, 'Sign Up').press('Enter');
  await fill(page, { 'Full Name': 'Noor Haddad', 'Phone number': `+${personByKey('emma').phone}` });
  await fill(page, { Password: 'Fresh-Bread8', 'Confirm Password': 'Fresh-Bread8' });
  const join = button(page, 'Join');
  await join.press('Enter');
  await expect(page.getByText(/already has an account/).last()).toBeVisible();
  await expectFocus(page, join);
});

test('a chat says what its numbers count, and its options what they are', async ({ openAppAs }) => {
  const page = await openAppAs('emma', computer);
  await mainTab(page, 'Chat').click();
  const chat = page.getByRole('button', { name: /Members: \d+.*Unread: \d+/ }).first();
  await chat.click({ delay: 900 });
  await expect(page.getByRole('dialog', { name: 'Options' })).toBeVisible();
});

/** Comments on a map post that has more comments than are drawn. Returns the button with the new one's options. */
async function commentOnPost(page: Page) {
  await mainTab(page, 'Map feed').click();
  await tab(page, 'Feed').click();
  await button(page, 'Comment 45').press('Enter');
  const comment = field(page, 'Write a comment');
  await comment.fill('So early!');
  await button(page, 'Send').press('Enter');
  await expect(page.getByText('So early!').last()).toBeVisible();
  await expectFocus(page, comment);

  // With this key, the rows are put into the order that is seen.
  await comment.press('Shift+Tab');
  return page.getByRole('button', { name: 'Options' }).and(page.locator(':not([inert] *)')).nth(1);
}

async function deleteBy(options: Locator) {
  await options.press('Enter');
  const dialog = options.page().getByRole('dialog');
  await dialog.getByRole('button', { name: 'Delete' }).press('Enter');
  await dialog.getByRole('button', { name: 'Confirm' }).press('Enter');
}

test('a comment on a map post is sent, and deleted', async ({ openAppAs }) => {
  const page = await openAppAs('emma', { ...computer, permissions: ['geolocation'] });
  await deleteBy(await commentOnPost(page));
  await expect(page.getByText('So early!')).toHaveCount(0);
  // It stands before the comments.
  await expectFocus(page, row(page, /^Liked By/));
});

test('a comment on a map post disappears while its options are open', async ({ openAppAs }) => {
  const page = await openAppAs('emma', { ...computer, permissions: ['geolocation'] });
  const options = await commentOnPost(page);
  const answerDeletion = await holdBack(page, '**/map/post/comment/delete');
  await deleteBy(options);
  await options.press('Enter');
  const close = page.getByRole('dialog').getByRole('button', { name: 'Close' });
  await expect(close).toBeFocused();
  answerDeletion();
  await expect(page.getByText('So early!')).toHaveCount(0);
  await close.press('Enter');
  await expectFocus(page, row(page, /^Liked By/));
});

test('whoever types in a room that was opened in a background tab goes on typing', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', { ...computer, path: '/favicon.ico' });
  // The tests' browser treats every page as the one in front. A page behind another hears nothing of its focus.
  await page.addInitScript(() => {
    let isBehind = true;
    Object.assign(document, { hasFocus: () => !isBehind });
    for (const type of ['focus', 'blur', 'focusin', 'focusout']) {
      window.addEventListener(type, event => isBehind && event.stopImmediatePropagation(), true);
    }
    window.addEventListener('brought-to-front', () => (isBehind = false));
  });
  const { id } = server.backend.db.one<{ id: string }>(`SELECT id FROM groups WHERE name LIKE 'Sunday Hikers%'`)!;
  await page.goto(`${server.url}/open_chat/${id}?`);
  await expectFocus(page, page.getByRole('heading', { name: /^Sunday Hikers/ }));
  await page.evaluate(() => window.dispatchEvent(new Event('brought-to-front')));
  await messageField(page).click();
  await page.keyboard.type('Is there shade?', { delay: 50 });
  await expect(messageField(page)).toHaveValue('Is there shade?');
});

workshop('in a dialog, an option that can be taken once keeps the focus, and says its number', async ({ openApp }) => {
  const page = await openApp({ ...computer, path: '/#workshop' });
  await choose(page, 'Ordering');
  const press = (name: string, action: string) =>
    page.getByRole('group', { name, exact: true }).last().getByRole('button', { name: action }).press('Enter');
  await press('Latte', 'Increase');
  await press('Oat', 'Increase');
  const oat = page.getByRole('group', { name: 'Oat' });
  await expect(oat.getByRole('status')).toHaveText('1');
  await expectFocus(page, oat.getByRole('button', { name: 'Decrease' }));
});
