/*
 * Changes settings, contact data, password, PIN and the account itself through the screens, and
 * checks the outcome on the page, from a second device or in the browser's storage. Each test
 * starts with a login through the form that ends on the settings page, and goes on from there.
 * Wrong entries come before right ones, so each refusal is seen and what was typed has to survive
 * it. Codes sent by e-mail or phone are read from the server.
 */
import type { Page } from '@playwright/test';
import type { GroupRecord, MemberRecord } from '@/core/network/answers/groups';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { Device } from '@server/tests/device';
import { button, codeSentTo, expect, field, fill, goOffline, mainTab, pressUntil, test, usedBefore } from './app';
import { holdBack } from './room';

const press = (page: Page, name: string) => button(page, name).click();
/** A row of the settings, whatever stands beside its name. */
const open = (page: Page, ...rows: string[]) =>
  rows.reduce((before, row) => before.then(() => press(page, row)), Promise.resolve());

/** Through the login form, as everything here that asks for the password needs what a login leaves behind. */
async function signIn(page: Page, person: string, password = demoPassword) {
  // The number gets its plus sign here, as the seed holds it without one. The last two presses
  // lead to the settings, where every test begins.
  await fill(page, { 'Phone number': `+${personByKey(person).phone}`, Password: password });
  await press(page, 'Log In');
  await page.getByRole('tab', { name: 'My Vemo' }).click();
  await press(page, 'Settings');
}

test('what is settled about notifications and the profile holds, on other devices too', async ({ openApp, server }) => {
  const page = await openApp({ remembers: usedBefore });
  await signIn(page, 'emma');

  await press(page, 'Notifications');
  const likes = page.getByRole('switch', { name: 'When someone likes a post' });
  await likes.click();
  await expect(likes).toBeChecked();
  // A button's name includes its present value, so the same row is called "Message Sound Sound 2"
  // after the choice.
  await press(page, 'Message Sound Default');
  await page.getByRole('radio', { name: 'Sound 2' }).click();
  await press(page, 'Apply');
  await expect(page.getByRole('button', { name: 'Message Sound Sound 2' })).toBeVisible();
  await press(page, 'Back');

  await pressUntil(button(page, 'My Profile'), button(page, 'Update name'));
  const typedName = page.getByRole('dialog').getByRole('textbox');
  await press(page, 'Update name');
  await typedName.fill('Emma C.');
  // The connection is lost with the dialog open, so it is the saving that fails, not the opening.
  const goOnline = await goOffline(page);
  await press(page, 'OK');
  await expect(page.getByText(/the server. Please try again/)).toBeVisible();
  await expect(typedName).toBeHidden();
  await goOnline();
  await pressUntil(button(page, 'Update name'), typedName);
  // The failed name must still be in the field, so that OK can simply be pressed again.
  await expect(typedName).toHaveValue('Emma C.');
  await press(page, 'OK');
  await expect(typedName).toBeHidden();
  await expect(page.getByText('Emma C.').last()).toBeVisible();
  await press(page, 'Gender Female');
  await press(page, 'Not selected');
  await expect(page.getByRole('button', { name: 'Gender Not selected' })).toBeVisible();

  // A new device has nothing stored, so what it gets can only come from the server. "Not selected"
  // arrives there as 3, and "Sound 2" as sound_2.
  const tablet = await new Device(server).signInAs('emma');
  await expect(tablet.call('social/account/profile', { uid: tablet.uid })).resolves.toMatchObject({
    user: { name: 'Emma C.' },
    gender: 3,
    settings: { enable_map_like_notifications: true, notification_sound: 'sound_2' },
  });
});

test('a new e-mail address and a new number get a code each, and then stand in the profile', async ({
  openApp,
  server,
}) => {
  const page = await openApp({ remembers: usedBefore });
  await signIn(page, 'emma');
  await press(page, 'My Profile');
  await page.getByRole('button', { name: /^Email/ }).click();

  await fill(page, { Email: 'emma+chat@example.info', Password: 'Wrong-Soup7!' });
  await press(page, 'Continue');
  await expect(page.getByText(/password is/i)).toBeVisible();
  await expect(field(page, 'Email')).toHaveValue('emma+chat@example.info');

  // The address is not typed again: it has to have outlived the wrong password.
  await fill(page, { Password: demoPassword });
  await pressUntil(button(page, 'Continue'), page.getByText('sent to your email'));
  // No button follows, as the complete code is sent on by itself.
  await field(page, 'Verification Code').fill(await codeSentTo(server, 'emma+chat@example.info'));
  await expect(page.getByRole('button', { name: 'Email emma+chat@example.info' })).toBeVisible();

  await page.getByRole('button', { name: /^Phone Number/ }).click();
  await fill(page, { 'New phone number': '+821055550123', Password: demoPassword });
  await press(page, 'Continue');
  await field(page, 'Verification Code').fill(await codeSentTo(server, '+821055550123'));
  // The number is shown in its national form: +82 gives way to a 0, so +821055550123 becomes
  // 010-5555-0123.
  await expect(page.getByRole('button', { name: 'Phone Number 010-5555-0123' })).toBeVisible();
});

