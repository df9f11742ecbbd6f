import { mkdtempSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { BrowserContext, CDPSession, Page } from '@playwright/test';
import type { RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { entriesOf, expect, mainTab, test as base, usedBefore } from './app';

interface Browser {
  page: Page;
  context: BrowserContext;
  uid: string;
}

interface KeptProfile {
  /** The folder of the browser's profile, which stays from one start to the next. */
  profile: string;
  /** `prepare` gets the page before the app is opened there. */
  startBrowser: (prepare?: (page: Page) => Promise<unknown>) => Promise<Browser>;
}

/** Opens the app in a browser whose profile is on disk. Emma signed in there on an earlier day. */
export const test = base.extend<KeptProfile>({
  // oxlint-disable-next-line no-empty-pattern -- the runner reads from the pattern what the fixture needs
  profile: async ({}, use) => {
    const profile = mkdtempSync(join(tmpdir(), 'vemochat-profile-'));
    await use(profile);
    await rm(profile, { recursive: true, force: true, maxRetries: 5 });
  },

  startBrowser: async ({ playwright, launchOptions, server, profile }, use) => {
    let context!: BrowserContext;
    const openBlank = async () => {
      context = await playwright.chromium.launchPersistentContext(profile, launchOptions);
      const page = await context.newPage();
      await page.route('**/blank', route => route.fulfill({ contentType: 'text/html', body: '' }));
      await page.goto(`${server.url}/blank`);
      return page;
    };

    const { uid, token, refreshToken } = await new Device(server).signInAs('emma');
    const entries = [
      ...entriesOf('default', { ...usedBefore, DARO_UID: uid }),
      ...entriesOf('Secrets', { DARO_TOKEN: token, DARO_REFRESH_TOKEN: refreshToken }),
    ];
    const blank = await openBlank();
    await blank.evaluate(given => given.forEach(({ name, value }) => localStorage.setItem(name, value)), entries);
    await context.close();

    await use(async prepare => {
      const page = await openBlank();
      await prepare?.(page);
      await page.goto(server.url);
      return { page, context, uid };
    });
    await context.close();
  },
});

export async function openChat(page: Page) {
  await expect(mainTab(page, 'Chat')).toBeVisible();
  await mainTab(page, 'Chat').click();
  await page.getByRole('button', { name: /^Daniel Okafor/ }).click();
  await expect(page.getByTestId('message').last()).toBeVisible();
  return page.getByRole('textbox').last();
}

export const textsOn = (server: RunningServer) =>
  server.backend.db
    .all<{ text: string | null }>(`SELECT json_extract(content, '$.message') text FROM messages ORDER BY rowid`)
    .flatMap(({ text }) => text?.split('\n') ?? []);

/** Ends all of the browser's processes at once, so that none can save anything. */
export async function kill(context: BrowserContext) {
  const tools = await context.browser()!.newBrowserCDPSession();
  const { processInfo } = await tools.send('SystemInfo.getProcessInfo');
  const closed = context.waitForEvent('close');
  // Stopped first: the process that writes `localStorage` out would do so when it sees the main one end.
  for (const signal of ['SIGSTOP', 'SIGKILL']) {
    for (const { id } of processInfo) {
      try {
        process.kill(id, signal);
      } catch {
        // It has ended by itself.
      }
    }
  }
  await closed;
}

/** The first session to set a page's quota is the only one that can change it. */
const sessions = new WeakMap<Page, CDPSession>();

/** Lets the page's origin store so many bytes more than it has, until the page is closed or this is called again. */
export async function leaveRoom(page: Page, room: number) {
  const tools = sessions.get(page) ?? (await page.context().newCDPSession(page));
  sessions.set(page, tools);
  const { origin } = new URL(page.url());
  const { usage } = await tools.send('Storage.getUsageAndQuota', { origin });
  await tools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: usage + room });
}
