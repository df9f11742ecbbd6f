import { spawnSync } from 'node:child_process';
import { toolFile } from './tools.mjs';
import { root } from './webBuild';

/** What takes seconds and looks at the whole source. */
export const checks = [
  { name: 'Format', command: 'oxfmt', args: ['--check'] },
  { name: 'Lint', command: 'oxlint', args: ['--deny-warnings'] },
  { name: 'Exports', command: 'tsx', args: ['scripts/lint/checkExports.ts'] },
  { name: 'Clock', command: 'tsx', args: ['scripts/lint/checkClock.ts'] },
  { name: 'Types: Android', command: 'tsc', args: ['-p', 'tsconfig.json'] },
  { name: 'Types: browser', command: 'tsc', args: ['-p', 'tsconfig.web.json'] },
  { name: 'Types: Node', command: 'tsc', args: ['-p', 'tsconfig.node.json'] },
];

/** Runs one of the project's own tools and tells whether it ended well. */
export function runTool(command: string, args: string[], env: Record<string, string> = {}) {
  const { status } = spawnSync(process.execPath, [toolFile(command), ...args], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, ...env },
  });
  return status === 0;
}
