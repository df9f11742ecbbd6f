import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test as base, type BrowserContext, type Locator, type Page, type Request } from '@playwright/test';
import { wait } from '@/core/utils/timing';
import { startServer, type RunningServer } from '@server/start';
import { ask, Device } from '@server/tests/device';

/** The built browser app. Whoever builds into a folder of their own names it. */
const site = process.env.SITE_DIR ?? 'dist';

/** The app's own debounce time of presses, and a little more. */
const GUARD_TIME = 320;

interface DeviceOptions {
  viewport?: { width: number; height: number };
  /** Off for a computer with a mouse. */
  hasTouch?: boolean;
  /** Such as "Asia/Seoul". */
  timezoneId?: string;
  /** "reduce" for a person who wants no animations. */
  reducedMotion?: 'reduce' | 'no-preference';
  /** What the person has allowed the browser, which otherwise refuses without asking. */
  permissions?: string[];
  /** What the device remembers, by key, beside the sign-in. */
  remembers?: Record<string, unknown>;
  /** What follows the back-end's address. */
  path?: string;
}

interface Journey {
  /** A back-end of the journey's own, with the demo people. */
  server: RunningServer;
  /** The app on a device of its own, as after installation. */
  openApp: (options?: DeviceOptions) => Promise<Page>;
  /** The app on a device of its own where this demo person has signed in before. */
  openAppAs: (person: string, options?: DeviceOptions) => Promise<Page>;
}

/** What is left on a device by a first run that went well. */
export const usedBefore = {
  DARO_FIRST_RUN_APP: false,
  FIRST_LAUNCH: false,
  FRIENDS_LOCATION_EXPLAINED: true,
};

export const entriesOf = (store: string, values: Record<string, unknown>) =>
  Object.entries(values).map(([key, value]) => ({
    name: `vemochat/${store}/${key}`,
    value: JSON.stringify({ value, expiry: null }),
  }));

export const test = base.extend<Journey & { openDevice: (options: DeviceOptions, secrets?: object) => Promise<Page> }>({
  // oxlint-disable-next-line no-empty-pattern -- the runner reads from the pattern what the fixture needs
  server: async ({}, use) => {
    const server = await startServer({ port: 0, quiet: true, siteDir: site, plain: process.env.BACKEND === 'plain' });
    await use(server);
    await server.close();
  },

  openDevice: async ({ browser, server }, use) => {
    const devices: BrowserContext[] = [];
    const faults: Error[] = [];
    await use(async ({ remembers = {}, path = '/', ...options }, secrets = {}) => {
      const localStorage = [...entriesOf('default', remembers), ...entriesOf('Secrets', { ...secrets })];
      const storageState = { cookies: [], origins: [{ origin: server.url, localStorage }] };
      const device = await browser.newContext({ ...options, storageState });
      device.on('weberror', fault => faults.push(fault.error()));
      devices.push(device);
      const page = await device.newPage();
      actLikeAPerson(page);
      await page.goto(server.url + path);
      return page;
    });
    await Promise.all(devices.map(device => device.close()));
    // Whatever the journey saw, code of the app has failed where nobody caught it.
    if (faults[0]) throw faults[0];
  },
  openApp: async ({ openDevice }, use) => {
    await use((options = {}) => openDevice(options));
  },
  openAppAs: async ({ openDevice, server }, use) => {
    await use(async (person, options = {}) => {
      const { uid, token, refreshToken } = await new Device(server).signInAs(person);
      const remembers = { ...usedBefore, DARO_UID: uid, ...options.remembers };
      return openDevice({ ...options, remembers }, { DARO_TOKEN: token, DARO_REFRESH_TOKEN: refreshToken });
    });
  },
});

/** The app asks in this way whether the server can be reached, and nothing on the device may answer that. */
const isQuestion = (request: Request) => request.method() === 'HEAD';

/**
 * Takes the device off the network until what this returns is called, and waits until the app knows. The app itself is
 * on the device, as on a phone: a browser's would have to be fetched anew.
 */
export async function goOffline(page: Page, folder = site): Promise<() => Promise<void>> {
  const device = page.context();
  await device.route('**/*', route => {
    const { pathname } = new URL(route.request().url());
    const file = join(folder, pathname === '/' ? 'index.html' : pathname);
    const isOnDevice = !isQuestion(route.request()) && existsSync(file);
    return isOnDevice ? route.fulfill({ path: file }) : route.abort('internetdisconnected');
  });
  // The browser can't tell where a page came from that didn't come over the network.
  await device.grantPermissions(['local-network-access']);
  // The page of components has no app around it that would ask.
  const isTold = page.url().endsWith('#workshop') || page.waitForEvent('requestfailed', isQuestion);
  await device.setOffline(true);
  await isTold;
  return async () => {
    await device.unrouteAll({ behavior: 'ignoreErrors' });
    await device.setOffline(false);
  };
}

