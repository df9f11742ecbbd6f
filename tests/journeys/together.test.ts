import { sha256 } from '@server/kernel/accounts';
import { personByKey } from '@server/seed/people';
import { Device } from '@server/tests/device';
import { button, expect, mainTab, test } from './app';
import { bubble, chooseOption, messageList, openChat, write, writeAndWait } from './room';

test('what one writes the other sees, and the first learns that it was read', async ({ openAppAs }) => {
  const [emma, daniel] = await Promise.all([openAppAs('emma'), openAppAs('daniel')]);
  await openChat(emma, 'Daniel Okafor');
  await emma.getByRole('textbox').fill('Ten oranges or twelve?');
  await emma.getByRole('textbox').press('Enter');
  await expect(emma.getByText('Unread: 1').last()).toBeVisible();

  await openChat(daniel, 'Emma Clarke');
  await expect(daniel.getByText('Ten oranges or twelve?').last()).toBeVisible();
  await expect(emma.getByText('Unread: 1')).toHaveCount(0);

  await daniel.getByRole('textbox').fill('Twelve 🍊');
  await daniel.getByRole('textbox').press('Enter');
  await expect(emma.getByText('Twelve 🍊').last()).toBeVisible();
});

test('what goes out by itself, or is corrected, leaves unread what nobody has looked at, and brings no chat back', async ({
  server,
  openAppAs,
}) => {
  const [emma, daniel] = await Promise.all([openAppAs('emma'), openAppAs('daniel')]);
  const tablet = await new Device(server).signInAs('emma');
  const group_id = [tablet.uid, personByKey('daniel').id].sort().join('&');
  await openChat(emma, 'Daniel Okafor');
  await writeAndWait(emma, 'Good night');
  await button(emma, 'Back').click();
  await openChat(daniel, 'Emma Clarke');
  await writeAndWait(daniel, 'Please call');
  const content = { message: 'Good morning, all!' };
  const schedule_at = new Date(Date.now() + 100).toISOString();
  await tablet.call('chat/message/send', { group_id, type: 'TEXT', content, schedule_at });
  await expect(bubble(daniel, content.message)).toBeVisible();
  const row = emma.getByRole('button', { name: /^Daniel Okafor/ });
  await expect(row).toHaveAccessibleName(/Good morning, all!.*Unread: 2/);
  await expect(bubble(daniel, 'Please call')).toContainText('Unread: 1');
  await expect(bubble(daniel, content.message)).not.toContainText('Unread');
  await row.click();
  await expect(emma.getByText('You’ve read up to here.')).toBeVisible();
  await expect(daniel.getByText('Unread: 1')).toHaveCount(0);
  await button(emma, 'Back').click();
  await expect(row).not.toHaveAccessibleName(/Unread/);

  await tablet.call('chat/member/leave', { group_id });
  // The other device need not be told of it before it asks.
  for (const tab of ['Friends', 'Chat']) await mainTab(emma, tab).click();
  await expect(row).toHaveCount(0);
  await chooseOption(bubble(daniel, 'Please call'), 'Edit');
  await write(daniel, 'Please call me');
  await expect(messageList(daniel).getByText('edited a message')).toBeVisible();
  await write(daniel, 'Are you there?');
  await expect(row).toHaveAccessibleName(/Are you there\?.*Unread: 1/);
});

test('what could not be sent waits until it is sent again or given up', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  await page.route('**/message/send', route => route.abort());
  for (const text of ['Never mind', 'Bring lemons']) {
    await page.getByRole('textbox').fill(text);
    await page.getByRole('textbox').press('Enter');
  }
  await expect(page.getByRole('button', { name: 'Resend' })).toHaveCount(2);
  await page.getByRole('button', { name: 'Delete' }).first().click();
  await expect(page.getByText('Never mind')).toHaveCount(0);
  await page.unrouteAll();
  // The list below quotes it, too, as soon as the server has it.
  const quoted = page.getByText('Bring lemons').nth(1);
  await expect(async () => {
    if ((await quoted.count()) === 0) await button(page, 'Resend').click({ timeout: 1000 });
    await expect(quoted).toBeAttached({ timeout: 1000 });
  }).toPass();
  await expect(page.getByRole('button', { name: 'Resend' })).toHaveCount(0);
});

test('a locked chat opens only after the PIN, and going back skips the question', async ({ server, openAppAs }) => {
  const emma = await new Device(server).signInAs('emma');
  const group_id = [emma.uid, personByKey('daniel').id].sort().join('&');
  await emma.call('auth/pincode/setup', { pincode: sha256('246810') });
  await emma.call('chat/member/lock', { group_id, is_lock: true });
  const page = await openAppAs('emma');
  await mainTab(page, 'Chat').click();
  const row = page.getByRole('button', { name: /^Daniel Okafor/ });
  await row.click();
  await expect(page.getByText('Security Verification')).toBeVisible();
  await page.getByRole('textbox', { name: 'Enter PIN Code' }).fill('246810');
  await expect(bubble(page, 'Captains bring the oranges.')).toBeVisible();
  await expect(page.getByText('Security Verification')).toHaveCount(0);
  await button(page, 'Back').click();
  await expect(row).toBeVisible();
});
