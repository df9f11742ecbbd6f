// The first start on a new device with 100 chats, at 50 kbit/s. The app itself is on the device, as on a phone.
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { addGroup, addMember, addMessage } from '@server/features/chats';
import { demoPeople, personByKey } from '@server/seed/people';
import { startServer } from '@server/start';
import { Line } from '@tests/helpers/line';
import { builtSite, launchChromium, openSignedIn } from './inChromium';

const GROUPS = 100;
const BYTES_PER_SECOND = 6250;
const TICKS = 20;
const QUIET_SECONDS = 10;
const LIMITS = { requests: 26, bytes: 390_000 };

const site = await builtSite();
const server = await startServer({ port: 0, quiet: true });
const me = personByKey('ruth').id;
const others = demoPeople.map(({ id }) => id).filter(id => id !== me);
for (let number = 1; number <= GROUPS; number += 1) {
  const groupId = addGroup(server.backend, { group_type: 'NORMAL', name: `Allotment ${number}` });
  const members = others.slice(number % 7, (number % 7) + 1 + (number % 5));
  for (const id of [me, ...members]) addMember(server.backend, groupId, id);
  const content = { message: `Who waters bed ${number}?` };
  addMessage(server.backend, { groupId, authorId: members[0]!, type: 'TEXT', content });
}

const line = await new Line().open(server.url);
line.slowDown();
const clock = setInterval(() => void line.pass(BYTES_PER_SECOND / TICKS), 1000 / TICKS);

const browser = await launchChromium();
const page = await openSignedIn(browser, { ...server, url: line.url }, me, opened =>
  opened.route('**/*', route => {
    const { pathname } = new URL(route.request().url());
    const file = join(site, pathname === '/' ? 'index.html' : pathname);
    return existsSync(file) ? route.fulfill({ path: file }) : route.continue();
  }),
);
const begun = performance.now();
await page.getByRole('tab', { name: 'Chat' }).last().click();
await page
  .getByRole('button', { name: /^Allotment/ })
  .first()
  .waitFor({ timeout: 300_000 });
const seconds = Math.round((performance.now() - begun) / 1000);

for (let before = -1; before !== line.counts.requests;) {
  before = line.counts.requests;
  await page.waitForTimeout(QUIET_SECONDS * 1000);
}
const { requests, bytes } = line.counts;
console.log(
  JSON.stringify({ name: `first start with ${GROUPS} chats at 50 kbit/s`, seconds, requests, bytes, limits: LIMITS }),
);
if (requests > LIMITS.requests || bytes > LIMITS.bytes) process.exitCode = 1;

clearInterval(clock);
await browser.close();
await line.close();
await server.close();
