import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const ours = [
  { find: /^@\//, replacement: at('./src/') },
  { find: /^@server\//, replacement: at('./server/') },
  { find: /^@tests\//, replacement: at('./tests/') },
];
const endings = ['.ts', '.tsx', '.mjs', '.js', '.json'];
const before = (kind: string) => endings.slice(0, 2).map(ending => kind + ending);

/** Node's own `localStorage` would keep out the one that a test brings. Older versions of Node don't know the flag. */
const NO_STORAGE = '--no-experimental-webstorage';

export default defineConfig({
  define: { __DEV__: 'true' },
  test: {
    execArgv: process.allowedNodeEnvironmentFlags.has(NO_STORAGE) ? [NO_STORAGE] : [],
    setupFiles: [at('./tests/helpers/patience.ts')],
    // Generous: they only end what hangs, and a busy machine must not look like that.
    testTimeout: 180_000,
    hookTimeout: 180_000,
    // A rare race must not stop everything else from landing. `npm test` lists what needed its second try.
    retry: process.env.CI ? 1 : 0,
    projects: [
      {
        extends: true,
        resolve: { alias: ours, extensions: [...before('.node'), ...before('.web'), ...endings] },
        test: {
          name: 'node',
          include: ['src/**/*.test.ts', 'server/**/*.test.ts', 'tests/sim/**/*.test.ts', 'scripts/**/*.test.ts'],
        },
      },
      {
        extends: true,
        resolve: {
          alias: [...ours, { find: /^react-native$/, replacement: 'react-native-web' }],
          extensions: [...before('.web'), '.web.js', ...endings],
          mainFields: ['browser', 'module', 'main'],
        },
        test: {
          name: 'components',
          include: ['src/**/*.test.tsx'],
          environment: 'happy-dom',
          server: { deps: { inline: true } },
        },
      },
      {
        extends: true,
        resolve: { alias: ours, extensions: [...before('.node'), ...before('.web'), ...endings] },
        test: {
          name: 'phone',
          include: ['tests/phone/**/*.test.ts'],
          globalSetup: at('./tests/phone/buildBundle.ts'),
          // A phone ends each of its waits itself, and then says what it waited for.
          testTimeout: 1_200_000,
          hookTimeout: 1_200_000,
        },
      },
    ],
  },
});
