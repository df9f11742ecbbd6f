/*
 * Checks when the functions that `latest` returns turn false.
 */
import { expect, test } from 'vitest';
import { currentGeneration, latest, nextGeneration } from './generation';

test('a response counts until a newer request of its kind, or a sign-out', () => {
  const first = latest('search');
  const other = latest('messages of 7');
  const upload = latest();
  expect(first()).toBe(true);

  const second = latest('search');
  expect([first(), second(), other(), upload()]).toEqual([false, true, true, true]);

  const before = currentGeneration();
  expect(nextGeneration()).toBe(before + 1);
  // The sign-out emptied the counts, so `third` gets number 1, as `first` did; the generation
  // alone keeps `first` false.
  const third = latest('search');
  expect([first(), second(), other(), upload(), third()]).toEqual([false, false, false, false, true]);
});
