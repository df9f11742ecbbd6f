// Everything that must hold, and one line that adds up what really ran.
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { checks } from './checks';
import { toolFile } from './tools.mjs';
import { root } from './webBuild';

const results = join(root, 'test-results');
/**
 * The stages add to these four, and the last lines print them. A failed tool leaves a name here
 * instead of throwing, so the other stages still run and count.
 */
const failures: string[] = [];
const retried: string[] = [];
let passed = 0;
let skipped = 0;

interface Counts {
  passed: number;
  skipped: number;
  failed: string[];
}

/** Runs one of the project's tools. What runs beside others speaks only at its end, so that lines don't mix. */
function run(tool: string, args: string[], output: 'inherit' | 'pipe', env: Record<string, string> = {}) {
  const started = spawn(process.execPath, [toolFile(tool), ...args], {
    cwd: root,
    stdio: ['ignore', output, output],
    env: { ...process.env, ...env },
  });
  const said: Buffer[] = [];
  // With 'inherit' both streams are null, and nothing is gathered.
  for (const stream of [started.stdout, started.stderr]) stream?.on('data', (piece: Buffer) => said.push(piece));
  return new Promise<boolean>(resolve => {
    // 'close' comes after the streams have ended, so no output is lost; 'exit' may come sooner. A
    // tool that a signal ended has the status null, which counts as failed.
    started.once('close', status => {
      process.stdout.write(Buffer.concat(said));
      resolve(status === 0);
    });
  });
}

/** Builds one of the apps that the tests run. */
async function build(app: string) {
  if (!(await run('tsx', ['scripts/buildForTests.ts', app], 'pipe'))) failures.push(`Build: ${app}`);
}

async function check() {
  for (const { name, command, args } of checks) {
    const isWell = await run(command, args, 'pipe');
    console.log(`${name}: ${isWell ? 'well' : 'failed'}`);
    if (isWell) passed += 1;
    else failures.push(name);
  }
}

/** A runner that broke off before it wrote its counts has failed, whatever it printed. */
async function suite(name: string, report: string, read: (report: any) => Counts, runner: Promise<boolean>) {
  const ended = await runner;
  const counts = existsSync(report) ? read(JSON.parse(readFileSync(report, 'utf8'))) : undefined;
  passed += counts?.passed ?? 0;
  skipped += counts?.skipped ?? 0;
  failures.push(...(counts?.failed ?? []));
  // Failed tests make the runner fail too, so its own name is added only if none are listed: three
  // failed tests give three names, not four.
  if (!ended && !counts?.failed.length) failures.push(`${name} (the runner itself)`);
  // A run that ends well without one passed test, as when all are skipped, counts as a failure.
  if (ended && !counts?.passed) failures.push(`${name} (no test ran)`);
}

function journeyCounts(report: any): Counts {
  const failed: string[] = [];
  const visit = (group: any) => {
    // Playwright also calls a spec ok if it passed at a retry, so the flaky ones are looked for
    // among those.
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
    // A file that breaks before its tests, say at an import, has failed without a failed case. Its
    // own name is then listed, or the failure would go unseen.
    const cases = file.assertionResults.filter((one: any) => one.status === 'failed').map((one: any) => one.fullName);
    return cases.length || file.status !== 'failed' ? cases : [file.name];
  }),
});

// Must come before any runner starts: suite() takes a report that exists for one of this run, and
// the list of second tries is only appended to.
rmSync(results, { recursive: true, force: true });
mkdirSync(results, { recursive: true });

function unitTests(name: string, output: 'inherit' | 'pipe', ...options: string[]) {
  const report = join(results, `${name}.json`);
  const reporters = ['default', 'json', './scripts/secondTries.ts'].map(reporter => `--reporter=${reporter}`);
  const runner = run('vitest', ['run', ...reporters, `--outputFile.json=${report}`, ...options], output);
  return suite(name, report, unitCounts, runner);
}

function journeys() {
  const report = join(results, 'journeys.json');
  const runner = run('playwright', ['test'], 'inherit', { PLAYWRIGHT_JSON_OUTPUT_NAME: report });
  return suite('journeys', report, journeyCounts, runner);
}

// Everything begins as soon as what it needs is there.
console.log('Unit tests and simulated clients; beside them checks and builds');
const checked = check();
// The second takes over what the first has compiled.
const sites = build('browser').then(() => build('workshop'));
/**
 * Nothing waits for this but `phone`, so it may go on while the journeys run.
 */
const bundle = sites.then(() => build('android'));
await unitTests('units', 'inherit', '--project=!phone');
await Promise.all([checked, sites]);
console.log('\nJourneys in a browser; beside them the Android bundle as on a phone');
/**
 * 'pipe' holds back what these tests print until they end, because the journeys write straight to
 * the terminal.
 */
const phone = bundle.then(() => unitTests('phone', 'pipe', '--project=phone'));
await journeys();
await phone;
/**
 * The reporter creates this file at the first flaky test, so it may be missing. Without trim(),
 * the last line end would add an empty name.
 */
const secondTries = join(results, 'secondTries.txt');
if (existsSync(secondTries)) retried.push(...readFileSync(secondTries, 'utf8').trim().split('\n'));

const printList = (title: string, names: string[]) =>
  names.length && console.log(`\n${title}:\n${names.map(name => `  ${name}`).join('\n')}`);
printList('Passed only at the second try, so there is a race in the app or in the test', retried);
printList('Failed', failures);
// The failures include builds and broken runners; a build that went well isn't counted as passed.
console.log(`\n${passed} passed, ${failures.length} failed${skipped ? `, ${skipped} skipped` : ''}`);
process.exit(failures.length ? 1 : 0);
