import type { Page } from '@playwright/test';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { Device } from '@server/tests/device';
import type { GroupRecord, MemberRecord } from '@/core/network/answers/groups';
import { button, codeSentTo, expect, field, fill, pressUntil, test } from './app';

const press = (page: Page, name: string) => button(page, name).click();
/** A row of the settings, whatever stands beside its name. */
const open = (page: Page, ...rows: string[]) =>
  rows.reduce((before, row) => before.then(() => press(page, row)), Promise.resolve());

/** Through the login form, as everything here that asks for the password needs what a login leaves behind. */
async function signIn(page: Page, person: string, password = demoPassword) {
  await fill(page, { 'Phone number': `+${personByKey(person).phone}`, Password: password });
  await press(page, 'Log In');
  await page.getByRole('tab', { name: 'My Vemo' }).click();
  await press(page, 'Settings');
}

const usedBefore = { remembers: { DARO_FIRST_RUN_APP: false, FIRST_LAUNCH: false } };

test('what is settled about notifications and the profile holds, on other devices too', async ({ openApp, server }) => {
  const page = await openApp(usedBefore);
  await signIn(page, 'emma');

  await press(page, 'Notifications');
  const likes = page.getByRole('switch', { name: 'When someone likes a post' });
  await likes.click();
  await expect(likes).toBeChecked();
  await press(page, 'Message Sound Default');
  await page.getByRole('radio', { name: 'Sound 2' }).click();
  await press(page, 'Apply');
  await expect(page.getByRole('button', { name: 'Message Sound Sound 2' })).toBeVisible();
  await press(page, 'Back');

  await pressUntil(button(page, 'My Profile'), button(page, 'Update name'));
  await press(page, 'Update name');
  await page.getByRole('dialog').getByRole('textbox').fill('Emma C.');
  await press(page, 'OK');
  await expect(page.getByText('Emma C.').last()).toBeVisible();
  await press(page, 'Gender Female');
  await press(page, 'Not selected');
  await expect(page.getByRole('button', { name: 'Gender Not selected' })).toBeVisible();

  const tablet = await new Device(server).signInAs('emma');
  await expect(tablet.call('social/account/profile', { uid: tablet.uid })).resolves.toMatchObject({
    user: { name: 'Emma C.' },
    gender: 3,
    settings: { enable_map_like_notifications: true, notification_sound: 'sound_2' },
  });
});

test('a new e-mail address gets a code, and then stands in the profile', async ({ openApp, server }) => {
  const page = await openApp(usedBefore);
  await signIn(page, 'emma');
  await press(page, 'My Profile');
  await page.getByRole('button', { name: /^Email/ }).click();

  await fill(page, { Email: 'emma@example.com', Password: 'Wrong-Soup7!' });
  await press(page, 'Continue');
  await expect(page.getByText(/password is/i)).toBeVisible();
  await expect(field(page, 'Email')).toHaveValue('emma@example.com');

  await fill(page, { Password: demoPassword });
  await pressUntil(button(page, 'Continue'), page.getByText('sent to your email'));
  await field(page, 'Verification Code').fill(await codeSentTo(server, 'emma@example.com'));
  await expect(page.getByRole('button', { name: 'Email emma@example.com' })).toBeVisible();
});

test('password and PIN are changed only by who knows the present ones', async ({ openApp, server }) => {
  const page = await openApp(usedBefore);
  await signIn(page, 'jack');
  await open(page, 'Security and Account Management', 'Change Login Password');
  await fill(page, {
    'Old Password': 'Wrong-Soup7!',
    'New Password': 'Fresh-Bread8',
    'Confirm Password': 'Fresh-Bread8',
  });
  await press(page, 'Change Password');
  await expect(page.getByText(/password is/i).last()).toBeVisible();
  await fill(page, { 'Old Password': demoPassword });
  await pressUntil(button(page, 'Change Password'), button(page, 'Set pin code'));
  await new Device(server).signIn(`+${personByKey('jack').phone}`, 'Fresh-Bread8');

  const typePin = (name: string, pin: string) => page.getByRole('textbox', { name }).last().fill(pin);
  await press(page, 'Set pin code');
  await typePin('Enter a new PIN code', '246810');
  await press(page, 'Change PIN Code');
  await typePin('Enter your current PIN code', '111111');
  await typePin('Enter your new PIN code', '135790');
  await expect(page.getByText(/PIN.*(wrong|right|correct)/i).last()).toBeVisible();
  await press(page, 'Back');
  await typePin('Enter your current PIN code', '246810');
  await typePin('Enter your new PIN code', '135790');
  await expect(page.getByRole('button', { name: 'Find PIN Code' })).toBeVisible();
});

test('somebody who has forgotten the PIN of a locked chat gets a new one, and then into the chat', async ({
  openApp,
  server,
}) => {
  const page = await openApp(usedBefore);
  await signIn(page, 'emma');
  const typePin = (pin: string) =>
    page
      .getByRole('textbox', { name: /PIN code/i })
      .last()
      .fill(pin);

  await open(page, 'Security and Account Management', 'Set pin code');
  await typePin('246810');
  await expect(page.getByRole('button', { name: 'Change PIN Code' })).toBeVisible();

  const other = await new Device(server).signInAs('emma');
  const { groups } = await other.call('chat/group/list', {});
  const chat = groups.find((group: GroupRecord) => group.group_type === 'PERSONAL');
  const { name } = chat.members.find(({ user }: MemberRecord) => user.id !== other.uid).user;
  await other.call('chat/member/lock', { group_id: chat.id, is_lock: true });
  await page.reload();
  await page.getByRole('tab', { name: 'Chat' }).click();
  await page.getByRole('button', { name }).click();

  await typePin('111111');
  await expect(page.getByText(/PIN/).last()).toBeVisible();
  await press(page, 'Forgot your PIN code?');
  await fill(page, { Password: demoPassword });
  await press(page, 'Continue');
  await typePin('135790');
  await expect(page.getByRole('heading', { name: 'Security Verification' })).toBeVisible();
  await typePin('135790');
  await expect(page.getByRole('heading', { name })).toBeVisible();
});

test('an account is deleted with its password only, and leaves nothing on the device', async ({ openApp }) => {
  const page = await openApp(usedBefore);
  await signIn(page, 'ruth');
  await open(page, 'Security and Account Management', 'Delete Account');
  await page.getByRole('checkbox').click();
  await press(page, 'OK');
  await page.getByRole('dialog').getByRole('textbox').fill(demoPassword);
  await press(page, 'OK');

  await expect(page.getByText('Your account has been deleted.')).toBeVisible();
  await press(page, 'Send');
  await expect(page.getByText('Please enter a reason!')).toBeVisible();
  await press(page, 'OK');
  await page.getByRole('radio', { name: 'Unappealing content' }).click();
  await pressUntil(button(page, 'Send'), button(page, 'Log In'));
  const left = await page.evaluate(() => JSON.stringify(localStorage));
  expect(left).not.toMatch(new RegExp(`${personByKey('ruth').id}|Ruth`));
});
