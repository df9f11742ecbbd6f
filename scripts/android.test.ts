import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { delimiter, join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { root } from './webBuild';

/** Knows the devices of the file "devices", and keeps each one's reversed ports in a file of its name. */
const ADB = `#!/bin/sh
cd "$ANDROID_HOME"
if [ "$1" = devices ]; then echo "List of devices attached"; cat devices
elif [ "$4" = --list ]; then cat "$2" 2>/dev/null || true
else echo "UsbFfs $4 $5" >> "$2"
fi`;

/** Notes how it was called. The step `$LASTING` lasts until the file "done" appears, and then fails. */
const NPX = `#!/bin/sh
cd "$ANDROID_HOME"
trap 'exit 0' TERM
echo "$* for $EXPO_PUBLIC_API_URL" >> calls
[ "$2" = "\${LASTING:-run:android}" ] || exit 0
while [ -d "$ANDROID_HOME" ] && [ ! -e done ]; do sleep 0.05; done
exit 3`;

/** Runs the script against a fake SDK and a fake Expo. */
function runAndroid(settings: Record<string, string> = {}, options = ['--device']) {
  const sdk = mkdtempSync(join(tmpdir(), 'vemochat-sdk-'));
  const tools = join(sdk, 'platform-tools');
  mkdirSync(tools);
  writeFileSync(join(tools, 'adb'), ADB, { mode: 0o755 });
  writeFileSync(join(tools, 'npx'), NPX, { mode: 0o755 });
  writeFileSync(join(sdk, 'devices'), 'phone\tdevice\nemulator\toffline\n');

  const env = { ANDROID_HOME: sdk, PORT: '0', DATA_DIR: join(sdk, 'data'), EXPO_PUBLIC_API_URL: '', ...settings };
  const script = spawn(process.execPath, ['--import', 'tsx', 'scripts/android.ts', ...options], {
    cwd: root,
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, ...env, PATH: tools + delimiter + process.env.PATH },
  });
  const ended = once(script, 'exit');
  onTestFinished(async () => {
    script.kill();
    await ended;
    rmSync(sdk, { recursive: true });
  });

  const at = (name: string) => join(sdk, name);
  const lines = (name: string) => (existsSync(at(name)) ? readFileSync(at(name), 'utf8').trim().split('\n') : []);
  return { at, lines, script, ended };
}

test('the app is built for the local back-end, which every phone reaches, also one that comes late', async () => {
  const { at, lines, ended } = runAndroid();
  await vi.waitFor(() => expect(lines('calls')).toHaveLength(2), { timeout: 150_000 });
  const address = lines('calls')[1]!.replace('expo run:android --device for ', '');
  const { hostname, port } = new URL(address);
  expect(hostname).toBe('127.0.0.1');
  expect((await fetch(`${address}/auth/v1/login`, { method: 'POST' })).headers.get('content-type')).toMatch(/json/);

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
  expect(lines('calls').at(-1)).toBe('expo run:android --device for https://chat.example');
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

test('an Android build without a back-end fails and says why; that of a browser needs none', () => {
  vi.stubEnv('EXPO_PUBLIC_API_URL', '');
  onTestFinished(() => void vi.unstubAllEnvs());
  const { resolveRequest } = createRequire(import.meta.url)('../metro.config.cjs').resolver;
  const context = { originModulePath: join(root, 'index.ts'), resolveRequest: () => ({ type: 'empty' }) };

  expect(() => resolveRequest(context, 'react', 'android')).toThrow(/set EXPO_PUBLIC_API_URL/);
  expect(() => resolveRequest(context, 'react', 'web')).not.toThrow();
});
