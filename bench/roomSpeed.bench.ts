// A large room in Chromium: opening, scrolling, typing and sending.
import type { Page } from '@playwright/test';
import { addMember, addMessage, type NewMessage } from '@server/features/chats';
import { addPerson } from '@server/features/newPerson';
import { startSession } from '@server/kernel/sessions';
import { Device } from '@server/tests/device';
import { startTestServer } from '@tests/helpers/server';
import { percentile } from './databaseMessages';
import {
  builtSite,
  launchChromium,
  longestTask,
  openSignedIn,
  reportLongestTask,
  reportRatio,
  scrollFor,
} from './inChromium';
import { countWork, installProbes, timeUntilShown } from './roomProbes';

const ROUNDS = 7;
/** One screen's times scatter by a tenth, and the ratio of two must tell less than that. */
const OPENINGS = 15;
const SLOWDOWN = 4;
/** A chat opens only after this time, in milliseconds, so that its new messages are usually there. */
const HEAD_START = 200;
const ROW = '[data-testid="message"]';
const NEWEST = 'That was all';

const three = ['Ann', 'Bo', 'Cy'] as const;
const server = await startTestServer({ siteDir: builtSite(), people: three, groups: { Long: three, Short: three } });
const { backend, people, groups } = server;

/** Mostly texts, as in a real chat. */
function mixed(i: number): Pick<NewMessage, 'type' | 'content'> {
  const message = `Shall we meet at half past ${i}? ${'I can bring the map. '.repeat(i % 4)}`;
  const others: Record<number, ReturnType<typeof mixed>> = {
    0: { type: 'MEDIA', content: { files: [{ url: `photo${i}.jpg`, file_type: 'photo', ratio: 133 }] } },
    3: { type: 'TEXT', content: { message, quoteId: Math.ceil(i / 2) } },
    5: {
      type: 'DOCUMENT',
      content: { files: [{ url: 'a.pdf', origin_name: `Plan ${i}.pdf`, file_type: 'file', size: i }] },
    },
    8: {
      type: 'TEXT',
      content: { message: 'https://example.com', webContent: { url: 'https://example.com', title: 'Map' } },
    },
    11: { type: 'CONTACT_MESSAGE', content: { contact: { name: 'Ranger', phone: '+61491570110' } } },
  };
  return others[i % 12] ?? { type: 'TEXT', content: { message } };
}

function talk(groupId: string, authors: string[], count: number) {
  for (let i = 1; i < count; i += 1)
    addMessage(backend, { groupId, authorId: authors[i % authors.length]!, ...mixed(i) });
  addMessage(backend, { groupId, authorId: people.Bo.uid, type: 'TEXT', content: { message: NEWEST } });
}

backend.write(() => {
  const founders = three.map(name => people[name].uid);
  const crowd = Array.from({ length: 197 }, (_, i) =>
    addPerson(backend.db, { name: `Guest ${i}`, phone: `8210${20_000_000 + i}`, salt: '', password: '' }),
  );
  for (const uid of crowd) addMember(backend, groups.Long, uid, { role: 'MEMBER' });
  talk(groups.Long, [...founders, ...crowd], 10_000);
  talk(groups.Short, founders, 100);
});

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();

/** Buttons ignore a second press within their debounce time, and the last step's work must be over. */
const rest = (page: Page) => page.waitForTimeout(1000);

async function open(page: Page, name: keyof typeof groups) {
  await rest(page);
  return (await timeUntilShown(button(page, new RegExp(`^${name}`)), ROW, NEWEST)).ms;
}

async function leave(page: Page) {
  await rest(page);
  await button(page, 'Back').click();
}

