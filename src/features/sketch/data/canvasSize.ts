/*
 * Sets the canvas size: 330 by 550, each passed through `normalize`.
 */
import { normalize } from '@/core/ui/sizes';

export const CANVAS_SIZE_WIDTH = normalize(330);
export const CANVAS_SIZE_HEIGHT = normalize(550);
