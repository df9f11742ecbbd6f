import type { Page, Route } from '@playwright/test';
import { en } from '@/core/i18n/tables/en';
import { es } from '@/core/i18n/tables/es';
import { demoPassword } from '@server/seed/demo';
import { ask } from '@server/tests/device';
import { codeSentTo, expect, field, fill, goOffline, mainTab, test, usedBefore } from './app';
import { pickPictures, testPicture } from './pictures';
import { bubble, chooseOption, messageField, openChat } from './room';

declare global {
  interface Window {
    /** Resolves once the app, back in front, has asked where the device is. */
    comeBackAt: (latitude: number) => Promise<void>;
  }
}

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test('a first start leads into the app as a guest, and the next one to where the person was', async ({ openApp }) => {
  const page = await openApp({ permissions: ['notifications'] });
  await expect(page.getByText('Auto-translate chat')).toBeVisible();
  // The launch picture lies above everything and lets every press through.
  await expect(page.locator('#launch')).toHaveCount(0);
  await button(page, 'Skip').click();
  await expect(page.getByRole('heading', { name: 'Allow access to use every feature' })).toBeVisible();
  await button(page, 'Continue').click();

  await expect(page.getByRole('tab')).toHaveText(['Friends', 'Chat', 'Map feed', 'Community', 'My Vemo']);
  await expect(mainTab(page, 'My Vemo')).toHaveAttribute('aria-selected', 'true');
  await expect(button(page, 'Log In')).toBeVisible();
  await expect(page).toHaveTitle('VemoChat');

  await mainTab(page, 'Friends').click();
  await expect(mainTab(page, 'Friends')).toHaveAttribute('aria-selected', 'true');
  await mainTab(page, 'Community').click();
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('vemochat/default/DARO_LAST_TAB_INDEX')))
    .toContain('3');
  await page.reload();
  await expect(mainTab(page, 'Community')).toHaveAttribute('aria-selected', 'true');
  await mainTab(page, 'Friends').click();
  await expect(mainTab(page, 'Friends')).toHaveAttribute('aria-selected', 'true');
});

test('back says how to leave, and leaves only when it is pressed again soon', async ({ openApp }) => {
  const page = await openApp({ remembers: usedBefore });
  await page.clock.install({ time: 0 });
  await page.reload();
  await mainTab(page, 'Chat').click();
  // From here on, time passes only when the journey says so.
  await page.clock.pauseAt(60 * 60_000);
  const hint = page.getByText('Press back once more to exit.');
  await page.goBack();
  await expect(hint).toBeAttached();
  await expect.poll(() => page.clock.runFor(4000).then(() => hint.count())).toBe(0);

  await page.goBack();
  await expect(hint).toBeAttached();
  await expect(mainTab(page, 'Chat')).toHaveAttribute('aria-selected', 'true');
  await page.clock.runFor(1500);
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test('without a connection the chats are there, and what is written goes out by itself later', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma');
  await mainTab(page, 'Chat').click();
  await button(page, /Daniel Okafor/).click();
  // Not the preview in the list of chats: the room's messages must be on the device before it goes offline.
  await expect(bubble(page, 'Captains bring the oranges.')).toBeVisible();

  const goOnline = await goOffline(page);
  await page.reload();
  await button(page, /Daniel Okafor/).click();
  await expect(page.getByText('Captains bring the oranges.').last()).toBeVisible();
  await page.getByRole('textbox').fill('Written in a tunnel');
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  await expect(button(page, 'Resend')).toBeVisible();

  await goOnline();
  await expect(button(page, 'Resend')).toBeHidden();
  await expect(page.getByText('Written in a tunnel').last()).toBeVisible();
});

test('a browser that has deleted the database to make room gets the chats and their messages again', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  await mainTab(page, 'Chat').click();
  await button(page, /Daniel Okafor/).click();
  await expect(bubble(page, 'Captains bring the oranges.')).toBeVisible();

  // A page without the app, which would keep its files open.
  await page.goto(`${server.url}/favicon.ico`);
  await expect(async () => {
    await page.evaluate(async () => {
      const files = await navigator.storage.getDirectory();
      await files.removeEntry('expo-sqlite', { recursive: true });
    });
  }).toPass();
  await page.goto(server.url);
  await button(page, /Daniel Okafor/).click();
  await expect(bubble(page, 'Captains bring the oranges.')).toBeVisible();
});

