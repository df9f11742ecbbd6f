const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The browser's database is a WebAssembly file.
config.resolver.assetExts.push('wasm');

// What runs only under Node, and what builds and back-ends write, never belongs into a bundle.
const escaped = path => path.replace(/[/\\^$.*+?()[\]{}|]/g, '\\$&');
const written = ['dist', '.data', 'test-results'].map(
  folder => new RegExp(`^${escaped(join(__dirname, folder))}[/\\\\]`),
);
config.resolver.blockList = [config.resolver.blockList, ...written, /\.(node|test)\.tsx?$/].flat().filter(Boolean);

module.exports = config;
