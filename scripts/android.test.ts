import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  realpathSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { expect, onTestFinished, test, vi } from 'vitest';
import { findJdk17 } from './androidSdk.mjs';
import { root } from './webBuild';

const isBefore = (version: string, other: string) => version.localeCompare(other, 'en', { numeric: true }) < 0;

const NO_SDK_NAMED = { ANDROID_HOME: '', ANDROID_SDK_ROOT: '' };

/** Knows the devices of the file "devices", and keeps each one's reversed ports in a file of its name. */
const ADB = `#!/bin/sh
PATH=/usr/bin:/bin
cd "$HOME"
if [ "$1" = devices ]; then echo "List of devices attached"; cat devices
elif [ "$4" = --list ]; then cat "$2" 2>/dev/null || true
else echo "UsbFfs $4 $5" >> "$2"
fi`;

/**
 * Loaded into every Node, it takes Expo's place. It notes how it was called, and with which tools. The step `$LASTING`
 * lasts until the file "done" appears, and then fails.
 */
const EXPO = `import fs from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
const [, script, ...args] = process.argv;
if (script.endsWith('/expo/bin/cli')) {
  const { HOME, ANDROID_HOME, JAVA_HOME, EXPO_PUBLIC_API_URL, EXPO_NO_TYPESCRIPT_SETUP, LASTING } = process.env;
  process.chdir(HOME);
  process.once('SIGTERM', () => process.exit(0));
  fs.writeFileSync('tools', ANDROID_HOME + '\\n' + JAVA_HOME);
  if (!EXPO_NO_TYPESCRIPT_SETUP) fs.writeFileSync('tsconfig.json', 'rewritten');
  fs.appendFileSync('calls', args.join(' ') + ' for ' + EXPO_PUBLIC_API_URL + '\\n');
  if (args[0] !== LASTING) process.exit(0);
  while (fs.existsSync(HOME) && !fs.existsSync('done')) await sleep(50);
  process.exit(3);
}`;

function addJdk(folder: string, version: string) {
  mkdirSync(join(folder, 'bin'), { recursive: true });
  writeFileSync(join(folder, 'release'), `IMPLEMENTOR="Somebody"\nJAVA_VERSION="${version}"\n`);
  writeFileSync(join(folder, 'bin/javac'), '');
}

/** Runs a script in a home with a fake SDK, two fake JDKs and a fake Expo. No setting tells where they are. */
function run(name: string, settings: Record<string, string> = {}, options: string[] = []) {
  const home = realpathSync(mkdtempSync(join(tmpdir(), 'vemochat-home-')));
  const at = (...names: string[]) => join(home, ...names);
  const bin = at('bin');
  for (const folder of [bin, at('Android/Sdk/platform-tools')]) mkdirSync(folder, { recursive: true });
  writeFileSync(at('Android/Sdk/platform-tools/adb'), ADB, { mode: 0o755 });
  writeFileSync(at('expo.mjs'), EXPO);
  writeFileSync(at('devices'), 'phone\tdevice\nemulator\toffline\n');
  for (const version of ['17.0.15', '21.0.4']) addJdk(at(version), version);
  symlinkSync(at('17.0.15/bin/javac'), join(bin, 'javac'));

  const env = {
    HOME: home,
    ...NO_SDK_NAMED,
    JAVA_HOME: at('21.0.4'),
    PORT: '0',
    DATA_DIR: at('data'),
    EXPO_PUBLIC_API_URL: '',
    NODE_OPTIONS: `--import=${pathToFileURL(at('expo.mjs'))}`,
    LASTING: 'run:android',
    ...settings,
  };
  const script = spawn(process.execPath, ['--import', 'tsx', `scripts/${name}.ts`, ...options], {
    cwd: root,
    stdio: ['ignore', 'ignore', 'inherit'],
    // As on Windows, no shell script such as `npx` can be started by its name.
    env: { ...process.env, ...env, PATH: bin },
  });
  const ended = once(script, 'exit');
  onTestFinished(async () => {
    script.kill();
    await ended;
    rmSync(home, { recursive: true });
  });

  const lines = (name: string) => (existsSync(at(name)) ? readFileSync(at(name), 'utf8').trim().split('\n') : []);
  return { at, lines, script, ended };
}

