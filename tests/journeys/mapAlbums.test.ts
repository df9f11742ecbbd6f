/*
 * Walks through a person's own map album in its three views: by place, by day and by what was
 * liked. A post with two pictures is made through the API first, and one of them is liked, so that
 * each view has something known to show. The steps share one page and build on each other, so
 * their order matters: each leaves the album open for the next.
 */
import type { Page } from '@playwright/test';
import { ask, Device } from '@server/tests/device';
import { button, expect, mainTab, test, today } from './app';

const page = (emma: Page, name: string) => emma.getByRole('tab', { name, exact: true }).last();
const pictures = (emma: Page) => emma.getByRole('button', { name: 'Preview', exact: true });
const MINE = 101;

test('the own map pictures lie by place and by day, and what is liked in a place of its own', async ({
  openAppAs,
  server,
}) => {
  const other = await new Device(server).signInAs('emma');
  const images = [
    { url: 'beach.svg', latitude: 16.06, longitude: 108.22 },
    { url: 'soup.svg', latitude: 16.05, longitude: 108.21 },
  ];
  const { post } = await other.call('social/map/post/create-v2', {
    images,
    content: 'Crabs at dawn',
    privacy_settings: [MINE],
  });
  // Just the second of the two pictures is liked, so the liked view differs from the others.
  await other.call('social/map/image/like', { image_id: post.files[1].id });

  const emma = await openAppAs('emma');
  await mainTab(emma, 'My Vemo').click();
  // The refusal holds for a single request and is set before the album opens, so the first load
  // fails and the one after Refresh gets through.
  await ask(server, 'switch', { name: 'refused', value: 400, path: 'map/get-album-by-user', times: 1 });
  await emma.getByRole('button', { name: /^My map album/ }).click();

  await test.step('by place: a failed load can be tried again', async () => {
    await button(emma, 'Refresh').click();
    // The 2 in front is the number of pictures at that place, both taken within about a kilometre
    // or two.
    const daNang = emma.getByRole('button', { name: /^2 Da Nang/ });
    await expect(emma.getByRole('button', { name: /Brunswick$/ })).toBeVisible();
    await daNang.click();
    await expect(emma.getByRole('heading', { name: 'Da Nang' })).toBeVisible();
    await expect(pictures(emma)).toHaveCount(2);
    // The index counts from 0, so the second picture opens and the viewer says 2/2.
    await pictures(emma).nth(1).click();
    await expect(emma.getByText('2/2', { exact: true })).toBeVisible();
    await expect(emma.getByText('Emma Clarke', { exact: true }).last()).toBeVisible();
    await emma.goBack();
    await button(emma, 'Back').click();
  });

  await test.step('by day: a picture leads to its post', async () => {
    await page(emma, 'Story').click();
    // The date headings begin with a digit, which tells them from the others; the newest day comes
    // first.
    await expect(emma.getByRole('heading').filter({ hasText: /^\d/ }).first()).toHaveText(today());
    await pictures(emma).first().click();
    await expect(emma.getByText('Crabs at dawn')).toBeVisible();
    await button(emma, 'Back').click();
  });

  await test.step('liked: a picture that is no longer liked stays until the next look', async () => {
    await page(emma, 'Album').click();
    const like = emma.getByRole('button', { name: 'Like', exact: true }).first();
    await expect(like).toHaveAttribute('aria-pressed', 'true');
    // Counted before the like is taken back: the number has to hold while the view is open, and to
    // be one less after going to another view and returning.
    const all = await pictures(emma).count();
    await like.click();
    await expect(like).toHaveAttribute('aria-pressed', 'false');
    await expect(pictures(emma)).toHaveCount(all);
    await page(emma, 'By location').click();
    await page(emma, 'Album').click();
    await expect(pictures(emma)).toHaveCount(all - 1);
  });
});