/** Runs the code in the database's worker ahead of its own, from the next loading of a page on. */
const runInWorker = (page: Page, code: string) =>
  page.context().route('**/worker-*.js', async route => {
    const response = await route.fetch();
    await route.fulfill({ response, body: `{${code}}${await response.text()}` });
  });

test('a page that came by plain HTTP from another computer says what it needs', async ({ openApp }) => {
  const page = await openApp();
  // Every other address than this computer's own is like this.
  await page.addInitScript(() => Object.defineProperty(window, 'isSecureContext', { value: false }));
  await page.reload();
  await expect(page.getByText(en.msg_app_not_secure)).toBeVisible();
});

test('a private window or an old browser that can’t hold the chats says what to use instead', async ({ openApp }) => {
  const page = await openApp({ remembers: { DARO_LANGUAGE: 'es' } });
  // Firefox's words. An old browser has no such class.
  for (const code of [
    "navigator.storage.getDirectory = async () => { throw new DOMException('Security error', 'SecurityError'); }",
    'delete self.FileSystemSyncAccessHandle',
  ]) {
    await runInWorker(page, code);
    await page.reload();
    await expect(page.getByText(es.msg_app_no_files!)).toBeVisible();
    await expect(page.locator('#launch')).toHaveCount(0);
  }
});

test('a browser too old for the app’s script says so, and none does because of an extension’s error', async ({
  browser,
  server,
}) => {
  const page = await browser.newPage();
  await page.route('**/_expo/**', () => {});
  await page.goto(server.url, { waitUntil: 'commit' });
  const picture = page.locator('#launch svg');
  await expect(picture).toBeVisible();
  await page.evaluate(async () => {
    const heard = new Promise(resolve => addEventListener('error', resolve));
    setTimeout(() => {
      throw new Error('The extension has failed');
    });
    await heard;
  });
  await expect(picture).toBeVisible();

  await page.unrouteAll();
  await page.addInitScript(() => Reflect.deleteProperty(Object, 'hasOwn'));
  await page.goto(server.url);
  await expect(page.getByText('VemoChat needs a current browser.')).toBeVisible();
  await page.close();
});

const FIRST_SCRIPT = /\/index-\w+\.js$/;

/** The page of an older version, whose scripts are gone. */
async function giveOlderPage(route: Route) {
  const response = await route.fetch();
  await route.fulfill({ response, body: (await response.text()).replace(/index-\w+\.js/g, 'index-0.js') });
}

const WORKER = /\/worker-\w+\.js$/;
const breakOff = (route: Route) => route.abort('connectionreset');
const giveAnotherPage = (route: Route) => route.fulfill({ contentType: 'text/html', body: '<html>Welcome</html>' });

/** The app has rendered, though nothing is shown yet. */
const hasRendered = (page: Page) => page.locator('#root > :not(#launch)').first().waitFor({ state: 'attached' });

async function breakOffLateAndAgain(route: Route, page: Page) {
  await hasRendered(page);
  await page.route(WORKER, breakOff, { times: 1 });
  await breakOff(route);
}

async function giveAnotherPageLate(route: Route, page: Page) {
  await hasRendered(page);
  await giveAnotherPage(route);
}

