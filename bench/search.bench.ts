// The first hits of a search through 65,000 messages, beside the query alone, in Chromium.
import { startServer } from '@server/start';
import { buildWebApp } from '../scripts/webBuild';
import { launchChromium, reportRatio } from './inChromium';
import type { Workshop } from './workshop';

declare const workshop: Workshop;

const MESSAGES = 65_000;

const siteDir = buildWebApp('.cache/workshop', { EXPO_PUBLIC_WORKSHOP: 'yes' });
const server = await startServer({ port: 0, quiet: true, siteDir });
const browser = await launchChromium();
const page = await browser.newPage();
await page.goto(`${server.url}/#workshop`);
// The page sets this global only once its bundle has run, and the calls below need it.
await page.waitForFunction(() => 'workshop' in globalThis);
// The function runs in the page and can't see this module's constants, so the count goes in as an
// argument. 65,000 messages over 500 groups come to 130 for each.
await page.evaluate(count => workshop.storeMessages(count, 500), MESSAGES);

const { ms, plain } = await page.evaluate(() => workshop.timeMessageSearch());
reportRatio(`the first hits among ${MESSAGES} messages`, ms, plain, 2);

await browser.close();
await server.close();
