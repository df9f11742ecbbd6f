/*
 * Runs every check, even after one has failed, then exits with 1 on failures.
 */
import { checks, runTool } from './checks';

const failed = checks.filter(({ command, args }) => !runTool(command, args)).map(({ name }) => name);
console.log(failed.length ? `Failed: ${failed.join(', ')}` : 'All is well.');
process.exit(failed.length ? 1 : 0);
