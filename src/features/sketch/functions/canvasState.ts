import type { DrawingLayer, DrawingObject, DrawnPath, FilterMode, StrokePaint } from '../constants/records';
import type { BottomTool } from '../constants/tools';
import type { Placement } from './placement';

export interface CanvasObject extends DrawingObject {
  /** From 0 to 1. */
  opacity: number;
  /** Where it was last left, while it can still be moved. */
  placement?: Placement;
}

/** All that the canvas shows, as plain data. */
export interface CanvasState {
  layers: readonly DrawingLayer[];
  activeLayerId: number;
  activeObjectId: string | null;
  tool: BottomTool | null;
  tint: Pick<FilterMode, 'color' | 'blendMode'> | null;
  /** The paint of the next stroke. */
  paint: StrokePaint;
  objects: readonly CanvasObject[];
  strokes: readonly DrawnPath[];
}

/** Before the canvas has been told anything. */
export const BLANK_CANVAS: CanvasState = {
  layers: [],
  activeLayerId: 1,
  activeObjectId: null,
  tool: null,
  tint: null,
  paint: { color: 'black', alpha: 1, strokeWidth: 1, blendMode: 'srcOver' },
  objects: [],
  strokes: [],
};

/** The strokes after the first `kept`. A number is the place of one that the canvas has already. */
interface StrokeChanges {
  kept: number;
  rest: readonly (DrawnPath | number)[];
}

export type CanvasChanges = Partial<Omit<CanvasState, 'strokes'>> & { strokes?: StrokeChanges };

function strokeChanges(before: readonly DrawnPath[], now: readonly DrawnPath[]): StrokeChanges {
  let kept = 0;
  while (kept < now.length && now[kept] === before[kept]) kept += 1;
  const places = new Map(before.slice(kept).map((stroke, i) => [stroke, kept + i]));
  return { kept, rest: now.slice(kept).map(stroke => places.get(stroke) ?? stroke) };
}

/** Thousands of strokes are megabytes of text, so the canvas only hears of what has changed. */
export function changesBetween(before: CanvasState | undefined, now: CanvasState): CanvasChanges | undefined {
  const { strokes, ...rest } = now;
  const changed = Object.entries(rest).filter(
    ([name, value]) => !before || JSON.stringify(before[name as keyof CanvasState]) !== JSON.stringify(value),
  );
  const changes: CanvasChanges = Object.fromEntries(changed);
  if (before?.strokes !== strokes) changes.strokes = strokeChanges(before?.strokes ?? [], strokes);
  return changed.length > 0 || changes.strokes ? changes : undefined;
}

export function withChanges(state: CanvasState, { strokes, ...changes }: CanvasChanges): CanvasState {
  if (!strokes) return { ...state, ...changes };
  const rest = strokes.rest.map(stroke => (typeof stroke === 'number' ? state.strokes[stroke]! : stroke));
  return { ...state, ...changes, strokes: [...state.strokes.slice(0, strokes.kept), ...rest] };
}
