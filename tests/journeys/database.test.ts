/*
 * Checks which rounds of a browser's database survive a killed process, a full disk quota and a
 * second tab. The fixture gives a test its own server and its own profile on the disk, and every
 * `openTab` adds a page to that profile, so one page can read what another has stored. The helpers
 * pass their arguments to `workshop.marks` inside the page. After a kill or a reload, opening is
 * polled before anything is read, because the former owner may still seem to hold the database.
 */
import { mkdtempSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test as base, expect, type Page } from '@playwright/test';
import { startServer } from '@server/start';
import { driverCases } from '@tests/helpers/database/driverCases';
import { MARKS } from '@tests/helpers/database/rounds';
import type { Workshop } from '../../bench/workshop';
import { workshopSite } from './buildApp';

declare const workshop: Workshop;

/** `openTab` opens the workshop in a browser whose profile lies on the disk, as a person's does. */
const test = base.extend<{ openTab: () => Promise<Page> }>({
  openTab: async ({ playwright, launchOptions }, use) => {
    const server = await startServer({ port: 0, quiet: true, siteDir: workshopSite });
    const profile = mkdtempSync(join(tmpdir(), 'vemochat-profile-'));
    const browser = await playwright.chromium.launchPersistentContext(profile, launchOptions);
    await use(async () => {
      const page = await browser.newPage();
      await page.goto(`${server.url}/#workshop`);
      await workshopIsThere(page);
      return page;
    });
    // What follows `use` runs once the test is over. The browser goes first, since it holds files
    // of the profile that is removed last.
    await browser.close();
    await server.close();
    await rm(profile, { recursive: true, force: true, maxRetries: 5 });
  },
});

// They write tens of megabytes.
test.describe.configure({ timeout: 180_000 });

const workshopIsThere = (page: Page) => page.waitForFunction(() => 'workshop' in globalThis);
const open = (page: Page) => page.evaluate(() => workshop.marks.open());
const read = (page: Page) => page.evaluate(() => workshop.marks.read());
const write = (page: Page, round: number, rowSize?: number) =>
  page.evaluate(([number, size]) => workshop.marks.write(number, size), [round, rowSize] as const);

/** Ends the process of a page that writes round after round, as soon as it says the word. */
async function killAt(page: Page, word: string, haltIn?: number) {
  const tools = await page.context().newCDPSession(page);
  // Listens before the writing starts, so that an early word isn't missed. Without a timeout of
  // its own, the wait is bounded by the test's.
  const said = page.waitForEvent('console', { predicate: message => message.text() === word, timeout: 0 });
  await page.evaluate(round => workshop.marks.writeRounds(round), haltIn);
  await said;
  const crashed = page.waitForEvent('crash');
  // Nobody is left to answer.
  tools.send('Page.crash').catch(() => {});
  // Closing the page before the crash has happened would let it end in an orderly way, which is
  // not what is tested.
  await crashed;
  await page.close();
}

/** The browser takes a moment to notice that a dead page owns nothing any more. */
async function readAfterKill(page: Page) {
  await expect.poll(() => open(page), { timeout: 60_000 }).toBe('none');
  return read(page);
}

test('the browser’s driver passes the cases of every driver', async ({ openTab }) => {
  const results = await (await openTab()).evaluate(() => workshop.testDriver());
  // One bare name per case, in the order of `driverCases`: any further field with a value, such as
  // an error, fails the comparison.
  expect(results).toEqual(Object.keys(driverCases).map(name => ({ name })));
});

test('a page killed in the middle of a batch leaves all of it or nothing', async ({ openTab }) => {
  await killAt(await openTab(), 'halted', 3);
  const second = await openTab();
  // The single number means that all rows stem from one batch. Round 3 was halted half-way, so
  // round 2 must be there whole.
  expect(await readAfterKill(second)).toEqual({ rows: MARKS, rounds: [2] });

  await killAt(second, 'stored 3');
  const left = await readAfterKill(await openTab());
  expect(left).toEqual({ rows: MARKS, rounds: [expect.any(Number)] });
  // Writing goes on between the word and the crash, so a later round may have been stored as well,
  // but round 3 may not be lost.
  expect(left.rounds[0]).toBeGreaterThanOrEqual(3);
});

test('when the browser has no room left, the writer is told so and only its batch is lost', async ({ openTab }) => {
  const page = await openTab();
  const tools = await page.context().newCDPSession(page);
  const origin = new URL(page.url()).origin;
  const allow = (quotaSize: number) => tools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize });
  await allow(20_000_000);

  // Growing slowly, it also runs out of room after a commit, while the log is emptied into the main file.
  let stored = 0;
  let problem: string;
  // Row sizes go 900, 1800, 2700 and so on. `stored` rises only after a success, so the round that
  // fails is `stored + 1`. Should twenty rounds fit, one more is tried and the loop ends with
  // 'none', which fails the next line.
  while ((problem = await write(page, stored + 1, (stored + 1) * 900)) === 'none' && stored < 20) stored++;
  expect(problem).toBe('full');
  expect(await read(page)).toEqual({ rows: MARKS, rounds: [stored] });

  await allow(1_000_000_000);
  expect(await page.evaluate(() => workshop.marks.reset())).toBe('none');
  expect(await write(page, 30, 100)).toBe('none');
  // The reload shows that round 30 lies on the disk and not just in the memory of the page.
  await page.reload();
  await workshopIsThere(page);
  expect(await readAfterKill(page)).toEqual({ rows: MARKS, rounds: [30] });
});

test('a second tab is told that the database is open elsewhere, and can take it over', async ({ openTab }) => {
  const first = await openTab();
  expect(await write(first, 1, 100)).toBe('none');
  const second = await openTab();
  expect(await write(second, 2, 100)).toBe('openElsewhere');

  await expect.poll(() => second.evaluate(() => workshop.marks.open(true)), { timeout: 60_000 }).toBe('none');
  // Still round 1: the refused write of round 2 has left nothing behind, and taking over has lost
  // nothing.
  expect(await read(second)).toEqual({ rows: MARKS, rounds: [1] });
});

test('a tab that is taken over finishes its writes first', async ({ openTab }) => {
  const first = await openTab();
  expect(await write(first, 1, 100)).toBe('none');
  // Awaited from before the request is posted, since the page reloads in answer to it and the
  // event could otherwise be missed.
  const reloaded = first.waitForEvent('load');
  // The page posts the other tab's request itself, so the writes are pending when it arrives.
  await first.evaluate(() => {
    // Not awaited: `evaluate` would otherwise return only after the writes, and the request would
    // find nothing pending.
    for (const round of [2, 3]) void workshop.marks.write(round, 1000);
    new BroadcastChannel('database-owner').postMessage('release');
  });
  await reloaded;
  await workshopIsThere(first);
  // Round 3 is the later of the two pending writes, so finding it whole shows that the queue was
  // emptied before the reload.
  expect(await readAfterKill(first)).toEqual({ rows: MARKS, rounds: [3] });
});
