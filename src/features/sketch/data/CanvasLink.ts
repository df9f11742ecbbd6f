import type { RefObject } from 'react';
import { files } from '@/core/platform/files';
import { store } from '@/core/store/store';
import { myEmitter } from '@/core/utils/emitter';
import { runWithTimeout } from '@/core/utils/timing';
import type { CanvasEvents, CanvasHandle } from '../components/canvas/canvasTypes';
import { SET_OBJECT_OPACITY } from '../constants/events';
import type { DrawingObject, DrawnPath } from '../constants/records';
import { stickerAddress } from '../constants/stickers';
import { BottomTool, ObjectType } from '../constants/tools';
import { brushPaint } from '../functions/brushPaint';
import { changesBetween, type CanvasObject, type CanvasState } from '../functions/canvasState';
import { centred, matrixOf, type Placement, type Size } from '../functions/placement';
import { handleAddDrawnPath, removeObject, setActiveObject, updateObject } from './drawingSlice';
import { emitOpacityNow } from './objectOpacity';
import { usePanelSizeStore } from './panelSizeStore';

/** A slow phone may still be opening the page. */
const PICTURE_LIMIT = 20_000;

const drawing = () => store.getState().drawing;

async function readPicture({ type, uri }: DrawingObject): Promise<string | null> {
  if (!uri) return null;
  if (type === ObjectType.STICKER) return stickerAddress(uri);
  // Browsers look at the content to tell the formats apart.
  return files.readBase64(uri).then(
    base64 => `data:image/jpeg;base64,${base64}`,
    () => null,
  );
}

/**
 * Keeps the canvas showing what the store holds. On a phone the canvas is a web page, which the system may kill at any
 * time, so nothing is kept there alone.
 */
export class CanvasLink implements CanvasEvents {
  private isReady = false;
  /** What the canvas has been told. */
  private shown?: CanvasState;
  private tool?: BottomTool;
  private readonly pictures = new Map<string, Promise<void>>();
  private readonly opacities = new Map<string, number>();
  private readonly placements = new Map<string, Placement>();
  private readonly requests = new Map<number, (picture: string | null) => void>();
  private lastRequest = 0;

  constructor(
    private readonly canvas: RefObject<CanvasHandle | null>,
    private readonly canvasSize: Size,
  ) {}

  /** Returns what ends it. */
  start() {
    const stops = [store.subscribe(this.update), usePanelSizeStore.subscribe(this.update)];
    myEmitter.addListener(SET_OBJECT_OPACITY, this.fade);
    return () => {
      stops.forEach(stop => stop());
      myEmitter.off(SET_OBJECT_OPACITY, this.fade);
    };
  }

  // --- What the canvas says ---

  readonly onReady = async () => {
    this.isReady = true;
    this.shown = undefined;
    this.pictures.clear();
    this.update();
    // A page that was lost has taken these with it.
    for (const request of this.requests.keys()) await this.ask(request);
  };

  /** The system has killed the page. A new one is opened. */
  readonly onLost = () => {
    this.isReady = false;
    this.canvas.current = null;
  };

  readonly onStroke = async (stroke: DrawnPath) => void store.dispatch(handleAddDrawnPath(stroke));

  readonly onSelect = async (objectId: string) => {
    emitOpacityNow();
    store.dispatch(setActiveObject(objectId));
  };

  readonly onRemove = async (objectId: string) => void store.dispatch(removeObject(objectId));

  readonly onPlace = async (objectId: string, placement: Placement) => {
    this.placements.set(objectId, placement);
    // A finger may still have held it when another one left the tool, which fixes all objects.
    const object = drawing().objects.find(({ id }) => id === objectId);
    if (object?.matrix) this.fix(object);
  };

  readonly onPicture = async (request: number, picture: string | null) => this.requests.get(request)?.(picture);

  // --- What the canvas is told ---

  /** The sketch as a PNG, in a data URI. */
  async takePicture(): Promise<string> {
    emitOpacityNow();
    this.lastRequest += 1;
    const request = this.lastRequest;
    const answer = new Promise<string | null>(resolve => this.requests.set(request, resolve));
    try {
      if (this.isReady) void this.ask(request);
      const picture = await runWithTimeout(answer, PICTURE_LIMIT);
      if (!picture) throw new Error('The canvas gave no picture.');
      return picture;
    } finally {
      this.requests.delete(request);
    }
  }

  private async ask(request: number) {
    await Promise.all(this.pictures.values());
    this.canvas.current?.takePicture(request);
  }

  private readonly fade = (percent: number) => {
    const { activeObjectId } = drawing();
    if (!activeObjectId) return;
    this.opacities.set(activeObjectId, percent / 100);
    this.update();
  };

  private readonly update = () => {
    this.fixWhenToolEnds();
    if (!this.isReady) return;
    const state = this.canvasState();
    const changes = changesBetween(this.shown, state);
    if (!changes) return;
    const isWhole = !this.shown;
    this.shown = state;
    for (const object of state.objects) if (object.uri && !this.pictures.has(object.uri)) this.sendPicture(object);
    this.canvas.current?.show(changes, isWhole);
  };

  private sendPicture(object: DrawingObject) {
    const uri = object.uri!;
    const sending = readPicture(object).then(address => this.canvas.current?.addPicture(uri, address));
    this.pictures.set(uri, sending);
  }

  private canvasState(): CanvasState {
    const { layers, activeLayerId, activeObjectId, currentBottomTool, filterModeType, objects, paths } = drawing();
    const { color, blendMode } = filterModeType;
    return {
      layers,
      activeLayerId,
      activeObjectId: activeObjectId ?? null,
      tool: currentBottomTool ?? null,
      tint: color ? { color, blendMode } : null,
      paint: brushPaint(usePanelSizeStore.getState()),
      objects: objects.map(this.withLook),
      strokes: paths,
    };
  }

  private readonly withLook = (object: DrawingObject): CanvasObject => ({
    ...object,
    opacity: this.opacities.get(object.id) ?? 1,
    placement: this.placements.get(object.id),
  });

  /** Leaving the object tool fixes every object where it stands. */
  private fixWhenToolEnds() {
    const before = this.tool;
    const { currentBottomTool, objects } = drawing();
    this.tool = currentBottomTool;
    if (before !== BottomTool.EMOJI || currentBottomTool === BottomTool.EMOJI) return;
    objects.filter(({ matrix }) => !matrix?.length).forEach(object => this.fix(object));
  }

  private fix(object: DrawingObject) {
    const placement = this.placements.get(object.id) ?? centred(object, this.canvasSize);
    store.dispatch(updateObject({ objectId: object.id, updates: { matrix: matrixOf(placement, object) } }));
  }
}
