/*
 * Paints a layer's strokes into a canvas of its own and updates it with little drawing. A few
 * strokes added at the end go on top of what is there; after any other change the canvas starts
 * again from an older buffer, or from blank, and gets just the strokes that follow. Strokes are
 * compared by identity, so callers must pass the same objects again.
 */
import type { DrawnPath, StrokePaint } from '../../constants/records';

export type Context = CanvasRenderingContext2D;

/** How many strokes an undo draws again at most, as long as fewer are undone in a row. */
const KEPT_BACK = 32;

export function makeBuffer(width: number, height: number, scale: number): Context {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d')!;
  context.scale(scale, scale);
  return context;
}

/** Works in pixels, whatever scale and clip the context has. */
export function copyPixels(from: Context, to: Context, isReplacing = false) {
  to.save();
  to.resetTransform();
  // Without 'copy', undone strokes would stay visible wherever the source is transparent.
  if (isReplacing) to.globalCompositeOperation = 'copy';
  to.drawImage(from.canvas, 0, 0);
  to.restore();
}

export function drawStroke(context: Context, path: Path2D, { color, alpha, strokeWidth, blendMode }: StrokePaint) {
  context.save();
  // 'destination-out' removes pixels by alpha, whatever the colour.
  context.globalCompositeOperation = blendMode === 'clear' ? 'destination-out' : 'source-over';
  context.globalAlpha = alpha;
  context.strokeStyle = color;
  context.lineWidth = strokeWidth;
  context.lineCap = 'round';
  context.lineJoin = 'bevel';
  context.stroke(path);
  context.restore();
}

const drawAll = (context: Context, strokes: readonly DrawnPath[]) =>
  strokes.forEach(({ path, paint }) => drawStroke(context, new Path2D(path), paint));

/** One layer's finished strokes, and an older state of them, so that an undo needn't draw them all again. */
export class StrokeBitmap {
  readonly now: Context;
  private shown: readonly DrawnPath[] = [];
  private older?: Context;
  /**
   * `older` holds exactly the first `olderCount` strokes of the list.
   */
  private olderCount = 0;

  constructor(private readonly makeOwnBuffer: () => Context) {
    this.now = makeOwnBuffer();
  }

  get isEmpty() {
    return this.shown.length === 0;
  }

  show(strokes: readonly DrawnPath[]) {
    let same = 0;
    while (same < strokes.length && strokes[same] === this.shown[same]) same += 1;
    // Undoing one of 100 strokes gives `same` 99 against 100 shown, so that is no append.
    const isAppended = same === this.shown.length && strokes.length - same <= KEPT_BACK;
    if (isAppended) drawAll(this.now, strokes.slice(same));
    // Has to precede `growOlder`, which can only add strokes, not take out one that is gone.
    if (same < this.olderCount) this.forgetOlder();
    this.growOlder(strokes);
    if (!isAppended) {
      if (this.older) copyPixels(this.older, this.now, true);
      else this.now.clearRect(0, 0, this.now.canvas.width, this.now.canvas.height);
      drawAll(this.now, strokes.slice(this.olderCount));
    }
    this.shown = strokes;
  }

  private growOlder(strokes: readonly DrawnPath[]) {
    // 100 strokes give 68, so an undo to 99 repaints 31. Up to 32 strokes need no older buffer.
    const count = strokes.length - KEPT_BACK;
    if (count <= this.olderCount) return;
    this.older ??= this.makeOwnBuffer();
    drawAll(this.older, strokes.slice(this.olderCount, count));
    this.olderCount = count;
  }

  private forgetOlder() {
    this.older = undefined;
    this.olderCount = 0;
  }
}
