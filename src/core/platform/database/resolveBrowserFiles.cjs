const { join } = require('node:path');

const ours = new Map([
  ['./wa-sqlite/AccessHandlePoolVFS', 'browserFiles.js'],
  ['./wa-sqlite/wa-sqlite', 'earlyEngine.js'],
]);

/** The bundler's `resolveRequest`: gives the database library's worker our modules in place of two of its own. */
module.exports = (context, name, platform) =>
  ours.has(name)
    ? { type: 'sourceFile', filePath: join(__dirname, ours.get(name)) }
    : context.resolveRequest(context, name, platform);
