// A person in a train or in a hotel, whose line is between the app and the back-end.
import { Line } from '@tests/helpers/line';
import { button, expect, mainTab, test as base } from './app';
import { bubble, openChat, write } from './room';

const test = base.extend<{ line: Line }>({
  // oxlint-disable-next-line no-empty-pattern -- the runner reads from the pattern what the fixture needs
  line: async ({}, use) => use(new Line()),
  server: async ({ server, line }, use) => {
    await line.open(server.url);
    await use({ ...server, url: line.url });
    await line.close();
  },
});

test('a new device waits for its chats, asks once for all of them, and says if they can’t be fetched', async ({
  line,
  openAppAs,
  server: { backend },
}) => {
  const list = line.hold('group/list');
  const calls = (path: string) => backend.log.list().filter(call => call.path === path).length;
  const page = await openAppAs('emma');
  await mainTab(page, 'Chat').click();
  await list.isAnswered;
  await expect.poll(() => calls('Register')).toBe(1);
  // After a registration the folders are fetched with the chats.
  await expect.poll(() => calls('group-folder/list')).toBeGreaterThan(0);
  await expect(page.getByText('No data')).toBeHidden();
  expect(calls('group/list')).toBe(1);

  line.signInPage = 200;
  list.release();
  await expect(button(page, 'Refresh')).toBeVisible();
  line.signInPage = undefined;
  await button(page, 'Refresh').click();
  await expect(page.getByRole('button', { name: /^Brunswick Rovers/ })).toBeVisible();
});

test('one’s own page shows no flag and no numbers before the profile has come', async ({ line, openAppAs }) => {
  const profile = line.hold('account/profile');
  const page = await openAppAs('emma');
  const flags: string[] = [];
  page.on('request', request => /\/[A-Z]{2}\.svg$/.test(request.url()) && flags.push(request.url()));
  await mainTab(page, 'My Vemo').click();
  const followers = page.getByRole('button', { name: /Followers$/ }).last();
  await profile.isAnswered;
  await expect(followers).not.toContainText(/\d/);
  const visits = page.getByText(/^Visit today/).last();
  await expect(visits).not.toContainText(/\d/);
  expect(flags).toEqual([]);
  profile.release();
  await expect(followers).toContainText(/\d/);
  await expect(visits).toContainText(/\d/);
  await expect.poll(() => flags).toHaveLength(1);
});

test('a hotel that refuses everything with a page of its own signs nobody out, and what was written arrives later', async ({
  line,
  openAppAs,
}) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  line.signInPage = 401;
  await write(page, 'Room 12, come up!');
  await expect(page.getByRole('button', { name: 'Resend' })).toBeVisible();
  await expect(bubble(page, 'Room 12')).toBeVisible();
  line.signInPage = undefined;
  await page.reload();
  await openChat(page, 'Daniel Okafor');
  await expect(bubble(page, 'Room 12')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Resend' })).toHaveCount(0);
});