test('password and PIN are changed only by who knows the present ones', async ({ openApp, server }) => {
  const page = await openApp({ remembers: usedBefore });
  await signIn(page, 'jack');
  await open(page, 'Security and Account Management', 'Change Login Password');
  await fill(page, {
    'Old Password': 'Wrong-Soup7!',
    'New Password': 'Fresh-Bread8',
    'Confirm Password': 'Fresh-Bread8',
  });
  await press(page, 'Change Password');
  await expect(page.getByText(/password is/i).last()).toBeVisible();
  // The two fields for the new password keep what was typed before the refusal, so the old one is
  // enough.
  await fill(page, { 'Old Password': demoPassword });
  await pressUntil(button(page, 'Change Password'), button(page, 'Set PIN Code'));
  // The login from another device shows that the server has taken the new password, and not just
  // the page.
  await new Device(server).signIn(`+${personByKey('jack').phone}`, 'Fresh-Bread8');

  const typePin = (name: string, pin: string) => page.getByRole('textbox', { name }).last().fill(pin);
  await press(page, 'Set PIN Code');
  // The first PIN has no predecessor to ask for. From the second on, the present one is needed.
  await typePin('Enter a new PIN code', '246810');
  await press(page, 'Change PIN Code');
  await typePin('Enter your current PIN code', '111111');
  await expect(page.getByText(/PIN.*(wrong|right|correct)/i).last()).toBeVisible();
  // The wrong PIN leads no further, so the same field is filled again before the one for the new
  // PIN appears.
  await typePin('Enter your current PIN code', '246810');
  await typePin('Enter your new PIN code', '135790');
  await expect(page.getByRole('button', { name: 'Find PIN Code' })).toBeVisible();
});

test('somebody who has forgotten the PIN of a locked chat gets a new one, and then into the chat', async ({
  openApp,
  server,
}) => {
  const page = await openApp({ remembers: usedBefore });
  await signIn(page, 'emma');
  // Matches every field for a PIN, whether new, present or for a chat, and takes the last one in
  // the document.
  const typePin = (pin: string) =>
    page
      .getByRole('textbox', { name: /PIN code/i })
      .last()
      .fill(pin);

  await open(page, 'Security and Account Management', 'Set PIN Code');
  await typePin('246810');
  await expect(page.getByRole('button', { name: 'Change PIN Code' })).toBeVisible();

  const other = await new Device(server).signInAs('emma');
  const { groups } = await other.call('chat/group/list', {});
  const chat = groups.find((group: GroupRecord) => group.group_type === 'PERSONAL');
  // A chat of two is titled with the other person's name, so the member who isn't signed in here
  // is looked up. A member may come without a user, hence the question mark.
  const { name } = chat.members.find(({ user }: MemberRecord) => user?.id !== other.uid).user;
  await other.call('chat/member/lock', { group_id: chat.id, is_lock: true });
  // The lock was set elsewhere, and loading the page anew makes sure that it is known before the
  // chat is opened.
  await page.reload();
  await mainTab(page, 'Chat').click();
  await page.getByRole('button', { name }).click();

  await typePin('111111');
  await expect(page.getByText('The PIN code isn’t right.')).toBeVisible();
  await press(page, 'Forgot your PIN code?');
  await fill(page, { Password: demoPassword });
  await press(page, 'Continue');
  await typePin('135790');
  await expect(page.getByRole('heading', { name: 'Security Verification' })).toBeVisible();
  // Choosing a new PIN doesn't open the chat: its own question comes next and wants the new one.
  await typePin('135790');
  await expect(page.getByRole('heading', { name })).toBeVisible();
  await press(page, 'Back');
  await expect(mainTab(page, 'Chat')).toBeVisible();
});

test('an account is deleted with its password only, and leaves nothing on the device', async ({ openApp }) => {
  const page = await openApp({ remembers: usedBefore });
  await signIn(page, 'ruth');
  await open(page, 'Security and Account Management', 'Delete Account');
  await page.getByRole('checkbox').click();
  await press(page, 'OK');
  // On a small phone with its keyboard open.
  await page.setViewportSize({ width: 320, height: 568 });
  await page.getByRole('dialog').getByRole('textbox').fill('Wrong-Soup7!');
  await page.evaluate(() => {
    // Playwright opens no real keyboard, so the visible height is overridden on the object itself,
    // and the event makes listeners read it. Of 568, the keyboard takes 260.
    Object.defineProperty(visualViewport, 'height', { value: 308 });
    visualViewport!.dispatchEvent(new Event('resize'));
  });
  await press(page, 'OK');
  await expect(page.getByText(/password is/i).last()).toBeVisible();
  const { y, height } = (await button(page, 'OK').boundingBox())!;
  // The lower edge of the button has to lie above the keyboard, or OK couldn't be pressed while
  // typing.
  expect(y + height).toBeLessThan(308);
  await page.getByRole('dialog').getByRole('textbox').fill(demoPassword);
  // Set up before the deletion is confirmed, so the sign-out that follows is caught and the next
  // page is seen while it is still pending.
  const signOut = await holdBack(page, '**/logout');
  await press(page, 'OK');

  await expect(page.getByText('Your account has been deleted.')).toBeVisible();
  // Sent without a choice first, as a reason is required.
  await press(page, 'Send');
  await expect(page.getByText('Please enter a reason!')).toBeVisible();
  // On a slow line, the sign-out ends only now. It takes everything of the person's, but not what they are reading.
  signOut();
  const stored = () => page.evaluate(() => JSON.stringify(localStorage));
  const ruths = new RegExp(`${personByKey('ruth').id}|Ruth`);
  // Polled, as the storage is cleared some time after the sign-out is released. Both the id and
  // the name count as traces.
  await expect.poll(stored).not.toMatch(ruths);
  await press(page, 'OK');
  await page.getByRole('radio', { name: 'Unappealing content' }).click();
  await press(page, 'Send');
  await expect(button(page, 'Log In')).toBeVisible();
  // Looked at once more after the reason has been sent, in case a later step has written something
  // back.
  expect(await stored()).not.toMatch(ruths);

  await pressUntil(button(page, 'Close'), page.getByRole('tab', { name: 'My Vemo' }));
});
