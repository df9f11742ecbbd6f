/*
 * Checks what is handed to the dialler: Korean numbers lose +82, while short numbers, numbers
 * abroad and national ones stay exactly as saved, spaces included.
 */
import { expect, test } from 'vitest';
import { getNumberToDial } from './numberToDial';

test.each([
  ['an emergency number', '113', '113'],
  ['a service number', '116117', '116117'],
  ['a Korean number', '+821012345678', '01012345678'],
  ['a Korean service number', '+8215881234', '15881234'],
  ['a number abroad', '+84912345678', '+84912345678'],
  ['a national number', '0912 345 678', '0912 345 678'],
])('%s is dialled as it rings', (_, saved, dialled) => {
  expect(getNumberToDial(saved)).toBe(dialled);
});
