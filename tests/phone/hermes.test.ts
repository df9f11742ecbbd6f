import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { root } from '../../scripts/webBuild';
import { findBundle } from './bundle';

const COMPILERS: Partial<Record<NodeJS.Platform, string>> = {
  linux: 'linux64-bin/hermesc',
  darwin: 'osx-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
};

// The other tests run the bundle in V8, which takes syntax that Hermes doesn't, such as a regular expression's `v` flag.
test('Hermes compiles the bundle as in a release build', { timeout: 900_000 }, () => {
  const folder = mkdtempSync(join(tmpdir(), 'vemochat-hermes-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const compiler = join(root, 'node_modules/hermes-compiler/hermesc', COMPILERS[process.platform] ?? '');
  const bytecode = join(folder, 'index.hbc');

  const { status, stderr, error } = spawnSync(compiler, ['-w', '-O', '-emit-binary', '-out', bytecode, findBundle()]);

  expect(status, String(error ?? stderr)).toBe(0);
  expect(statSync(bytecode).size).toBeGreaterThan(0);
});
