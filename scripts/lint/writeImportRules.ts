/*
 * Turns each override of `importRules` into one line of a lint config, below a note that names its
 * source.
 */
import { writeFileSync } from 'node:fs';
import { importRules } from './importRules';

const note = '// Generated from scripts/lint/importRules.ts: change it there.';
const overrides = importRules.overrides.map(override => `  ${JSON.stringify(override)}`).join(',\n');
writeFileSync(new URL('../../.oxlintrc.imports.json', import.meta.url), `${note}\n{"overrides": [\n${overrides}\n]}\n`);
