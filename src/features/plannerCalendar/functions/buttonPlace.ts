import type { Point } from '@/core/storage/settings';

const between = (value: number, most: number) => Math.min(Math.max(value, 0), Math.max(most, 0));

/** The nearest place from which a dragged button can still be reached. */
export const within = ({ x, y }: Point, limit: Point): Point => ({ x: between(x, limit.x), y: between(y, limit.y) });
