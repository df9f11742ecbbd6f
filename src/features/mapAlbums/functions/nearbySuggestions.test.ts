/*
 * Checks onSearchKey with a table: a row holds the title, the typed text, the text last searched,
 * the number of hits and the expected action.
 */
import { expect, test } from 'vitest';
import { onSearchKey } from './nearbySuggestions';

test.each([
  ['the only hit is picked', 'Onda', 'Onda', 1, 'pick'],
  ['a new word is searched, and its predecessor’s hit stays unpicked', 'Books', 'Onda', 1, 'search'],
  ['several hits leave the choice to the person', 'Onda', 'Onda', 2, 'nothing'],
  ['a search without hits is tried again', 'Onda', 'Onda', 0, 'search'],
  ['nothing was typed', '', '', 0, 'nothing'],
])('search key: %s', (_, typed, searched, count, action) => {
  expect(onSearchKey(typed, searched, count)).toBe(action);
});