const runAndroid = (settings?: Record<string, string>, options = ['--device']) => run('android', settings, options);

test('the app is built for the local back-end, which every phone reaches, also one that comes late', async () => {
  const { at, lines, ended } = runAndroid();
  await vi.waitFor(() => expect(lines('calls')).toHaveLength(2), { timeout: 150_000 });
  const address = lines('calls')[1]!.replace('run:android --device for ', '');
  const { hostname, port } = new URL(address);
  expect(hostname).toBe('127.0.0.1');
  expect((await fetch(`${address}/auth/v1/login`, { method: 'POST' })).headers.get('content-type')).toMatch(/json/);

  expect(lines('tools')).toEqual([at('Android/Sdk'), at('17.0.15')]);
  expect(lines('tsconfig.json')).toEqual([]);

  const reversed = [`UsbFfs tcp:${port} tcp:${port}`];
  await vi.waitFor(() => expect(lines('phone')).toEqual(reversed));
  expect(lines('emulator')).toEqual([]);

  // The emulator has booted, and the phone's cable was pulled for a moment.
  writeFileSync(at('devices'), 'phone\tdevice\nemulator\tdevice\n');
  rmSync(at('phone'));
  await vi.waitFor(() => expect([lines('phone'), lines('emulator')]).toEqual([reversed, reversed]));

  writeFileSync(at('done'), '');
  expect((await ended)[0]).toBe(3);
});

test('a back-end that is named takes the place of the local one', async () => {
  const { at, lines, ended } = runAndroid({ EXPO_PUBLIC_API_URL: 'https://chat.example' });
  writeFileSync(at('done'), '');
  await ended;
  expect(lines('calls').at(-1)).toBe('run:android --device for https://chat.example');
  expect(existsSync(at('data'))).toBe(false);
});

test('a release build, which could never reach the local back-end, is refused', async () => {
  const { lines, ended } = runAndroid({ LASTING: 'nothing' }, ['--variant', 'release']);
  expect((await ended)[0]).toBe(1);
  expect(lines('calls')).toEqual([]);
});

test('stopped while the native project is generated, it builds nothing', async () => {
  const { lines, script, ended } = runAndroid({ LASTING: 'prebuild' });
  await vi.waitFor(() => expect(lines('calls')).toHaveLength(1), { timeout: 150_000 });
  script.kill('SIGINT');
  await ended;
  expect(lines('calls')).toHaveLength(1);
});

test('the development server answers only this machine', async () => {
  const { at, lines, ended } = run('dev', { LASTING: 'start' });
  await vi.waitFor(() => expect(lines('calls')).toHaveLength(1), { timeout: 150_000 });
  expect(lines('calls')[0]).toMatch(/^start --web --localhost for http:\/\/127\.0\.0\.1:\d+$/);
  writeFileSync(at('done'), '');
  expect((await ended)[0]).toBe(3);
});

/** Hides what the machine has installed outside of the person's home. */
const BARE_MACHINE = `import fs from 'node:fs';
import { syncBuiltinESMExports } from 'node:module';
const { readdirSync } = fs;
fs.readdirSync = folder => (folder.startsWith(process.env.HOME) ? readdirSync(folder) : []);
syncBuiltinESMExports();`;

const setUp = (home: string, machine = BARE_MACHINE) =>
  spawnSync(
    process.execPath,
    ['--import', `data:text/javascript,${encodeURIComponent(machine)}`, 'scripts/setup.mjs', '--android'],
    { cwd: root, encoding: 'utf8', env: { ...process.env, ...NO_SDK_NAMED, HOME: home, JAVA_HOME: '', PATH: '' } },
  );

