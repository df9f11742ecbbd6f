import type { Page } from '@playwright/test';
import type { FolderRecord } from '@/core/network/answers/folders';
import type { GroupRecord } from '@/core/network/answers/groups';
import { addGroup, addMember } from '@server/features/chats';
import { demoPassword } from '@server/seed/demo';
import { demoFolder } from '@server/seed/groups';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { ask, Device } from '@server/tests/device';
import { button, expect, field, fill, pressUntil, test, usedBefore } from './app';
import { chooseForChat, dragOnto, fingerOf, lift, mouseOf, moveInSteps } from './dragging';
import { answer } from './groupPages';
import { pickTime } from './pickers';
import { pickAndCrop } from './pictures';
import { holdBack, messageField } from './room';

const onChats = { remembers: { DARO_LAST_TAB_INDEX: 1 } };
const hands = [
  { name: 'a mouse', handOf: mouseOf, hasTouch: false },
  { name: 'a finger', handOf: fingerOf, hasTouch: true },
];

const row = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) });
const mark = (page: Page, chat: string, name: string) => row(page, chat).getByRole('img', { name });
const folderBar = (page: Page) => page.getByRole('tablist').filter({ hasText: 'Chat myself' });
const folder = (page: Page, name: string) =>
  folderBar(page)
    .getByRole('tab')
    .filter({ has: page.getByText(name, { exact: true }) });
const confirm = (page: Page, name: string) =>
  page.getByRole('dialog').last().getByRole('button', { name, exact: true }).last();
const topOf = async (page: Page, name: string) => (await row(page, name).boundingBox())?.y;

async function chatsOf(server: RunningServer, person: string): Promise<GroupRecord[]> {
  return (await (await new Device(server).signInAs(person)).call('chat/group/list', {})).groups;
}

const chatOf = async (server: RunningServer, person: string, name: string) =>
  (await chatsOf(server, person)).find(group => group.name === name);

async function foldersOf(server: RunningServer, person: string): Promise<FolderRecord[]> {
  return (await (await new Device(server).signInAs(person)).call('chat/group-folder/list')).groups;
}

/** The app takes its language from the profile. */
const speakEnglish = (server: RunningServer, person: string) =>
  server.backend.db.update('people', { country: 'en', target_language: 'en' }, 'id = ?', personByKey(person).id);

for (const { name, handOf, hasTouch } of hands) {
  test(`with ${name}, a group is created, pinned by dragging, muted and left`, async ({ openAppAs, server }) => {
    const [emma, jack] = await Promise.all([openAppAs('emma', { ...onChats, hasTouch }), openAppAs('jack', onChats)]);
    const hand = await handOf(emma);
    await button(emma, 'Create group').click();
    await button(emma, 'Save').click();
    await expect(emma.getByText('Please choose at least one friend.')).toBeVisible();
    await emma.getByRole('checkbox', { name: 'Jack Clarke' }).click();
    await emma.getByRole('checkbox', { name: 'Daniel Okafor' }).click();
    await button(emma, 'OK').click();
    const title = 'Daniel Okafor, Jack Clarke';
    await expect(emma.getByRole('heading', { name: title })).toBeVisible();
    await expect(row(jack, title)).toBeVisible();
    await expect(emma.getByText('Search friend')).toHaveCount(0);
    await pressUntil(button(emma, 'Back'), folderBar(emma));

    await expect(row(emma, title)).toBeVisible();
    const place = await topOf(emma, 'The Clarkes');
    await dragOnto(hand, row(emma, title), row(emma, 'The Clarkes'));
    await expect.poll(async () => (await chatOf(server, 'emma', title))?.pinned).toBeGreaterThan(1);
    await expect(mark(emma, title, 'Pinned')).toBeVisible();
    // A new message moves the others, but not the pinned chat.
    const { id: group_id } = (await chatOf(server, 'emma', title))!;
    await ask(server, 'message', { from: personByKey('jack').id, group_id, text: 'Who brings the ball?' });
    await expect(row(emma, title)).toContainText('Who brings the ball?');
    expect(await topOf(emma, title)).toBe(place);

    await chooseForChat(hand, row(emma, title), 'Turn notifications off');
    await expect(mark(emma, title, 'Muted')).toBeVisible();
    await chooseForChat(hand, row(emma, title), 'Unpin');
    await expect(mark(emma, title, 'Pinned')).toHaveCount(0);
    expect(await chatOf(server, 'emma', title)).toMatchObject({ pinned: -1, settings: { mute_until: -1 } });

    await chooseForChat(hand, row(emma, title), 'Leave');
    await expect(emma.getByText(`Are you sure you want to leave ${title}?`)).toBeVisible();
    await confirm(emma, 'Confirm').click();
    await expect(row(emma, title)).toHaveCount(0);
    await expect(row(jack, `${title} Members: 2`)).toBeVisible();
  });

  test(`with ${name}, folders are reordered, and order and selection outlast a restart`, async ({
    openAppAs,
    server,
  }) => {
    speakEnglish(server, 'minji');
    const page = await openAppAs('minji', { ...onChats, hasTouch });
    const tabs = folderBar(page).getByRole('tab');
    await folder(page, 'Chat myself').click();
    await expect(row(page, '메뉴 아이디어')).toBeVisible();
    await dragOnto(await handOf(page), folder(page, demoFolder.name), folder(page, 'Chat'));
    const order = [demoFolder.name, 'Chat', 'Chat myself', 'Community'];
    await expect(tabs).toHaveText(order);
    await expect.poll(async () => (await foldersOf(server, 'minji')).at(-1)).toMatchObject({ pinned: 0 });
    await expect(page.getByRole('progressbar')).toHaveCount(0);

    await page.reload();
    await expect(tabs).toHaveText(order);
    await expect(folder(page, 'Chat myself')).toHaveAttribute('aria-selected', 'true');
    await expect(row(page, '메뉴 아이디어')).toBeVisible();
    await folder(page, 'Community').click();
    await expect(page.getByText('Communities by Topic')).toBeVisible();
  });
}

