/*
 * Draws in the sketch editor with touches, saves, and reads the stored picture back to compare its
 * colours. Points are given on a canvas 330 wide: `draw` turns them into places on the page, and
 * `colorAt` into pixels of the file, so the same numbers serve for drawing and for checking.
 * `savedSketch` takes the newest file, so it has to follow a finished `save`. Other tests check
 * how the canvas moves, what a failed save leaves, and that leaving asks first.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { button, expect, field, pressUntil, test } from './app';
import { pickAndCrop, testPicture } from './pictures';
import { canvas, draw, onPage, openPicker, openSketch, touch, type Point } from './sketching';

/**
 * Has to agree with the 330 in `onPage`, or colours would be read beside the strokes.
 */
const CANVAS_WIDTH = 330;

const corner = (page: Page) => page.getByRole('img', { name: 'Drag to resize and turn' });
const close = (page: Page) => button(page, 'Remove from the sketch');
const radio = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });

/**
 * The button is named after the current layer, so the pattern takes any digit. The last press
 * leads back to the pens and colours, which callers use next.
 */
async function chooseLayer(page: Page, number: number) {
  await page.getByRole('button', { name: /^Layer \d$/ }).click();
  await radio(page, `Layer ${number}`).click();
  await button(page, 'Drawing').click();
}

async function chooseGreatestWidth(page: Page) {
  const slider = page.getByRole('slider', { name: 'Stroke width' });
  const { width } = (await slider.boundingBox())!;
  // Two pixels from the right end still lie inside the slider. The check below reads the maximum
  // from the page, so it holds for pens with different ranges.
  await slider.click({ position: { x: width - 2, y: 12 } });
  await expect(slider).toHaveAttribute('aria-valuenow', (await slider.getAttribute('aria-valuemax'))!);
}

/** The newest sketch of the browser's photo library, and how to read its colours at canvas points. */
async function savedSketch(page: Page) {
  // The files can be reached only from within the page, and `evaluate` hands back plain values, so
  // the bytes travel as base64.
  const base64 = await page.evaluate(async () => {
    let folder = await navigator.storage.getDirectory();
    for (const name of ['app-files', 'files', 'Gallery', 'Merolin']) folder = await folder.getDirectoryHandle(name);
    // The last name in text order counts as the newest, which relies on later sketches having
    // names that sort after earlier ones.
    const names = (await Array.fromAsync(folder.keys())).sort();
    const file = await (await folder.getFileHandle(names.at(-1)!)).getFile();
    return new Uint8Array(await file.arrayBuffer()).toBase64();
  });
  const { data, info } = await sharp(Buffer.from(base64, 'base64')).raw().toBuffer({ resolveWithObject: true });
  const colorAt = (...[x, y]: Point) => {
    // In a file 990 wide the scale is 3, so the point (100, 40) is pixel (300, 120), which starts
    // at (120 × 990 + 300) × channels. Three bytes are read, without any alpha.
    const scale = info.width / CANVAS_WIDTH;
    const start = (Math.round(y * scale) * info.width + Math.round(x * scale)) * info.channels;
    return [...data.subarray(start, start + 3)];
  };
  return { colorAt, width: info.width };
}

async function save(page: Page) {
  await button(page, 'Save').click();
  // The canvas goes once the save is done; reading the folder earlier could find an older file or
  // none.
  await expect(canvas(page)).toBeHidden();
}

/**
 * `closeTo` allows less than 10^0.9 / 2, about 3.97, so whole colour values may differ by up to 3.
 * That leaves room for rounding when layers are blended.
 */
const near = (color: readonly number[]) => color.map(value => expect.closeTo(value, -0.9));

