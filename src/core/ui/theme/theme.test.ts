/*
 * Checks which palette a mode name leads to, a missing name included.
 */
import { expect, test } from 'vitest';
import { darkTheme, getTheme, lightTheme } from './theme';

test('only the exact name of the dark mode gives the dark colours', () => {
  expect([undefined, 'dark', 'light', 'DARK'].map(getTheme)).toEqual([lightTheme, darkTheme, lightTheme, lightTheme]);
});
