// Finds the Chromium that journeys and benchmarks run in, and installs one where there is none.
import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import { createRequire } from 'node:module';
import { delimiter, join } from 'node:path';
import { toolFile } from './tools.mjs';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
/** The same engine without windows, tabs and menus, which saves journeys an eighth of their time. */
const WITHOUT_WINDOWS = 'chromium-headless-shell';

function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

function onPath(names = NAMES) {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return folders.flatMap(folder => names.map(name => join(folder, name))).find(isProgram);
}

function playwrightsOwn() {
  const { chromium } = createRequire(import.meta.url)('@playwright/test');
  const path = chromium.executablePath();
  return path && existsSync(path) ? path : undefined;
}

/** The program's path, or nothing. */
export function findChromium() {
  const chosen = process.env.CHROMIUM_PATH;
  if (chosen) return isProgram(chosen) ? chosen : undefined;
  return onPath() ?? playwrightsOwn();
}

/** What the journeys run in. Benchmarks measure the whole browser, as people have it. */
export const findChromiumForJourneys = () =>
  (process.env.CHROMIUM_PATH ? undefined : onPath([WITHOUT_WINDOWS])) ?? findChromium();

const run = (command, args) =>
  spawnSync(command, args, {
    stdio: ['ignore', 'ignore', 'ignore'],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  }).status === 0;

export function installChromium() {
  const found = findChromium();
  if (found || process.env.CHROMIUM_PATH) return found;

  const isRoot = process.getuid?.() === 0;
  if (isRoot && isProgram('/usr/bin/apt-get')) {
    console.log('Installing Chromium ...');
    run('apt-get', ['update']);
    run('apt-get', [
      'install',
      '-y',
      '--no-install-recommends',
      'chromium',
      'fonts-noto-cjk',
      'fonts-noto-color-emoji',
    ]);
    // Only Debian has it.
    run('apt-get', ['install', '-y', '--no-install-recommends', WITHOUT_WINDOWS]);
    if (onPath()) return onPath();
  }
  console.log('Downloading Chromium ...');
  run(process.execPath, [toolFile('playwright'), 'install', 'chromium']);
  return findChromium();
}
