import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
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

const compiler = join(root, 'node_modules/hermes-compiler/hermesc', COMPILERS[process.platform] ?? '');

function makeFolder() {
  const folder = mkdtempSync(join(tmpdir(), 'vemochat-hermes-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

// The other tests run the bundle in V8, which takes syntax that Hermes doesn't, such as a regular expression's `v` flag.
test('Hermes compiles the bundle as in a release build', { timeout: 900_000 }, () => {
  const bytecode = join(makeFolder(), 'index.hbc');

  const { status, stderr, error } = spawnSync(compiler, ['-w', '-O', '-emit-binary', '-out', bytecode, findBundle()]);

  expect(status, String(error ?? stderr)).toBe(0);
  expect(statSync(bytecode).size).toBeGreaterThan(0);
});

test('Hermes keeps what a literal in a branch of `?:` awaits', () => {
  const file = join(makeFolder(), 'literal.js');
  writeFileSync(file, 'async function read(known, load) { return known ? known : { loaded: await load() }; }');

  const { stdout, stderr, error } = spawnSync(compiler, ['-O', '-dump-ir', file], { encoding: 'utf8' });

  const filled = /DefineOwnPropertyInst .*(%\d+): object, "loaded"/.exec(stdout)?.[1];
  expect(filled, String(error ?? stderr)).toBeDefined();
  // `PhiInst` joins the two branches. 250829098.0.10 returns the object from before the await, which is empty by then.
  expect(stdout, 'This hermes-compiler loses data. Keep its override in package.json').toMatch(
    new RegExp(`PhiInst .*${filled}: object`),
  );
});
