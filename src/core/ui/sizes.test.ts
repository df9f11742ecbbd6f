/*
 * Checks the sizes computed from the window by loading `./sizes` against a mocked `./appWindow`.
 * That module computes its constants once, on import, so each case needs a fresh copy.
 */
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => vi.doUnmock('./appWindow'));

async function sizesFor(width: number, height: number, isTablet = false) {
  // Without this, a later case would get the constants computed for an earlier window.
  vi.resetModules();
  vi.doMock('./appWindow', () => ({ appWindow: { width, height, isTablet } }));
  return import('./sizes');
}

// The short side counts as the width: 812 × 375 still gives 375 / 375 = 1.
test.each([
  ['the phone that the designs were drawn for', 375, 812, false, 1],
  ['a phone started in landscape', 812, 375, false, 1],
  ['a wider phone', 411.43, 900, false, 411.43 / 375],
  ['a tablet', 800, 1280, true, 1.5],
])('sizes on %s', async (_, width, height, isTablet, factor) => {
  const { normalize, FontSizes, Spacing, SCREEN_WIDTH } = await sizesFor(width, height, isTablet);
  expect(normalize(0)).toBe(0);
  expect(normalize(-1)).toBeCloseTo(-factor);
  expect(FontSizes.md).toBeCloseTo(16 * factor);
  expect(Spacing.md).toBeCloseTo(16 * factor);
  expect(SCREEN_WIDTH).toBe(width);
});

test('the name of a button height can be looked up from its value', async () => {
  const { ButtonSize } = await sizesFor(411.43, 900);
  expect(ButtonSize[ButtonSize.sm]).toBe('sm');
});
