// The app with fast refresh, beside the back-end with its demo people.
import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { startOrExit } from '@server/start';
import { toolFile } from './tools.mjs';
import { localSettings, quietBuild, root } from './webBuild';

const server = await startOrExit({
  port: Number(process.env.PORT ?? 8787),
  dataDir: process.env.DATA_DIR ?? join(root, '.data'),
});
/**
 * With `CI` set, Expo starts without watching files, and fast refresh is gone.
 */
const { CI: _, ...settings } = quietBuild;
const expo = spawn(process.execPath, [toolFile('expo'), 'start', '--web', '--localhost'], {
  cwd: root,
  stdio: 'inherit',
  env: { ...process.env, ...settings, ...localSettings, EXPO_PUBLIC_API_URL: server.url, EXPO_PUBLIC_WORKSHOP: 'yes' },
});
// The back-end outlives Expo and closes after it. An Expo ended by a signal has no code, which
// counts as 0.
expo.once('exit', code => void server.close().then(() => process.exit(code ?? 0)));
// Stopping Expo is enough, as its exit closes the server.
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => expo.kill(signal));
