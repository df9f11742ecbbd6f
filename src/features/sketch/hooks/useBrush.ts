import { usePanelSizeStore } from '../data/panelSizeStore';
import { brushPaint } from '../functions/brushPaint';

/** The brush settings, their setters, and the paint that they give. */
export function useBrush() {
  const brush = usePanelSizeStore();
  return { ...brush, paint: brushPaint(brush) };
}
