/*
 * Derives from the same brush settings both the paint of a stroke and the width, limits and step
 * for changing its size. Both functions choose by currentBrushMode, so a new kind of brush has to
 * be considered in each.
 */
import type { StrokePaint } from '../constants/records';
import { BrushTool, SIZE_BRUSH_PANEL } from '../constants/tools';

export interface BrushSettings {
  brushColor: string;
  penWidth: number;
  highlighterWidth: number;
  eraserWidth: number;
  currentBrushMode: BrushTool;
}

const BLACK = { color: 'black', alpha: 1, blendMode: 'srcOver' } as const;

/** The paint of the next stroke. */
export function brushPaint(brush: BrushSettings): StrokePaint {
  switch (brush.currentBrushMode) {
    case BrushTool.PEN:
      return { ...BLACK, color: brush.brushColor, strokeWidth: brush.penWidth };
    case BrushTool.HIGHLIGHTER:
      // The chosen brushColor has no effect here.
      return { ...BLACK, color: 'orange', alpha: 0.3, strokeWidth: brush.highlighterWidth };
    case BrushTool.ERASER:
      // Clearing removes what lies beneath, so the black is never seen.
      return { ...BLACK, blendMode: 'clear', strokeWidth: brush.eraserWidth };
    default:
      return { ...BLACK, strokeWidth: 1 };
  }
}

interface BrushSize {
  width: number;
  min: number;
  max: number;
  /** What a press on plus or minus changes. */
  step: number;
}

export function brushSize(brush: BrushSettings): BrushSize {
  const kind = brush.currentBrushMode;
  // The blur brush borrows the pen's limits, and below also its width.
  const { MIN: min, MAX: max } = SIZE_BRUSH_PANEL[kind === BrushTool.BLUR ? BrushTool.PEN : kind];
  if (kind === BrushTool.ERASER) return { width: brush.eraserWidth, min, max, step: 8 };
  return { width: kind === BrushTool.HIGHLIGHTER ? brush.highlighterWidth : brush.penWidth, min, max, step: 1 };
}
