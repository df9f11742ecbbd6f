/*
 * Journeys of photos, videos and files: picking and cropping, viewing and saving, failures, and
 * notes that carry attachments. Gestures are sent as real touches by touch, pinch and drag, and
 * restingBox waits for the animations they start, so that boxes can be compared. The files are
 * made by helpers or in memory, which lets the tests compare what was stored or saved with what
 * went in. Two people take part where a picture is sent, and one workshop test covers variants
 * without the app.
 */
import { readFileSync } from 'node:fs';
import type { Locator, Page, Route } from '@playwright/test';
import sharp from 'sharp';
import { plantLibrary } from '../helpers/plantLibrary';
import { button, expect, field, fill, goOffline, mainTab, pressUntil, test } from './app';
import { cellOf, chooseFiles, confirmCrop, loseFiles, offerFiles, pickPictures } from './pictures';
import { testLogo, testPicture, testPictures, testVideo } from './pictures';
import { bubble, chooseOption, messageField, messageList, openChat } from './room';
import { test as workshop } from './workshop';

/**
 * Looks only within alerts, so the same words elsewhere on the screen don't count.
 */
const toast = (page: Page, text: string | RegExp) => page.getByRole('alert').getByText(text);

type Point = [x: number, y: number];

/** Moves one or two fingers at the same time, each from its first point to its second. */
async function touch(page: Page, ...fingers: [from: Point, to: Point][]) {
  // Enough moves in between for the app to follow the fingers as in a real gesture.
  const STEPS = 12;
  const session = await page.context().newCDPSession(page);
  // Gives the fingers' places after a share of the way. From 150, 380 to 260, 450 the half is 205,
  // 415. The index serves as id, so the browser can follow each finger.
  const at = (share: number) =>
    fingers.map(([[x, y], [toX, toY]], id) => ({ id, x: x + (toX - x) * share, y: y + (toY - y) * share }));
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  for (let step = 1; step <= STEPS; step += 1) {
    await session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step / STEPS) });
  }
  // An empty list lifts all fingers at once.
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await session.detach();
}

/** Two fingers around the middle of the screen, from one distance to another. */
function pinch(page: Page, from: number, to: number) {
  // 195, 422 is the middle of a 390 by 844 screen. A distance of 100 puts the fingers at x 145 and
  // 245, and 300 puts them at 45 and 345.
  const finger = (side: number): [Point, Point] => [
    [195 + (side * from) / 2, 422],
    [195 + (side * to) / 2, 422],
  ];
  return touch(page, finger(-1), finger(1));
}

const drag = (page: Page, from: Point, to: Point) => touch(page, [from, to]);

/** The element's box once it has come to rest. */
async function restingBox(element: Locator) {
  return element.evaluate(async node => {
    const read = () => JSON.stringify(node.getBoundingClientRect());
    // The box has to stay the same for ten frames in a row, and one change starts the count again.
    // The first round never matches, since it compares with an empty text.
    for (let [last, same] = ['', 0]; same < 10; last = read()) {
      await new Promise(requestAnimationFrame);
      same = read() === last ? same + 1 : 0;
    }
    // Turned into a plain object, because a DOMRect doesn't keep its values on the way from the
    // page to the test.
    return node.getBoundingClientRect().toJSON() as DOMRect;
  });
}

async function openAvatarPicker(page: Page) {
  await page.getByRole('tab', { name: 'My Vemo' }).click();
  await button(page, 'Settings').click();
  await button(page, 'My Profile').click();
  await button(page, 'Photo').click();
}

/** The middle of a square picture, clear of the frame's border and of a round frame's corners. */
async function middleOf(picture: Buffer) {
  // Both pictures are brought to 100 by 100 first, so a screenshot and a stored photo of different
  // sizes can be compared point by point.
  const small = await sharp(picture).resize(100, 100, { fit: 'fill' }).removeAlpha().png().toBuffer();
  // Leaves out 18 on every side, and the 64 by 64 that remain become three bytes per pixel, 12,288
  // in all.
  return sharp(small).extract({ left: 18, top: 18, width: 64, height: 64 }).raw().toBuffer();
}

