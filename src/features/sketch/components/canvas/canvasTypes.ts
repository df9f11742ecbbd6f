import type { Ref } from 'react';
import type { DrawnPath } from '../../constants/records';
import type { Covers } from '../../functions/canvasFrame';
import type { CanvasChanges } from '../../functions/canvasState';
import type { Placement } from '../../functions/placement';

/** What the app tells the canvas. On a phone the calls cross into a web page, so nothing comes back. */
export interface CanvasHandle {
  /**
   * A page that has just been reloaded ignores all other calls until it has been told the whole sketch: they were meant
   * for the one before it.
   */
  show(changes: CanvasChanges, isWhole: boolean): void;
  /** `address` is a data URI: a picture from anywhere else would keep the canvas from being saved. */
  addPicture(uri: string, address: string | null): void;
  /** Answered by `onPicture`, once all pictures are there. */
  takePicture(request: number): void;
}

/** In points of this device. */
export interface CanvasMeasures {
  width: number;
  height: number;
  /** What lies over the canvas's frame. */
  covers: Covers;
  handle: number;
  font: string;
  textSize: number;
  textSpacing: number;
}

export interface CanvasLabels {
  canvas: string;
  remove: string;
  resize: string;
}

/** What the canvas tells the app. */
export interface CanvasEvents {
  /** Settles once the canvas has been shown the sketch with this stroke. */
  onStroke: (stroke: DrawnPath) => Promise<void>;
  onSelect: (objectId: string) => Promise<void>;
  onRemove: (objectId: string) => Promise<void>;
  onPlace: (objectId: string, placement: Placement) => Promise<void>;
  /** A PNG as a data URI. */
  onPicture: (request: number, picture: string | null) => Promise<void>;
}

export interface CanvasContainerProps extends CanvasEvents {
  ref?: Ref<CanvasHandle>;
  measures: CanvasMeasures;
  labels: CanvasLabels;
}
