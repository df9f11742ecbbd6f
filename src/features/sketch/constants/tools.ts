/**
 * Holds the sketch's fixed choices: tools, brushes, object kinds, filters, stroke widths and
 * colours. Each set of names is both a value and a type under one name, and the type is derived
 * from the value, so a new entry widens the union by itself. The members are plain strings, so a
 * literal such as 'EMOJI' fits too.
 */
export const BottomTool = {
  LAYER: 'LAYER',
  EMOJI: 'EMOJI',
  PAINT: 'PAINT',
  TRANSFORM: 'TRANSFORM',
  FILTER: 'FILTER',
} as const;
export type BottomTool = (typeof BottomTool)[keyof typeof BottomTool];

/**
 * BLUR has no entry in `SIZE_BRUSH_PANEL`, so not every brush can index it.
 */
export const BrushTool = { PEN: 'PEN', HIGHLIGHTER: 'HIGHLIGHTER', BLUR: 'BLUR', ERASER: 'ERASER' } as const;
export type BrushTool = (typeof BrushTool)[keyof typeof BrushTool];

export const ObjectType = { IMAGE: 'IMAGE', TEXT: 'TEXT', STICKER: 'STICKER' } as const;
export type ObjectType = (typeof ObjectType)[keyof typeof ObjectType];

export const AppFilterType = {
  NONE: 'NONE',
  SEPIA: 'SEPIA',
  GRAYSCALE: 'GRAYSCALE',
  VINTAGE: 'VINTAGE',
  COOL: 'COOL',
  WARM: 'WARM',
  FADE: 'FADE',
  MOODY: 'MOODY',
} as const;
export type AppFilterType = (typeof AppFilterType)[keyof typeof AppFilterType];

/** The narrowest and widest stroke of each brush, in canvas points. */
export const SIZE_BRUSH_PANEL = {
  ERASER: { MIN: 2, MAX: 80 },
  PEN: { MIN: 1, MAX: 20 },
  HIGHLIGHTER: { MIN: 1, MAX: 20 },
} as const;

export const BRUSH_PANEL_COLORS = ['#FF0000', 'white', '#0000FF'] as const;
