import { readdirSync, readFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';
import LongestFirst from './scripts/longestFirst';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const ours = [
  { find: /^@\//, replacement: at('./src/') },
  { find: /^@server\//, replacement: at('./server/') },
  { find: /^@tests\//, replacement: at('./tests/') },
];
const endings = ['.ts', '.tsx', '.mjs', '.js', '.json'];
const before = (kind: string) => endings.slice(0, 2).map(ending => kind + ending);

const forNode = { alias: ours, extensions: [...before('.node'), ...before('.web'), ...endings] };

/** Tests of features' plain functions. Those that replace a module need modules of their own. */
const PLAIN = readdirSync(at('./src/features'), { recursive: true, encoding: 'utf8' })
  .filter(file => /\/functions\/.*\.test\.ts$/.test(file))
  .map(file => `src/features/${file}`)
  .filter(file => !readFileSync(at(`./${file}`), 'utf8').includes('vi.mock('));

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
    expect: { poll: { timeout: 30_000, interval: 10 } },
    // A rare race must not stop everything else from landing. `npm test` lists what needed its second try.
    retry: process.env.CI ? 1 : 0,
    sequence: { sequencer: LongestFirst },
    // Half of a simulation's time is waiting, so more of them run at once than there are cores.
    maxWorkers: Math.ceil(availableParallelism() * 1.5),
    // A second run doesn't transform again what is as it was.
    experimental: { fsModuleCache: true },
    projects: [
      {
        extends: true,
        resolve: forNode,
        test: {
          name: 'node',
          setupFiles: [at('./tests/helpers/quickPins.ts')],
          include: ['src/**/*.test.ts', 'server/**/*.test.ts', 'tests/sim/**/*.test.ts', 'scripts/**/*.test.ts'],
          exclude: PLAIN,
        },
      },
      {
        extends: true,
        resolve: forNode,
        // They keep nothing, so they can share their modules. Most of their time would be importing.
        test: { name: 'functions', include: PLAIN, isolate: false },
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
          // Requests without an address go to the page's own, where nothing answers on any machine.
          environmentOptions: { happyDOM: { url: 'http://127.0.0.1:1' } },
          server: { deps: { inline: true } },
        },
      },
      {
        extends: true,
        resolve: forNode,
        test: {
          name: 'phone',
          include: ['tests/phone/**/*.test.ts'],
          // `npm test` runs them beside the journeys, which leave two cores idle.
          maxWorkers: 3,
          sequence: { groupOrder: 1 },
          globalSetup: at('./tests/phone/buildBundle.ts'),
          // A phone ends each of its waits itself, and then says what it waited for.
          testTimeout: 1_200_000,
          hookTimeout: 1_200_000,
        },
      },
    ],
  },
});
