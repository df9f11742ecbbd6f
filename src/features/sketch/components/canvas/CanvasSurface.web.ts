/*
 * Holds a copy of the sketch's state, paints it through SketchPainter, and turns gestures from
 * Fingers into strokes, moves of objects or moves of the view. State comes in through show(),
 * which ignores changes until a whole state has arrived; the results of gestures go out through
 * the callbacks in props. Unconfirmed strokes and the objects' placements live here, so the
 * picture follows the finger without waiting for the app. Repaints are gathered into one animation
 * frame.
 */
import type { DrawingLayer, DrawnPath } from '../../constants/records';
import { BottomTool } from '../../constants/tools';
import { boxAround, joinBoxes, type Box } from '../../functions/box';
import {
  adjustCoordinates,
  handleScale,
  handleTranslate,
  keepPlace,
  startView,
  type View,
} from '../../functions/canvasFrame';
import { BLANK_CANVAS, withChanges, type CanvasChanges, type CanvasObject } from '../../functions/canvasState';
import { handMove } from '../../functions/hand';
import { centred, matrixOf, moveByCorner, moveByHand, type Placement, type Point } from '../../functions/placement';
import { genUniqueKey } from '../../functions/uniqueKey';
import type { CanvasContainerProps, CanvasHandle } from './canvasTypes';
import { Fingers, type Gesture } from './Fingers';
import { ObjectBoxes } from './ObjectBoxes';
import { freshStroke, SketchPainter, type FreshStroke } from './SketchPainter';

/** How far a finger moves before it draws, in points of the screen. Handwriting loses its small parts with more. */
const DRAG_THRESHOLD = 2;
/**
 * The deltaY that doubles or halves the scale: -400 gives a factor of 2 ** 1 = 2, and 200 gives 2
 * ** -0.5, about 0.71.
 */
const WHEEL_TO_DOUBLE = 400;

const rounded = (value: number) => Math.round(value * 10) / 10;

/**
 * False as well when there is no such layer.
 */
const isOpen = (layer: DrawingLayer | undefined) => layer?.visible === true && !layer.locked;

export interface SurfaceElements {
  /** Takes the touches. */
  frame: HTMLElement;
  /** Moves and zooms with the canvas. */
  content: HTMLElement;
  canvas: HTMLCanvasElement;
}

/** Shows the sketch that it is told, and turns touches into strokes and moves. */
export class CanvasSurface implements CanvasHandle {
  private state = BLANK_CANVAS;
  private isTold = false;
  private readonly painter: SketchPainter;
  private readonly boxes: ObjectBoxes;
  /**
   * Filled when an object is first met, and changed by gestures after that; a placement that the
   * app sends later for the same id isn't read. Entries outlive their objects, so one that comes
   * back under its id stands where it last stood.
   */
  private readonly placements = new Map<string, Placement>();
  /**
   * Pictures and fonts still on their way. A picture of the sketch waits until this is empty.
   */
  private readonly loading = new Set<Promise<unknown>>();

  /**
   * A width of 0 means that the frame hasn't been measured yet.
   */
  private size = { width: 0, height: 0 };
  private start: View = { x: 0, y: 0, scale: 1 };
  private view: View = this.start;

  /**
   * Set from the second point on, so a tap leaves it undefined and stores no stroke.
   */
  private current?: FreshStroke;
  /** Finished strokes that the app hasn't sent back yet. */
  private readonly underWay = new Map<string, FreshStroke>();
  private frameRequest = 0;
  private stale: Box | 'all' | undefined;

  constructor(
    private readonly elements: SurfaceElements,
    private readonly props: Omit<CanvasContainerProps, 'ref'>,
  ) {
    // The matrix function can be handed over here because fields are initialized before the
    // constructor's body runs.
    this.painter = new SketchPainter(elements.canvas, props.measures, this.matrixOfObject);
    this.boxes = new ObjectBoxes(elements.content, props.measures.handle, props.labels, id => void props.onRemove(id));
  }

  /** Returns what stops it. */
  listen() {
    const { frame, canvas } = this.elements;
    const stopping = new AbortController();
    new Fingers(frame, this.gestureAt).listen(stopping.signal);
    frame.addEventListener('wheel', this.onWheel, { signal: stopping.signal, passive: false });
    canvas.addEventListener('contextrestored', this.onRestored, { signal: stopping.signal });
    // The observer also reports the size it finds at first, and that is what sets the first view.
    const sizes = new ResizeObserver(this.onResize);
    sizes.observe(frame);
    return () => {
      stopping.abort();
      sizes.disconnect();
      cancelAnimationFrame(this.frameRequest);
    };
  }

  // --- What the app says ---

