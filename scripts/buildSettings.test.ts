/*
 * Gathers the `EXPO_PUBLIC_` names that code under `src` reads from `process.env`, and fails with
 * those that the README doesn't hold in backticks.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { root } from './webBuild';

test('the README names every build setting that the app reads', () => {
  const files = (readdirSync(join(root, 'src'), { recursive: true }) as string[]).filter(name => /\.tsx?$/.test(name));
  const code = files.map(name => readFileSync(join(root, 'src', name), 'utf8')).join('\n');
  const settings = new Set([...code.matchAll(/process\.env\.(EXPO_PUBLIC_\w+)/g)].map(([, name]) => name!));
  const readme = readFileSync(join(root, 'README.md'), 'utf8');
  // If the search found nothing, the next line would pass on an empty set. One known name rules
  // that out.
  expect(settings).toContain('EXPO_PUBLIC_API_URL');
  expect([...settings].filter(name => !readme.includes(`\`${name}\``))).toEqual([]);
});