// The second number is the EXIF orientation: 1 shows the picture as it is stored, 6 turns it by a
// quarter.
for (const [kind, orientation] of [
  ['an upright photo', 1],
  ['a photo that is stored on its side', 6],
] as const) {
  test(`${kind} becomes the profile picture with exactly the pixels that the frame showed`, async ({
    openAppAs,
    server,
  }) => {
    const page = await openAppAs('emma');
    await openAvatarPicker(page);
    // Stored as 2000 by 1500 in both cases; with orientation 6 it is shown as 1500 by 2000, hence
    // the 3 / 4 below.
    await pickPictures(page, [await testPicture('me.jpg', { width: 2000, height: 1500, orientation })]);
    const frame = page.getByTestId('crop-frame');
    const picture = frame.locator('img');
    const opened = await restingBox(picture);
    expect(opened.width / opened.height).toBeCloseTo(orientation === 6 ? 3 / 4 : 4 / 3);

    // The fingers end three times as far apart; half of that growth is enough for the check.
    await pinch(page, 100, 300);
    expect((await restingBox(picture)).width).toBeGreaterThan(1.5 * opened.width);
    // The fingers close by far more than they opened, so the width can return to its first value
    // only if zooming out has a limit.
    await pinch(page, 340, 40);
    expect((await restingBox(picture)).width, 'it zooms out to where it began').toBeCloseTo(opened.width, 0);
    // The crop is made neither at the first zoom nor in the middle, so an error in scale or offset
    // would show in the pixels.
    await pinch(page, 100, 260);
    await drag(page, [150, 380], [260, 450]);
    // Zooming by about 2.6 moves the left edge farther to the left than the drag of 110 brings it
    // back.
    expect((await restingBox(picture)).x).toBeLessThan(opened.x);
    // Taken before confirming, as the frame is gone afterwards.
    const shown = await middleOf(await frame.screenshot());

    const [upload] = await Promise.all([page.waitForResponse(/\/upload/), confirmCrop(page)]);
    // The stored name is found by its form: 36 letters, digits, underscores or hyphens and the
    // ending.
    const name = /[\w-]{36}\.jpg/.exec(await upload.text())![0];
    const stored = Buffer.from(await (await fetch(`${server.url}/photo/${name}`)).arrayBuffer());
    // The cropped picture has a fixed size, whatever the size of the photo or of the frame.
    expect(await sharp(stored).metadata()).toMatchObject({ format: 'jpeg', width: 1000, height: 1000 });
    // Each colour value is compared with its counterpart at the same index, and the largest
    // difference decides.
    const differences = [...(await middleOf(stored))].map((value, i) => Math.abs(value - shown[i]!));
    // One step of colour is 8 of the photo's pixels; the rest is compression.
    expect(Math.max(...differences)).toBeLessThanOrEqual(4);
    // The same name in the profile shows that the upload was also put to use.
    await expect(button(page, 'Photo').locator(`img[src*="${name}"]`)).toBeAttached();
  });
}

test('a black logo without a ground stands on white, in the viewer and as the profile picture', async ({
  openAppAs,
  server,
}) => {
  /** The colours near the left edge and in the middle of a square picture. */
  const coloursOf = async (picture: Buffer) => {
    // One byte is left per pixel, 64 in all, row by row. Nearest takes real pixels and doesn't
    // blend the black of the logo with its ground.
    const pixels = await sharp(picture).resize(8, 8, { kernel: 'nearest' }).removeAlpha().greyscale().raw().toBuffer();
    // Index 33 is row 4, column 1, near the left edge, and index 36 is row 4, column 4, in the
    // middle.
    return [pixels[8 * 4 + 1]! > 250 ? 'white' : 'dark', pixels[8 * 4 + 4]! < 5 ? 'black' : 'light'];
  };
  const page = await openAppAs('emma');
  await openAvatarPicker(page);
  await chooseFiles(page, [await testLogo()]);
  await button(page, 'Preview: logo.png').click();
  const viewed = page.getByRole('group', { name: /^1 \/ / }).locator('img');
  const { x, y, width, height } = await restingBox(viewed);
  // Cuts a square out of the middle of the box. If that is 390 by 844, the cut begins 227 below
  // its top.
  const clip = { x, y: y + (height - width) / 2, width, height: width };
  // Polled, as the picture may still be fading in or loading.
  await expect.poll(async () => coloursOf(await page.screenshot({ clip }))).toEqual(['white', 'black']);
  await page.goBack();

  await button(page, 'Select').click();
  const [upload] = await Promise.all([page.waitForResponse(/\/upload/), confirmCrop(page)]);
  // Any ending is accepted here, since this test is about the colours and not the format.
  const name = /[\w-]{36}\.\w+/.exec(await upload.text())![0];
  const stored = await (await fetch(`${server.url}/photo/${name}`)).arrayBuffer();
  expect(await coloursOf(Buffer.from(stored))).toEqual(['white', 'black']);
});

