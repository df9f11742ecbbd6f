import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium, type Page } from '@playwright/test';
import { configureStore } from '@reduxjs/toolkit';
import sharp from 'sharp';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { AppStore } from '@/app/store';
import { registerStore, store } from '@/core/store/store';
import { myEmitter } from '@/core/utils/emitter';
import type { CanvasHandle } from '@/features/sketch/components/canvas/canvasTypes';
import { CanvasLink } from '@/features/sketch/data/CanvasLink';
import { addObject, drawingReducer, setCurrentBottomTool, undo } from '@/features/sketch/data/drawingSlice';
import type * as SaveSketch from '@/features/sketch/data/saveSketch';
import { personByKey } from '@server/seed/people';
import { findChromium } from '../../scripts/chromium.mjs';
import { bundleFolder } from './buildBundle';
import { photoBytes, PICTURES } from './fakes/gallery';
import { openAppAs, openChat } from './steps';

const SIZE = { width: 330, height: 550 };
const WINDOW = { width: 375, height: 750 };

/** Pages are named by a hash, so this finds the one whose script draws sketches. */
function findPage() {
  const folder = join(bundleFolder, 'www.bundle');
  const isOurs = (page: string) => {
    const [, script] = /src="([^"]+\.js)"/.exec(readFileSync(join(folder, page), 'utf8')) ?? [];
    return script && readFileSync(join(folder, script), 'utf8').includes('sketch-frame');
  };
  const page = readdirSync(folder).find(file => file.endsWith('.html') && isOurs(file));
  if (!page) throw new Error('The Android app carries no page for sketches.');
  return pathToFileURL(join(folder, page)).href;
}

const props = {
  measures: {
    ...SIZE,
    covers: { top: 50, bottom: 130 },
    handle: 28,
    font: 'sans-serif',
    textSize: 24,
    textSpacing: 16,
  },
  labels: { canvas: 'Sketch', remove: 'Remove', resize: 'Resize' },
};

/** Stands between the app and its page, as the web view does. */
async function connect(page: Page, canvas: { current: CanvasHandle | null }, link: CanvasLink) {
  const { onReady, onStroke, onSelect, onRemove, onPlace, onPicture } = link;
  const actions: Record<string, (...args: never[]) => Promise<void>> = {
    onReady,
    onStroke,
    onSelect,
    onRemove,
    onPlace,
    onPicture,
  };
  const call =
    (method: keyof CanvasHandle) =>
    (...args: unknown[]) => {
      const script = `window._domRefProxy.${method}(${args.map(arg => JSON.stringify(arg)).join()})`;
      // What is said to a page that is just going is lost, on a phone too.
      page.evaluate(script).catch(() => {});
    };
  canvas.current = { show: call('show'), addPicture: call('addPicture'), takePicture: call('takePicture') };

  await page.exposeFunction('toApp', async (message: string) => {
    const { type, data } = JSON.parse(message);
    if (type !== '$$native_action') return;
    await actions[data.actionId]!(...(data.args as never[]));
    const detail = { type: '$$native_action_result', data: { uid: data.uid, actionId: data.actionId } };
    await page.evaluate(given => window.dispatchEvent(new CustomEvent('$$dom_event', { detail: given })), detail);
  });
  const initial = { EXPO_DOM_HOST_OS: 'android', initialProps: { props, names: Object.keys(actions) } };
  await page.addInitScript(json => {
    const bridge = { injectedObjectJson: () => json, postMessage: (text: string) => void (window as any).toApp(text) };
    Object.assign(window, { ReactNativeWebView: bridge });
  }, JSON.stringify(initial));
}

/** The colours at canvas points, as a save would store them. */
async function colorsAt(link: CanvasLink, ...points: [number, number][]) {
  const png = Buffer.from((await link.takePicture()).split(',')[1]!, 'base64');
  const { data, info } = await sharp(png).raw().toBuffer({ resolveWithObject: true });
  const scale = info.width / SIZE.width;
  return points.map(([x, y]) => {
    const start = (Math.round(y * scale) * info.width + Math.round(x * scale)) * info.channels;
    return [...data.subarray(start, start + 3)].join();
  });
}

