/** Follows the static imports from `index.ts`. All that they reach is in the script that a browser needs to start. */
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';

const ENDINGS = ['.web.tsx', '.web.ts', '.tsx', '.ts', '/index.web.tsx', '/index.web.ts', '/index.tsx', '/index.ts'];
const STATIC_IMPORT = /^(?:import|export) (?!type )(?:[^;']+ from )?'([^']+)';/gm;
const LAZY_IMPORT = /\bimport\('([^']+)'\)/g;

/** A file of ours, or else the package's name as it is written. */
function resolve(name: string, importer: string) {
  const path = name.startsWith('.') ? join(dirname(importer), name) : name.replace(/^@\//, 'src/');
  return ENDINGS.map(ending => path + ending).find(file => existsSync(file)) ?? name;
}

const importsOf = (file: string, pattern: RegExp) =>
  /\.tsx?$/.test(file) ? [...readFileSync(file, 'utf8').matchAll(pattern)].map(([, name]) => resolve(name!, file)) : [];

/** Each module with the chain of imports that leads to it, so that a failure shows where to cut. */
const reached = new Map([['index.ts', 'index.ts']]);
for (const [file, chain] of reached) {
  for (const next of importsOf(file, STATIC_IMPORT)) if (!reached.has(next)) reached.set(next, `${chain} > ${next}`);
}

test('no screen, modal or later work of a feature is in the first script', () => {
  const featureFiles = [...reached.keys()].filter(file => /^src\/features\/[\w/]+\/feature\.ts$/.test(file));
  const lazy = new Set(featureFiles.flatMap(file => importsOf(file, LAZY_IMPORT)));
  const early = [...reached].filter(([file]) => lazy.has(file) || /^src\/features\/[\w/]+\/screens\//.test(file));

  expect(lazy.size).toBeGreaterThan(0);
  expect(early.map(([, chain]) => chain)).toEqual([]);
});

test.each([
  'libphonenumber-js',
  'react-hook-form',
  'react-native-gesture-handler',
  'react-native-keyboard-controller',
  'react-native-reanimated',
  'src/core/network/services/business',
  'src/core/network/services/laterRegistry',
  'src/core/utils/regions',
])('%s is not in the first script', heavy => {
  expect([...reached].filter(([name]) => name.startsWith(heavy)).map(([, chain]) => chain)).toEqual([]);
});
