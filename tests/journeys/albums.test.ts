/*
 * Leads demo people through the albums and stored files of a chat, in the built app and against a
 * back-end that is started anew for each journey. openStoredMedia is the common way in and ends on
 * the wanted tab; from there the journeys upload, rename, delete, download, and jump between a
 * file and its message. Results are read from the screen, at times on a second person's device.
 * The large upload is also checked in the server's database and request log, because the screen
 * can't show that a picture was sent twice.
 */
import type { Page } from '@playwright/test';
import { button, expect, goOffline, pressUntil, test } from './app';
import { chooseFiles, loseFiles, pickPictures, testPictures } from './pictures';
import { holdBack, messageList, openChat, rowsWith } from './room';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).last();
/**
 * Not narrowed to one match: two visible copies make toBeVisible fail as ambiguous, and
 * toHaveCount(0) proves that none is left. With a regular expression exact has no effect, so part
 * of a text is enough.
 */
const shown = (page: Page, text: string | RegExp) => page.getByText(text, { exact: true }).filter({ visible: true });

async function openStoredMedia(page: Page, chat: string, kind: string) {
  await openChat(page, chat);
  await tab(page, 'Option').click();
  await page
    .getByRole('button', { name: /^Album/ })
    .last()
    .click();
  await tab(page, kind).click();
}

async function nameAlbum(page: Page, name: string) {
  await page.getByRole('dialog').getByRole('textbox').fill(name);
  await button(page, 'OK').click();
}

test('an album of 60 pictures goes up through a cut connection and a reload, and no picture goes up twice', async ({
  openAppAs,
  server,
}) => {
  test.slow();
  const emma = await openAppAs('emma');
  await openStoredMedia(emma, 'Brunswick Rovers', 'Album');
  await button(emma, 'Add Album').click();
  await nameAlbum(emma, 'Cup final');
  await emma
    .getByRole('button', { name: /Cup final$/ })
    .first()
    .click();

  // Requests beyond the allowed number never leave the device, so that each break comes at a known point.
  let [sent, allowed] = [0, 20];
  const waiting: (() => unknown)[] = [];
  await emma.route('**/upload', route => {
    if (route.request().method() !== 'POST') return route.continue();
    // The request hangs until its stored function is called. It doesn't raise sent, which
    // therefore counts what went on to the server: with 20 allowed, uploads 1 to 20 pass and the
    // 21st waits here.
    if (sent >= allowed) return void waiting.push(() => route.abort('internetdisconnected'));
    sent += 1;
    return route.continue();
  });
  await button(emma, 'Add media to this album').click();
  const pictures = await testPictures(60);
  for (let i = 0; i < pictures.length; i += 10) await chooseFiles(emma, pictures.slice(i, i + 10));
  await button(emma, 'Send to album').click();
  await expect(shown(emma, '20/60')).toBeVisible();
  await expect.poll(() => waiting.length).toBe(1);

  // goOffline routes the whole context, but a route of the page comes first, so uploads still meet
  // the counter above. The counter also outlives goOnline, which removes just the context's
  // routes.
  const goOnline = await goOffline(emma);
  await expect(async () => {
    // splice empties the list while reading it, because a route may be answered just once. If the
    // app tries again before it pauses, the next round finds the new request here and cuts it too.
    await Promise.all(waiting.splice(0).map(cut => cut()));
    await expect(shown(emma, 'Pause')).toBeVisible({ timeout: 100 });
  }).toPass({ intervals: [0] });
  // Raised before the line is back: 20 have gone, so 25 more may follow. In the other order a
  // resumed upload could still be held at the old limit.
  allowed = 45;
  await goOnline();
  await expect(shown(emma, '45/60')).toBeVisible();
  // The next one must not be on its way while the page goes.
  await expect.poll(() => waiting.length).toBeGreaterThan(0);

  // The route stays on the page through a reload. Unless the limit is lifted, the resumed upload
  // would hang at 45.
  allowed = Infinity;
  await emma.reload();
  const daniel = await openAppAs('daniel');
  await openChat(daniel, 'Brunswick Rovers');
  await rowsWith(daniel, 'Cup final').getByText('Cup final').click();
  await expect(button(daniel, 'photo-1.jpg')).toBeVisible();
  // The grid opens with its first rows, and the others follow.
  await daniel.mouse.move(195, 500);
  await expect(async () => {
    await daniel.mouse.wheel(0, 5000);
    await expect(button(daniel, 'photo-60.jpg')).toBeInViewport({ timeout: 1000 });
  }).toPass();

  const { db, log } = server.backend;
  // Newest first, and yet photo-1 is expected at the top: the first picture has to bear the latest
  // time, whatever came first over the line.
  const album = db.all<{ file: string }>(
    `SELECT file FROM album_images WHERE album_id = (SELECT id FROM albums WHERE name = 'Cup final') ORDER BY created_at DESC`,
  );
  expect(album.map(({ file }) => JSON.parse(file).origin_name)).toEqual(
    Array.from({ length: 60 }, (_, i) => `photo-${i + 1}.jpg`),
  );
  // Held requests never reach this log, so 60 entries for 60 pictures mean that neither the cut
  // nor the reload repeated one.
  expect(log.list().filter(({ path }) => path === 'upload')).toHaveLength(60);
});

