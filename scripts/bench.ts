// Runs all benchmarks, or those whose names hold one of the given words. Each prints one line of JSON a figure.
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { runTool } from './checks';
import { root } from './webBuild';

const wanted = process.argv.slice(2);
const benchmarks = readdirSync(join(root, 'bench'))
  .filter(file => file.endsWith('.bench.ts'))
  .filter(file => !wanted.length || wanted.some(word => file.includes(word)));

const failed = benchmarks.filter(file => !runTool('tsx', [join('bench', file)]));
if (failed.length) console.error(`Failed: ${failed.join(', ')}`);
process.exit(failed.length ? 1 : 0);
