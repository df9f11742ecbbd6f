import { join } from 'node:path';
import { startOrExit } from '@server/start';
import { printSignIns } from './signIns';
import { buildWebApp, root } from './webBuild';

const server = await startOrExit({
  port: Number(process.env.PORT ?? 8787),
  dataDir: process.env.DATA_DIR ?? join(root, '.data'),
  // Not sooner: a second start by mistake must not replace the app under the first.
  beforeOpening: buildWebApp,
});

console.log(`\nVemoChat runs at ${server.url}\n`);
printSignIns();
console.log('\nTwo people in two browsers (or browser profiles) show messages going back and forth. Ctrl+C stops it.');

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void server.close().then(() => process.exit(0)));
}