test('ten photos and a video are sent, and the other person swipes, zooms, plays and saves', async ({ openAppAs }) => {
  const [emma, daniel, photos] = await Promise.all([openAppAs('emma'), openAppAs('daniel'), testPictures(10)]);
  await openChat(emma, 'Daniel Okafor');
  await button(emma, 'Gallery').click();
  await chooseFiles(emma, [...photos, testVideo()]);
  // The badge is the place in the order of choosing: ten photos first, then the video.
  await expect(cellOf(emma, 'goal.mp4')).toHaveText('11');
  await expect(cellOf(emma, 'goal.mp4').locator('img')).toBeAttached();

  // The tenth is taken out in the full-screen browser, and comes back as the last.
  await button(emma, 'Preview: photo-10.jpg').click();
  const badge = emma.getByRole('checkbox', { name: 'Select' });
  await expect(badge).toHaveText('10');
  await badge.click();
  await expect(badge).not.toBeChecked();
  await badge.click();
  // The video moved up to 10 when the photo was taken out. What is sent is therefore photos 1 to
  // 9, the video, and photo 10 at the end.
  await expect(badge).toHaveText('11');
  await Promise.all([emma.waitForResponse('**/message/send'), button(emma, 'Select').click()]);

  await openChat(daniel, 'Emma Clarke');
  const first = messageList(daniel).getByTestId('message').last().getByRole('button', { name: 'Photo' }).first();
  // Takes an index from 0, while the label counts from 1: index 9 reads 10/11.
  const expectPage = (index: number) => expect(daniel.getByText(`${index + 1}/11`, { exact: true })).toBeVisible();
  // Leaves out pages that are hidden from assistive technology, so this is the picture in front
  // and not one of its neighbours.
  const picture = daniel.getByRole('group').last().locator('> :not([aria-hidden=true]) img');
  // The viewer opens a moment after the tap. A swipe that begins within it must not open the chat's options.
  const list = (await messageList(daniel).elementHandle())!;
  const touchList = (type: string, x: number) => {
    const fingers = [{ identifier: 0, clientX: x, pageX: x }];
    // As in a real touchend, the lifted finger is missing from touches and is listed in
    // changedTouches alone.
    return list.dispatchEvent(type, { touches: type === 'touchend' ? [] : fingers, changedTouches: fingers });
  };
  // The finger goes down on the list before the tap, and moves and lifts after the viewer has
  // opened.
  await touchList('touchstart', 340);
  await first.dispatchEvent('click');
  await expectPage(0);
  await touchList('touchmove', 40);
  await touchList('touchend', 40);
  await restingBox(picture);
  await drag(daniel, [340, 400], [40, 400]);
  await expectPage(1);
  // The whole width of the screen and x 0 mean that the page has settled and isn't zoomed.
  expect(await restingBox(picture)).toMatchObject({ x: 0, width: 390 });

  await pinch(daniel, 100, 300);
  const zoomed = await restingBox(picture);
  // Three times 390 would be 1170; anything above 600 proves the zoom without tying the test to a
  // limit.
  expect(zoomed.width).toBeGreaterThan(600);
  // The same direction as the swipe that turned the page before, but now it has to move the
  // picture within its page.
  await drag(daniel, [200, 400], [140, 400]);
  expect((await restingBox(picture)).x, 'a zoomed picture is panned first').toBeLessThan(zoomed.x);
  await expectPage(1);
  // Closing the fingers far enough has to bring the picture back to its resting place, not only to
  // its size.
  await pinch(daniel, 340, 30);
  expect(await restingBox(picture)).toMatchObject({ x: 0, width: 390 });
  await daniel.mouse.move(100, 420);
  await daniel.mouse.wheel(0, -400);
  await expect.poll(async () => (await picture.boundingBox())!.width, 'the wheel zooms').toBeGreaterThan(500);

  const [download] = await Promise.all([daniel.waitForEvent('download'), button(daniel, 'Download').click()]);
  // The viewer is on its second page, so the file must equal the second photo byte for byte, not a
  // version made for display.
  expect(readFileSync(await download.path()).equals(photos[1]!.buffer)).toBe(true);

  // No video element exists while a photo is in front; it comes with its own page.
  await expect(daniel.locator('video')).toHaveCount(0);
  // Eight steps lead from index 1 to index 9, which is the video's place after the reordering
  // above.
  for (let i = 0; i < 8; i += 1) await daniel.getByRole('group').last().press('ArrowRight');
  await expectPage(9);
  const video = daniel.locator('video');
  const time = () => video.evaluate((node: HTMLVideoElement) => node.currentTime);
  // Nobody presses play: the video has to start by itself and run to its end.
  await expect.poll(() => video.evaluate((node: HTMLVideoElement) => node.ended)).toBe(true);
  const { y, height } = await restingBox(video);
  // 22 above the lower edge of the video lies the timeline; the drag goes from its right part to
  // the left.
  await daniel.mouse.move(330, y + height - 22);
  await daniel.mouse.down();
  await daniel.mouse.move(40, y + height - 22, { steps: 8 });
  await expect.poll(time, 'a drag on the timeline seeks').toBeLessThan(1);
  await daniel.mouse.up();
  // The long sideways drag has moved the time and must not have turned the page.
  await expectPage(9);
  await button(daniel, 'Photo 11').click();
  await expectPage(10);
  // Leaving the page removes the video altogether, so it can't go on playing unseen.
  await expect(video).toHaveCount(0);

  await button(daniel, 'View in chat').click();
  await button(daniel, 'Gallery').click();
  await expect(cellOf(daniel, download.suggestedFilename()), 'what was saved can be picked').toBeVisible();
});

