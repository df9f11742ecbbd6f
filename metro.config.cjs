const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The browser's database is a WebAssembly file, and its fonts come in slices.
config.resolver.assetExts.push('wasm', 'woff2');

// The map's library starts its worker from a file of its own.
require('node:fs').copyFileSync(
  require('node:path').join(__dirname, 'node_modules/maplibre-gl/dist/maplibre-gl-worker.mjs'),
  require('node:path').join(__dirname, 'public/maplibre-gl-worker.mjs'),
);

// What runs only under Node, and what builds and back-ends write, never belongs into a bundle.
const here = __dirname.replace(/[/\\^$.*+?()[\]{}|]/g, '\\$&');
config.resolver.blockList = [
  config.resolver.blockList,
  new RegExp(`^${here}[/\\\\](dist|\\.data|test-results)[/\\\\]`),
  new RegExp(`^${here}[/\\\\]src[/\\\\].*\\.(node|test)\\.tsx?$`),
].flat();

// The browser's database must hear of a full disk as an error, which the library's own file layer doesn't tell it.
const resolveBrowserFiles = require('./src/core/platform/database/resolveBrowserFiles.cjs');

/**
 * Only called in development, or for what the app doesn't use: a gesture between screens, and addresses for them. They and
 * what they import would be loaded at every start.
 */
const NEVER_CALLED = new Set([
  'expo/devtools',
  'react-native-reanimated/scripts/validate-worklets-version',
  './swipeSimulator',
  './getStateFromPath.js',
]);

config.resolver.resolveRequest = (context, name, platform) => {
  if (!context.dev && NEVER_CALLED.has(name)) return { type: 'empty' };
  // Metro takes `export * from` for a `require`, and would bundle both builds of these.
  if (/^(immer|@redux-saga\/)/.test(name))
    return context.resolveRequest({ ...context, isESMImport: true }, name, platform);
  // One prebuilt file instead of sixty modules.
  if (name === 'axios') return context.resolveRequest({ ...context, isESMImport: false }, name, platform);
  // Decided here and not in the code, so that both kinds of build share what was compiled.
  if (name === './bench/openWorkshop' && process.env.EXPO_PUBLIC_WORKSHOP !== 'yes') return { type: 'empty' };
  return resolveBrowserFiles(context, name, platform);
};

// Scripts are served as UTF-8. Escaped, a Korean or Arabic character would take six bytes.
config.transformer.minifierConfig.output.ascii_only = false;

// A module runs when one of its exports is first used, not when it is imported. `import 'x'` alone still runs it at once.
// The database's worker is left out, so that it starts its engine as soon as it loads.
const eager = { [require('node:path').join(__dirname, 'node_modules/expo-sqlite/web/worker.ts')]: true };
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: { blockList: eager } },
});

config.resolver.resolveRequest = require('./scripts/requireBackEnd.cjs')(config.resolver.resolveRequest);

// Build settings are written into the code, and so is the checkout's path into the page of a DOM component. What was
// built with others must not be taken from the cache.
const settings = Object.entries(process.env).filter(
  ([name]) => name.startsWith('EXPO_PUBLIC_') && name !== 'EXPO_PUBLIC_WORKSHOP',
);
config.cacheVersion = JSON.stringify([__dirname, ...settings.sort()]);

module.exports = config;
