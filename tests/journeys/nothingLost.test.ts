/*
 * Checks that sign-ins, messages and photos survive a killed browser and a full storage. The tests
 * bring the app into a critical moment, by aborting requests, killing the browser or limiting its
 * room, and then compare what the server received with what the page still holds. A browser
 * started again goes on with what the killed one had stored, so a test first waits for proof that
 * the decisive step is done, and only then kills. Room is taken away and given back with
 * `leaveRoom`.
 */
import { randomBytes } from 'node:crypto';
import { truncateSync, writeFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { ask, Device } from '@server/tests/device';
import { button, expect, fill, mainTab, pressUntil } from './app';
import { kill, leaveRoom, openChat, test, textsOn } from './keptProfile';
import { pickPictures } from './pictures';

// Each journey starts a whole browser several times.
test.slow();

/** A read waits for the writes before it, so what it gives is on the disk. */
const readBackup = (page: Page) =>
  page.evaluate(async () => {
    const resultOf = <T>(request: IDBRequest<T>) =>
      new Promise<T>(resolve => request.addEventListener('success', () => resolve(request.result)));
    const database = await resultOf(indexedDB.open('vemochat-secrets'));
    // `String` turns a missing entry into "undefined", so that the polling matchers get text in
    // any case.
    return String(await resultOf(database.transaction('backup').objectStore('backup').get('text')));
  });

test('a browser killed just after a token refresh stays signed in and sends what was waiting', async ({
  server,
  startBrowser,
}) => {
  const { page, context, uid } = await startBrowser();
  const input = await openChat(page);
  // The send fails on the way, which leaves the message in the chat with its 'Resend' button.
  await page.route('**/message/send', route => route.abort());
  await input.fill('Bring lemons');
  await input.press('Enter');
  const resend = page.getByRole('button', { name: 'Resend' });
  await expect(resend).toBeVisible();

  // Once the new access token has been used, the server refuses the old refresh token.
  await ask(server, 'switch', { name: 'expired_sign_in', value: 'good', uid });
  const refreshed = page.waitForResponse('**/token/refresh');
  // The list may be refused first because of the expired token. Only a good answer shows that the
  // new one has been used.
  const used = page.waitForResponse(response => response.url().endsWith('/message/list') && response.ok());
  // The route still aborts sending, so this click can't deliver the text. It is still waiting when
  // the browser is killed.
  await resend.click();
  await Promise.all([refreshed, used]);
  await kill(context);

  const restarted = await startBrowser();
  // The new browser has no such route. A lost message would give 0 and one sent twice 2.
  await expect.poll(() => textsOn(server).filter(text => text === 'Bring lemons')).toHaveLength(1);
  await openChat(restarted.page);
});

test('neither a sign-out nor a sign-in comes undone when the browser is killed just after it', async ({
  startBrowser,
}) => {
  const emmas = await startBrowser();
  await emmas.page.getByRole('tab', { name: 'My Vemo' }).click();
  await emmas.page.getByRole('button', { name: 'Settings' }).click();
  // The server doesn't hear of it, so the old tokens would still be good.
  await emmas.page.route('**/logout', route => route.abort());
  await pressUntil(button(emmas.page, 'Sign Out'), emmas.page.getByRole('dialog'));
  await button(emmas.page, 'OK').click();
  await expect(button(emmas.page, 'Log In')).toBeVisible();
  // The pattern covers the whole text, so nothing but the two numbers may be left.
  // `{"last":3,"lastSignOut":2}` matches, while a `lastSignOut` of 0 or any further field doesn't.
  // Killing before this is written would test an unfinished sign-out.
  await expect.poll(() => readBackup(emmas.page)).toMatch(/^\{"last":\d+,"lastSignOut":[1-9]\d*\}$/);
  await kill(emmas.context);

  const { page, context } = await startBrowser();
  await expect(button(page, 'Log In')).toBeVisible();
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain(emmas.uid);
  const daniel = personByKey('daniel');
  await fill(page, { 'Phone number': `+${daniel.phone}`, Password: demoPassword });
  await button(page, 'Log In').click();
  // Daniel's id in the backup shows that his sign-in has been written, so the kill comes after it
  // and not in the middle.
  await expect.poll(() => readBackup(page)).toContain(daniel.id);
  await kill(context);

  const restarted = await startBrowser();
  await mainTab(restarted.page, 'Chat').click();
  await expect(restarted.page.getByRole('button', { name: /^Emma Clarke/ })).toBeVisible();
});

test('with the storage full, every typed message is sent or still in the field', async ({ server, startBrowser }) => {
  const { page } = await startBrowser();
  const input = await openChat(page);
  // Room for a few messages, so that it runs out in the middle of the typing.
  await leaveRoom(page, 300_000);

  const typed: string[] = [];
  const notes = (lines: string[]) => lines.filter(line => line.startsWith('Note '));
  const kept = async () => notes((await input.inputValue()).split('\n'));
  // Sorted, because the order of arrival isn't the point here. Duplicates stay in, so a note that
  // was sent and is also still in the field makes the comparison fail.
  const sentOrKept = async () => [...notes(textsOn(server)), ...(await kept())].sort();
  async function typeQuickly() {
    for (let count = 0; count < 10; count++) {
      typed.push(`Note ${typed.length + 1}`);
      // The line break keeps the notes apart when earlier ones are still in the field. `typed` is
      // extended first, so the first note is "Note 1".
      await page.keyboard.insertText(`\n${typed.at(-1)}`);
      // Nothing is awaited between the notes, so the next is typed while the last may still be on
      // its way. Only after ten must each be in exactly one place.
      await page.keyboard.press('Enter');
    }
    await expect.poll(sentOrKept, { timeout: 60_000 }).toEqual([...typed].sort());
  }

  // Starts waiting before the typing, as the message could be gone again by the time the loops
  // end.
  const explained = page.getByText('Not sent: this device is out of storage.').first().waitFor();
  await input.focus();
  // The first note that stays in the field shows that the room has run out. The round after it
  // types ten more with the storage already full.
  while ((await kept()).length === 0) await typeQuickly();
  await typeQuickly();
  await explained;

  // With room again, the rest goes out, and what was sent without being saved as sent is not sent again.
  await leaveRoom(page, 1_000_000_000);
  // Enter is pressed again until the server has as many notes as were typed. One too many fails as
  // well.
  await expect(async () => {
    await input.press('Enter');
    expect(notes(textsOn(server))).toHaveLength(typed.length);
  }).toPass();
  // After a reload the page shows only what it had stored. A message not saved as sent would come
  // up with a spinner or 'Resend', or reach the server a second time.
  await page.reload();
  await openChat(page);
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Resend' })).toHaveCount(0);
  expect(notes(textsOn(server)).sort()).toEqual([...typed].sort());
});

/** Noise can't be compressed. A browser gives files their room in steps of megabytes. */
async function largePicture(name: string) {
  const [width, height] = [2400, 1600];
  // Three random bytes for each of 2400 × 1600 pixels, 11,520,000 in all before JPEG encoding.
  const noise = sharp(randomBytes(width * height * 3), { raw: { width, height, channels: 3 } });
  return { name, mimeType: 'image/jpeg', buffer: await noise.jpeg({ quality: 95 }).toBuffer() };
}

const chosenPhotos = (page: Page) =>
  page.evaluate(async () => {
    let folder = await navigator.storage.getDirectory();
    // Goes down one folder at a time in the origin's private file system. A folder that doesn't
    // exist makes the call fail, as none is created here.
    for (const name of ['app-files', 'files', 'Gallery', 'Pictures']) folder = await folder.getDirectoryHandle(name);
    return Array.fromAsync(folder.keys());
  });

test('with the storage full, photos that were sent make room for texts and new photos', async ({
  server,
  startBrowser,
}) => {
  const { page } = await startBrowser();
  // Chromium often gives this error in place of the true one.
  await page.evaluate(() => {
    const { prototype } = FileSystemWritableFileStream;
    const { write } = prototype;
    // Has to be a `function`, since `write` needs the stream as its `this`. Writes that succeed
    // pass through, and any failure is replaced. The patch lasts only as long as this document, so
    // a reload would undo it.
    prototype.write = function (data) {
      return write.call(this, data).catch(() => Promise.reject(new DOMException('', 'NotReadableError')));
    };
  });
  const input = await openChat(page);
  const send = async (...names: string[]) => {
    await button(page, 'Gallery').click();
    const sent = page.waitForResponse('**/message/send');
    await pickPictures(page, await Promise.all(names.map(largePicture)), 'Send');
    await sent;
  };
  await send('recalled.jpg');
  const [recalled] = server.backend.db.all<{ group_id: string; message_id: number }>(
    'SELECT group_id, message_id FROM messages ORDER BY rowid DESC LIMIT 1',
  );
  const otherDevice = await new Device(server).signInAs('emma');
  await otherDevice.call('chat/message/recall', { ...recalled });
  await expect(page.getByText('Message has been recalled.').last()).toBeVisible();
  await send('first.jpg', 'second.jpg', 'third.jpg');
  await page.getByRole('tab', { name: 'Blog' }).last().click();
  await button(page, 'Create post').click();
  await fill(page, { Title: 'Photos', 'Content 1': 'One' });
  await button(page, 'Add photo').click();
  await pickPictures(page, [await largePicture('posted.jpg')]);
  await Promise.all([page.waitForResponse('**/event/create'), button(page, 'Save').click()]);
  await button(page, 'Photos').click();
  // Leaves out buttons inside an `inert` element, which can't be clicked.
  await page.locator('[aria-label="Options"]:not([inert] *)').first().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Edit' }).click();
  await button(page, 'Add photo').click();
  await pickPictures(page, [await largePicture('added.jpg')]);
  await Promise.all([page.waitForResponse('**/event/update'), button(page, 'Save').click()]);
  await button(page, 'Back').click();
  await page.getByRole('tab', { name: 'Message' }).last().click();
  await leaveRoom(page, 1_000_000);
  // What is too large to be sent needs no room.
  const film = test.info().outputPath('film.mp4');
  writeFileSync(film, '');
  // Stretches the empty file to 110 MB without writing that much data.
  truncateSync(film, 110_000_000);
  await button(page, 'Gallery').click();
  const [dialog] = await Promise.all([page.waitForEvent('filechooser'), button(page, 'Choose files').click()]);
  await dialog.setFiles(film);
  await expect(page.getByText("There isn't enough space on this device.")).toBeVisible({ timeout: 60_000 });
  await button(page, 'Back').click();
  // One recalled, three sent together, one posted and one added to the post make six. The film has
  // neither pushed one out nor been left behind itself.
  expect(await chosenPhotos(page)).toHaveLength(6);

  // Each round sends about 4,000 characters, until a text no longer fits and photos have to go.
  // Every text must reach the server, including the one that needed the room.
  for (let count = 1; (await chosenPhotos(page)).length === 6; count += 1) {
    await input.fill(`Note ${count}\n${'and so on '.repeat(400)}`);
    await input.press('Enter');
    await expect.poll(() => textsOn(server)).toContain(`Note ${count}`);
  }
  await send('new.jpg');
  await expect(page.getByRole('button', { name: 'Resend' })).toHaveCount(0);
  // Nobody else has the recalled one any more.
  expect((await chosenPhotos(page)).sort()).toEqual(['new.jpg', 'recalled.jpg']);
});