test('a video from an iPhone is one among the chosen files, and no profile picture', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  await button(page, 'Gallery').click();
  // The browser itself knows no type for this ending; the file dialog asks the system, which may know it.
  await chooseFiles(page, [{ ...testVideo('IMG_0043.MOV'), mimeType: 'video/quicktime' }, await testPicture()]);
  // The length stands beside the checkbox, in the element around it, which is why the parent is
  // searched.
  await expect(cellOf(page, 'IMG_0043.MOV').locator('..')).toContainText('00:03');
  await button(page, 'Back').click();
  await button(page, 'Back').click();
  await openAvatarPicker(page);
  // The photo comes first: it proves that the library has loaded, so the missing video was left
  // out and isn't just late.
  await expect(cellOf(page, 'photo.jpg')).toBeVisible();
  await expect(cellOf(page, 'IMG_0043.MOV')).toHaveCount(0);
});

test('a large library is scrolled to its end, and the grid stays there while it is read again', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  // Playwright sends the function's source to the page and runs it there with this argument.
  await page.evaluate(plantLibrary, { count: 400 });
  await button(page, 'Gallery').click();
  // Puts the pointer over the grid, so that the wheel scrolls it.
  await cellOf(page, 'IMG_1.jpg').hover();
  const oldest = cellOf(page, 'IMG_400.jpg');
  await expect(async () => {
    // Repeated, because the grid may grow as it is scrolled, and one turn of the wheel may not
    // reach the end.
    await page.mouse.wheel(0, 20_000);
    await expect(oldest).toBeInViewport({ timeout: 500 });
  }).toPass();

  await button(page, 'Preview: IMG_400.jpg').click();
  await expect(page.getByRole('group', { name: '400 / 400' })).toBeVisible();
  // Selecting in the full-screen browser has to show in the grid after going back.
  await page.getByRole('checkbox', { name: 'Select' }).click();
  await button(page, 'Back').click();
  await expect(oldest).toBeChecked();
  // Waits for the grid to settle: a jump back to the top after a new reading would otherwise come
  // after the check.
  await restingBox(oldest);
  await expect(oldest).toBeInViewport();
});

