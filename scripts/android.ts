// Builds the app and runs it on a phone or an emulator. Unless another back-end is named, the local one runs beside it.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { startOrExit } from '@server/start';
import { keepPortReversed } from './adbReverse';
import { findAndroidSdk, findJdk17 } from './androidSdk.mjs';
import { printSignIns } from './signIns';
import { toolFile } from './tools.mjs';
import { localSettings, root } from './webBuild';

const sdk = findAndroidSdk();
const jdk = findJdk17();

/** Otherwise Gradle doesn't find the SDK and may take a newer Java, and Expo rewrites `tsconfig.json`. */
const buildSettings = {
  ...(sdk && { ANDROID_HOME: sdk }),
  ...(jdk && { JAVA_HOME: jdk }),
  EXPO_NO_TYPESCRIPT_SETUP: '1',
};

const ending = new AbortController();
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => ending.abort());

async function startLocalBackEnd() {
  const server = await startOrExit({
    port: Number(process.env.PORT ?? 8787),
    dataDir: process.env.DATA_DIR ?? join(root, '.data'),
  });
  void keepPortReversed(join(sdk ?? '', 'platform-tools', 'adb'), server.port, ending.signal);
  console.log(`\nThe back-end runs at ${server.url}, for the phone too.\n`);
  printSignIns();
  return server;
}

const options = process.argv.slice(2);
const isRelease = /--variant[ =]\w*release\b/i.test(options.join(' '));
if (isRelease && !process.env.EXPO_PUBLIC_API_URL?.startsWith('https://')) {
  console.error('A release build may not use plain HTTP: set EXPO_PUBLIC_API_URL to an https address.');
  process.exit(1);
}

const server = process.env.EXPO_PUBLIC_API_URL ? undefined : await startLocalBackEnd();

/** Resolves to the exit code. */
async function expo(...args: string[]): Promise<number> {
  // Expo exits with 0 after Ctrl+C, which must not start the next step.
  if (ending.signal.aborted) return 1;
  const child = spawn(process.execPath, [toolFile('expo'), ...args], {
    cwd: root,
    stdio: 'inherit',
    env: { ...process.env, ...buildSettings, ...(server && { ...localSettings, EXPO_PUBLIC_API_URL: server.url }) },
  });
  ending.signal.addEventListener('abort', () => child.kill());
  const [code] = await once(child, 'exit');
  return code ?? 1;
}

// On its own, `run:android` keeps a native project that is there, however much `app.config.js` has changed since.
const code =
  (await expo('prebuild', '--platform', 'android', '--no-install')) || (await expo('run:android', ...options));

ending.abort();
await server?.close();
process.exit(code);
