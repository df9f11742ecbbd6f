import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import type * as Navigation from '@/core/navigation/navigation';
import type { RouteName } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { startServer, type RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { Phone } from './phone';
import { openChat, passWelcome, signIn } from './steps';

let server: RunningServer;
let phone: Phone;
let groupId: string;

const navigation = () => phone.require<typeof Navigation>('src/core/navigation/navigation.ts');
const open = (name: RouteName, params: object) => navigation().push(name, phone.adopt(params));

async function openPost(eventId: string, sees: string | RegExp) {
  open(ScreenConstant.EVENT_DETAIL_SCREEN, { eventId });
  await phone.see(sees);
  await phone.waitAMoment();
  await phone.settle();
}

beforeAll(async () => {
  server = await startServer({ quiet: true });
  groupId = server.backend.db.one<{ id: string }>(`SELECT id FROM groups WHERE name = 'Brunswick Rovers'`)!.id;
  phone = new Phone(server.url);
  await passWelcome(phone);
  await signIn(phone, 'emma');
  await openChat(phone, 'Brunswick Rovers');
  await phone.see('Enter message');
});
afterEach(() => navigation().navigationRef.dispatch({ type: 'POP_TO_TOP' }));
afterAll(async () => {
  await phone.close();
  await server.close();
});

test('a reply and an edit concern only the comment bar of their own post', async () => {
  const emma = await new Device(server).signInAs('emma');
  await emma.call('chat/event/create-comment', { id: 'post-fixtures', content: { content: 'Noted' } });
  await openPost('post-welcome', /^And oranges/);
  await openPost('post-fixtures', 'Noted');
  await phone.press('Reply');
  await phone.see(/^Replying to/);
  await phone.press('Options');
  await phone.press('Edit');
  await phone.seeNo('Send');

  navigation().goBack();
  await phone.see(/^And oranges/);
  await phone.see('Send');
  expect(phone.shows(/^Replying to/)).toBe(false);
});

test('a post that is deleted while its page is covered closes the page on return', async () => {
  await openPost('post-falls', 'Is it all right for a pram?');
  await openPost('post-welcome', /^And oranges/);
  const kenji = await new Device(server).signInAs('kenji');
  await kenji.call('chat/event/delete', { id: 'post-falls' });
  const hikersId = server.backend.db.one<{ group_id: string }>(
    `SELECT group_id FROM board_entries WHERE id = 'post-falls'`,
  )!.group_id;
  open(ScreenConstant.EVENT_LIST_SCREEN, { groupId: hikersId });
  await phone.see('Create post');
  await phone.waitAMoment();
  await phone.settle();
  await phone.seeNo('Sherbrooke Falls loop');

  navigation().pop(2);
  await phone.see('This post has been deleted.');
  await phone.press('OK');
  await phone.seeNo('This post has been deleted.');
});

test.each([
  ['create', undefined],
  ['update', 'Fixtures'],
])('the category form stays open when its %s fails', async (operation, before) => {
  const find = (title?: string) =>
    server.backend.db.one('SELECT * FROM post_categories WHERE group_id = ? AND title = ?', groupId, title ?? '');
  const title = `Typed for ${operation}`;
  open(ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN, { groupId, item: find(before) });
  await phone.type('Title', title);
  await phone.press('Save');
  await phone.see('Please select an icon.');
  await phone.press('Travel');

  server.backend.switches.set({ name: 'refused', value: 400, path: `event/category/${operation}`, times: 1 });
  await phone.press('Save');
  await phone.waitAMoment();
  await phone.settle();
  expect([find(title), phone.shows(/^Choose Icon/)]).toEqual([undefined, true]);

  await phone.press('Save');
  await phone.seeNo(/^Choose Icon/);
  expect(find(title)).toMatchObject({ icon_url: 'memo-travel.svg' });
});