test('bad files and a full disk are explained, and the selection stays', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  // The names and types below claim a photo and a video, but the content is plain text, so the
  // failure shows only on reading.
  const rubbish = Buffer.from('This is no picture at all.');
  await openChat(page, 'Daniel Okafor');
  await button(page, 'Gallery').click();
  await chooseFiles(page, [await testPicture('good.jpg')]);
  const letter = { name: 'letter.jpg', mimeType: 'image/jpeg', buffer: rubbish };
  const film = { name: 'broken.mp4', mimeType: 'video/mp4', buffer: rubbish };
  for (const [files, message] of [
    [[letter], "“letter.jpg” can't be read as a photo or video."],
    [[film], "“broken.mp4” can't be read as a photo or video."],
    [[letter, film], "These files can't be read as photos or videos: letter.jpg, broken.mp4."],
  ] as const) {
    await offerFiles(page, files);
    await expect(toast(page, message)).toBeVisible();
  }

  const session = await page.context().newCDPSession(page);
  const { origin } = new URL(page.url());
  // With a quota of one byte, storing the next picture has to fail for lack of space.
  await session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1 });
  await offerFiles(page, [await testPicture('more.jpg', { width: 3000, height: 2000 })]);
  await expect(toast(page, "There isn't enough space on this device.")).toBeVisible();
  // Without a size, the override is lifted and the normal quota holds again.
  await session.send('Storage.overrideQuotaForOrigin', { origin });
  // A list with one entry asks for exactly one checkbox: the good photo is still there as number
  // 1, and none of the refused files was added.
  await expect(page.getByRole('checkbox', { name: /\.(jpg|mp4)$/ })).toHaveText(['1']);
  await button(page, 'Back').click();
  await button(page, 'Back').click();

  await openAvatarPicker(page);
  // A hundred million pixels in one colour: a small file, but too large once it is decoded for
  // cropping.
  const huge = sharp({ create: { width: 10_000, height: 10_000, channels: 3, background: 'teal' } });
  await chooseFiles(page, [{ name: 'huge.jpg', mimeType: 'image/jpeg', buffer: await huge.jpeg().toBuffer() }]);
  await pressUntil(button(page, 'Select'), toast(page, 'This photo is too large to crop.'));
  // A refused crop leaves the choice as it was.
  await expect(cellOf(page, 'huge.jpg')).toBeChecked();

  // Several pictures go through the preview, where the same one is refused by the crop screen.
  await cellOf(page, 'good.jpg').click();
  // The large photo was chosen first, so it is the one in front in the preview.
  await pressUntil(button(page, 'Select'), page.getByText('1/2', { exact: true }));
  await button(page, 'Edit').click();
  await button(page, 'Done').click();
  // Either message will do, as the press may come before or after the picture has been read.
  await expect(toast(page, /too large to crop|hasn't loaded/)).toBeVisible();
  await expect(page.getByTestId('crop-frame')).toBeVisible();
});

test('a photo that is gone before it was sent has to be chosen again, says "Resend"', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  // The line is cut before the photo is sent, so the message fails and offers to be sent again.
  const goOnline = await goOffline(page);
  await button(page, 'Gallery').click();
  await pickPictures(page, [await testPicture('plane.jpg')], 'Send');
  await expect(button(page, 'Resend')).toBeVisible();
  // The chat still knows the message, but the photo behind it is gone. Once the line is back,
  // another attempt has to explain this.
  await loseFiles(page);
  await goOnline();
  await pressUntil(button(page, 'Resend'), toast(page, /remove them and choose them again/));
});

