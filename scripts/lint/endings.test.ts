/*
 * Fails when a `.web.tsx` file below src has a `.ts` file of the same name beside it.
 */
import { existsSync, readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';

const src = fileURLToPath(new URL('../../src/', import.meta.url));

test('no file for browsers is hidden by one for all devices: the bundler looks for all `.ts` before any `.tsx`', () => {
  const files = readdirSync(src, { recursive: true }) as string[];
  const forBrowsers = files.filter(file => file.endsWith('.web.tsx'));
  // Shows that the search finds files at all: the next check would also pass on an empty list.
  expect(forBrowsers).toContain('core/ui/lists/ListCell.web.tsx');
  expect(forBrowsers.filter(file => existsSync(src + file.replace('.web.tsx', '.ts')))).toEqual([]);
});
