// A point history of 20,000 entries in Chromium: what of it is in the page, how it scrolls, and the way back to it.
import { randomUUID } from 'node:crypto';
import { startTestServer } from '@tests/helpers/server';
import { button, mainTab } from '@tests/journeys/app';
import { builtSite, launchChromium, longestTask, openSignedIn, reportLongestTask, scrollFor } from './inChromium';

const ENTRIES = 20_000;

const server = await startTestServer({ siteDir: builtSite(), people: ['Ann'] });
const { backend, people } = server;
backend.write(() => {
  for (let i = 1; i <= ENTRIES; i += 1) {
    // The balance below is only the entry's number, not a sum of these amounts. Times are a minute
    // apart, which spreads 20,000 entries over nearly 14 days.
    const entry = { id: randomUUID(), owner_id: people.Ann.uid, type: 'TRANSLATION', amount: i % 5 ? -1 : 10 };
    backend.db.put('point_history', { ...entry, balance: i, created_at: Date.UTC(2024, 0) + i * 60_000 });
  }
});

const browser = await launchChromium();
const page = await openSignedIn(browser, server, people.Ann.uid);
await mainTab(page, 'My Vemo').click();
await button(page, 'Wallet').click();
const rows = page.getByRole('button', { name: /Translation/ });
await rows.first().waitFor();
// The first row can appear while the page is still busy, and that work would count towards the
// scrolling.
await page.waitForTimeout(3000);

reportLongestTask(`scrolling a history of ${ENTRIES}`, await longestTask(page, () => scrollFor(page, 300)));

/** Prints a count, and fails the run if it is over the limit. */
function reportCount(name: string, count: number, limit: number) {
  console.log(JSON.stringify({ name, count, limit }));
  // Setting the exit code lets the remaining measurements run and the browser and server close.
  if (count > limit) process.exitCode = 1;
}
reportCount('rows in the page', await rows.count(), 60);

// The way back fetches the history anew.
const inView = page.getByRole('button', { name: await entryInTheMiddle() });
/**
 * Taken after the scrolling and just before the click, since the box is relative to the viewport.
 */
const before = await inView.boundingBox();
await inView.click();
await page.getByText('Order number').waitFor();
await page.waitForTimeout(1000);
await button(page, 'Back').click();
await page.waitForTimeout(5000);
const after = await inView.boundingBox();
/**
 * A row that isn't visible has no box. The distance is then Infinity, which is over the limit and
 * is printed as null in JSON.
 */
const moved = before && after ? Math.abs(after.y - before.y) : Infinity;
reportCount('points by which the list has moved after a look at a detail', moved, 1);

await browser.close();
await server.close();

/**
 * Picks the first row whose top lies between 400 and 600 points down the viewport; one at 450 is
 * 50 away from 500 and qualifies. It reads the rows locator, so it can't be called before that is
 * set.
 */
async function entryInTheMiddle() {
  const texts = await rows.evaluateAll(found =>
    found
      .filter(row => Math.abs(row.getBoundingClientRect().top - 500) < 100)
      .map(row => row.getAttribute('aria-label') ?? (row as HTMLElement).innerText.replaceAll('\n', ' ')),
  );
  return texts[0] ?? '';
}