for (const [what, file, nth, answer] of [
  ['the first script is refused once', FIRST_SCRIPT, 0, (route: Route) => route.fulfill({ status: 502 })],
  ['the last of the first scripts breaks off once', FIRST_SCRIPT, 3, breakOff],
  ['a proxy has given a page in place of a script', FIRST_SCRIPT, 1, giveAnotherPage],
  ['its tab is from before an update', /\/$/, 0, giveOlderPage],
  ['the database’s worker breaks off twice while the app waits for it', WORKER, 0, breakOffLateAndAgain],
  ['a proxy has given a page in place of the worker that the app waits for', WORKER, 0, giveAnotherPageLate],
] as const) {
  test(`the app opens by itself although ${what}`, async ({ browser, server }) => {
    const page = await browser.newPage();
    await page.goto(server.url);
    const asked: string[] = [];
    await page.route(file, route => {
      asked.push(route.request().url());
      return asked.length === nth + 1 ? answer(route, page) : route.fallback();
    });
    await page.reload();
    await expect(button(page, 'Skip')).toBeVisible();
    await page.close();
  });
}

test('the app opens although a proxy adds a script to its page that can’t be had', async ({ browser, server }) => {
  const page = await browser.newPage();
  await page.route(/\/$/, async route => {
    const response = await route.fetch();
    const added = "Object.assign(document.createElement('script'), { src: '/added.js', defer: true })";
    const body = (await response.text()).replace('</title>', `$&<script>document.head.append(${added})</script>`);
    await route.fulfill({ response, body });
  });
  await page.goto(server.url);
  await button(page, 'Skip').click();
  await button(page, 'Continue').click();
  await expect(mainTab(page, 'Friends')).toBeVisible();
  await page.close();
});

test('who can’t get the app’s scripts reads so in their language, and has a button', async ({ openApp }) => {
  const page = await openApp({ remembers: { DARO_LANGUAGE: 'es' } });
  await expect(button(page, es.btn_onboarding_skip!)).toBeVisible();
  // The last one, without which nothing of the app runs.
  const scripts = await page
    .locator('script[defer]')
    .evaluateAll(all => all.map(script => script.getAttribute('src')!));
  const last = `**${scripts.at(-1)!}`;
  // As a blocker does. By itself, the page fetches it as a text, and must not reload for ever.
  await page.route(last, route => (route.request().resourceType() === 'fetch' ? route.fallback() : route.abort()));
  await page.reload();
  await expect(page.getByText(es.msg_splash_network_error!)).toBeVisible();
  await page.unroute(last);
  await button(page, es.btn_splash_retry!).click();
  await expect(button(page, es.btn_onboarding_skip!)).toBeVisible();
});

/**
 * For the database's worker. At a word it loses its files as a private window does: they are gone, and what had them
 * open gets impossible numbers in place of errors.
 */
const losableFiles = `
  const opened = new Set();
  const lost = new WeakSet();
  const { createSyncAccessHandle } = FileSystemFileHandle.prototype;
  FileSystemFileHandle.prototype.createSyncAccessHandle = async function () {
    const file = await createSyncAccessHandle.call(this);
    opened.add(file);
    return file;
  };
  const files = FileSystemSyncAccessHandle.prototype;
  const { close } = files;
  const answers = { read: 2 ** 32 - 4, write: 2 ** 32 - 4, getSize: 2 ** 64, truncate: undefined, flush: undefined };
  for (const [call, answer] of Object.entries(answers)) {
    const ask = files[call];
    files[call] = function (...input) {
      return lost.has(this) ? answer : ask.apply(this, input);
    };
  }
  const word = new BroadcastChannel('lose the files');
  word.onmessage = async () => {
    for (const file of opened) {
      close.call(file);
      lost.add(file);
    }
    opened.clear();
    await (await navigator.storage.getDirectory()).removeEntry('expo-sqlite', { recursive: true });
    word.postMessage('lost');
  };
`;

const loseFiles = (page: Page) =>
  page.evaluate(async () => {
    const word = new BroadcastChannel('lose the files');
    await new Promise(resolve => {
      word.onmessage = resolve;
      word.postMessage('now');
    });
    word.close();
  });

