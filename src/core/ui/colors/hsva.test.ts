/*
 * Checks that hex codes survive the way through HSVA and back, and that malformed text is refused.
 */
import { expect, test } from 'vitest';
import { fromHex, toHex } from './hsva';

// Short codes come back at full length, and a full alpha is dropped.
test.each([
  ['#FF8800', '#FF8800'],
  ['#f80', '#FF8800'],
  ['f80c', '#FF8800CC'],
  ['#FF8800FF', '#FF8800'],
  ['#00000000', '#00000000'],
  ['#FFFFFF', '#FFFFFF'],
  ['#1F2933', '#1F2933'],
  ['#8653f5', '#8653F5'],
  ['#00A379', '#00A379'],
])('%s comes back as %s', (text, hex) => {
  expect(toHex(fromHex(text)!)).toBe(hex);
});

test.each(['', '#', 'red', '#12345', '#GGGGGG', null, undefined])('%j is no colour', text => {
  expect(fromHex(text)).toBeUndefined();
});
