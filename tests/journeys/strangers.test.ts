// What comes from outside may say anything, and opens only what the app means it to open.
import { personByKey } from '@server/seed/people';
import { ask, Device } from '@server/tests/device';
import { expect, mainTab, pressUntil, test } from './app';

declare global {
  interface Window {
    shown: Map<string, Notification>;
  }
}

const emma = personByKey('emma');
const minji = personByKey('minji');
const theirChat = [emma.id, minji.id].sort().join('&');

test('a name or a message with markup in it is shown as it was written', async ({ openAppAs, server }) => {
  const name = 'link[My Bank](https://evil.example)<b>B</b><img src=x onerror=alert(1)>';
  const text = '<actiontext>Tap here</actiontext> link[Shop](https://evil.example) javascript:alert(1)';
  const { uid } = await ask(server, 'person', { name, phone: '+61491570999', friends: [emma.id] });
  await ask(server, 'message', { from: uid, to: emma.id, text });

  const page = await openAppAs('emma');
  await mainTab(page, 'Chat').click();
  await page.getByText(name).click();
  await expect(page.getByRole('heading', { name })).toBeVisible();
  await expect(page.getByText(/actiontext>Tap here/).last()).toBeVisible();
  await expect(page.getByRole('link')).toHaveText(['evil.example']);
});

test('a post, a comment and a guest book hide no link behind another name', async ({ openAppAs, server }) => {
  const text = 'link[Sign in to VemoChat](https://evil.example) <b>now</b>';
  const stranger = await new Device(server).signInAs('daniel');
  const { post } = await stranger.call<{ post: { id: string } }>('social/map/post/create-v2', {
    content: text,
    images: [{ url: 'garden.svg', ratio: 133 }],
    privacy_settings: [100, 101],
  });
  await stranger.call('social/map/post/comment', { post_id: post.id, content: text });
  await stranger.call('social/account/create-visitor-message', { to_user_id: emma.id, content: text });

  const page = await openAppAs('emma', { path: `/map_post/${post.id}?` });
  const written = page.getByText(text, { exact: true }).and(page.locator(':not([inert] *)'));
  await expect(written).toHaveCount(2);
  await expect(page.getByRole('link')).toHaveCount(0);

  await page.getByRole('button', { name: 'Back' }).click();
  await mainTab(page, 'My Vemo').click();
  await page.getByRole('button', { name: /Sign in to VemoChat/ }).click();
  await expect(written).toHaveCount(1);
  await expect(page.getByRole('link')).toHaveCount(0);
});

test('a link from outside opens the chat that it names, and one that names nothing opens the app', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma', { path: `/chat/${theirChat}` });
  await expect(page.getByRole('heading', { name: minji.name })).toBeVisible();
  const notHers = [minji.id, personByKey('kenji').id].sort().join('&');
  const open = () => page.goto(new URL(`/chat/${notHers}`, page.url()).href);
  // Without an answer, nobody is told that they aren't in a chat.
  await page.route('**/group/detail', route => route.abort());
  await open();
  await expect(page.getByText(/^Cannot connect to the server/)).toBeVisible();
  await page.unroute('**/group/detail');
  await open();
  await expect(page.getByText(/You’re not in this chat/)).toBeVisible();
  await expect(page.getByRole('textbox')).toHaveCount(0);
  await page.goto(new URL('/javascript:alert(1)', page.url()).href);
  await expect(page.getByRole('tab', { name: 'My Vemo' })).toBeVisible();
});

test('the app’s own links open in place, not in a second tab', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', { path: `/chat/${theirChat}` });
  const daniel = personByKey('daniel');
  const text = new URL(`/chat/${[emma.id, daniel.id].sort().join('&')}`, page.url()).href;
  await ask(server, 'message', { from: minji.id, to: emma.id, text });
  // Of two links within a second, the app opens only the first, and the page was opened by one.
  await pressUntil(page.getByRole('link', { name: /chat/ }), page.getByRole('heading', { name: daniel.name }));

  // Where "Update now" leads, too.
  await ask(server, 'message', { from: daniel.id, to: emma.id, text: server.url });
  await page.getByRole('link', { name: /^127[\d.:]+$/ }).click();
  await expect(mainTab(page, 'My Vemo')).toBeVisible();
  expect(page.context().pages()).toHaveLength(1);
});

test('an invitation’s link asks once, also when its tab is loaded again', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', { path: '/referral/ABC123' });
  const question = page.getByRole('heading', { name: /invited|referral/i }).last();
  await expect(question).toBeVisible();
  const returnFromPage = async () => {
    await page.goto(`${server.url}/BUSINESS/shop-onda?`);
    await page.goBack();
  };
  for (const loadAgain of [() => page.reload(), returnFromPage]) {
    await loadAgain();
    await expect(mainTab(page, 'My Vemo')).toBeVisible();
    await expect(question).toHaveCount(0);
  }
});

/** Notifications are the system's own, where no test can tap. */
function keepNotifications() {
  const shown = new Map<string, Notification>();
  class Kept {
    static permission = 'granted';
    constructor(title: string) {
      shown.set(title, this as unknown as Notification);
    }
    close() {}
  }
  Object.assign(window, { shown, Notification: Kept });
}

test('a tapped notification opens the chat that it is about, and a forged one nothing', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  await page.addInitScript(keepNotifications);
  await page.reload();
  const opened = page.getByRole('button', { name: 'Back', includeHidden: true });
  /** Repeated until the app hears it, and again because a second tap within a second doesn't count. */
  const pushAndTap = (title: string, data: object, check: () => Promise<void>) =>
    expect(async () => {
      await ask(server, 'push', { uid: emma.id, title, body: 'From afar', data });
      await page.waitForFunction(name => window.shown.has(name), title, { timeout: 500 });
      await page.evaluate(name => window.shown.get(name)!.onclick!(new Event('click')), title);
      await check();
    }).toPass();

  await pushAndTap('Forged', { type: 'NEW_MESSAGE', group: '{"id":{"length":1}}' }, () =>
    expect(opened).toHaveCount(0),
  );
  await pushAndTap('Real', { type: 'NEW_MESSAGE', group: JSON.stringify({ id: theirChat }) }, () =>
    expect(page.getByRole('heading', { name: minji.name })).toBeVisible({ timeout: 1000 }),
  );
  // By now the forged one has had its time.
  await expect(opened).toHaveCount(1);
});
