// Whole tasks with the keyboard alone, by people who know only what a screen reader tells them.
import type { Page } from '@playwright/test';
import { addGroup, addMember } from '@server/features/chats';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { ask, Device } from '@server/tests/device';
import { expect, test } from './app';
import { bubble, messageList } from './room';

const onChats = { remembers: { DARO_LAST_TAB_INDEX: 1 } };

type Target = [role: Parameters<Page['getByRole']>[0], name: string | RegExp];

/** Presses Tab until the focus is on what has this role and name. */
async function tabTo(page: Page, [role, name]: Target) {
  const target = page.getByRole(role, { name, exact: true });
  await expect(target.last()).toBeVisible();
  const focused = target.and(page.locator(':focus'));
  for (let i = 0; i < 150 && !(await focused.count()); i += 1) await page.keyboard.press('Tab');
  await expect(focused).toBeVisible();
}

async function choose(page: Page, ...targets: Target[]) {
  for (const target of targets) {
    await tabTo(page, target);
    await page.keyboard.press(/button|tab/.test(target[0]) ? 'Enter' : 'Space');
  }
}

async function type(page: Page, name: string, text: string) {
  await tabTo(page, ['textbox', name]);
  await page.keyboard.type(text);
}

/** What a screen reader says of itself from now on. */
async function listenTo(page: Page) {
  const said: string[] = [];
  await page.exposeFunction('hear', (text: string) => said.push(text));
  await page.evaluate(() => {
    const { hear } = window as unknown as { hear(text: string | null): void };
    const listener = new MutationObserver(changes => {
      for (const { target, addedNodes } of changes) {
        if ((target as Element).closest?.('[aria-live]')) for (const { textContent } of addedNodes) hear(textContent);
      }
    });
    listener.observe(document.body, { childList: true, subtree: true });
  });
  return said;
}

/** Ruth's only chats, from the newest to the oldest. */
function addPlots({ backend }: RunningServer, count: number) {
  backend.db.run('DELETE FROM members WHERE person_id = ?', personByKey('ruth').id);
  return Array.from({ length: count }, (_, i) => {
    const id = addGroup(backend, { group_type: 'NORMAL', name: `Plot ${i + 1}.` });
    addMember(backend, id, personByKey('ruth').id);
    backend.db.update('members', { joined_at: Date.UTC(2020, 0, 1) - i * 1000 }, 'group_id = ?', id);
    return id;
  });
}

test('the Tab key goes through a long list as it is seen, also once a chat has moved up', async ({
  server,
  openAppAs,
}) => {
  const ids = addPlots(server, 45);
  const page = await openAppAs('ruth', onChats);
  const plots = page.getByRole('button', { name: /^Plot/ });
  const numberOf = async (text: Promise<string | null>) => Number(/^Plot (\d+)/.exec((await text) ?? '')?.[1]);
  const focused = () => numberOf(page.evaluate(() => document.activeElement!.textContent));
  const inOrder = ids.map((_, i) => i + 1);

  /** The numbers of the chats that have the focus one after the other, until it leaves the list. */
  async function passThrough(key: 'Tab' | 'Shift+Tab') {
    const passed: number[] = [];
    for (let number = await focused(); number; number = await focused()) {
      passed.push(number);
      const next = number + (key === 'Tab' ? 1 : -1);
      // No person is faster than the list renders.
      if (inOrder.includes(next)) await expect(plots.filter({ hasText: `Plot ${next}.` })).toBeAttached();
      await page.keyboard.press(key);
    }
    return passed;
  }
  await tabTo(page, ['button', /^Plot 1\./]);
  expect(await passThrough('Tab')).toEqual(inOrder);
  while (!(await focused())) await page.keyboard.press('Shift+Tab');
  expect(await passThrough('Shift+Tab')).toEqual(inOrder.toReversed());

  await tabTo(page, ['button', /^Plot 3\./]);
  await ask(server, 'message', { from: personByKey('ruth').id, group_id: ids[5], text: 'Weeded' });
  await expect.poll(() => numberOf(plots.first().textContent())).toBe(6);
  expect(await focused()).toBe(3);
  expect(await passThrough('Shift+Tab')).toEqual([3, 2, 1, 6]);
});

test('a new message is answered while another arrives', async ({ server, openAppAs }) => {
  const daniel = await new Device(server).signInAs('daniel');
  const emma = personByKey('emma').id;
  const say = (text: string) => ask(server, 'message', { from: daniel.uid, to: emma, text });
  const page = await openAppAs('emma', onChats);
  await say('Who brings the oranges?');
  await choose(page, ['button', /^Daniel Okafor.*Who brings the oranges\?/]);
  await expect(bubble(page, 'Who brings the oranges?')).toBeVisible();
  const said = await listenTo(page);

  await type(page, 'Enter message', 'I ');
  await say('And the water?');
  await expect.poll(() => said).toEqual(['Daniel Okafor: And the water?']);
  await page.keyboard.type('do');
  await page.keyboard.press('Enter');
  await expect(bubble(page, 'I do')).toBeVisible();
  await expect(messageList(page).getByRole('progressbar')).toHaveCount(0);

  await page.route('**/message/send', route => route.abort());
  await page.keyboard.type('Both');
  await page.keyboard.press('Enter');
  await expect(bubble(page, 'Both').getByRole('img', { name: 'Not sent' })).toBeVisible();
  await say('Great');
  await expect.poll(() => said.at(-1)).toBe('Daniel Okafor: Great');
  expect(said).toEqual(['Daniel Okafor: And the water?', 'Not sent', 'Daniel Okafor: Great']);
});

test('a search says how much it has found, and a hit is opened', async ({ openAppAs }) => {
  const page = await openAppAs('emma', onChats);
  await choose(page, ['button', 'Search']);
  const said = await listenTo(page);
  await type(page, 'Search', 'no such thing');
  await expect.poll(() => said).toEqual(['No results found']);
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type('wattle str');
  await expect.poll(() => said.at(-1)).toMatch(/^Results: \d+$/);
  await choose(page, ['button', /^Wattle Street/]);
  await expect(page.getByRole('heading', { name: 'Wattle Street' })).toBeVisible();
});

test('a group is made with two friends', async ({ openAppAs }) => {
  const [emma, jack] = await Promise.all([openAppAs('emma', onChats), openAppAs('jack', onChats)]);
  await choose(
    emma,
    ['button', 'Create group'],
    ['checkbox', /^Jack Clarke/],
    ['checkbox', /^Daniel Okafor/],
    ['button', 'OK'],
  );
  const name = 'Daniel Okafor, Jack Clarke';
  await expect(emma.getByRole('heading', { name })).toBeVisible();
  await expect(jack.getByRole('button', { name: new RegExp(`^${name}`) })).toBeVisible();
});

test('a weekly task is planned with a guest', async ({ server, openAppAs }) => {
  const page = await openAppAs('emma');
  await choose(page, ['tab', /My Vemo$/], ['button', 'Planner'], ['button', 'To-do']);
  await type(page, 'Write To-do', 'Water the tomatoes');
  await choose(page, ['button', 'Add'], ['checkbox', 'Daniel Okafor'], ['button', 'OK']);
  await choose(page, ['button', 'Does not repeat'], ['radio', 'Weekly'], ['button', 'Save']);
  await choose(page, ['button', 'Save']);
  const daniel = await new Device(server).signInAs('daniel');
  const found = async () => (await daniel.call('social/calendar/event/search', { keyword: 'tomatoes' })).tasks;
  await expect.poll(found).toMatchObject([{ repeat_type: 'EVERY_WEEK', is_repeat_forever: true }]);
});
