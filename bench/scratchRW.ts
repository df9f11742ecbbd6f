/*
 * Scrolls through a wallet history of 20,000 entries in Chromium and prints how much work the page
 * did meanwhile. The entries are stored before the browser opens, so the wallet finds them all on
 * its first load. Long tasks are gathered inside the page, while totals for script, layout and
 * style come from the DevTools protocol as the difference of two readings around the scroll. With
 * PROFILE set, a processor profile is also written to the path it names.
 */
import { randomUUID } from 'node:crypto';
import { writeFileSync } from 'node:fs';
import { startTestServer } from '@tests/helpers/server';
import { button, mainTab } from '@tests/journeys/app';
import { builtSite, launchChromium, openSignedIn, scrollFor } from './inChromium';

const ENTRIES = 20_000;
const server = await startTestServer({ siteDir: builtSite(), people: ['Ann'] });
const { backend, people } = server;
backend.write(() => {
  for (let i = 1; i <= ENTRIES; i += 1) {
    // Each fifth entry adds 10 points and the others take 1, so entries 1 to 4 get -1 and entry 5
    // gets 10.
    const entry = { id: randomUUID(), owner_id: people.Ann.uid, type: 'TRANSLATION', amount: i % 5 ? -1 : 10 };
    backend.db.put('point_history', { ...entry, balance: i, created_at: Date.UTC(2024, 0) + i * 60_000 });
  }
});
const browser = await launchChromium();
const page = await openSignedIn(browser, server, people.Ann.uid);
await mainTab(page, 'My Vemo').click();
await button(page, 'Wallet').click();
await page.getByRole('button', { name: /Translation/ }).first().waitFor();
await page.waitForTimeout(3000);

await page.evaluate(() => {
  const list: any[] = ((window as any).tasks = []);
  // Without the buffered option, only tasks from here on are reported, so loading stays out.
  new PerformanceObserver(t => list.push(...t.getEntries().map(e => [Math.round(e.startTime), Math.round(e.duration)]))).observe({ type: 'longtask' });
});
const cdp = await page.context().newCDPSession(page);
if (process.env.PROFILE) {
  await cdp.send('Profiler.enable');
  await cdp.send('Profiler.setSamplingInterval', { interval: 500 });
  await cdp.send('Profiler.start');
}
/**
 * The domain has to be enabled before it's read; the comma expression yields the second call's
 * answer.
 */
const m0 = (await cdp.send('Performance.enable'), await cdp.send('Performance.getMetrics')).metrics;
await scrollFor(page, 300);
await page.waitForTimeout(500);
const m1 = (await cdp.send('Performance.getMetrics')).metrics;
/**
 * The metrics are running totals in seconds: 1.25 before and 1.5 after give 250 ms.
 */
const d = (n: string) => Math.round(1000 * (m1.find(x => x.name === n)!.value - m0.find(x => x.name === n)!.value));
console.log(JSON.stringify({ tasks: await page.evaluate(() => (window as any).tasks), script: d('ScriptDuration'), layout: d('LayoutDuration'), style: d('RecalcStyleDuration'), all: d('TaskDuration') }));
if (process.env.PROFILE) {
  const { profile } = await cdp.send('Profiler.stop');
  writeFileSync(process.env.PROFILE, JSON.stringify(profile));
}
await browser.close();
await server.close();
process.exit(0);
