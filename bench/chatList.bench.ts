// The chat tab with 500 groups, in Chromium: scrolling it and dragging in it must not block the main thread.
import { addGroup, addMember, addMessage } from '@server/features/chats';
import { demoPeople, personByKey } from '@server/seed/people';
import { startServer } from '@server/start';
import { mainTab } from '@tests/journeys/app';
import { builtSite, launchChromium, longestTask, openSignedIn, reportLongestTask, scrollFor } from './inChromium';

const GROUPS = 500;

const server = await startServer({ port: 0, quiet: true, siteDir: await builtSite() });
const { backend } = server;
const me = personByKey('ruth').id;
const others = demoPeople.map(({ id }) => id).filter(id => id !== me);

// Most have no picture of their own: a collage of faces is the costliest row.
for (let number = 1; number <= GROUPS; number += 1) {
  const settings = JSON.stringify({ has_check_working_time: number % 10 === 0 });
  const avatar = number % 4 === 0 ? 'garden.svg' : '';
  const groupId = addGroup(backend, { group_type: 'NORMAL', name: `Allotment ${number}`, avatar, settings });
  const members = others.slice(number % 7, (number % 7) + 1 + (number % 5));
  for (const id of [me, ...members]) addMember(backend, groupId, id);
  addMessage(backend, {
    groupId,
    authorId: members[0]!,
    type: 'TEXT',
    content: { message: `Who waters bed ${number}?` },
  });
}

const browser = await launchChromium();
const page = await openSignedIn(browser, server, me);
const rows = page.getByRole('button', { name: /^Allotment/ });
await mainTab(page, 'Chat').click();
await rows.first().waitFor();
// The start's own later work, such as loading the other screens, isn't what is measured.
await page.waitForLoadState('networkidle');
await page.waitForTimeout(5000);

reportLongestTask(`scrolling ${GROUPS} chats`, await longestTask(page, () => scrollFor(page, 280)));

const mounted = await rows.count();
console.log(JSON.stringify({ name: `rows mounted of ${GROUPS}`, rows: mounted, limit: 40 }));
if (mounted > 40) process.exitCode = 1;

async function dragToTheTopEdge() {
  await page.mouse.down();
  await page.getByTestId('lifted').waitFor();
  await page.mouse.move(195, 20, { steps: 40 });
  await page.waitForTimeout(2000);
}
reportLongestTask(`dragging among ${GROUPS} chats`, await longestTask(page, dragToTheTopEdge));

await browser.close();
await server.close();
