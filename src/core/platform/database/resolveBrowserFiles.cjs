const { join } = require('node:path');

/** The bundler's `resolveRequest`: gives the database library's worker our file layer for its own. */
module.exports = (context, name, platform) =>
  name === './wa-sqlite/AccessHandlePoolVFS'
    ? { type: 'sourceFile', filePath: join(__dirname, 'browserFiles.js') }
    : context.resolveRequest(context, name, platform);