test.each([
  ['20.19.3', 'needs Node'],
  ['20.19.4', 'No JDK 17'],
  ['20.20.0', 'No JDK 17'],
  ['21.7.3', 'needs Node'],
  ['22.12.0', 'needs Node'],
  ['24.3.0', 'No JDK 17'],
  ['30.0.0', 'No JDK 17'],
])('on Node %s, the setup first says "%s"', (node, sentence) => {
  const versions = `Object.defineProperty(process, 'versions', { value: { ...process.versions, node: '${node}' } });`;
  expect(setUp('/nowhere', BARE_MACHINE + versions).stderr).toContain(sentence);
});

test('the setup says what an Android build lacks, before anything is fetched', () => {
  const home = mkdtempSync(join(tmpdir(), 'vemochat-home-'));
  onTestFinished(() => rmSync(home, { recursive: true }));

  const expectFirst = (sentence: RegExp) =>
    expect(setUp(home)).toMatchObject({ status: 1, stdout: '', stderr: expect.stringMatching(sentence) });

  expectFirst(/^\nNo JDK 17 was found/);
  addJdk(join(home, '.jdks/temurin-17.0.9'), '17.0.9');
  expectFirst(/^\nNo Android SDK was found/);
  mkdirSync(join(home, 'Android/Sdk'), { recursive: true });
  expectFirst(/^\nThe licences of the Android SDK/);
});

test.each([
  '.asdf/installs/java/temurin-17.0.9',
  '.gradle/jdks/eclipse_adoptium-17-amd64-linux/jdk-17.0.9+9',
  'Library/Java/JavaVirtualMachines/temurin-17.jdk/Contents/Home',
])('a JDK 17 that Gradle would find is found in ~/%s', folder => {
  const home = mkdtempSync(join(tmpdir(), 'vemochat-home-'));
  onTestFinished(() => {
    vi.unstubAllEnvs();
    rmSync(home, { recursive: true });
  });
  for (const [name, value] of Object.entries({ HOME: home, JAVA_HOME: '', PATH: '' })) vi.stubEnv(name, value);
  writeFileSync(join(home, '.jdks'), 'not a folder');
  addJdk(join(home, folder), '17.0.9');

  expect(findJdk17()).toBe(join(home, folder));
});

test('React Native’s Kotlin can read the ads library', () => {
  const packages = join(root, 'node_modules');
  const catalog = readFileSync(join(packages, 'react-native/gradle/libs.versions.toml'), 'utf8');
  const about = readFileSync(join(packages, 'react-native-google-mobile-ads/package.json'), 'utf8');
  const kotlin = /^kotlin = "(.+)"/m.exec(catalog)![1]!;
  const ads: string = JSON.parse(about).sdkVersions.android.googleMobileAds;

  // Google compiles its library with Kotlin 2.3 since 25.3. A compiler reads what the next minor version wrote, no later.
  const isReadable = isBefore(ads, '25.3') || !isBefore(kotlin, '2.2');
  const why = `Kotlin ${kotlin} can't read Google's ads library ${ads}. Keep react-native-google-mobile-ads at 16.3.4`;
  expect(isReadable, why).toBe(true);
});

test('an Android build without a back-end fails and says why; that of a browser needs none', () => {
  vi.stubEnv('EXPO_PUBLIC_API_URL', '');
  onTestFinished(() => void vi.unstubAllEnvs());
  const { resolveRequest } = createRequire(import.meta.url)('../metro.config.cjs').resolver;
  const context = { originModulePath: join(root, 'index.ts'), resolveRequest: () => ({ type: 'empty' }) };

  expect(() => resolveRequest(context, 'react', 'android')).toThrow(/set EXPO_PUBLIC_API_URL/);
  expect(() => resolveRequest(context, 'react', 'web')).not.toThrow();
});
