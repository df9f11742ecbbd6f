import { SketchPainter } from '@/features/sketch/components/canvas/SketchPainter';
import type { DrawnPath } from '@/features/sketch/constants/records';
import { boxAround } from '@/features/sketch/functions/box';
import { BLANK_CANVAS, type CanvasState } from '@/features/sketch/functions/canvasState';

const SIZE = { width: 330, height: 550 };
const POINTS = 60;
const paint = { color: 'red', alpha: 1, strokeWidth: 3, blendMode: 'srcOver' } as const;
const measures = { ...SIZE, covers: { top: 0, bottom: 0 }, handle: 28, font: 'serif', textSize: 24, textSpacing: 16 };

/** A scribble that wanders over the canvas; the same for the same number. */
function wayOf(number: number) {
  return Array.from({ length: POINTS }, (_, i) => ({
    x: Math.round(165 + 150 * Math.sin(number * 7 + i / 11)),
    y: Math.round(275 + 260 * Math.cos(number * 3 + i / 13)),
  }));
}

const strokes = (count: number): DrawnPath[] =>
  Array.from({ length: count }, (_, i) => ({
    key: String(i),
    path: `M${wayOf(i)
      .map(({ x, y }) => `${x} ${y}`)
      .join('L')}`,
    paint,
    layerId: 1 + (i % 3),
  }));

const sketchOf = (drawn: DrawnPath[]): CanvasState => ({
  ...BLANK_CANVAS,
  layers: [1, 2, 3].map(id => ({ id, visible: true, locked: false })),
  strokes: drawn,
});

const median = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!;

function openSketch(state: CanvasState) {
  const canvas = document.createElement('canvas');
  const painter = new SketchPainter(canvas, measures, () => []);
  painter.show(state);
  painter.paint();
  /** Drawing only queues commands. Reading a pixel waits for them. */
  const time = (work: () => void) => {
    const begun = performance.now();
    work();
    canvas.getContext('2d')!.getImageData(0, 0, 1, 1);
    return performance.now() - begun;
  };
  time(() => {});
  return { painter, canvas, time };
}

export const sketchPage = {
  /** What the frames of one stroke cost, pen and eraser, on an empty sketch and over this many others. */
  timeFrames(count: number) {
    const [empty, full] = [openSketch(sketchOf([])), openSketch(sketchOf(strokes(count)))];
    const drawOne = ({ painter, time }: typeof full, round: number, blendMode: 'srcOver' | 'clear') => {
      const path = new Path2D();
      const way = wayOf(round + 0.5);
      return way.reduce((sum, point, i) => {
        path.lineTo(point.x, point.y);
        painter.fresh = [{ path, paint: { ...paint, blendMode }, layerId: 2 }];
        return sum + time(() => painter.paint(boxAround([way[i - 1] ?? point, point], paint.strokeWidth)));
      }, 0);
    };
    // By turns, so that whatever slows the machine down for a while slows both.
    const rounds = Array.from({ length: 101 }, (_, round) =>
      [empty, full].map(sketch => drawOne(sketch, round, 'srcOver') + drawOne(sketch, round, 'clear')),
    );
    return { empty: median(rounds.map(([ms]) => ms!)), full: median(rounds.map(([, ms]) => ms!)) };
  },

  /** Shows a sketch with this many strokes. What it returns draws one more, frame by frame, as a finger would. */
  show(count: number) {
    const { painter, canvas } = openSketch(sketchOf(strokes(count)));
    document.body.replaceChildren(canvas);
    return async (round: number) => {
      const path = new Path2D();
      const way = wayOf(round + 0.5);
      for (const [i, point] of way.entries()) {
        await new Promise(requestAnimationFrame);
        path.lineTo(point.x, point.y);
        painter.fresh = [{ path, paint, layerId: 2 }];
        painter.paint(boxAround([way[i - 1] ?? point, point], paint.strokeWidth));
      }
    };
  },

  /** What an undo costs, and what drawing the whole sketch does. */
  timeUndo(count: number) {
    const all = strokes(count);
    const { painter, time } = openSketch(sketchOf(all));
    const undos = Array.from({ length: 15 }, (_, i) =>
      time(() => {
        painter.show(sketchOf(all.slice(0, -1 - i)));
        painter.paint();
      }),
    );
    const anew = Array.from({ length: 3 }, () => {
      const canvas = document.createElement('canvas');
      const begun = performance.now();
      const other = new SketchPainter(canvas, measures, () => []);
      other.show(sketchOf(all));
      other.paint();
      canvas.getContext('2d')!.getImageData(0, 0, 1, 1);
      return performance.now() - begun;
    });
    return { undo: median(undos), anew: median(anew) };
  },
};

Object.assign(globalThis, { sketchPage });
