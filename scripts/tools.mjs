// The project's own tools. Plain Node, because the setup uses it too.
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';

const require = createRequire(import.meta.url);

/** Tools that have another name than their package. */
const PACKAGES = { playwright: '@playwright/test', tsc: 'typescript' };

/** The script that Node runs for a tool. On Windows, `npx` would need a shell. */
export function toolFile(name) {
  const about = require.resolve(`${PACKAGES[name] ?? name}/package.json`);
  const { bin } = require(about);
  return join(dirname(about), typeof bin === 'string' ? bin : bin[name]);
}