test('a group’s form outlasts its pickers and a failed save, and the keyboard reaches the chat’s options', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma', { ...onChats, hasTouch: false });
  // The longest name that the field takes.
  const name = 'Early birds'.padEnd(254, '!');
  await button(page, 'Create group').click();
  await field(page, 'Chat room name...').fill(name);
  await page.getByRole('checkbox', { name: 'Jack Clarke' }).click();
  await page.getByRole('button', { name: /picture/ }).click();
  await pickAndCrop(page);
  await page.getByRole('switch', { name: 'Apply Activation Time' }).click();
  await page.getByRole('checkbox', { name: 'Sun', exact: true }).click();
  await button(page, 'Start Time 08:00').click();
  await pickTime(page, '06:30');
  await answer(page, 'Select');
  await expect(button(page, 'Start Time 06:30')).toBeVisible();

  await page.route('**/group/create', route => route.abort(), { times: 1 });
  await Promise.all([page.waitForEvent('requestfailed'), button(page, 'Save').click()]);
  // Then its answer is lost, and the browser sends it again by itself.
  server.backend.switches.set({ name: 'lost_answer', value: true, path: 'group/create', times: 1 });
  await pressUntil(button(page, 'Save'), page.getByRole('heading', { name: /^Early birds/ }));
  const days_of_week = [0, 1, 2, 3, 4, 5];
  expect((await chatsOf(server, 'emma')).filter(group => group.name === name)).toMatchObject([
    {
      avatar: expect.stringMatching(/./),
      total_members: 2,
      settings: {
        has_check_working_time: true,
        working_times: [{ start_time: '06:30', end_time: '18:00', days_of_week, country_code: 'AU' }],
      },
    },
  ]);

  await pressUntil(button(page, 'Back'), folderBar(page));
  // The new group has pushed this row down: its options must still be its own.
  await row(page, 'The Clarkes').press('ContextMenu');
  await button(page, 'Turn notifications off').press('Enter');
  await expect(mark(page, 'The Clarkes', 'Muted')).toBeVisible();
});