test('a video that the browser cannot play says so, also in the column of a wide window', async ({ openAppAs }) => {
  // Without touch and 1280 wide, the chat and the viewer are tried as on a desktop.
  const page = await openAppAs('emma', { viewport: { width: 1280, height: 800 }, hasTouch: false });
  await openChat(page, 'Daniel Okafor');
  await button(page, 'Gallery').click();
  await Promise.all([page.waitForResponse('**/message/send'), pickPictures(page, [testVideo()], 'Send')]);
  // The type still says video, but the body is text, so loading succeeds and decoding fails.
  await page.route('**/video/*', route => route.fulfill({ contentType: 'video/mp4', body: 'Not a video' }));
  // A progress bar belongs to a running upload; the video is opened after that has ended.
  await expect(messageList(page).getByRole('progressbar')).toHaveCount(0);
  await pressUntil(messageList(page).getByRole('button', { name: 'Video' }).last(), button(page, 'View in chat'));
  await expect(page.getByText("This video can't be played.")).toBeVisible();
  await expect(button(page, 'Download')).toBeVisible();
  await expect(page.getByRole('group', { name: '1 / 1' }), 'the arrow keys work at once').toBeFocused();
  // Follows from the focus just checked: no click into the viewer is needed before a key works.
  await page.keyboard.press('Escape');
  await expect(messageField(page)).toBeVisible();
  await expect(button(page, 'View in chat')).toHaveCount(0);
});

test('a note is written, edited in spite of a lost connection, bookmarked and deleted', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await mainTab(page, 'Chat').click();
  await page.getByRole('tab', { name: /Chat myself/ }).click();
  await page
    .getByRole('button', { name: /Shopping/ })
    .first()
    .click();
  await button(page, 'Write a note').click();
  // Nothing has been entered yet, so saving is refused and the form stays open.
  await button(page, 'Save').click();
  await expect(toast(page, 'Please enter a title or content, or add a file.')).toBeVisible();

  // The spaces at both ends are deliberate: the editor must later show the content without them.
  await fill(page, { Title: 'Marmalade', Content: ' Oranges, sugar and patience: https://example.com/jam ' });
  await button(page, 'Add photo or video').click();
  await pickPictures(page, [await testPicture('jar.jpg'), testVideo()]);
  const attach = page.getByRole('button', { name: /: Attached file$/ });
  // The listener has to wait before the press that opens the dialog, or the event would be missed.
  const [dialog] = await Promise.all([page.waitForEvent('filechooser'), attach.click()]);
  await dialog.setFiles({ name: 'recipe.txt', mimeType: 'text/plain', buffer: Buffer.from('Boil for an hour.') });
  // Files are counted apart from photos and videos: one of five here, while the pictures have a
  // limit of ten.
  await expect(page.getByText('1/5', { exact: true })).toBeVisible();
  await Promise.all([page.waitForResponse('**/message/send'), button(page, 'Save').click()]);
  await expect(messageField(page)).toBeVisible();

  // The photo and the video make two pages; the text file isn't among them.
  await pressUntil(bubble(page, 'Marmalade').getByText('Marmalade'), page.getByText('1/2', { exact: true }));
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'Download: recipe.txt').click()]);
  expect(readFileSync(await download.path(), 'utf8')).toBe('Boil for an hour.');

  await button(page, 'Edit').click();
  await expect(field(page, 'Content')).toHaveValue('Oranges, sugar and patience: https://example.com/jam');
  await fill(page, { Title: 'Bitter marmalade' });
  await button(page, 'Add photo or video').click();
  await pickPictures(page, [await testPicture('label.jpg')]);
  // The two pictures of the saved note count as well, so one more makes three.
  await expect(page.getByText('3/10', { exact: true })).toBeVisible();
  const goOnline = await goOffline(page);
  await button(page, 'Save').click();
  await expect(toast(page, "The note wasn't saved.")).toBeVisible();
  // A failed save must not lose what was typed.
  await expect(field(page, 'Title')).toHaveValue('Bitter marmalade');
  await goOnline();
  // The same form is saved again without entering anything anew, and the note then has three
  // pages.
  await pressUntil(button(page, 'Save'), page.getByText('1/3', { exact: true }));
  await expect(page.getByText('Bitter marmalade').last()).toBeVisible();
  // The file that wasn't touched during the edit must have survived it.
  await expect(button(page, 'Download: recipe.txt')).toBeVisible();

  await button(page, 'Back').click();
  await Promise.all([
    page.waitForResponse('**/bookmark/create'),
    chooseOption(bubble(page, 'Bitter marmalade'), 'Bookmark'),
  ]);

  await pressUntil(
    bubble(page, 'Bitter marmalade').getByText('Bitter marmalade'),
    page.getByText('1/3', { exact: true }),
  );
  await button(page, 'Edit').click();
  // Screens underneath stay in the document but are inert; leaving them out finds the Delete of
  // the screen in front.
  await page.getByRole('button', { name: 'Delete', exact: true }).and(page.locator(':not([inert] *)')).first().click();
  await button(page, 'Confirm').click();
  await expect(messageField(page)).toBeVisible();
  await expect(bubble(page, 'Bitter marmalade')).toHaveCount(0);

  // A deletion that ends after its screen was left closes nothing else.
  await button(page, 'Write a note').click();
  await fill(page, { Title: 'Chutney' });
  await Promise.all([page.waitForResponse('**/message/send'), button(page, 'Save').click()]);
  await pressUntil(bubble(page, 'Chutney').getByText('Chutney'), button(page, 'More actions'));
  // The promise resolves with the route itself and nothing answers it, so the deletion hangs until
  // the test lets it go on.
  const recall = new Promise<Route>(resolve => void page.route('**/message/recall', resolve));
  await button(page, 'More actions').click();
  await button(page, 'Delete').click();
  await button(page, 'Confirm').click();
  const held = await recall;
  // Leaves the note while its deletion is still pending.
  await button(page, 'Back').click();
  await expect(bubble(page, 'Chutney')).toBeVisible();
  await held.continue();
  // The late answer removes the note from the chat.
  await expect(bubble(page, 'Chutney')).toHaveCount(0);
  // If the late answer had also closed the chat, this field would no longer be there to write in.
  await messageField(page).fill('Still here');
});

