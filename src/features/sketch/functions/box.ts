/*
 * Computes upright bounding boxes, either around points with a margin on all sides or around two
 * other boxes.
 */
import type { Point } from './placement';

/** In canvas points. */
export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/**
 * Without points the box is inside out, from Infinity to -Infinity, and joining it to another box
 * gives that other box.
 */
export const boxAround = (points: readonly Point[], reach: number): Box => ({
  left: Math.min(...points.map(({ x }) => x)) - reach,
  top: Math.min(...points.map(({ y }) => y)) - reach,
  right: Math.max(...points.map(({ x }) => x)) + reach,
  bottom: Math.max(...points.map(({ y }) => y)) + reach,
});

export const joinBoxes = (a: Box, b: Box): Box => ({
  left: Math.min(a.left, b.left),
  top: Math.min(a.top, b.top),
  right: Math.max(a.right, b.right),
  bottom: Math.max(a.bottom, b.bottom),
});
