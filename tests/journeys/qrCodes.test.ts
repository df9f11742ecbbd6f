// Scanning, showing and saving QR codes. A scanned link reaches the running app as any other link does.
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { personalGroupId } from '@server/features/people';
import { personByKey } from '@server/seed/people';
import { ask } from '@server/tests/device';
import { findChromium } from '../../scripts/chromium.mjs';
import { button, expect, pressUntil, test } from './app';
import { answer, openOptions } from './groupPages';
import { drawCode, pickPictures, pictureOf, testPicture } from './pictures';
import { bubble } from './room';
import { test as workshop } from './workshop';

const [emma, daniel] = [personByKey('emma'), personByKey('daniel')];
/**
 * The same link is drawn into the camera's film below, and its host differs from the test
 * server's.
 */
const chatLink = `https://links.example/chat/${personalGroupId(emma.id, daniel.id)}?`;

const scanButton = (page: Page) => button(page, 'Scan QR');
const galleryButton = (page: Page) => button(page, 'Choose from gallery');

/**
 * Only the end of the name is fixed, so the tab is found whatever stands before the word.
 */
const openFriends = (page: Page) => page.getByRole('tab', { name: /Friends$/ }).click();

/** Without a camera, the scanner says so and still reads pictures. */
async function openScannerWithoutCamera(page: Page) {
  await pressUntil(scanButton(page), page.getByText(/^Cannot access the camera/));
  // Closes only the message; the scanner stays open beneath it for the caller.
  await button(page, 'OK').click();
}

/**
 * The browser takes its camera from launch arguments, so the film must be written before the
 * launch. That is why this replaces a fixture that lives as long as the worker, and why the folder
 * is removed only after `use` returns.
 */
