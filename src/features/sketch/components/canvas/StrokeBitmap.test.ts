/*
 * Checks that a bitmap's pixels match the strokes last shown, with a fake context that lists
 * stroke names in place of pixels. One bitmap goes through the whole sequence, because the route
 * `show` takes depends on what earlier calls left behind. All lists are cut from one array, as
 * kept strokes are recognised by identity.
 */
import { expect, test, vi } from 'vitest';
import type { DrawnPath } from '../../constants/records';
import { StrokeBitmap, type Context } from './StrokeBitmap';

/** Knows which strokes its pixels show. */
class FakeBuffer {
  drawn: string[] = [];
  globalCompositeOperation = 'source-over';
  readonly canvas = this;
  save() {}
  restore() {
    this.globalCompositeOperation = 'source-over';
  }
  resetTransform() {}
  clearRect() {
    this.drawn = [];
  }
  drawImage(from: FakeBuffer) {
    // 'copy' must drop the old names, or undone strokes would stay listed.
    this.drawn = [...(this.globalCompositeOperation === 'copy' ? [] : this.drawn), ...from.drawn];
  }
  stroke({ path }: FakePath) {
    this.drawn.push(path);
  }
}
class FakePath {
  constructor(readonly path: string) {}
}
vi.stubGlobal('Path2D', FakePath);

const paint = { color: 'red', alpha: 1, strokeWidth: 2, blendMode: 'srcOver' } as const;
const all = Array.from({ length: 120 }, (_, i): DrawnPath => ({ key: `${i}`, path: `${i}`, paint, layerId: 1 }));

test('it shows exactly the strokes that are left, however many come at once and however far an undo goes', () => {
  const bitmap = new StrokeBitmap(() => new FakeBuffer() as unknown as Context);
  const show = (strokes: DrawnPath[]) => {
    bitmap.show(strokes);
    expect((bitmap.now as unknown as FakeBuffer).drawn).toEqual(strokes.map(({ path }) => path));
  };
  show(all.slice(0, 100));
  // The first call puts 68 strokes in the older buffer, so the step to 67 discards it and builds
  // one of 35.
  for (let count = 99; count > 20; count -= 1) show(all.slice(0, count));
  for (let count = 21; count < 70; count += 1) show(all.slice(0, count));
  show([...all.slice(0, 69), all[100]!]);
  show(all.slice(30, 90));
  show([]);
  show(all);
});
