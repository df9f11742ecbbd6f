import { createContext, useContext, useEffect, useState, type ReactNode, type RefObject } from 'react';
import { store } from '@/core/store/store';
import { CanvasLink } from '../data/CanvasLink';
import { CANVAS_SIZE_HEIGHT, CANVAS_SIZE_WIDTH } from '../data/canvasSize';
import type { DrawingState } from '../data/drawingSlice';
import { saveSketch } from '../data/saveSketch';
import type { CanvasHandle } from './canvas/canvasTypes';

interface DrawingContextValue {
  canvasRef: RefObject<CanvasHandle | null>;
  link: CanvasLink;
  /**
   * Resolves to the sketch that is in the picture: something may have been drawn since. If the picture can't be taken or
   * stored, it rejects and changes nothing.
   */
  saveSketchImage: () => Promise<DrawingState>;
}

const DrawingContext = createContext({} as DrawingContextValue);

function openDrawing(): DrawingContextValue {
  const canvasRef: RefObject<CanvasHandle | null> = { current: null };
  const link = new CanvasLink(canvasRef, { width: CANVAS_SIZE_WIDTH, height: CANVAS_SIZE_HEIGHT });
  async function saveSketchImage() {
    const picture = await link.takePicture();
    const { drawing } = store.getState();
    await saveSketch(picture);
    return drawing;
  }
  return { canvasRef, link, saveSketchImage };
}

/** What the views of one open editor share. */
export function DrawingProvider({ children }: { children: ReactNode }) {
  const [drawing] = useState(openDrawing);
  useEffect(() => drawing.link.start(), [drawing]);
  return <DrawingContext value={drawing}>{children}</DrawingContext>;
}

export const useDrawingContext = () => useContext(DrawingContext);