const withCamera = test.extend({
  launchOptions: [
    async ({ launchOptions }, use) => {
      const folder = mkdtempSync(join(tmpdir(), 'vemochat-camera-'));
      const film = join(folder, 'code.mjpeg');
      writeFileSync(film, await drawCode(chatLink));
      const camera = ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${film}`];
      // One without windows has no camera either.
      const executablePath = findChromium();
      // Keeps the arguments that were already set and adds the camera's to them.
      await use({ ...launchOptions, executablePath, args: [...(launchOptions.args ?? []), ...camera] });
      rmSync(folder, { recursive: true });
    },
    { scope: 'worker' },
  ],
});

withCamera('the camera reads a link, which opens its chat, and is switched off', async ({ openAppAs, server }) => {
  // This text tells the right chat from any other once the link has opened it.
  await ask(server, 'message', { from: daniel.id, to: emma.id, text: 'Scanned at last' });
  const page = await openAppAs('emma', { permissions: ['camera'] });
  const hosts = new Set<string>();
  page.on('request', request => hosts.add(new URL(request.url()).origin));
  // Keeps the stream in `window.camera`, so that the test can ask about it after the scanner has
  // gone. It must be in place before the scanner opens, and `bind` is needed because the browser's
  // function fails when called without its object.
  await page.evaluate(() => {
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
    navigator.mediaDevices.getUserMedia = async wishes => Object.assign(window, { camera: await open(wishes) }).camera;
  });

  await openFriends(page);
  await scanButton(page).click();
  await expect(bubble(page, 'Scanned at last')).toBeVisible();
  // A stream is inactive once all its tracks have ended, so this fails if the camera was left
  // running.
  expect(await page.evaluate(() => Reflect.get(window, 'camera').active)).toBe(false);
  // The link's own host is not among them: the app opened the chat itself and didn't load the
  // address.
  expect([...hosts]).toEqual([server.url]);
  await button(page, 'Back').click();
  await expect(scanButton(page)).toBeVisible();
});

test('on a laptop the person’s own code stays above the scanner’s button', async ({ openAppAs }) => {
  const page = await openAppAs('emma', { viewport: { width: 1280, height: 600 }, hasTouch: false });
  await openFriends(page);
  await openScannerWithoutCamera(page);
  const label = await page.getByText('My QR Code', { exact: true }).boundingBox();
  // Positions grow downwards. A label at 400 that is 20 high ends at 420, so the button may start
  // at 420 or lower.
  expect(label!.y + label!.height).toBeLessThanOrEqual((await galleryButton(page).boundingBox())!.y);
});

test('a shop’s code opens its page, a foreign one nothing, and a picture without a code keeps the scanner open', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  await openFriends(page);
  // Opens the scanner anew for each picture, so it has to be called from the list of friends.
  const scan = async (name: string, text: string) => {
    await openScannerWithoutCamera(page);
    await galleryButton(page).click();
    await pickPictures(page, [await pictureOf(name, text)]);
  };
  const shopLink = `${server.url}/BUSINESS/shop-onda?`;
  // The wait for the new page starts before the scan, so the page can't open unnoticed.
  const [shop] = await Promise.all([page.waitForEvent('popup'), scan('shop.jpg', shopLink)]);
  await expect(shop.getByText('카페 온다')).toBeVisible();
  await shop.close();

  // As browsers do when the last press was a while ago.
  await page.evaluate(() => void (window.open = () => null));
  await scan('again.jpg', shopLink);
  await expect(page.getByText('카페 온다')).toBeVisible();
  // This time the shop replaced the app in the same page, so the browser's own back leads to the
  // friends again.
  await page.goBack();

  // Has the same path as the shop's link, so only the host can be the reason for refusing it.
  await scan('foreign.jpg', 'https://shops.example/BUSINESS/shop-onda?');
  await expect(page.getByText(/^Cannot connect to the link/)).toBeVisible();
  await button(page, 'OK').click();

  await scan('script.jpg', 'javascript:document.title="ran"');
  await expect(page.getByText(/^Cannot connect to the link/)).toBeVisible();
  await button(page, 'OK').click();
  await expect(scanButton(page)).toBeVisible();
  // Had the script run, the title would be "ran".
  await expect(page).toHaveTitle(/VemoChat$/);
  // The shop's page was closed above, so a second page here could only come from a refused link.
  expect(page.context().pages()).toHaveLength(1);

  await openScannerWithoutCamera(page);
  await galleryButton(page).click();
  await pickPictures(page, [await testPicture('lawn.jpg')]);

  // The sweeping line keeps the processor awake.
  const countLines = () =>
    page.evaluate(() => {
      // The computed style gives this form however the colour was written in the styles.
      const isRed = (element: Element) => getComputedStyle(element).backgroundColor === 'rgb(255, 0, 0)';
      return [...document.querySelectorAll('div')].filter(isRed).length;
    });
  // The line is still there after a picture without a code, which shows that the scanner stayed
  // open.
  await expect.poll(countLines).toBe(1);
  await pressUntil(galleryButton(page), button(page, 'Choose files'));
  await expect.poll(countLines).toBe(0);
});

test('a group’s code is saved without overwriting, and the saved picture opens the group', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openOptions(page, 'Saturday Market');
  // As on a slow device: the time that a picture in the view may take is over before the view is drawn.
  await page.evaluate(() => {
    const { setTimeout } = window;
    // Only a delay of exactly 500 becomes 0; every other timer keeps its time.
    const hurry = (run: () => void, time?: number) => setTimeout(run, time === 500 ? 0 : time);
    Object.assign(window, { setTimeout: hurry });
  });
  // Returns the download in the form that `pickPictures` takes, so a saved picture can be scanned
  // as it is.
  async function save() {
    await pressUntil(button(page, 'Share'), button(page, 'Save QR'));
    await expect(page.getByText(/Others have to be added by a member/)).toBeVisible();
    const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'Save QR').click()]);
    // Waits for the panel to close, so that the next save can't press the button of this one.
    await expect(button(page, 'Save QR')).toBeHidden();
    return { name: download.suggestedFilename(), mimeType: 'image/png', buffer: readFileSync(await download.path()) };
  }
  // The items are awaited in turn, so the first file exists before the second is named.
  const [first, second] = [await save(), await save()];
  expect([first.name, second.name]).toEqual(['screenshot.png', 'screenshot (1).png']);

  // A second page that hasn't visited the group, so its heading can only come from the scanned
  // picture.
  const other = await openAppAs('emma');
  await openFriends(other);
  await openScannerWithoutCamera(other);
  await galleryButton(other).click();
  await pickPictures(other, [first]);
  await expect(other.getByRole('heading', { name: /Saturday Market/ })).toBeVisible();
});

workshop('a manager can change a business’s code, unless it is locked', async ({ open }) => {
  const page = await open('Codes');
  await button(page, 'A manager’s code').click();
  await expect(page.getByRole('img', { name: 'QR' })).toBeVisible();
  await expect(button(page, 'Edit')).toBeEnabled();
  // The first dialog must be gone, or its picture would be counted in the check of the locked
  // code.
  await answer(page, 'Close');

  await pressUntil(button(page, 'A locked code'), button(page, 'Edit'));
  await expect(button(page, 'Edit')).toBeDisabled();
  // A locked code keeps its button, though disabled, but shows no picture at all.
  await expect(page.getByRole('img', { name: 'QR' })).toHaveCount(0);
});