test('somebody draws on three layers, inserts things, and finds the sketch in the picker', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openPicker(page);
  await openSketch(page);
  await expect(button(page, 'Undo')).toBeDisabled();

  // A tap is no stroke.
  const [[x, y]] = (await onPage(page, [[100, 100]])) as [Point];
  await page.touchscreen.tap(x, y);
  await expect(button(page, 'Undo')).toBeDisabled();

  await draw(page, [30, 40], [300, 40]);
  await chooseLayer(page, 2);
  await button(page, 'Choose a pen').click();
  await button(page, 'Highlighter').click();
  await chooseGreatestWidth(page);
  await draw(page, [30, 80], [300, 80]);
  await chooseLayer(page, 3);
  await radio(page, 'Blue').click();
  await chooseGreatestWidth(page);
  await draw(page, [30, 120], [300, 120]);
  await draw(page, [30, 500], [300, 500]);
  await button(page, 'Eraser').click();
  await chooseGreatestWidth(page);
  // Crosses the strokes at 40, 80 and 120 while layer 3 is chosen.
  await draw(page, [165, 20], [165, 150]);

  // Three undos take back the eraser, the stroke at 500 and the one at 120, in that order. The
  // redo returns the one at 120, and two steps remain to be redone.
  await button(page, 'Undo').click();
  await button(page, 'Undo').click();
  await button(page, 'Undo').click();
  await button(page, 'Redo').click();
  await expect(button(page, 'Redo')).toBeEnabled();

  await button(page, 'Emoji').click();
  await button(page, 'Photo').click();
  await pickAndCrop(page, await testPicture('pitch.jpg', { width: 600, height: 600 }));
  await expect(corner(page)).toBeVisible();
  // Inserted things appear around (165, 275). The photo is moved 70 to the left and the text 150
  // down, so that the sticker lies alone there when it is dragged.
  await draw(page, [165, 275], [95, 275]);
  await button(page, 'Text').click();
  await field(page, 'Text input').fill('Sunday at ten');
  await button(page, 'Apply').click();
  await draw(page, [165, 275], [165, 425]);
  await button(page, 'Puppy').click();
  await button(page, 'Sticker 1').click();

  // Moved, turned by a quarter, made larger with two fingers, and faded.
  const before = (await close(page).boundingBox())!;
  await draw(page, [165, 275], [245, 275]);
  // The sticker's centre is now (245, 275) and its handle 60 right and 60 below. Taking the handle
  // to 60 left and 60 below is a quarter turn at the same distance, so the size stays. The close
  // button goes from upper left to upper right: 120 across and nothing down.
  const [from, to] = (await onPage(page, [
    [305, 335],
    [185, 335],
  ])) as [Point, Point];
  const moved = (await close(page).boundingBox())!;
  expect(moved.x - before.x).toBeGreaterThan(70);
  await touch(page, [from, to]);
  const turned = (await close(page).boundingBox())!;
  expect(turned.x - moved.x, 'the close button is now at the right').toBeGreaterThan(100);
  expect(Math.abs(turned.y - moved.y)).toBeLessThan(12);
  const [centre] = (await onPage(page, [[245, 275]])) as [Point];
  // The fingers spread from 30 to 70 apart around an unmoved middle, so the sticker grows in place
  // and its close button moves outwards.
  await touch(
    page,
    [centre, [centre[0] - 20, centre[1]]],
    [
      [centre[0] + 30, centre[1]],
      [centre[0] + 50, centre[1]],
    ],
  );
  expect((await close(page).boundingBox())!.x).toBeGreaterThan(turned.x + 10);
  await page.getByRole('slider', { name: 'Opacity' }).focus();

  await button(page, 'Filter').click();
  await radio(page, 'Cool').click();
  await expect(radio(page, 'Cool')).toBeChecked();
  // Back to no filter, as the colours expected below are the unfiltered ones.
  await radio(page, 'Original').click();
  await save(page);

  const { colorAt, width } = await savedSketch(page);
  // At least three pixels for one canvas point, so the file is finer than the canvas measured in
  // points.
  expect(width).toBeGreaterThanOrEqual(3 * CANVAS_WIDTH);
  const paper = [255, 245, 199];
  expect(colorAt(100, 40)).toEqual(near([255, 0, 0]));
  expect(colorAt(100, 80)).toEqual(near([255, 221, 139]));
  expect(colorAt(100, 120), 'redone').toEqual(near([0, 0, 255]));
  expect(colorAt(165, 120), 'the eraser’s stroke stays undone').toEqual(near([0, 0, 255]));
  expect(colorAt(100, 500), 'undone').toEqual(near(paper));
  // The picture's red rises to the right, its green downwards.
  const [left, right] = [colorAt(30, 230), colorAt(125, 230)];
  // Both points lie in one row of the photo, whose centre was moved to x = 95. Bare paper would
  // give a difference of 0.
  expect(right[0]! - left[0]!).toBeGreaterThan(130);

  const first = page.getByRole('checkbox', { name: /^sketch_\d+\.png$/ }).first();
  await expect(first).toBeVisible();
});

