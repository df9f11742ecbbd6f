// Everything that must hold, and one line that adds up what really ran.
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { checks, runTool } from './checks';
import { toolFile } from './tools.mjs';
import { root } from './webBuild';

const results = join(root, 'test-results');
const failures: string[] = [];
const retried: string[] = [];
let passed = 0;
let skipped = 0;

interface Counts {
  passed: number;
  skipped: number;
  failed: string[];
}

/** Builds one of the apps that the tests run, beside the others. What it says comes at its end, so that lines don't mix. */
function build(app: string) {
  const tool = spawn(process.execPath, [toolFile('tsx'), 'scripts/buildForTests.ts', app], { cwd: root });
  const said: Buffer[] = [];
  for (const stream of [tool.stdout, tool.stderr]) stream.on('data', (piece: Buffer) => said.push(piece));
  return new Promise<boolean>(resolve => {
    tool.once('close', status => {
      process.stdout.write(Buffer.concat(said));
      resolve(status === 0);
    });
  });
}

/** A runner that broke off before it wrote its counts has failed, whatever it printed. */
function suite(name: string, file: string, start: () => boolean, read: (report: any) => Counts) {
  console.log(`\n${name}`);
  const report = join(results, file);
  const ended = start();
  const counts = existsSync(report) ? read(JSON.parse(readFileSync(report, 'utf8'))) : undefined;
  passed += counts?.passed ?? 0;
  skipped += counts?.skipped ?? 0;
  failures.push(...(counts?.failed ?? []));
  if (!ended && !counts?.failed.length) failures.push(`${name} (the runner itself)`);
  if (ended && !counts?.passed) failures.push(`${name} (no test ran)`);
}

function journeyCounts(report: any): Counts {
  const failed: string[] = [];
  const visit = (group: any) => {
    for (const { ok, tests, file, title } of group.specs ?? []) {
      if (!ok) failed.push(`${file}: ${title}`);
      else if (tests.some(({ status }: any) => status === 'flaky')) retried.push(`${file}: ${title}`);
    }
    for (const inner of group.suites ?? []) visit(inner);
  };
  for (const group of report.suites) visit(group);
  return { passed: report.stats.expected + report.stats.flaky, skipped: report.stats.skipped, failed };
}

const unitCounts = (report: any): Counts => ({
  passed: report.numPassedTests,
  skipped: report.numPendingTests + report.numTodoTests,
  failed: report.testResults.flatMap((file: any) => {
    const cases = file.assertionResults.filter((one: any) => one.status === 'failed').map((one: any) => one.fullName);
    return cases.length || file.status !== 'failed' ? cases : [file.name];
  }),
});

rmSync(results, { recursive: true, force: true });
mkdirSync(results, { recursive: true });

const builds = ['android', 'browser', 'workshop'].map(build);
for (const { name, command, args } of checks) {
  console.log(`\n${name}`);
  if (runTool(command, args)) passed += 1;
  else failures.push(name);
}

if ((await Promise.all(builds)).includes(false)) failures.push('Builds');

suite(
  'Unit tests and simulated clients',
  'unit.json',
  () =>
    runTool('vitest', [
      'run',
      ...['default', 'json', './scripts/secondTries.ts'].map(reporter => `--reporter=${reporter}`),
      '--outputFile.json=test-results/unit.json',
    ]),
  unitCounts,
);
const secondTries = join(results, 'secondTries.json');
if (existsSync(secondTries)) retried.push(...JSON.parse(readFileSync(secondTries, 'utf8')));

suite(
  'Journeys in a browser',
  'journeys.json',
  () => runTool('playwright', ['test'], { PLAYWRIGHT_JSON_OUTPUT_NAME: join(results, 'journeys.json') }),
  journeyCounts,
);

const printList = (title: string, names: string[]) =>
  names.length && console.log(`\n${title}:\n${names.map(name => `  ${name}`).join('\n')}`);
printList('Passed only at the second try, so there is a race in the app or in the test', retried);
printList('Failed', failures);
console.log(`\n${passed} passed, ${failures.length} failed${skipped ? `, ${skipped} skipped` : ''}`);
process.exit(failures.length ? 1 : 0);
