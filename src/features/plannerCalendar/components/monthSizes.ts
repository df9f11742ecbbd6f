import { appWindow } from '@/core/ui/appWindow';
import { normalize } from '@/core/ui/sizes';
import { MAX_VISIBLE_ITEMS } from '../functions/weekLayout';

/** The sizes in a month's cell, in points. */
export interface CellSizes {
  width: number;
  /** The height of a bar, and from one bar to the next. */
  bar: number;
  step: number;
  /** The first bar lies below the day number. */
  top: number;
  /** How many bars have room above the line that counts the others. */
  rows: number;
  /** On a phone on its side there is no room for that line, so the count stands beside the day number. */
  isLow: boolean;
  text: number;
  label: number;
}

/**
 * What all cells of the months share. It is handed down as one object, which stays the same while a month turns, so that
 * no cell renders then.
 */
export interface MonthLook {
  /** "YYYY-MM-DD" */
  today: string;
  /** The ISO code of the person's country. */
  country: string;
  sizes: CellSizes;
}

/** From this height a cell has room for larger rows. */
const ROOMY = 116;

/** Phones are all about as wide as each other, so only tablets scale the rows, as far as a cell's height allows. */
const scaleFor = (height: number) =>
  appWindow.isTablet ? Math.min(Math.max(height / ROOMY, 1), normalize(1)) : undefined;

export function cellSizes(width: number, height: number): CellSizes {
  const scale = scaleFor(height);
  const [points, textPoints] = [scale ?? 1, scale ?? normalize(1)];
  const [bar, step, top] = [20 * points, 22 * points, 22 * points];
  const free = Math.floor((height - top - 16 * points) / step);
  return {
    width,
    bar,
    step,
    top,
    rows: Math.min(Math.max(free, 1), MAX_VISIBLE_ITEMS),
    isLow: free < 1,
    text: 12 * textPoints,
    label: 10 * textPoints,
  };
}