test('tints darken what lies below them, and the eraser only reaches its own layer’s strokes', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma');
  await openPicker(page);
  await openSketch(page);
  await radio(page, 'White').click();
  await chooseGreatestWidth(page);
  await draw(page, [30, 60], [300, 60]);
  await chooseLayer(page, 2);
  await draw(page, [30, 110], [300, 110]);
  await draw(page, [30, 275], [300, 275]);
  await chooseLayer(page, 3);
  await draw(page, [30, 160], [300, 160]);

  await chooseLayer(page, 2);
  await button(page, 'Emoji').click();
  await button(page, 'Rainbow').click();
  await button(page, 'Sticker 9').click();
  await button(page, 'Drawing').click();
  await button(page, 'Eraser').click();
  // Layer 2 is chosen, so of the strokes at 60, 110, 160 and 275, which this line crosses, those
  // at 110 and 275 have to give way.
  await draw(page, [185, 20], [185, 400]);
  await button(page, 'Filter').click();
  await radio(page, 'Gloomy').click();
  await save(page);

  const { colorAt } = await savedSketch(page);
  // One tint leaves 0.6 of a colour: white goes from 255 to 153, and to about 92 under two. The
  // paper lies below three tints, layer 1 below two, layer 2 below one and layer 3 below none.
  const darkened = (color: readonly number[], times: number) => near(color.map(value => value * 0.6 ** times));
  const white = [255, 255, 255];
  const paper = [255, 245, 199];
  expect([colorAt(100, 20), colorAt(100, 60), colorAt(100, 110), colorAt(100, 160)]).toEqual([
    darkened(paper, 3),
    darkened(white, 2),
    darkened(white, 1),
    darkened(white, 0),
  ]);
  expect([colorAt(185, 60), colorAt(185, 110), colorAt(185, 160)], 'where the eraser went').toEqual([
    darkened(white, 2),
    darkened(paper, 3),
    darkened(white, 0),
  ]);
  // The star shows where the stroke at 275 covered it, so the eraser took the stroke and spared
  // the sticker. One tint means that it lies on layer 2.
  expect(colorAt(185, 268), 'the star under the erased stroke').toEqual(darkened([255, 207, 74], 1));
});

test('without a tool the canvas follows one finger or two, and stays where they leave it', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openPicker(page);
  await openSketch(page);
  // The editor opens with a pen in hand; this press puts it down.
  await button(page, 'Drawing').click();
  const place = async () => (await canvas(page).boundingBox())!;
  const start = await place();
  await touch(page, [
    [150, 300],
    [110, 330],
  ]);
  expect(await place()).toEqual({ ...start, x: start.x - 40, y: start.y + 30 });

  // Both fingers move 30 to the right and stay 100 apart, so the canvas moves without zooming: 40
  // left before and 30 right now makes 10 left. `touch` lifts them one by one, and the finger that
  // remains must not make the canvas jump.
  const fingers = (distance: number, x: number): Point => [x + distance, 400];
  await touch(page, [fingers(-50, 195), fingers(-50, 225)], [fingers(50, 195), fingers(50, 225)]);
  expect((await place()).x, 'two fingers that lift one after the other').toBeCloseTo(start.x - 10, 0);
  // From 80 to 120 apart makes the canvas 1.5 times as wide.
  await touch(page, [fingers(-40, 195), fingers(-60, 195)], [fingers(40, 195), fingers(60, 195)]);
  expect((await place()).width).toBeCloseTo(1.5 * start.width, 0);

  // A stroke lands under the finger, also on a canvas that was moved and zoomed.
  await button(page, 'Drawing').click();
  // `draw` measures the canvas anew, so these points stay canvas points after the move and the
  // zoom.
  await draw(page, [100, 150], [250, 150]);
  // A system that is short of memory takes the canvas's, and gives it back blank.
  await canvas(page).evaluate(element => {
    // The strokes have to be painted again from what the editor remembers, since the pixels are
    // gone.
    (element as HTMLCanvasElement).getContext('2d')!.reset();
    element.dispatchEvent(new Event('contextrestored'));
  });
  await save(page);
  const { colorAt } = await savedSketch(page);
  const [red, paper] = [near([255, 0, 0]), near([255, 245, 199])];
  // Four points above the line there is paper already, so a stroke that is shifted or too thick
  // would show.
  expect([colorAt(200, 150), colorAt(200, 146)]).toEqual([red, paper]);
  expect(colorAt(103, 150), 'where the finger came down').toEqual(red);
});

