const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The browser's database is a WebAssembly file, and its fonts come in slices.
config.resolver.assetExts.push('wasm', 'woff2');

// What runs only under Node, and what builds and back-ends write, never belongs into a bundle.
const here = __dirname.replace(/[/\\^$.*+?()[\]{}|]/g, '\\$&');
config.resolver.blockList = [
  config.resolver.blockList,
  new RegExp(`^${here}[/\\\\](dist|\\.data|test-results)[/\\\\]`),
  new RegExp(`^${here}[/\\\\]src[/\\\\].*\\.(node|test)\\.tsx?$`),
].flat();

// The browser's database must hear of a full disk as an error, which the library's own file layer doesn't tell it.
config.resolver.resolveRequest = require('./src/core/platform/database/resolveBrowserFiles.cjs');

// Build settings are written into the code, so what was built with others must not be taken from the cache.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

module.exports = config;