  show(changes: CanvasChanges, isWhole: boolean) {
    // Once set, this stays set. Partial changes before it have no sketch to apply to and are
    // dropped.
    this.isTold ||= isWhole;
    if (!this.isTold) return;
    this.state = withChanges(this.state, changes);
    // A stroke that comes back from the app replaces the copy under way; if both stayed, it would
    // be painted twice.
    for (const stroke of changes.strokes?.rest ?? []) {
      if (typeof stroke !== 'number') this.underWay.delete(stroke.key);
    }
    // Before painting and before the boxes, since both count on a placement for an object without
    // a matrix.
    for (const object of this.state.objects) this.meet(object);
    this.painter.show(this.state);
    this.showBoxes();
    this.repaint();
  }

  addPicture(uri: string, address: string | null) {
    this.load(this.painter.addPicture(uri, address));
  }

  takePicture(request: number) {
    if (!this.isTold) return;
    // Answers under the same request number whether it works or not, with null for a failure.
    void this.makePicture().then(
      picture => this.props.onPicture(request, picture),
      () => this.props.onPicture(request, null),
    );
  }

  private async makePicture() {
    // Loops because more loads may begin during the wait.
    while (this.loading.size > 0) await Promise.all(this.loading);
    // Paints at once: the repaint asked for by the last load may still be waiting for its frame.
    this.paintNow('all');
    return this.painter.toPicture();
  }

  private load(task: Promise<unknown>) {
    // Failures are swallowed here, so one broken picture or font can't make makePicture fail.
    // `done` is already assigned when the finally callback reads it, as that runs later.
    const done = task
      .catch(() => {})
      .finally(() => {
        this.loading.delete(done);
        this.repaint();
      });
    this.loading.add(done);
  }

  private meet(object: CanvasObject) {
    if (this.placements.has(object.id)) return;
    this.placements.set(object.id, object.placement ?? centred(object, this.props.measures));
    const { font, textSize } = this.props.measures;
    // Canvas text doesn't wait for a font. When this load ends, the text is painted again with it.
    if (object.text) this.load(document.fonts.load(`${textSize}px ${font}`, object.text));
  }

  // --- Drawing ---

  private readonly matrixOfObject = (object: CanvasObject) =>
    object.matrix?.length ? object.matrix : matrixOf(this.placements.get(object.id)!, object);

  private repaint(box: Box | 'all' = 'all') {
    const { stale } = this;
    // 'all' on either side wins; two boxes become one that holds both.
    this.stale = box === 'all' || stale === 'all' ? 'all' : stale ? joinBoxes(stale, box) : box;
    // Request ids are never 0, so 0 stands for no frame waiting, and further calls only widen the
    // stale area.
    this.frameRequest ||= requestAnimationFrame(() => this.stale && this.paintNow(this.stale));
  }

  private paintNow(box: Box | 'all') {
    // makePicture comes here without a frame, so one that still waits is cancelled.
    cancelAnimationFrame(this.frameRequest);
    this.frameRequest = 0;
    this.stale = undefined;
    // The stroke under the finger goes last and so lies on top.
    this.painter.fresh = [...this.underWay.values(), ...(this.current ? [this.current] : [])];
    this.painter.paint(box === 'all' ? undefined : box);
  }

  private readonly onRestored = () => {
    this.painter.restore();
    this.repaint();
  };

  private showView(view: View) {
    this.view = view;
    this.elements.content.style.transform = `translate(${view.x}px, ${view.y}px) scale(${view.scale})`;
  }

  private showBoxes() {
    const { objects, activeObjectId, tool } = this.state;
    const isOpen = tool === BottomTool.EMOJI;
    // With any other tool the list is empty, which makes ObjectBoxes remove its boxes. Objects
    // with a matrix of their own can't be moved and get none.
    const movable = isOpen ? objects.filter(({ matrix }) => !matrix?.length) : [];
    const editable = movable.filter(object => this.isEditable(object)).map(({ id }) => id);
    this.boxes.show(movable, editable, activeObjectId);
    for (const object of movable) this.boxes.place(object, this.placements.get(object.id)!);
  }

  private readonly onResize = () => {
    const { clientWidth: width, clientHeight: height } = this.elements.frame;
    // A hidden frame measures 0. Storing that would pass for "not measured" and lose the user's
    // place at the next size.
    if (width === 0 || height === 0) return;
    const { measures } = this.props;
    const before = { frame: this.size, start: this.start };
    const now = { frame: { width, height }, start: startView({ width, height }, measures, measures.covers) };
    this.size = now.frame;
    this.start = now.start;
    this.showView(before.frame.width === 0 ? now.start : keepPlace(this.view, before, now, measures));
  };

  // --- Touches ---

  private readonly onCanvas = (point: Point) => adjustCoordinates(point, this.view, this.size);

  /** A mouse has no second finger. */
  private readonly onWheel = (event: WheelEvent) => {
    // Stops the page from scrolling or zooming, which is why the listener is registered as not
    // passive.
    event.preventDefault();
    if (this.state.tool) return;
    this.showView({ ...this.view, scale: handleScale(this.view, 2 ** (-event.deltaY / WHEEL_TO_DOUBLE)) });
  };

