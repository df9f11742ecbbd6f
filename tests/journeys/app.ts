import { test as base, type Browser, type Page } from '@playwright/test';
import { startServer, type RunningServer } from '@server/start';
import { Device } from '@server/tests/device';

interface Journey {
  /** A back-end of the journey's own, with the demo people. */
  server: RunningServer;
  /** The app on a new device, as after installation. */
  openApp: (options?: PageOptions) => Promise<Page>;
  /** The app on a device where this demo person has signed in before. */
  openAppAs: (person: string, options?: PageOptions) => Promise<Page>;
}

interface PageOptions {
  colorScheme?: 'light' | 'dark';
  viewport?: { width: number; height: number };
  /** What the device remembers, by key, beside the sign-in. */
  remembers?: Record<string, unknown>;
}

const item = (value: unknown) => JSON.stringify({ value, expiry: null });

/** What is left on a device by a first run that went well. */
const usedBefore = { DARO_FIRST_RUN_APP: false, FIRST_LAUNCH: false, NEED_CLEAR_DATA: false };

async function openPage(
  browser: Browser,
  url: string,
  { remembers = {}, ...options }: PageOptions,
  secrets: Record<string, unknown> = {},
) {
  const context = await browser.newContext(options);
  const stored = Object.fromEntries([
    ...Object.entries(remembers).map(([key, value]) => [`vemochat/default/${key}`, item(value)]),
    ...Object.entries(secrets).map(([key, value]) => [`vemochat/Secrets/${key}`, item(value)]),
  ]);
  const page = await context.newPage();
  // Only before the first page: a reload must find what the app has made of it.
  await page.addInitScript(entries => {
    if (sessionStorage.getItem('prepared')) return;
    sessionStorage.setItem('prepared', 'yes');
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, stored);
  await page.goto(url);
  return page;
}

export const test = base.extend<Journey>({
  // oxlint-disable-next-line no-empty-pattern -- the runner reads from the pattern what the fixture needs
  server: async ({}, use) => {
    const server = await startServer({ port: 0, quiet: true });
    await use(server);
    await server.close();
  },
  openApp: async ({ browser, server }, use) => {
    await use((options = {}) => openPage(browser, server.url, options));
  },
  openAppAs: async ({ browser, server }, use) => {
    await use(async (person, options = {}) => {
      const device = await new Device(server).signInAs(person);
      const remembers = { ...usedBefore, DARO_UID: device.uid, ...options.remembers };
      const secrets = { DARO_TOKEN: device.token, DARO_REFRESH_TOKEN: device.refreshToken };
      return openPage(browser, server.url, { ...options, remembers }, secrets);
    });
  },
});

export { expect } from '@playwright/test';