test('a chat is dragged past the edge of a long list, while a message arrives', async ({ openAppAs, server }) => {
  const { backend } = server;
  const ruth = personByKey('ruth').id;
  for (let number = 1; number <= 40; number += 1) {
    const id = addGroup(backend, { group_type: 'NORMAL', name: `Plot ${number}.` });
    addMember(backend, id, ruth);
    backend.db.update('members', { joined_at: Date.UTC(2020, 0, 1) - number * 1000 }, 'group_id = ?', id);
  }
  const page = await openAppAs('ruth', onChats);
  const hand = await fingerOf(page);
  const from = await lift(hand, row(page, 'Plot 1\\.'));
  await moveInSteps(hand, from, { x: from.x, y: 800 });
  const { id: group_id } = (await chatOf(server, 'ruth', 'Plot 20.'))!;
  await ask(server, 'message', { from: ruth, group_id, text: 'Weeded' });
  await expect(row(page, 'Plot 40\\.')).toBeInViewport({ ratio: 1 });
  await expect
    .poll(async () => (await page.getByTestId('lifted').boundingBox())!.y - (await topOf(page, 'Plot 40\\.'))!)
    .toBeGreaterThan(60);
  await hand.up();
  await expect(mark(page, 'Plot 1\\.', 'Pinned')).toBeInViewport();
  const pinned = (await chatsOf(server, 'ruth')).filter(group => group.pinned !== -1);
  expect(pinned.map(group => group.name)).toEqual(['Plot 1.']);
  expect(await topOf(page, 'Plot 1\\.')).toBeGreaterThan((await topOf(page, 'Plot 40\\.'))!);
});

test('a memo is locked with a new PIN, and only that opens and unlocks it', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', onChats);
  const hand = await fingerOf(page);
  const typePin = (pin: string) => page.getByRole('textbox', { name: /PIN code/i }).fill(pin);
  await folder(page, 'Chat myself').click();
  const newest = page.getByText('Cat food for His Majesty');
  await expect(newest).toBeVisible();
  await chooseForChat(hand, row(page, 'Shopping'), 'Lock Chat Room');
  await typePin('246810');
  await expect(mark(page, 'Shopping', 'Locked')).toBeVisible();
  await expect(newest).toHaveCount(0);

  await row(page, 'Shopping').click();
  await typePin('246810');
  await expect(page.getByText('Cat food for His Majesty', { exact: true })).toBeVisible();
  await expect(page.getByText('Security Verification')).toHaveCount(0);
  await pressUntil(button(page, 'Back'), folderBar(page));

  await chooseForChat(hand, row(page, 'Shopping'), 'Unlock Chat Room');
  await typePin('111111');
  await expect(page.getByText('The PIN code isn’t right.')).toBeVisible();
  expect(await chatOf(server, 'emma', 'Shopping')).toMatchObject({ is_lock: true });
  await typePin('246810');
  await expect(row(page, 'Shopping')).toBeVisible();
  await expect(mark(page, 'Shopping', 'Locked')).toHaveCount(0);
  expect(await chatOf(server, 'emma', 'Shopping')).toMatchObject({ is_lock: false });
});

test('“Back” drops a note that is being written only after a question', async ({ openAppAs }) => {
  const page = await openAppAs('emma', onChats);
  await folder(page, 'Chat myself').click();
  await row(page, 'Shopping').click();
  await button(page, 'Write a note').click();
  const text = page.getByRole('textbox').last();
  await text.fill('Oranges, and a long list');
  await button(page, 'Back').click();
  await button(page, 'Cancel').click();
  await expect(text).toHaveValue('Oranges, and a long list');
  await button(page, 'Back').click();
  await button(page, 'OK').click();
  await expect(page.getByRole('heading', { name: 'Shopping' })).toBeVisible();
});