  private readonly gestureAt = (target: EventTarget | null, others: number): Gesture | undefined => {
    const { tool, objects } = this.state;
    if (tool === BottomTool.EMOJI) {
      // Of two fingers that turn a small object, the first may have come down beside it.
      const found = this.boxes.find(target);
      const object = found && objects.find(({ id }) => id === found.id);
      // Without a gesture, Fingers asks again when the next finger comes down.
      if (!object || !this.isEditable(object)) return undefined;
      void this.props.onSelect(object.id);
      return found.isCorner ? this.pullCorner(object) : this.moveObject(object);
    }
    // A stroke or a move of the view starts only with the first finger, so fingers left over from
    // a stroke that was broken off don't start another.
    if (others > 0) return undefined;
    if (!tool) return this.moveView();
    return tool === BottomTool.PAINT && isOpen(this.activeLayer) ? this.drawStroke() : undefined;
  };

  private moveView(): Gesture {
    let base = this.view;
    let from: readonly Point[] = [];
    return {
      settle: fingers => {
        // Counting starts anew whenever a finger comes or goes, so the view doesn't jump.
        base = this.view;
        from = fingers;
      },
      move: fingers => {
        const { travel, factor } = handMove(from, fingers);
        // Travel and factor are totals since the last settle, so they apply to `base`, not to the
        // view already moved.
        const moved = handleTranslate(base, travel, this.start, this.props.measures);
        this.showView({ ...moved, scale: handleScale(base, factor) });
      },
    };
  }

  // --- Strokes ---

  private drawStroke(): Gesture {
    let start: Point | undefined;
    const path = new Path2D();
    let text = '';
    let last: Point | undefined;
    const add = (point: Point) => {
      const { x, y } = this.onCanvas(point);
      // The live path and the text get the same rounded numbers, so the stroke rebuilt from its
      // text keeps its shape. 12.345 becomes 12.3.
      const next = { x: rounded(x), y: rounded(y) };
      const { paint, activeLayerId: layerId } = this.state;
      if (last) {
        path.lineTo(next.x, next.y);
        text += `L${next.x} ${next.y}`;
        // Paint and layer are read again at each point; the finished stroke gets those of its last
        // one.
        this.current = { path, paint, layerId };
        // Only the newest segment needs painting, which keeps a long stroke as quick as a short
        // one.
        this.repaint(boxAround([last, next], paint.strokeWidth));
      } else {
        path.moveTo(next.x, next.y);
        text = `M${next.x} ${next.y}`;
      }
      last = next;
    };
    return {
      isForOneFinger: true,
      settle: ([finger]) => {
        start = finger;
      },
      move: (_, way) => {
        for (const point of way) {
          if (!last) {
            // Measured on the screen, whatever the zoom: 1 across and 1 down is 1.41 and waits, 2
            // across and 1 down is 2.24 and draws.
            if (Math.hypot(point.x - start!.x, point.y - start!.y) < DRAG_THRESHOLD) continue;
            // A quick finger is far from there by now.
            add(start!);
          }
          add(point);
        }
      },
      end: () => {
        const { current } = this;
        this.current = undefined;
        if (!current) return;
        const { paint, layerId } = current;
        // finishStroke puts the stroke among those under way before its first await, so no frame
        // is painted without it.
        void this.finishStroke({ key: genUniqueKey('path'), path: text, paint, layerId });
      },
    };
  }

  private async finishStroke(stroke: DrawnPath) {
    this.underWay.set(stroke.key, freshStroke(stroke));
    await this.props.onStroke(stroke);
    // It has arrived with the sketch, unless it was undone at once.
    if (this.underWay.delete(stroke.key)) this.repaint();
  }

  // --- Objects ---

  private get activeLayer() {
    return this.state.layers.find(({ id }) => id === this.state.activeLayerId);
  }

  private isEditable({ layerId, matrix }: CanvasObject) {
    return !matrix?.length && layerId === this.state.activeLayerId && isOpen(this.activeLayer);
  }

  private place(object: CanvasObject, placement: Placement) {
    this.placements.set(object.id, placement);
    this.boxes.place(object, placement);
    this.repaint();
  }

  private report = (id: string) => void this.props.onPlace(id, this.placements.get(id)!);

  private moveObject(object: CanvasObject): Gesture {
    // Read again at each settle, since `place` stores a new placement with every move.
    let base = this.placements.get(object.id)!;
    let from: readonly Point[] = [];
    return {
      settle: fingers => {
        base = this.placements.get(object.id)!;
        from = fingers;
      },
      move: fingers => this.place(object, moveByHand(base, handMove(from, fingers), this.view.scale)),
      end: () => this.report(object.id),
    };
  }

  private pullCorner(object: CanvasObject): Gesture {
    let last: Point;
    return {
      settle: ([finger]) => {
        last = this.onCanvas(finger!);
      },
      move: ([finger]) => {
        const next = this.onCanvas(finger!);
        // Goes step by step from the last point, unlike moveObject, which counts from a base.
        // `last` must therefore advance with each move.
        this.place(object, moveByCorner(this.placements.get(object.id)!, object, last, next));
        last = next;
      },
      end: () => this.report(object.id),
    };
  }
}
