/*
 * Checks the heights that getFranchiseImageSize works out from a layout and a width, and that
 * 'toString', which objects inherit, isn't taken for a layout.
 */
import { expect, test } from 'vitest';
import { getFranchiseImageSize } from './franchise';

test.each([
  ['LAYOUT_1', undefined, 1250],
  ['LAYOUT_2', 375, 210.9375],
  ['LAYOUT_3', undefined, 400],
  ['MAIN', 300, 300],
  ['LINE', 475, 100],
  ['NEWS', undefined, 400],
  ['toString', undefined, undefined],
])('the picture of a post that is laid out as %s, %o wide, is %o high', (layout, width, height) => {
  expect(getFranchiseImageSize(layout, width)?.height).toBe(height);
});