test('a private window that loses the database while the app is open gets everything again, and the person notices nothing', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma');
  await runInWorker(page, losableFiles);
  await page.clock.install();
  await page.reload();
  await openChat(page, 'Daniel Okafor');
  await expect(bubble(page, 'Captains bring the oranges.')).toBeVisible();
  const input = messageField(page);

  await test.step('within a minute, though nobody touches it', async () => {
    await loseFiles(page);
    const fetchesAll = page.waitForRequest(
      request => request.url().endsWith('group/list') && !request.postDataJSON()?.updated_at,
    );
    await page.clock.fastForward('01:00');
    await fetchesAll;
  });

  await test.step('with what is unsent and what is typed', async () => {
    const goOnline = await goOffline(page);
    await input.fill('Written in a tunnel');
    await button(page, 'Send').click();
    await expect(button(page, 'Resend')).toBeVisible();
    await input.fill('Half a thought');
    await loseFiles(page);
    await goOnline();
    await page.clock.fastForward('01:00');
    await expect(button(page, 'Resend')).toBeHidden();
    await expect(bubble(page, 'Written in a tunnel')).toBeVisible();
    await expect(bubble(page, 'Captains bring the oranges.')).toBeVisible();
    await expect(input).toHaveValue('Half a thought');
  });

  await test.step('or at once, when something is stored', async () => {
    await loseFiles(page);
    await button(page, 'Send').click();
    await expect(bubble(page, 'Half a thought')).toBeVisible();
    await expect(bubble(page, 'Captains bring the oranges.')).toBeVisible();
  });

  // The rows on the screen may be those of the lost database. The marks are there again once the new one has everything.
  const hasMark = (name: string) =>
    page.evaluate(
      mark => Object.entries(localStorage).some(([key, item]) => key.includes(mark) && item.includes('"value"')),
      name,
    );
  await expect.poll(() => hasMark('LAST_FETCHED_GROUP')).toBe(true);
  await expect.poll(() => hasMark('LAST_FETCH_MESSAGE')).toBe(true);
  await goOffline(page);
  await page.reload();
  await button(page, /Daniel Okafor/).click();
  for (const text of ['Captains bring the oranges.', 'Written in a tunnel', 'Half a thought']) {
    await expect(bubble(page, text)).toHaveCount(1);
  }
});

test('a second tab leaves the app to the first until the person wants it there, and nothing typed is lost', async ({
  openAppAs,
  server,
}) => {
  const first = await openAppAs('emma');
  await openChat(first, 'Daniel Okafor');
  await messageField(first).fill('Half a thought');
  const second = await first.context().newPage();
  await second.route(WORKER, breakOff);
  await second.clock.install();
  await second.goto(server.url);
  const heading = second.getByRole('heading', { name: 'VemoChat is open in another tab' });
  await expect(heading).toBeVisible();
  // Nothing is said of the missing worker before it is needed.
  await second.clock.fastForward(10_000);
  await expect(heading).toBeVisible();

  await button(second, 'Use here').click();
  await expect(second.getByText(en.msg_splash_network_error)).toBeVisible();
  // It goes on by itself.
  await second.unroute(WORKER);
  await expect(button(second, /Daniel Okafor/)).toBeVisible();

  // Without its worker, it still gives the app back.
  await second.route(WORKER, breakOff);
  await second.reload();
  await expect(second.getByText(en.msg_splash_network_error)).toBeVisible();
  await button(first, 'Use here').click();
  await button(first, /Daniel Okafor/).click();
  await expect(messageField(first)).toHaveValue('Half a thought');
  await expect(button(second, 'Use here')).toBeVisible();

  await messageField(first).fill('');
  await first.goBack();
  await button(first, /Daniel Okafor/).click();
  await expect(messageField(first)).toHaveValue('');
});

