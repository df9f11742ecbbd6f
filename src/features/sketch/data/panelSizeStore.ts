/*
 * Holds one brush colour, a separate width for pen, highlighter and eraser, and the chosen brush,
 * in a store at module level. Each setter merges just its own field, so changing brushes keeps the
 * other widths. Values go in unchecked; the limits for them come from brushSize.
 */
import { create } from 'zustand';
import { BrushTool } from '../constants/tools';
import type { BrushSettings } from '../functions/brushPaint';

interface PanelSizeStore extends BrushSettings {
  setColor: (brushColor: string) => void;
  setPenWidth: (penWidth: number) => void;
  setHighlightWidth: (highlighterWidth: number) => void;
  setEraserWidth: (eraserWidth: number) => void;
  setCurrentBrushMode: (currentBrushMode: BrushTool) => void;
}

/** The brush outlives the editor: the next sketch starts with it. */
export const usePanelSizeStore = create<PanelSizeStore>(set => ({
  brushColor: '#FF0000',
  penWidth: 2,
  highlighterWidth: 10,
  eraserWidth: 4,
  currentBrushMode: BrushTool.PEN,
  setColor: brushColor => set({ brushColor }),
  setPenWidth: penWidth => set({ penWidth }),
  setHighlightWidth: highlighterWidth => set({ highlighterWidth }),
  setEraserWidth: eraserWidth => set({ eraserWidth }),
  setCurrentBrushMode: currentBrushMode => set({ currentBrushMode }),
}));
