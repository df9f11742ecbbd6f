import type { ComponentType } from 'react';
import type { CanvasContainerProps } from './canvasTypes';

/** For the Android check: `CanvasPage` is built for a browser, and finds the browser's form. */
export const CanvasContainer: ComponentType<CanvasContainerProps>;