test('the owner of a folder edits it without losing an agent or a typed name, and a customer’s chat is closed and goes on', async ({
  openAppAs,
  server,
}) => {
  // Omar answers customers too, and is no friend of the owner.
  server.backend.db.put('folder_members', { folder_id: demoFolder.id, person_id: personByKey('omar').id });
  speakEnglish(server, 'minji');
  const page = await openAppAs('minji', onChats);
  await folder(page, demoFolder.name).click();
  await expect(row(page, 'Emma Clarke')).toBeVisible();

  const changed = { name: 'Elsewhere', suggestions: '["Closed on Mondays"]' };
  server.backend.db.update('folders', changed, 'id = ?', demoFolder.id);
  const releaseDetail = await holdBack(page, '**/group-folder/detail');
  await button(page, 'Edit Folder').click();
  await field(page, 'e.g., CS').fill('Onda');
  releaseDetail();
  await expect(page.getByRole('textbox', { name: 'Welcome Message' })).toHaveCount(1);
  await expect(field(page, 'Welcome Message')).toHaveValue('Closed on Mondays');
  await expect(field(page, 'e.g., CS')).toHaveValue('Onda');

  await button(page, 'Add Agent').click();
  await page.getByRole('checkbox', { name: 'Emma Clarke' }).click();
  await button(page, 'OK').click();
  await expect(button(page, 'Delete Emma Clarke')).toBeVisible();
  await page.getByRole('button', { name: /picture/ }).click();
  await pickAndCrop(page);
  await button(page, 'Add Greeting Message').click();
  await button(page, 'Save').click();
  await expect(page.getByText('Please enter content.')).toBeVisible();
  await field(page, 'Welcome Message').fill('  Hello  ');
  // Meanwhile another device takes on one more, and greets in more words.
  server.backend.db.put('folder_members', { folder_id: demoFolder.id, person_id: personByKey('jack').id });
  const more = { suggestions: '["Closed on Mondays", "We answer in an hour"]' };
  server.backend.db.update('folders', more, 'id = ?', demoFolder.id);
  await pressUntil(button(page, 'Save'), folder(page, 'Onda'));
  const saved = (await foldersOf(server, 'minji')).at(-1)!;
  expect(saved).toMatchObject({ name: 'Onda', suggestions: ['Closed on Mondays', 'We answer in an hour', 'Hello'] });
  expect(saved.avatar).toMatch(/\.jpe?g$/);
  const agents = ['minji', 'seojun', 'omar', 'jack', 'emma'].map(key => personByKey(key).id);
  expect(saved.members?.map(({ member_id }) => member_id)).toEqual(agents);

  await chooseForChat(await fingerOf(page), row(page, 'Emma Clarke'), 'Close chat room');
  await expect(page.getByText(/^The chat room will be hidden/)).toBeVisible();
  await confirm(page, 'Close chat room').click();
  await expect(row(page, 'Emma Clarke')).toHaveCount(0);

  const { db } = server.backend;
  const chat = db.one<{ id: string }>(
    `SELECT id FROM groups WHERE parent_id = ? AND status = 'TEMPORARILY_FINISHED'`,
    demoFolder.id,
  );
  await (await new Device(server).signInAs('emma')).call('chat/group/reopen', { group_id: chat!.id });
  await expect(row(page, 'Emma Clarke')).toBeVisible();
});

test('each folder shows its own state, and gives its own link', async ({ openAppAs }) => {
  const page = await openAppAs('daniel', { ...onChats, permissions: ['clipboard-read', 'clipboard-write'] });
  await folder(page, 'Easter orders').click();
  await expect(page.getByText('Extend Folder Usage')).toBeVisible();
  await button(page, 'Copy Link').click();
  await expect(page.getByText('This feature is under development.')).toBeVisible();
  await confirm(page, 'OK').click();

  await folder(page, 'Bakery').click();
  await expect(page.getByText('05:00 ~ 13:00')).toBeVisible();
  await expect(page.getByText(/please extend usage/)).toBeVisible();
  await button(page, 'Copy Link').click();
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toMatch(/folder-bakery$/);
});

test('whoever answers customers gets back to their own chats from a link to the folder', async ({ openAppAs }) => {
  const page = await openAppAs('daniel', { path: '/channel/folder-bakery' });
  await expect(page.getByText('05:00 ~ 13:00')).toBeVisible();
  await folder(page, 'Chat').click();
  await expect(row(page, 'Emma Clarke')).toBeVisible();
});

test('a guest who follows a business’s link signs in, and is in the chat with it', async ({ openApp }) => {
  const page = await openApp({ remembers: usedBefore, path: '/channel/folder-bakery' });
  await fill(page, { 'Phone number': `+${personByKey('emma').phone}`, Password: demoPassword });
  await button(page, 'Log In').click();
  await expect(page.getByRole('heading', { name: 'Bakery' })).toBeVisible();
  await expect(messageField(page)).toBeVisible();
});

test('a guest has two folders, whose order stays on the device, and is asked to sign in', async ({ openApp }) => {
  const page = await openApp({ remembers: { ...usedBefore, ...onChats.remembers, LAST_CHANNEL_TAB_INDEX: 'gone' } });
  const requests: string[] = [];
  page.on('request', request => requests.push(request.url()));
  const tabs = folderBar(page).getByRole('tab');
  await expect(tabs).toHaveText(['Chat', 'Chat myself']);
  await expect(folder(page, 'Chat')).toHaveAttribute('aria-selected', 'true');
  await dragOnto(await fingerOf(page), folder(page, 'Chat'), folder(page, 'Chat myself'));
  await expect(tabs).toHaveText(['Chat myself', 'Chat']);

  await button(page, 'Create group').click();
  await expect(field(page, 'Password')).toBeVisible();
  expect(requests.filter(url => url.includes('group-folder'))).toEqual([]);
});