test('a save that fails says so, and none loses anything', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openPicker(page);
  await openSketch(page);
  await draw(page, [30, 40], [300, 40]);
  await button(page, 'Emoji').click();
  await button(page, 'Puppy').click();
  await button(page, 'Sticker 2').click();
  await page.evaluate(() => {
    const { prototype } = FileSystemFileHandle;
    const { createWritable } = prototype;
    prototype.createWritable = async () => {
      // Put back before the error is thrown, so a single write fails and later ones work.
      prototype.createWritable = createWritable;
      throw new DOMException('Full', 'QuotaExceededError');
    };
  });
  await button(page, 'Save').click();
  await expect(page.getByRole('alert').getByText(/enough space/)).toBeVisible();
  await expect(close(page), 'the sticker can still be moved').toBeVisible();

  // What is drawn while the gallery takes the picture isn't in it, and keeps the editor open.
  await button(page, 'Drawing').click();
  await page.evaluate(() => {
    const { prototype } = FileSystemFileHandle;
    const { createWritable } = prototype;
    // A plain function, not an arrow, because the original needs the file handle as `this`. The
    // write waits until the test calls `goOn`.
    prototype.createWritable = async function (...options) {
      prototype.createWritable = createWritable;
      await new Promise(resolve => Object.assign(window, { goOn: resolve }));
      return createWritable.apply(this, options);
    };
  });
  await button(page, 'Save').click();
  // The save has now reached the file, so the next stroke comes too late for this picture.
  await page.waitForFunction(() => 'goOn' in window);
  await draw(page, [30, 80], [300, 80]);
  await page.evaluate(() => (window as unknown as { goOn: () => void }).goOn());
  await expect(button(page, 'Undo'), 'the picture is safe').toBeHidden();
  // The stroke at 80 isn't saved yet, so Save is needed again. The Draw button belongs to the
  // picker, and seeing it means that the editor has closed. The newest file then holds both
  // strokes.
  await pressUntil(button(page, 'Save'), button(page, 'Draw'));
  const { colorAt } = await savedSketch(page);
  expect([colorAt(100, 40), colorAt(100, 80)]).toEqual([near([255, 0, 0]), near([255, 0, 0])]);
});

test('no way out of the editor drops a sketch without asking', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  const question = page.getByText('Unsaved changes may be lost. Do you want to exit?');
  const stay = async () => {
    await expect(question).toBeVisible();
    await button(page, 'Cancel').click();
    // Waits until the question is gone, or the next way out could pass on the old one.
    await expect(question).toBeHidden();
  };
  await openPicker(page);
  await openSketch(page);
  await draw(page, [30, 40], [300, 40]);

  await button(page, 'Back').click();
  await stay();
  await page.goBack();
  await stay();
  // The timeout lets `evaluate` return before the reload begins, which the dialog then holds up.
  const [dialog] = await Promise.all([
    page.waitForEvent('dialog'),
    page.evaluate(() => setTimeout(() => location.reload())),
  ]);
  expect(dialog.type()).toBe('beforeunload');
  await dialog.dismiss();

  // The picker that inserts a photo has the sketch tile too.
  await button(page, 'Emoji').click();
  await button(page, 'Photo').click();
  await openSketch(page);
  await button(page, 'Drawing').click();
  // The same sketch is open again, with its stroke still there to be undone.
  await expect(button(page, 'Undo')).toBeEnabled();

  await button(page, 'Back').click();
  await pressUntil(button(page, 'Confirm'), button(page, 'Draw'));
  await openSketch(page);
  // After a confirmed exit the editor starts empty, unlike the return from the photo picker above.
  await expect(button(page, 'Undo')).toBeDisabled();
});
