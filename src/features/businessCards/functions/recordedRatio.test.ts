/*
 * Checks that a size goes before a ratio, and that a ratio of 1.5 or an empty record gives 1.
 */
import { expect, test } from 'vitest';
import { recordedRatio } from './recordedRatio';

test.each([
  ['its size', { width: 400, height: 600, ratio: 150 }, 400 / 600],
  ['the ratio in hundredths', { ratio: 150 }, 1.5],
  ['a ratio that is none', { ratio: 1.5 }, 1],
  ['nothing', {}, 1],
])('a picture that can’t be read is drawn by %s', (_, file, ratio) => {
  expect(recordedRatio(file)).toBe(ratio);
});
