import type { DrawnPath, Matrix, StrokePaint } from '../../constants/records';
import type { Box } from '../../functions/box';
import type { CanvasObject, CanvasState } from '../../functions/canvasState';
import { flatMatrix } from '../../functions/placement';
import { breakLikeField } from '../../functions/textLines';
import type { CanvasMeasures } from './canvasTypes';
import { copyPixels, drawStroke, makeBuffer, StrokeBitmap, type Context } from './StrokeBitmap';

const PAPER = '#FFF5C7';
const BLEND_MODES = { overlay: 'overlay', softLight: 'soft-light', lighten: 'lighten', multiply: 'multiply' } as const;
/** Pixels of a point. The saved picture has them too, so a sketch made on a desktop screen is no smaller. */
const PIXELS = 3;
/** The app's font, relative to its size. */
const LINE_HEIGHT = 1.45;

/** A stroke that isn't among the sketch's finished ones yet. */
export interface FreshStroke {
  path: Path2D;
  paint: StrokePaint;
  layerId: number;
}

/** Draws a sketch's records onto a canvas. */
export class SketchPainter {
  private readonly scale = Math.max(PIXELS, window.devicePixelRatio);
  private readonly screen: Context;
  private scratch?: Context;
  private readonly strokes = new Map<number, StrokeBitmap>();
  private readonly pictures = new Map<string, HTMLImageElement | null>();
  private state?: CanvasState;
  /** Drawn last in their layers. */
  fresh: readonly FreshStroke[] = [];

  constructor(
    canvas: HTMLCanvasElement,
    private readonly measures: CanvasMeasures,
    private readonly matrixOfObject: (object: CanvasObject) => Matrix,
  ) {
    canvas.width = Math.round(measures.width * this.scale);
    canvas.height = Math.round(measures.height * this.scale);
    this.screen = canvas.getContext('2d')!;
    this.screen.scale(this.scale, this.scale);
  }

  /** While the app is in the background, the system may take the memory of all canvases, and gives it back blank. */
  restore() {
    const { state, scale } = this;
    this.screen.setTransform(scale, 0, 0, scale, 0, 0);
    this.scratch = undefined;
    this.strokes.clear();
    this.state = undefined;
    if (state) this.show(state);
  }

  private readonly makeOwnBuffer = () => {
    const { width, height } = this.screen.canvas;
    return makeBuffer(width, height, this.scale);
  };

  show(state: CanvasState) {
    const before = this.state;
    this.state = state;
    if (before?.strokes === state.strokes) return;
    for (const { id } of state.layers) {
      const own = state.strokes.filter(({ layerId }) => layerId === id);
      const known = this.strokes.get(id);
      if (!known && own.length === 0) continue;
      const bitmap = known ?? new StrokeBitmap(this.makeOwnBuffer);
      this.strokes.set(id, bitmap);
      bitmap.show(own);
    }
  }

  /** Null for a picture that can't be read: its object stays empty. */
  async addPicture(uri: string, address: string | null) {
    const picture = new Image();
    picture.src = address ?? '';
    const isReadable =
      address !== null &&
      (await picture.decode().then(
        () => true,
        () => false,
      ));
    this.pictures.set(uri, isReadable ? picture : null);
  }

  /** Draws the sketch, or only what lies in the box. */
  paint(box?: Box) {
    const { state, screen } = this;
    if (!state) return;
    screen.save();
    this.clip(screen, box);
    screen.fillStyle = PAPER;
    this.fill();
    for (const layer of state.layers) {
      if (!layer.visible) continue;
      if (state.tint?.color) this.tint(state.tint.color, state.tint.blendMode);
      for (const object of state.objects) if (object.layerId === layer.id) this.paintObject(object);
      this.paintStrokes(layer.id, box);
    }
    screen.restore();
  }

  toPicture = () => this.screen.canvas.toDataURL('image/png');

  private clip(context: Context, box?: Box) {
    if (!box) return;
    const { scale } = this;
    const [left, top] = [Math.floor(box.left * scale), Math.floor(box.top * scale)];
    const [right, bottom] = [Math.ceil(box.right * scale), Math.ceil(box.bottom * scale)];
    context.beginPath();
    // On whole pixels, or the edge would be drawn half and leave a line.
    context.rect(left / scale, top / scale, (right - left) / scale, (bottom - top) / scale);
    context.clip();
  }

  private fill() {
    this.screen.fillRect(0, 0, this.measures.width + 1, this.measures.height + 1);
  }

  private tint(color: string, blendMode?: keyof typeof BLEND_MODES) {
    this.screen.globalCompositeOperation = blendMode ? BLEND_MODES[blendMode] : 'source-over';
    this.screen.fillStyle = color;
    this.fill();
    this.screen.globalCompositeOperation = 'source-over';
  }

  /** An eraser must only reach its own layer's strokes, so these are put together apart from the rest. */
  private paintStrokes(layerId: number, box?: Box) {
    const bitmap = this.strokes.get(layerId);
    const fresh = this.fresh.filter(stroke => stroke.layerId === layerId);
    const isErasing = fresh.some(({ paint }) => paint.blendMode === 'clear');
    if (!isErasing) {
      if (bitmap && !bitmap.isEmpty) copyPixels(bitmap.now, this.screen);
      for (const { path, paint } of fresh) drawStroke(this.screen, path, paint);
      return;
    }
    const scratch = (this.scratch ??= this.makeOwnBuffer());
    scratch.save();
    this.clip(scratch, box);
    scratch.clearRect(0, 0, this.measures.width + 1, this.measures.height + 1);
    if (bitmap) copyPixels(bitmap.now, scratch);
    for (const { path, paint } of fresh) drawStroke(scratch, path, paint);
    scratch.restore();
    copyPixels(scratch, this.screen);
  }

  private paintObject(object: CanvasObject) {
    const { screen } = this;
    screen.save();
    screen.transform(...flatMatrix(this.matrixOfObject(object)));
    screen.globalAlpha = object.opacity;
    if (object.type === 'TEXT') this.paintText(object);
    else this.paintPicture(object);
    screen.restore();
  }

  private paintPicture({ uri = '', width, height }: CanvasObject) {
    const picture = this.pictures.get(uri);
    if (!picture) return;
    const scale = Math.min(width / picture.naturalWidth, height / picture.naturalHeight);
    const [wide, high] = [picture.naturalWidth * scale, picture.naturalHeight * scale];
    this.screen.drawImage(picture, (width - wide) / 2, (height - high) / 2, wide, high);
  }

  /** In lines as they stood in the field, whose spacing is part of the object's box. */
  private paintText({ text = '', width, height }: CanvasObject) {
    const { screen } = this;
    const { textSize, textSpacing, font } = this.measures;
    const lineHeight = textSize * LINE_HEIGHT;
    screen.font = `${textSize}px ${font}`;
    screen.fillStyle = '#000000';
    screen.textAlign = 'center';
    screen.textBaseline = 'middle';
    const inner = width - 2 * textSpacing;
    const lineCount = Math.round((height - 2 * textSpacing) / lineHeight);
    const lines = breakLikeField(
      text,
      { width: inner, widest: width, lineCount },
      line => screen.measureText(line).width,
    );
    lines.forEach((line, i) => screen.fillText(line, width / 2, textSpacing + (i + 0.5) * lineHeight));
  }
}

export const freshStroke = ({ path, paint, layerId }: DrawnPath): FreshStroke => ({
  path: new Path2D(path),
  paint,
  layerId,
});