/**
 * The server does what is asked, and its answers are lost until what this returns is called. Not by the back-end's switch: a
 * browser repeats a request by itself when its connection breaks.
 */
export async function loseAnswers(page: Page, path: string): Promise<() => Promise<void>> {
  const url = `**/${path}`;
  await page.route(url, async route => {
    await route.fetch();
    await route.abort();
  });
  return () => page.unroute(url);
}

/** Today as the devices write it. They are in Seoul, where it may already be tomorrow. */
export const today = () =>
  new Date().toLocaleDateString('en-US', {
    timeZone: 'Asia/Seoul',
    year: 'numeric',
    month: '2-digit',
    day: '2-digit',
  });

const lastPress = new WeakMap<Page, number>();

/** The app ignores a press that follows another too soon, so that a trembling finger doesn't open two screens. */
async function keepDistance(target: Locator) {
  const pressed = lastPress.get(target.page()) ?? 0;
  await wait(pressed + GUARD_TIME - Date.now());
}

/** A dialog holds the focus until it has faded out. A person sees that; without waiting, a test types into nothing. */
const takeFocus = (target: Locator) =>
  expect(async () => {
    await target.focus({ timeout: 5000 });
    await expect(target).toBeFocused({ timeout: 100 });
  }).toPass();

/** Makes every press and every text wait for what a person would wait for. */
function actLikeAPerson(page: Page) {
  const { getByText } = page;
  // What only a screen reader says, as a second time what stands there, isn't seen.
  page.getByText = (...text) => getByText.apply(page, text).and(page.locator(':not([aria-live] > p)'));
  const locators = Object.getPrototypeOf(page.locator('html')) as Locator & { isPatient?: boolean };
  if (locators.isPatient) return;
  locators.isPatient = true;
  const { click, tap, fill: fillIn, press } = locators;
  const noted = <Options>(act: (this: Locator, options?: Options) => Promise<void>) =>
    async function (this: Locator, options?: Options) {
      await keepDistance(this);
      await act.call(this, options).finally(() => lastPress.set(this.page(), Date.now()));
    };
  locators.click = noted(click);
  locators.tap = noted(tap);
  locators.fill = async function (this: Locator, text, options) {
    await takeFocus(this);
    const before = await this.inputValue();
    await fillIn.call(this, text, options);
    if (!before) return;
    // A dialog that has just opened moves the cursor to the end, and with it what should have replaced the old text.
    const isAppended = (await this.inputValue({ timeout: 1000 }).catch(() => '')) === before + text;
    if (isAppended) await fillIn.call(this, text, options);
  };
  locators.press = async function (this: Locator, ...rest) {
    await takeFocus(this);
    await press.apply(this, rest);
  };
}

/** Presses again until something comes of it, as after a bad line. Not for a button whose second press undoes the first. */
export const pressUntil = (button: Locator, result: Locator) =>
  expect(async () => {
    if (!(await result.isVisible())) await button.click({ timeout: 1000 });
    await expect(result).toBeVisible({ timeout: 2000 });
  }).toPass();

/** Of equal names the one on top: the screen beneath is still there. */
export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();
export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true }).last();

/** A day in the planner's month. Its name begins with the date, and goes on with what stands there. */
export const plannerDay = (page: Page, date: string) =>
  page.getByRole('button', { name: new RegExp(`^${date}`) }).last();

/** A tab of the bottom bar, whose name may begin with its badge. The chat tab's folders have the same names. */
export const mainTab = (page: Page, name: string) => page.getByRole('tab', { name }).last();

export async function fill(page: Page, fields: Record<string, string>) {
  for (const [name, value] of Object.entries(fields)) await field(page, name).fill(value);
}

/** The one-time code for a number or an e-mail address. The code screen asks for it only once it has opened. */
export async function codeSentTo(server: RunningServer, target: string): Promise<string> {
  const sent = async () => (await ask<{ codes: string[] }>(server, `codes?target=${encodeURIComponent(target)}`)).codes;
  await expect.poll(sent).not.toEqual([]);
  return (await sent())[0]!;
}

export { expect };