test('only its creator and the owner change an album, and a name that could not be saved is kept', async ({
  openAppAs,
  server,
}) => {
  const jack = await openAppAs('jack');
  await openStoredMedia(jack, 'Brunswick Rovers', 'Album');
  await button(jack, 'Options for This season').click();
  // The pattern would match Rename album and Delete Album too. Given a list, toHaveText wants
  // exactly that many elements, so Jack must see the download alone.
  await expect(jack.getByRole('dialog').getByText(/album$/i)).toHaveText(['Download Album']);

  const daniel = await openAppAs('daniel');
  await openStoredMedia(daniel, 'Brunswick Rovers', 'Album');
  await daniel
    .getByRole('button', { name: /^4 This season$/ })
    .last()
    .click();
  await button(daniel, 'Options for cake.svg').click();
  await daniel.getByRole('dialog').getByText('Delete').click();
  await button(daniel, 'OK').click();
  await expect(button(daniel, 'cake.svg')).toBeHidden();
  await expect(shown(daniel, '3 Media')).toBeVisible();

  server.backend.switches.set({ name: 'refused', value: 500, path: 'album/update', times: 1 });
  await button(daniel, 'Options for This season').click();
  await daniel.getByText('Rename album').click();
  await nameAlbum(daniel, 'Autumn');
  // Until the refused request is in the log, the box holds Autumn merely because it was just
  // typed, and the check below would prove nothing.
  await expect.poll(() => server.backend.log.list().some(({ path }) => path === 'album/update')).toBe(true);
  await expect(async () => {
    await expect(daniel.getByRole('dialog').getByRole('textbox')).toHaveValue('Autumn', { timeout: 1000 });
    await button(daniel, 'OK').click({ timeout: 1000 });
  }).toPass();
  await expect(daniel.getByRole('heading', { name: 'Autumn' })).toBeVisible();

  await button(daniel, 'Options for Autumn').click();
  await daniel.getByText('Delete Album').click();
  await button(daniel, 'OK').click();
  await expect(button(daniel, 'Add Album')).toBeVisible();
  await expect(shown(daniel, 'Autumn')).toHaveCount(0);
});

test('a stored file leads to its message, and the room leads back', async ({ openAppAs }) => {
  const emma = await openAppAs('emma');
  await openStoredMedia(emma, 'Brunswick Rovers', 'Media');
  // A swipe is lost while the pager is still turning to the page.
  await expect(async () => {
    await tab(emma, 'Media').click();
    await expect(button(emma, 'pitch.svg')).toBeInViewport();
    await emma.mouse.move(195, 500);
    await emma.mouse.wheel(390, 0);
    await expect(tab(emma, 'Files')).toHaveAttribute('aria-selected', 'true', { timeout: 5000 });
  }).toPass();
  await emma
    .getByRole('button', { name: /fixtures\.pdf/ })
    .last()
    .click();
  await expect(rowsWith(emma, 'fixtures.pdf')).toBeInViewport();
  await button(emma, 'Return to file').click();
  await expect(tab(emma, 'Files')).toHaveAttribute('aria-selected', 'true');
});

test('an upload is stopped, taken up again and removed, and an album is saved to the device', async ({ openAppAs }) => {
  const emma = await openAppAs('emma');
  await openStoredMedia(emma, 'The Clarkes', 'Album');
  await button(emma, '3 Mum’s garden').click();
  await holdBack(emma, '**/upload', route => route.abort());
  await button(emma, 'Add media to this album').click();
  await pickPictures(emma, await testPictures(2), 'Send to album');
  await expect(shown(emma, 'Uploading')).toBeVisible();
  await expect(button(emma, 'Remove the upload')).toHaveCount(0);

  // Stopping and resending are buttons with different names, so a repeated press can't undo the
  // one before, as pressUntil requires.
  await pressUntil(button(emma, 'Stop the upload'), shown(emma, 'Pause'));
  await pressUntil(button(emma, 'Resend'), shown(emma, 'Uploading'));
  await pressUntil(button(emma, 'Stop the upload'), shown(emma, 'Pause'));
  await loseFiles(emma);
  await pressUntil(button(emma, 'Resend'), shown(emma, /remove them and choose them again/));
  await button(emma, 'Remove the upload').click();
  await button(emma, 'OK').click();
  await expect(shown(emma, '0/2')).toHaveCount(0);

  const saved: string[] = [];
  // Listens before the press, or the first download could be missed. The endings are cut off, and
  // the names sorted below, because the files may arrive in any order.
  emma.on('download', download => saved.push(download.suggestedFilename().split('.')[0]!));
  await button(emma, 'Options for Mum’s garden').click();
  await emma.getByText('Download Album').click();
  await expect.poll(() => saved.toSorted()).toEqual(['cake', 'cat', 'garden']);
});

test('a stored photo leads to its message, whose media go into a new album', async ({ openAppAs }) => {
  const emma = await openAppAs('emma');
  await openStoredMedia(emma, 'Brunswick Rovers', 'Media');
  const oldest = emma.getByRole('button', { name: /^[\w-]+\.svg$/ }).last();
  // Read before the photo is opened: a locator searches anew at each use, and its last match could
  // be another photo by then.
  const name = (await oldest.getAttribute('aria-label'))!;
  await oldest.click();
  await button(emma, 'Return to media').click();
  await expect(button(emma, name)).toBeInViewport();

  await button(emma, name).click();
  await expect(button(emma, 'Return to media')).toBeVisible();
  await messageList(emma).getByRole('button', { name: 'Add media to this album' }).first().click();
  await expect(emma.getByRole('radio', { name: /Away weekend/ })).toBeChecked();
  await button(emma, 'Create New Album').click();
  await nameAlbum(emma, 'Keepers');
  await expect(emma.getByRole('radio', { name: /Keepers/ })).toBeChecked();
  await button(emma, 'Send').click();
  await expect(emma.getByRole('heading', { name: 'Brunswick Rovers' })).toBeVisible();

  const daniel = await openAppAs('daniel');
  await openChat(daniel, 'Brunswick Rovers');
  await expect(rowsWith(daniel, 'Keepers')).toBeVisible();
});
