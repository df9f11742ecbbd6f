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

const forBrowser = {
  alias: [
    // A real browser's database needs a worker and files of its own.
    { find: /^@\/core\/platform\/database$/, replacement: at('./src/core/platform/database/index.node.ts') },
    { find: /^react-native$/, replacement: 'react-native-web' },
    ...ours,
  ],
  extensions: [...before('.web'), '.web.js', ...endings],
  mainFields: ['browser', 'module', 'main'],
};
const inBrowser = {
  environment: 'happy-dom',
  // Requests without an address go to the page's own, where nothing answers on any machine.
  environmentOptions: { happyDOM: { url: 'http://127.0.0.1:1' } },
  server: { deps: { inline: true as const } },
};
const forNode = { alias: ours, extensions: [...before('.node'), ...before('.web'), ...endings] };

/** Tests that replace no module can share theirs. Most of their time would be importing. */
const sharing = (name: RegExp) =>
  readdirSync(at('./src'), { recursive: true, encoding: 'utf8' })
    .filter(file => name.test(file))
    .map(file => `src/${file}`)
    .filter(file => !/\bvi\.(mock|doMock|resetModules)\(/.test(readFileSync(at(`./${file}`), 'utf8')));

const FUNCTIONS = sharing(/^features\/.*\/functions\/.*\.test\.ts$/);
const COMPONENTS = sharing(/\.test\.tsx$/);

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
          exclude: FUNCTIONS,
        },
      },
      {
        extends: true,
        resolve: forNode,
        test: {
          name: 'functions',
          include: FUNCTIONS,
          isolate: false,
          setupFiles: [at('./tests/helpers/standIns.ts')],
        },
      },
      {
        extends: true,
        resolve: forBrowser,
        test: { name: 'components', include: ['src/**/*.test.tsx'], exclude: COMPONENTS, ...inBrowser },
      },
      {
        extends: true,
        resolve: forBrowser,
        test: {
          name: 'plainComponents',
          include: COMPONENTS,
          ...inBrowser,
          isolate: false,
          setupFiles: [at('./tests/helpers/cleanSlate.ts')],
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
