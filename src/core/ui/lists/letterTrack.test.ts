/*
 * Checks the finger-to-letter arithmetic at and beyond the track's ends, and the choice of a
 * name's section letter.
 */
import { expect, test } from 'vitest';
import { firstLetter, letterAt, thumbTop } from './letterTrack';

/**
 * A slot is 520 / 26 = 20 high, so the thumb's top stops at 520 - 20 = 500.
 */
const track = { height: 520, letters: 26 };

test.each([
  ['at the very top', 0, 0, 0],
  ['at the end of the first slot', 19, 0, 19],
  ['in the last slot', 519, 25, 500],
  ['above the track', -40, 0, 0],
  ['below it', 900, 25, 500],
])('a finger %s', (_, distance, letter, top) => {
  expect([letterAt(distance, track), thumbTop(distance, track)]).toEqual([letter, top]);
});

// Upper-casing turns "ß" into "SS", and spreading by code point keeps the emoji whole.
test.each([
  ['anna', 'A'],
  ['김민준', '김'],
  ['ßander', 'S'],
  ['😀 Joy', '😀'],
  ['', ''],
  [undefined, ''],
])('%j is found under %j', (name, letter) => {
  expect(firstLetter(name)).toBe(letter);
});
