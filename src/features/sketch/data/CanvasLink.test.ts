/*
 * Runs the link against the real drawing reducer and a fake page that applies each change it is
 * told to a blank state, so what the page knows can be compared with what was drawn. Reports go in
 * through the link's `on` methods, and the effects are read from the page or the store. Store
 * changes reach an open page at once, while pictures and picture requests arrive later and are
 * waited for.
 */
import { configureStore } from '@reduxjs/toolkit';
import { beforeEach, expect, test, vi } from 'vitest';
import type { AppStore } from '@/app/store';
import { registerStore, store } from '@/core/store/store';
import type { CanvasHandle } from '../components/canvas/canvasTypes';
import type { DrawnPath } from '../constants/records';
import { snoopyStickers } from '../constants/stickers';
import { BLANK_CANVAS, withChanges } from '../functions/canvasState';
import { CanvasLink } from './CanvasLink';
import { addObject, drawingReducer, setCurrentBottomTool, undo } from './drawingSlice';
import { emitOpacity } from './objectOpacity';
import { usePanelSizeStore } from './panelSizeStore';

const SIZE = { width: 330, height: 550 };
const paint = { color: 'red', alpha: 1, strokeWidth: 2, blendMode: 'srcOver' } as const;
const stroke = (key: string): DrawnPath => ({ key, path: 'M0 0L1 1', paint, layerId: 1 });
/**
 * A real sticker name gets its address from the bundled drawings, so no file is read.
 */
const sticker = (id: string) =>
  addObject({ id, type: 'STICKER', uri: snoopyStickers[0], width: 120, height: 120, layerId: 1 });

/** A page that has just opened and knows nothing. */
class FakePage implements CanvasHandle {
  state = BLANK_CANVAS;
  pictures = new Map<string, string | null>();
  requests: number[] = [];
  show: CanvasHandle['show'] = changes => void (this.state = withChanges(this.state, changes));
  addPicture: CanvasHandle['addPicture'] = (uri, address) => void this.pictures.set(uri, address);
  takePicture: CanvasHandle['takePicture'] = request => void this.requests.push(request);
}

let canvas: { current: FakePage };
let link: CanvasLink;

async function openPage() {
  // The new page has to be in place first, since `onReady` sends the whole sketch to whatever
  // `current` holds.
  canvas.current = new FakePage();
  await link.onReady();
  return canvas.current;
}
const objectOf = (page: FakePage, id: string) => page.state.objects.find(object => object.id === id)!;

beforeEach(() => {
  registerStore(configureStore({ reducer: { drawing: drawingReducer } }) as unknown as AppStore);
  canvas = { current: new FakePage() };
  link = new CanvasLink(canvas, SIZE);
  // Vitest calls the returned function after the test. Without that, old links would go on
  // listening to the panel store and the emitter, which outlive it.
  return link.start();
});

test('a page that was killed comes back with the strokes, the objects, their places and their opacity', async () => {
  const first = await openPage();
  await link.onStroke(stroke('a'));
  store.dispatch(setCurrentBottomTool('EMOJI'));
  store.dispatch(sticker('dog'));
  await link.onPlace('dog', { x: 7, y: 8, scale: 2, rotation: 1 });
  emitOpacity(40);
  // `onPlace` alone sends nothing to the page. The place travels with this opacity update, so the
  // comparison of both pages below depends on this wait.
  await vi.waitFor(() => expect(objectOf(first, 'dog').opacity).toBe(0.4));

  const second = await openPage();
  expect(second.state).toEqual(first.state);
  expect(second.state.strokes).toHaveLength(1);
  expect(objectOf(second, 'dog')).toMatchObject({ opacity: 0.4, placement: { x: 7, scale: 2 } });
  // The link forgets which pictures it has sent when a page opens, so the second page gets the
  // address as well.
  await vi.waitFor(() => expect(second.pictures.get(snoopyStickers[0]!)).toMatch(/^data:image\/svg/));
});

test('the page has been told of a stroke when its report is answered, also if it was undone at once', async () => {
  const page = await openPage();
  await link.onStroke(stroke('a'));
  expect(page.state.strokes.map(({ key }) => key)).toEqual(['a']);
  // The store's subscribers run within the dispatch, so the page can be checked without waiting.
  store.dispatch(undo());
  expect(page.state.strokes).toEqual([]);
});

test('the next stroke gets the brush that was chosen last', async () => {
  const page = await openPage();
  usePanelSizeStore.getState().setPenWidth(9);
  expect(page.state.paint.strokeWidth).toBe(9);
  // `beforeEach` replaces just the Redux store, so a width of 9 would leak into later tests.
  usePanelSizeStore.getState().setPenWidth(2);
});

test('leaving the object tool fixes every object where it stands, also one that a finger still holds', async () => {
  await openPage();
  store.dispatch(setCurrentBottomTool('EMOJI'));
  store.dispatch(sticker('dog'));
  store.dispatch(sticker('held'));
  await link.onPlace('dog', { x: 10, y: 20, scale: 1, rotation: 0 });
  // Fixes both: 'dog' at its reported place, 'held' in the centre for want of one.
  store.dispatch(setCurrentBottomTool('PAINT'));
  // 'held' has a matrix by now, so this late report makes the link fix it again, at the new place.
  await link.onPlace('held', { x: 30, y: 40, scale: 1, rotation: 0 });
  // The matrix is stored row by row, so entries 3 and 7 end the first two rows and hold the shift
  // in x and y.
  const corners = store.getState().drawing.objects.map(({ matrix }) => [matrix![3], matrix![7]]);
  expect(corners).toEqual([
    [10, 20],
    [30, 40],
  ]);
});

test('the opacity that the slider has just left goes to the object it was meant for', async () => {
  const page = await openPage();
  store.dispatch(sticker('first'));
  store.dispatch(sticker('second'));
  emitOpacity(30);
  // 'second' is still selected here. The link has to flush the slider before it changes the
  // selection, or the 0.3 would land on 'first'.
  await link.onSelect('first');
  expect([objectOf(page, 'first').opacity, objectOf(page, 'second').opacity]).toEqual([1, 0.3]);

  emitOpacity(60);
  const picture = link.takePicture();
  // The request waits for pictures still being sent, so it arrives after `takePicture` has
  // returned its promise.
  await vi.waitFor(() => expect(page.requests).toHaveLength(1));
  expect(objectOf(page, 'first').opacity, 'a save doesn’t overtake the slider either').toBe(0.6);
  // Without an answer the save would stay pending until its time limit.
  await link.onPicture(page.requests[0]!, 'data:image/png;base64,AA');
  await picture;
});

test('a picture is asked for again when the page dies while taking it', async () => {
  const page = await openPage();
  const picture = link.takePicture();
  await vi.waitFor(() => expect(page.requests).toHaveLength(1));
  const next = await openPage();
  // The unanswered request is asked again under its old number, so the new page's answer settles
  // the promise that the caller already holds.
  expect(next.requests).toEqual(page.requests);
  await link.onPicture(next.requests[0]!, 'data:image/png;base64,AA');
  expect(await picture).toBe('data:image/png;base64,AA');
});

test('a canvas that can’t be read fails the save', async () => {
  const page = await openPage();
  const picture = link.takePicture();
  await vi.waitFor(() => expect(page.requests).toHaveLength(1));
  // Null settles the request at once, so the save fails without waiting for the time limit.
  await link.onPicture(page.requests[0]!, null);
  await expect(picture).rejects.toThrow('no picture');
});
