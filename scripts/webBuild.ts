import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { SUPPORT_LINK } from '../server/kernel/supportFolder';
import { arrangeScripts } from './arrangeScripts';
import { toolFile } from './tools.mjs';

export const root = fileURLToPath(new URL('..', import.meta.url));

/** Without these the build tool looks outside and asks questions. */
export const quietBuild = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_TYPESCRIPT_SETUP: '1', CI: '1' };

const SOURCES = [
  'src',
  'bench',
  'tests/helpers/database',
  'assets',
  'public',
  'index.ts',
  'app.config.js',
  'metro.config.cjs',
  'scripts/arrangeScripts.ts',
  'scripts/requireBackEnd.cjs',
  'package-lock.json',
  'tsconfig.json',
];
/** Tests, and the copy of the map's worker that the build itself makes. */
const LEFT_OUT = /\.(test|node)\.tsx?$|^public\/maplibre-gl-worker/;

function filesOf(path: string): string[] {
  const whole = join(root, path);
  if (!existsSync(whole)) return [];
  if (statSync(whole).isFile()) return LEFT_OUT.test(path) ? [] : [path];
  return readdirSync(whole)
    .sort()
    .flatMap(name => filesOf(`${path}/${name}`));
}

function fingerprint(settings: Record<string, string>) {
  const hash = createHash('sha256').update(JSON.stringify(settings));
  for (const file of SOURCES.flatMap(filesOf)) hash.update(file).update(readFileSync(join(root, file)));
  return hash.digest('hex');
}

/**
 * Runs `expo export` with `options` into `folder`, unless what stands there was built from the same sources.
 * `settings` are build settings (EXPO_PUBLIC_...); `finish` works on a new build before it counts as done.
 */
export function exportApp(
  name: string,
  options: string[],
  folder: string,
  settings: Record<string, string>,
  finish?: (target: string) => void,
) {
  const target = join(root, folder);
  const mark = join(target, '.built-from');
  const wanted = fingerprint(settings);
  if (existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return target;

  console.log(`Building the ${name} ...`);
  rmSync(target, { recursive: true, force: true });
  mkdirSync(target, { recursive: true });
  const build = spawnSync(process.execPath, [toolFile('expo'), 'export', ...options, '--output-dir', folder], {
    cwd: root,
    stdio: ['ignore', 'pipe', 'pipe'],
    encoding: 'utf8',
    env: { ...process.env, ...quietBuild, ...settings },
  });
  if (build.status !== 0) {
    console.error(build.stdout, build.stderr);
    throw new Error(`The ${name} could not be built. What the build says about it stands above.`);
  }
  finish?.(target);
  writeFileSync(mark, wanted);
  return target;
}

/** What builds that use the local back-end have, unless told otherwise. */
export const localSettings = {
  EXPO_PUBLIC_TOVIK_SUPPORT_URL: process.env.EXPO_PUBLIC_TOVIK_SUPPORT_URL || SUPPORT_LINK,
};

export const buildWebApp = (folder = 'dist', settings: Record<string, string> = {}) => {
  const all = process.env.EXPO_PUBLIC_API_URL ? settings : { ...localSettings, ...settings };
  return exportApp('browser app', ['--platform', 'web'], folder, all, arrangeScripts);
};
