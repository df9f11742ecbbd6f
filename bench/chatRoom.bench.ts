// Rooms in Chromium: how long a chat takes to open, what is left in memory when it is closed, and hostile texts.
import { chromium, type Page } from '@playwright/test';
import { addMessage } from '@server/features/chats';
import { startSession } from '@server/kernel/sessions';
import { Device } from '@server/tests/device';
import { startTestServer } from '@tests/helpers/server';
import { findChromium } from '../scripts/chromium.mjs';
import { buildWebApp } from '../scripts/webBuild';
import { percentile, timed } from './databaseMessages';

const OPENINGS = 9;
const VISITS = 100;
const MARKS = [60_000, 190_000];
const LONGEST_TASK = 100;

const both = ['Ann', 'Bo'] as const;
const rooms = ['Garden', 'Kitchen', 'Harbour', 'Library'] as const;
const server = await startTestServer({
  siteDir: process.env.SITE_DIR ?? buildWebApp(),
  people: both,
  groups: { Long: both, Short: both, Garden: both, Kitchen: both, Harbour: both, Library: both, Marks: both },
});
const { backend, people, groups } = server;

function talk(groupId: string, count: number) {
  for (let i = 1; i <= count; i += 1) {
    const content = { message: i === count ? 'That was all' : `Shall we meet at half past ${i}?` };
    addMessage(backend, { groupId, authorId: people.Bo.uid, type: 'TEXT', content });
  }
}
backend.write(() => {
  for (const name of rooms) talk(groups[name], 200);
  talk(groups.Short, 100);
  talk(groups.Long, 10_000);
});

async function openApp(): Promise<Page> {
  const { token, refresh_token } = startSession(backend.db, people.Ann.uid, 'normal', { id: 'bench', name: 'Bench' });
  const remembered = {
    'default/DARO_FIRST_RUN_APP': false,
    'default/FIRST_LAUNCH': false,
    'default/NEED_CLEAR_DATA': false,
    'default/DARO_UID': people.Ann.uid,
    'Secrets/DARO_TOKEN': token,
    'Secrets/DARO_REFRESH_TOKEN': refresh_token,
  };
  const localStorage = Object.entries(remembered).map(([name, value]) => ({
    name: `vemochat/${name}`,
    value: JSON.stringify({ value, expiry: null }),
  }));
  const page = await browser.newPage({
    viewport: { width: 390, height: 844 },
    storageState: { cookies: [], origins: [{ origin: server.url, localStorage }] },
  });
  await page.goto(server.url);
  await page.getByRole('tab', { name: 'Chat' }).click();
  return page;
}

/** Opens the chat from the list and goes back. Answers how long it took until its newest message was there. */
async function visit(page: Page, name: string): Promise<number> {
  const row = page.getByRole('button', { name: new RegExp(`^${name}`) });
  await row.waitFor();
  // Sooner, a second press counts as a trembling finger.
  await page.waitForTimeout(500);
  const took = await timed(async () => {
    await row.click();
    await page.getByRole('heading', { name }).waitFor();
    await page.getByText('That was all').last().waitFor();
  });
  await page.getByRole('button', { name: 'Back' }).last().click();
  return took;
}

/** What the page holds once all that nobody needs is thrown away. */
async function weigh(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  for (let i = 0; i < 3; i += 1) await session.send('HeapProfiler.collectGarbage');
  const { metrics } = await session.send('Performance.getMetrics');
  await session.detach();
  const valueOf = (name: string) => metrics.find(metric => metric.name === name)!.value;
  return { megabytes: valueOf('JSHeapUsedSize') / 2 ** 20, nodes: valueOf('Nodes') };
}

declare global {
  interface Window {
    longTasks: number[];
  }
}

/** The longest task on the main thread during `work`. The browser reports only those of 50 ms and more; else it is 0. */
async function longestTask(page: Page, work: () => Promise<void>) {
  await page.evaluate(() => {
    const durations: number[] = (window.longTasks = []);
    new PerformanceObserver(tasks => durations.push(...tasks.getEntries().map(task => task.duration))).observe({
      type: 'longtask',
    });
  });
  await work();
  // Time for the last layout and its report.
  await page.waitForTimeout(500);
  return page.evaluate(() => Math.max(0, ...window.longTasks));
}

/** The message arrives while the list of chats is open, and then its room is opened. */
async function receiveAndOpen(page: Page, sender: Device, letter: string, rest: string) {
  // Locators by role would read the long text in the page, and that would count as the app's work.
  const shown = page.locator('[dir]', { hasText: new RegExp(`^${letter}`) }).filter({ visible: true });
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
    await page.locator('textarea').waitFor();
    await shown.waitFor();
  });
  await page.getByRole('button', { name: 'Back' }).last().click();
  return { list, room };
}

async function measureMarks(page: Page) {
  const sender = new Device(server).accept(startSession(backend.db, people.Bo.uid, 'normal', { id: 'bo', name: 'Bo' }));
  const harmless = await receiveAndOpen(page, sender, 'Ω', ' is the last letter');
  for (const [index, count] of MARKS.entries()) {
    const hostile = await receiveAndOpen(page, sender, 'ΞΨ'[index]!, '\u0301'.repeat(count));
    for (const place of ['list', 'room'] as const) {
      const name = `Chromium: longest task in the ${place} for a letter with ${count.toLocaleString('en')} marks, beside a harmless text`;
      console.log(JSON.stringify({ name, ms: hostile[place], yardstick: harmless[place], limit: LONGEST_TASK }));
      if (hostile[place] > LONGEST_TASK) process.exitCode = 1;
    }
  }
}

const round = (value: number) => Math.round(value * 100) / 100;

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
try {
  const page = await openApp();
  const times: Record<'Long' | 'Short', number[]> = { Long: [], Short: [] };
  // The first time, a device asks for the whole history.
  for (const name of ['Long', 'Short'] as const) await visit(page, name);
  for (let i = 0; i < OPENINGS; i += 1) {
    for (const name of ['Short', 'Long'] as const) times[name].push(await visit(page, name));
  }
  const [long, short] = [percentile(times.Long, 0.5), percentile(times.Short, 0.5)];
  console.log(
    JSON.stringify({
      name: 'Chromium: opening a chat of 10,000 messages, beside one of 100',
      ms: round(long),
      yardstick: round(short),
      ratio: round(long / short),
    }),
  );

  for (const name of rooms) await visit(page, name);
  const before = await weigh(page);
  for (let i = 0; i < VISITS; i += 1) await visit(page, rooms[i % rooms.length]!);
  const after = await weigh(page);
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
process.exit();