test('the page that a phone shows draws, and comes back whole after the system has killed it', async () => {
  registerStore(configureStore({ reducer: { drawing: drawingReducer } }) as unknown as AppStore);
  const canvas: { current: CanvasHandle | null } = { current: null };
  const link = new CanvasLink(canvas, SIZE);
  onTestFinished(link.start());
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  onTestFinished(() => browser.close());
  const page = await browser.newPage({ viewport: WINDOW });
  const faults: Error[] = [];
  page.on('pageerror', fault => faults.push(fault));
  await connect(page, canvas, link);
  await page.goto(findPage());

  const { x, y } = (await page.getByRole('img', { name: 'Sketch' }).boundingBox())!;
  expect([x, y], 'the canvas is centred').toEqual([22.5, 100]);
  const draw = async (top: number) => {
    const count = store.getState().drawing.paths.length;
    await page.mouse.move(x + 30, y + top);
    await page.mouse.down();
    await page.mouse.move(x + 300, y + top, { steps: 10 });
    await page.mouse.up();
    await vi.waitFor(() => expect(store.getState().drawing.paths).toHaveLength(count + 1));
  };
  // A picture is taken only once the page has been told the tool.
  expect(await colorsAt(link, [165, 50])).toEqual(['255,245,199']);
  await draw(50);
  await draw(100);
  store.dispatch(undo());
  store.dispatch(setCurrentBottomTool('EMOJI'));
  store.dispatch(addObject({ id: 'sun', type: 'STICKER', uri: 'rainbow/1-4', width: 120, height: 120, layerId: 1 }));
  const remove = page.getByRole('button', { name: 'Remove' });
  await remove.waitFor();
  await page.mouse.move(x + 165, y + 275);
  await page.mouse.down();
  await page.mouse.move(x + 165, y + 375, { steps: 5 });
  await page.mouse.up();
  const places: [number, number][] = [
    [165, 50],
    [165, 100],
    [165, 275],
    [165, 350],
  ];
  const whole = ['255,0,0', '255,245,199', '255,245,199', '255,207,74'];
  expect(await colorsAt(link, ...places)).toEqual(whole);
  myEmitter.emit('SET_OBJECT_OPACITY', 0);
  expect(await colorsAt(link, [165, 350])).toEqual(['255,245,199']);
  myEmitter.emit('SET_OBJECT_OPACITY', 100);

  await page.reload();
  expect(await colorsAt(link, ...places)).toEqual(whole);
  await remove.waitFor();
  expect(faults).toEqual([]);
});

test('the tools open, a picture reaches the gallery, and nothing drops a sketch without asking', async () => {
  const { phone } = await openAppAs('emma', { hasServices: true });
  for (const name of [
    'READ_MEDIA_IMAGES',
    'READ_MEDIA_VIDEO',
    'READ_MEDIA_VISUAL_USER_SELECTED',
    'ACCESS_MEDIA_LOCATION',
    'CAMERA',
  ]) {
    phone.android.granted.add(`android.permission.${name}`);
  }
  await openChat(phone, 'Daniel Okafor');
  await phone.press('Gallery');
  await phone.press('Draw');
  await phone.hold('OK');
  await phone.see('Eraser');
  await phone.press('Emoji');
  await phone.press('Rainbow');
  await phone.press('Sticker 12');
  await phone.see('Opacity');
  await phone.press('Filter');
  await phone.press('Sepia');
  await phone.press('Layer 1');
  await phone.press('Lock layer 3');
  await phone.see('Unlock layer 3');
  await phone.press('Drawing');

  const { saveSketch } = phone.require<typeof SaveSketch>('src/features/sketch/data/saveSketch.ts');
  const png = await sharp(await photoBytes())
    .png()
    .toBuffer();
  void saveSketch(`data:image/png;base64,${png.toString('base64')}`);
  const album = phone.android.pathOf(`${PICTURES}/Merolin`);
  const saved = await phone.until('for the picture', () => existsSync(album) && readdirSync(album)[0]);
  expect(saved).toMatch(/^sketch_\d+\.png$/);

  const group = `{"id":"${[personByKey('daniel').id, personByKey('emma').id].sort().join('&')}"}`;
  phone.push({ title: 'Daniel', body: 'Where are you?', data: { type: 'NEW_MESSAGE', group } });
  await phone.tapNotification('Daniel');
  await phone.see('Do captains bring the oranges?');
  await phone.back();
  await phone.see('Crop');
  await phone.back();
  await phone.see(/^Unsaved changes may be lost/);
  await phone.press('Cancel');
  await phone.seeNo(/^Unsaved changes may be lost/);
  await phone.see('Crop');
  await phone.back();
  await phone.press('Confirm');
  await phone.seeNo('Crop');
});