workshop('the location filter keeps one box, a gallery loops, and a card is cropped upright', async ({ open }) => {
  const page = await open('Media');
  // The first click clears one box. The second would clear the other as well and is refused, so
  // the filter remains at LOCATION.
  await page.getByRole('checkbox', { name: 'Without location' }).click();
  await page.getByRole('checkbox', { name: 'With location' }).click();
  await expect(toast(page, 'At least one item must be selected')).toBeVisible();
  await expect(page.getByText('Location filter: LOCATION')).toBeVisible();

  const { y, height } = await restingBox(page.getByRole('group', { name: '1 / 3' }));
  // A swipe to the right on the first page asks for the one before it, which in a loop is the
  // third.
  await drag(page, [30, y + height / 2], [370, y + height / 2]);
  const last = page.getByRole('group', { name: '3 / 3' }).locator('img[src$="market.svg"]');
  // x 0 shows that the last picture has come to rest in front, not merely that it exists beside
  // the first.
  expect(await restingBox(last)).toMatchObject({ x: 0 });

  await button(page, 'Portrait').click();
  // The frame has to have grown to its upright form before the crop is made.
  await expect.poll(async () => (await page.getByTestId('crop-frame').boundingBox())!.height).toBeGreaterThan(300);
  const cropped = page.locator('img[alt=Cropped]');
  await expect(async () => {
    // Pressed again in each round, as a press before the picture is ready may have no effect.
    await button(page, 'Done').click();
    await expect(cropped).toBeAttached({ timeout: 5000 });
  }).toPass();
  // Uses the size of the file and not of its display, which a style could change; 2 to 3 gives
  // about 0.67.
  const ratio = () => cropped.evaluate((image: HTMLImageElement) => image.naturalWidth / image.naturalHeight);
  await expect.poll(ratio).toBeCloseTo(2 / 3);
});
