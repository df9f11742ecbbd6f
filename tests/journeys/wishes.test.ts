// What the back-end may ask of the app: a newer version, patience, a fresh beginning.
import { personByKey } from '@server/seed/people';
import { ask } from '@server/tests/device';
import { expect, mainTab, test, usedBefore } from './app';

const guest = { remembers: usedBefore };

test('a newer version is offered until the person does without it, or is told that they can’t', async ({
  openApp,
  server,
}) => {
  const offer = (value: object) => ask(server, 'switch', { name: 'newer_version', value });
  await offer({ version: 9998, required_update_message: '<h2>Faster</h2>' });
  const page = await openApp(guest);
  const later = page.getByRole('button', { name: 'Later' });
  const update = page.getByRole('button', { name: 'Update now' });
  const tab = page.getByRole('tab', { name: 'My Vemo' });
  await expect(page.frameLocator('iframe').getByRole('heading', { name: 'Faster' })).toBeVisible();
  await later.click();
  await expect(tab).toBeVisible();
  await page.reload();
  await expect(tab).toBeVisible();

  await offer({ version: 9998, required_update: true });
  await page.reload();
  await expect(update).toBeVisible();
  await expect(later).toBeHidden();

  await offer({ version: 9999 });
  await page.reload();
  await expect(later).toBeVisible();
});

test('maintenance shows only its notice, wherever the person is, and leads back there once it is over', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  await mainTab(page, 'Chat').click();
  await expect(page.getByRole('button', { name: /Daniel Okafor/ })).toBeVisible();
  const notice = { title: 'Back soon', sub_title: 'New shelves', time_title: 'Until', time: '06:00' };
  const maintain = (value: object | null) => ask(server, 'switch', { name: 'maintenance', value });
  await maintain(notice);
  // Whatever the app asks next is answered with the notice; some question may be on its way already.
  const heading = page.getByRole('heading', { name: 'Back soon' });
  await Promise.race([page.getByRole('tab', { name: 'My Vemo' }).click(), heading.waitFor()]);
  await expect(heading).toBeVisible();
  await expect(page.getByRole('tab')).toHaveCount(0);
  await maintain(null);
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'My Vemo' })).toBeVisible();

  await maintain(notice);
  await page.reload();
  await expect(page.getByText('06:00')).toBeVisible();

  await ask(server, 'reset', {});
  await page.reload();
  await expect(page.getByRole('tab', { name: 'My Vemo' })).toBeVisible();
});

test('a fresh beginning that the back-end asks for brings everything anew', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma');
  await mainTab(page, 'Chat').click();
  const team = page.getByRole('button', { name: /^Brunswick Rovers/ });
  await expect(team).toBeVisible();
  // The rows show before the sync mark is stored; until then its entry is empty. Without the mark, the next start
  // would fetch every chat again.
  await page.waitForFunction(() =>
    Object.entries(localStorage).some(([key, mark]) => key.includes('LAST_FETCHED_GROUP') && mark.includes('"value"')),
  );
  // Nobody is told of this change, so a device that asks for news never learns of it.
  server.backend.db.run("UPDATE groups SET name = 'Rovers of Brunswick' WHERE name = 'Brunswick Rovers'");
  await page.reload();
  await expect(team).toBeVisible();

  server.backend.db.run('UPDATE people SET need_clear_data = 1 WHERE id = ?', personByKey('emma').id);
  // A start that the answer is too slow for leaves the clearing to the next.
  await expect(async () => {
    await page.reload();
    await expect(page.getByRole('button', { name: /^Rovers of Brunswick/ })).toBeVisible();
  }).toPass();
  await expect(team).toBeHidden();
  await expect.poll(() => server.backend.db.all('SELECT id FROM people WHERE need_clear_data')).toEqual([]);
  await page.getByRole('button', { name: /^Daniel Okafor/ }).click();
  await expect(page.getByText('Captains bring the oranges.').last()).toBeVisible();
});
