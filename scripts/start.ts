import { join } from 'node:path';
import { demoSignIns } from '@server/seed/demo';
import { startServer } from '@server/start';
import { buildWebApp, root } from './webBuild';

const server = await startServer({
  port: Number(process.env.PORT ?? 8787),
  dataDir: process.env.DATA_DIR ?? join(root, '.data'),
  siteDir: buildWebApp(),
});

console.log(`\nVemoChat runs at ${server.url}\n`);
console.log('Sign in as one of:');
// The name comes last: letters of other scripts are wider, and would push the columns apart.
for (const { name, phone, password } of demoSignIns) console.log(`  ${phone.padEnd(15)} ${password}  (${name})`);
console.log('\nTwo browser windows with two people show messages going back and forth. Ctrl+C stops it.');

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void server.close().then(() => process.exit(0)));
}
