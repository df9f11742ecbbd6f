import type { AppFilterType, ObjectType } from './tools';

/** How a stroke is drawn. Every stroke is an outline with round caps and bevelled corners. */
export interface StrokePaint {
  /** Any CSS colour. */
  color: string;
  alpha: number;
  /** In canvas points. */
  strokeWidth: number;
  /** "clear" erases what the layer's earlier strokes have painted. */
  blendMode: 'srcOver' | 'clear';
}

/** A finished stroke. It keeps the paint that it was drawn with. */
export interface DrawnPath {
  key: string;
  /** SVG path data: a move-to and line-tos. */
  path: string;
  paint: StrokePaint;
  layerId: number;
}

export interface DrawingLayer {
  id: number;
  visible: boolean;
  /** Takes no strokes, and its objects can't be moved. */
  locked: boolean;
}

/** 4 × 4 numbers, row by row. */
export type Matrix = number[];

/** An inserted picture, sticker or text. */
export interface DrawingObject {
  id: string;
  type: ObjectType;
  /** A picture's address or a sticker's name. */
  uri?: string;
  /** In canvas points. */
  width: number;
  height: number;
  layerId: number;
  text?: string;
  /** Set once the object is fixed. Until then it can be moved. */
  matrix?: Matrix;
}

/** A tint over the whole sketch. */
export interface FilterMode {
  type: AppFilterType;
  title: string;
  color?: string;
  blendMode?: 'overlay' | 'softLight' | 'lighten' | 'multiply';
}