test('a comment, a changed message, a post and a note outlive a reload while they are written', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma');
  const press = (name: string | RegExp) => button(page, name).last().click();
  const openBlog = async (entry: string) => {
    await openChat(page, 'Brunswick Rovers');
    await page.getByRole('tab', { name: 'Blog' }).last().click();
    await press(entry);
  };
  const openMemo = async () => {
    await mainTab(page, 'Chat').click();
    await page.getByRole('tab', { name: /Chat myself/ }).click();
    await press(/Shopping/);
  };
  const openNote = async () => {
    await openMemo();
    await press('Write a note');
  };
  const write = async (openPlace: () => Promise<void>, texts: Record<string, string>, begin = async () => {}) => {
    await page.reload();
    await openPlace();
    await begin();
    await fill(page, texts);
    await page.reload();
    await openPlace();
    for (const [name, text] of Object.entries(texts)) await expect(field(page, name)).toHaveValue(text);
  };

  await write(() => openBlog('Welcome to the Rovers'), { 'Write a comment': 'Glad to be here' });

  await write(
    () => openChat(page, 'Daniel Okafor'),
    { 'Enter message': 'Captains bring lemons.' },
    () => chooseOption(bubble(page, 'Captains bring the oranges.'), 'Edit'),
  );
  await messageField(page).press('Enter');
  await expect(bubble(page, 'Captains bring lemons.')).toHaveCount(1);
  // Whoever comes back later may be writing something new.
  await expect(bubble(page, 'Captains bring the oranges.')).toHaveCount(1);

  await write(
    () => openBlog('Create post'),
    { Title: 'Away game', 'Content 1': 'We leave at eight.' },
    async () => {
      await press('Add photo');
      await pickPictures(page, [await testPicture('bus.jpg')]);
    },
  );
  await expect(button(page, 'Delete: bus.jpg')).toBeVisible();
  await press('Save');
  await expect(button(page, 'Away game')).toBeVisible();
  await press('Create post');
  await expect(field(page, 'Title')).toHaveValue('');

  await page.reload();
  await openNote();
  await fill(page, { Title: 'Chutney', Content: 'Plums' });
  await press('Save');
  await expect(bubble(page, 'Chutney')).toBeVisible();
  await write(openNote, { Title: 'Marmalade', Content: 'Oranges, sugar and patience' });
  // It belongs to no other note, and waits while one is edited.
  await page.reload();
  await openMemo();
  await chooseOption(bubble(page, 'Chutney'), 'Edit');
  await expect(field(page, 'Title')).toHaveValue('Chutney');
  await expect(field(page, 'Content')).toHaveValue('Plums');
  await press('Back');
  await press('Write a note');
  await expect(field(page, 'Title')).toHaveValue('Marmalade');

  // From now on the note waits in its chat.
  await page.route('**/message/send', () => {});
  await Promise.all([page.waitForRequest('**/message/send'), press('Save')]);
  await page.reload();
  await openNote();
  await expect(field(page, 'Title')).toHaveValue('');
});

/** For the database's worker. Safari has another name for a file that is still in use. */
const safarisErrors = `
  const { createSyncAccessHandle } = FileSystemFileHandle.prototype;
  FileSystemFileHandle.prototype.createSyncAccessHandle = function () {
    return createSyncAccessHandle.call(this).catch(({ name, message }) => {
      throw new DOMException(message, name === 'NoModificationAllowedError' ? 'InvalidStateError' : name);
    });
  };
`;

for (const [browser, code] of [
  ['Chromium', ''],
  ['Safari', safarisErrors],
] as const) {
  test(`a start waits for database files that the page before it has not released yet, as ${browser} reports them`, async ({
    openAppAs,
    server,
  }) => {
    const first = await openAppAs('emma');
    await runInWorker(first, code);
    await mainTab(first, 'Chat').click();
    await expect(button(first, /Daniel Okafor/)).toBeVisible();
    await first.goto(`${server.url}/metadata.json`);
    await first.evaluate(async () => {
      const holdOneFile = `
      const [folder] = await Array.fromAsync((await navigator.storage.getDirectory()).values());
      const [file] = await Array.fromAsync(folder.values());
      while (!(self.held = await file.createSyncAccessHandle().catch(() => undefined)));
      postMessage('held');`;
      const code = new Blob([holdOneFile], { type: 'text/javascript' });
      const worker = new Worker(URL.createObjectURL(code), { type: 'module' });
      Object.assign(globalThis, { worker });
      await new Promise(resolve => (worker.onmessage = resolve));
    });

    const second = await first.context().newPage();
    await second.goto(server.url);
    const ownsDatabase = async () =>
      (await navigator.locks.query()).held?.some(({ name }) => name === 'database-owner');
    await expect.poll(() => second.evaluate(ownsDatabase)).toBe(true);
    // Time to meet the held file. A slower machine only misses the case.
    await second.waitForTimeout(1500);
    await first.close();
    await expect(button(second, /Daniel Okafor/)).toBeVisible();
  });
}