async function measureOpening(page: Page) {
  const times = { Long: [] as number[], Short: [] as number[], settings: [] as number[] };
  const tools = await page.context().newCDPSession(page);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  // Else the browser clears up after one screen while the next is being measured.
  const clearUp = () => tools.send('HeapProfiler.collectGarbage');
  // In turn, so that a moment at which the machine is slower counts for all of them.
  for (let i = 0; i < OPENINGS; i += 1) {
    for (const name of ['Short', 'Long'] as const) {
      await clearUp();
      times[name].push(await open(page, name));
      await leave(page);
    }
    await page.getByRole('tab', { name: 'My Vemo' }).click();
    await clearUp();
    await rest(page);
    times.settings.push((await timeUntilShown(button(page, 'Settings'), '[role="button"]', 'Sign Out')).ms);
    await leave(page);
    await page.getByRole('tab', { name: /Chat$/ }).last().click();
  }
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 1 });

  const [long, short, settings] = Object.values(times).map(list => percentile(list, 0.5)) as [number, number, number];
  const slowed = `Chromium, slowed ${SLOWDOWN} times`;
  reportRatio(`${slowed}: opening 10,000 messages and 200 members, beside 100 and 3`, long, short, 1.2);
  // A room has a header, an input and a screen full of bubbles, which the list renders only once it knows its height. The
  // settings are a few plain rows.
  reportRatio(
    `${slowed}: from the end of the head start to a chat's newest message, beside opening the settings`,
    short - HEAD_START,
    settings,
    2.5,
  );
}

function reportCount(name: string, count: number, limit: number) {
  console.log(JSON.stringify({ name: `Chromium: ${name}`, count, limit }));
  if (count > limit) process.exitCode = 1;
}

async function measureRoom(page: Page) {
  const bo = new Device(server).accept(startSession(backend.db, people.Bo.uid, 'normal', { id: 'bo', name: 'Bo' }));
  const react = (reaction_type: string) => async () => {
    const before = await page.evaluate(() => window.databaseRequests);
    await bo.call('chat/message/react', { group_id: groups.Long, message_id: 10_000, reaction_type });
    await page.waitForFunction(count => window.databaseRequests > count, before);
  };
  const field = page.getByRole('textbox').last();
  await open(page, 'Long');

  await field.focus();
  const typing = await countWork(page, () => page.keyboard.type('On my way', { delay: 50 }));
  reportCount('rows rendered while typing', typing.rows, 0);
  const reaction = await countWork(page, react('👍'));
  if (reaction.rows === 0) throw new Error('The reaction rendered no row, so renders are not being counted');
  reportCount('rows rendered for a reaction', reaction.rows, 1);

  const frames: number[] = [];
  for (let i = 0; i < ROUNDS; i += 1) {
    await field.fill(`Number ${i} is here`);
    await rest(page);
    frames.push((await timeUntilShown(button(page, 'Send'), ROW, `Number ${i} is here`)).frames);
  }
  reportCount('frames from the press on Send to the bubble', percentile(frames, 0.5), 3);

  // Every live query on the chat's messages reads again after a change of one of them.
  const atEnd = await countWork(page, react('😊'));
  reportLongestTask(
    'Chromium: longest task while scrolling up 10,000 messages',
    await longestTask(page, () => scrollFor(page, 300, -120)),
  );
  await page.setViewportSize({ width: 390, height: 4 * 844 });
  const withManyRows = await countWork(page, react('😆'));
  reportCount(
    'database requests for a change with many more rows loaded and shown, limited to those at opening',
    withManyRows.requests,
    atEnd.requests,
  );
}

const browser = await launchChromium();
try {
  const page = await openSignedIn(browser, server, people.Ann.uid);
  await page.addInitScript(installProbes);
  await page.reload();
  await page.getByRole('tab', { name: /Chat$/ }).last().click();
  // The first time, a device asks for the whole history.
  for (const name of ['Long', 'Short'] as const) {
    await open(page, name);
    for (let busy = true; busy;) busy = (await countWork(page, async () => {})).requests > 0;
    await leave(page);
  }
  await measureOpening(page);
  await measureRoom(page);
} finally {
  await browser.close();
  await server.close();
}
process.exit();
