// Rooms in Chromium: what is left in memory when a chat is closed, and hostile texts.
import type { Page } from '@playwright/test';
import { addMessage } from '@server/features/chats';
import { startSession } from '@server/kernel/sessions';
import { Device } from '@server/tests/device';
import { startTestServer } from '@tests/helpers/server';
import { mainTab } from '@tests/journeys/app';
import { builtSite, launchChromium, longestTask, openSignedIn } from './inChromium';

const VISITS = 100;
/**
 * How many accents are piled on a single letter.
 */
const MARKS = [60_000, 190_000];
const LONGEST_TASK = 100;

const both = ['Ann', 'Bo'] as const;
const rooms = ['Garden', 'Kitchen', 'Harbour', 'Library'] as const;
const server = await startTestServer({
  siteDir: builtSite(),
  people: both,
  groups: { Garden: both, Kitchen: both, Harbour: both, Library: both, Marks: both },
});
const { backend, people, groups } = server;

/**
 * The last message has a text of its own, because `visit()` waits for it to know that the room is
 * filled. A room without it would make that wait time out.
 */
function talk(groupId: string, count: number) {
  for (let i = 1; i <= count; i += 1) {
    const content = { message: i === count ? 'That was all' : `Shall we meet at half past ${i}?` };
    addMessage(backend, { groupId, authorId: people.Bo.uid, type: 'TEXT', content });
  }
}
// Marks gets no messages here, so the only ones written into it are those that `receiveAndOpen()`
// sends.
backend.write(() => {
  for (const name of rooms) talk(groups[name], 200);
});

/** Opens the chat from the list and goes back. */
async function visit(page: Page, name: string) {
  // Only the beginning is matched, since the button's name can go on after the chat's.
  const row = page.getByRole('button', { name: new RegExp(`^${name}`) });
  await row.waitFor();
  // Buttons ignore a second press within their debounce time.
  await page.waitForTimeout(500);
  await row.click();
  await page.getByRole('heading', { name }).waitFor();
  await page.getByText('That was all').last().waitFor();
  await page.getByRole('button', { name: 'Back' }).last().click();
}

/** What the page holds once all that nobody needs is thrown away. */
async function weigh(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  // Repeated, because one collection can leave objects behind that only the next one is able to
  // free.
  for (let i = 0; i < 3; i += 1) await session.send('HeapProfiler.collectGarbage');
  const { metrics } = await session.send('Performance.getMetrics');
  await session.detach();
  // Expects the metric to exist: with an unknown name, reading its value throws.
  const valueOf = (name: string) => metrics.find(metric => metric.name === name)!.value;
  return { megabytes: valueOf('JSHeapUsedSize') / 2 ** 20, nodes: valueOf('Nodes') };
}

/** The message arrives while the list of chats is open, and then its room is opened. */
async function receiveAndOpen(page: Page, sender: Device, letter: string, rest: string) {
  // Locators by role would read the long text in the page, and that would count as the app's work.
  const shown = page.locator('[dir]', { hasText: new RegExp(`^${letter}`) }).filter({ visible: true });
  // Covers the time from sending until the text stands in the list. `shown` is searched anew on
  // each use and matches by the first letter, so each message needs a letter that no earlier one
  // began with.
  const list = await longestTask(page, async () => {
    await sender.call('chat/message/send', {
      id: letter,
      group_id: groups.Marks,
      type: 'TEXT',
      content: { message: letter + rest },
    });
    await shown.waitFor();
  });
  const room = await longestTask(page, async () => {
    await shown.click();
    // The text field tells that the room is open. Without this wait, the row still visible in the
    // list could pass for the message in the room.
    await page.locator('textarea').waitFor();
    await shown.waitFor();
  });
  // Ends on the list of chats again, where the next call has to begin.
  await page.getByRole('button', { name: 'Back' }).last().click();
  return { list, room };
}

async function measureMarks(page: Page) {
  // Bo sends without a browser, so that his side adds no work to the page that is measured.
  const sender = new Device(server).accept(startSession(backend.db, people.Bo.uid, 'normal', { id: 'bo', name: 'Bo' }));
  const harmless = await receiveAndOpen(page, sender, 'Ω', ' is the last letter');
  for (const [index, count] of MARKS.entries()) {
    // The first count goes with Ξ and the second with Ψ; a third count would need a third letter.
    // U+0301 is the combining acute accent, so all of the marks belong to the one letter before
    // them.
    const hostile = await receiveAndOpen(page, sender, 'ΞΨ'[index]!, '\u0301'.repeat(count));
    for (const place of ['list', 'room'] as const) {
      const name = `Chromium: longest task in the ${place} for a letter with ${count.toLocaleString('en')} marks, beside a harmless text`;
      console.log(JSON.stringify({ name, ms: hostile[place], yardstick: harmless[place], limit: LONGEST_TASK }));
      // Only the limit decides. The harmless text's time is printed for comparison.
      if (hostile[place] > LONGEST_TASK) process.exitCode = 1;
    }
  }
}

const round = (value: number) => Math.round(value * 100) / 100;

const browser = await launchChromium();
try {
  const page = await openSignedIn(browser, server, people.Ann.uid);
  await mainTab(page, 'Chat').click();
  // Each room is opened once before the first weighing, so that what a first visit loads and keeps
  // is part of the starting point.
  for (const name of rooms) await visit(page, name);
  const before = await weigh(page);
  // The rooms take turns, which makes 25 visits to each of the four.
  for (let i = 0; i < VISITS; i += 1) await visit(page, rooms[i % rooms.length]!);
  const after = await weigh(page);
  // Memory is given as a ratio, but nodes as a difference: 5,000 before and 5,200 after are
  // printed as 200.
  console.log(
    JSON.stringify({
      name: `Chromium: memory after ${VISITS} chats opened and closed, beside before`,
      megabytes: round(after.megabytes),
      yardstick: round(before.megabytes),
      ratio: round(after.megabytes / before.megabytes),
      nodes: after.nodes - before.nodes,
    }),
  );

  await measureMarks(page);
} finally {
  await browser.close();
  await server.close();
}
// Called without a number, so an exit code that `measureMarks()` has set stays in force.
process.exit();
