// The friends tab with 50 and with 5,000 friends, and a contact book of 5,000 numbers, in Chromium.
import { randomUUID } from 'node:crypto';
import { addPerson } from '@server/features/newPerson';
import { personByKey } from '@server/seed/people';
import { startServer } from '@server/start';
import { button, mainTab } from '@tests/journeys/app';
import { openChat } from '@tests/journeys/room';
import { builtSite, launchChromium, longestTask, openSignedIn, reportLongestTask, reportRatio } from './inChromium';
import { timeUntilShown } from './roomProbes';

declare global {
  interface Window {
    giveBook: () => void;
  }
}

const ROUNDS = 7;
const [FEW, MANY] = [50, 5000];

const server = await startServer({ port: 0, quiet: true, siteDir: await builtSite() });
const { db } = server.backend;

/** People who know only this one: what is measured isn't how the back-end counts friends in common. */
function befriend(owner: string, count: number, firstNumber: number) {
  const relate = `INSERT INTO relations (person_id, other_id, type, since) VALUES (?, ?, 'FRIEND', ?)`;
  for (let i = 0; i < count; i += 1) {
    const [id, since] = [randomUUID(), Date.now() - i * 60_000];
    const name = `${String.fromCharCode(65 + (i % 26))}nna ${i}`;
    addPerson(db, { id, name, phone: String(firstNumber + i), avatar: '', country: 'en', target_language: 'en' });
    db.run(relate, owner, id, since);
    db.run(relate, id, owner, since);
  }
}

const median = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!;

const browser = await launchChromium();

/** From the press on the tab to the first frame with a friend, on a device that has them stored. */
async function timeOpening(owner: string, count: number) {
  const page = await openSignedIn(browser, server, owner);
  await page.context().grantPermissions(['geolocation']);
  await mainTab(page, 'Friends').click();
  await page.getByText(`Friends (${count.toLocaleString('en')})`).waitFor({ timeout: 300_000 });
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    await mainTab(page, 'Chat').click();
    await page.reload();
    await page.waitForLoadState('networkidle');
    await page.waitForTimeout(3000);
    times.push((await timeUntilShown(mainTab(page, 'Friends'), '[role=button]', 'nna ')).ms);
  }
  await page.close();
  return median(times);
}

server.backend.write(() => {
  db.run(
    `DELETE FROM relations WHERE person_id IN (?1, ?2) OR other_id IN (?1, ?2)`,
    personByKey('mai').id,
    personByKey('tuan').id,
  );
  befriend(personByKey('mai').id, FEW, 61_400_000_000);
  befriend(personByKey('tuan').id, MANY, 61_400_100_000);
  db.run(`UPDATE people SET target_language = 'en'`);
});
const yardstick = await timeOpening(personByKey('mai').id, FEW);
reportRatio(`opening ${MANY} friends, beside ${FEW}`, await timeOpening(personByKey('tuan').id, MANY), yardstick, 1.3);

const page = await openSignedIn(browser, server, personByKey('emma').id);
// The book is held back until the screen that wants it has opened.
await page.addInitScript(count => {
  const entry = (_: unknown, i: number) => ({ name: [`Neighbour ${i}`], tel: [`04${String(i).padStart(8, '0')}`] });
  const select = () => new Promise(resolve => (window.giveBook = () => resolve(Array.from({ length: count }, entry))));
  Object.assign(navigator, { contacts: { select } });
}, MANY);
await page.reload();
await openChat(page, personByKey('minji').name);
await button(page, 'Attach').click();
await page.getByRole('button', { name: /^Contacts?$/ }).click();
await page
  .getByRole('dialog')
  .getByRole('button', { name: /from Contacts/ })
  .click();
await page.waitForFunction(() => !!window.giveBook);
await page.waitForTimeout(5000);

const isSynced = () => !!localStorage.getItem('vemochat/default/LAST_CONTACTS_LIST');
const sync = async () => {
  await page.evaluate(() => window.giveBook());
  await page.waitForFunction(isSynced, undefined, { polling: 1000 });
  await page.waitForTimeout(1000);
};
// 50 ms for the app's own steps, and the rest for the browser, which once collects garbage for up to 45 ms.
reportLongestTask(`syncing ${MANY} contacts`, await longestTask(page, sync), 80);

await browser.close();
await server.close();