test('a guest makes an account, and is greeted in it', async ({ openApp, server }) => {
  const page = await openApp({ remembers: usedBefore });
  const phone = '+61491570888';
  await button(page, 'Sign Up').click();
  await page.getByRole('textbox', { name: 'Full Name' }).fill('Nora New');
  await page.getByRole('textbox', { name: 'Phone number' }).fill(phone);
  await page.getByRole('textbox', { name: 'Password', exact: true }).fill(demoPassword);
  await page.getByRole('textbox', { name: 'Confirm Password' }).fill(demoPassword);
  await button(page, 'Join').last().click();
  await expect(page.getByRole('heading', { name: 'Verification Code' })).toBeVisible();
  await field(page, 'Verification Code').fill(await codeSentTo(server, phone));

  await expect(page.getByText('You have received 5,000P in your wallet')).toBeVisible();
  await button(page, 'Got it').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Skip' }).click();
  await expect(page.getByText('Nora New')).toBeVisible();
});

test('a sign-in that has run out is renewed unnoticed, and one that the back-end refuses ends', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  await expect(page.getByText('Emma Clarke')).toBeVisible();
  await ask(server, 'switch', { name: 'expired_sign_in', value: 'good' });
  server.backend.db.run("UPDATE people SET name = 'Emma Renewed' WHERE name = 'Emma Clarke'");
  await page.reload();
  await expect(page.getByText('Emma Renewed')).toBeVisible();

  await ask(server, 'switch', { name: 'expired_sign_in', value: 'bad' });
  await page.reload();
  await expect(button(page, 'Log In').last()).toBeVisible();
  await expect(page.getByText('Emma Renewed')).toHaveCount(0);
});

/** A device that is carried around, and put away in between. */
function travel() {
  let state = 'visible';
  let here = 37;
  let asked: (() => void) | undefined;
  const turn = (next: string) => {
    state = next;
    document.dispatchEvent(new Event('visibilitychange'));
  };
  Object.defineProperty(document, 'visibilityState', { get: () => state });
  navigator.geolocation.getCurrentPosition = tell => {
    tell({ coords: { latitude: here, longitude: 127 } } as GeolocationPosition);
    asked?.();
  };
  window.comeBackAt = async latitude => {
    here = latitude;
    // Two changes that come before the app has drawn again are none to it, so it goes on until one has counted.
    const toAndFro = setInterval(() => turn(state === 'hidden' ? 'visible' : 'hidden'), 100);
    await new Promise<void>(resolve => (asked = resolve));
    clearInterval(toAndFro);
  };
}

test('the back-end learns where the person is, and again only after half a kilometre', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  const told: number[] = [];
  page.on('request', request => {
    if (request.url().endsWith('account/location/update')) told.push(request.postDataJSON().latitude);
  });
  await page.addInitScript(travel);
  await page.goto('about:blank');
  await page.context().grantPermissions(['geolocation']);
  await page.goto(server.url);
  await expect.poll(() => told).toEqual([37]);

  // A thousandth of a degree is 111 metres.
  await page.evaluate(() => window.comeBackAt(37.003));
  await page.evaluate(() => window.comeBackAt(37.006));
  await expect.poll(() => told).toEqual([37, 37.006]);
});
