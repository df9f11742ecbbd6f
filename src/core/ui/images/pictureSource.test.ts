import { expect, test } from 'vitest';
import { resizeImage } from './pictureSource';

const box = { width: 100, height: 100 };

test.each([
  ['a wide one', 200, 100, 100, 50],
  ['a high one', 100, 200, 50, 100],
  ['a small one grows', 50, 50, 100, 100],
])('a picture fits into its box: %s', (_, width, height, fittedWidth, fittedHeight) => {
  expect(resizeImage({ width, height }, box)).toEqual({ width: fittedWidth, height: fittedHeight });
});
