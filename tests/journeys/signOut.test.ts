// What a person leaves on a device. A store that is forgotten at the sign-out shows here, wherever it is.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page, Request, Route } from '@playwright/test';
import type { OpenAnything } from '@/app/devGallery/openAnything';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { sentences } from '@server/kernel/sentences';
import { button, expect, mainTab } from './app';
import { workshopSite } from './buildApp';
import { readModuleMemory } from './memory';
import { hasWorkshop, openPlace, places } from './places';
import { test } from './workshop';

declare const openAnything: OpenAnything;

/** The icons for memos are the same for everybody, and stay. */
const STAYS = /^memo-/;
/** What the server says to everybody. */
const refusals = new Set<string>(Object.values(sentences));
/** Too short, or made of numbers: it could come from anywhere. */
const SAYS_NOTHING = /^(.{0,7}|[\d\s.,:+TZ-]+|[A-Z\d_]+)$/su;

/** Adds all texts of an answer, with the ids under which it lists things. */
function addTexts(value: unknown, texts: Set<string>) {
  if (typeof value === 'string') {
    if (!SAYS_NOTHING.test(value)) texts.add(value);
  } else if (value && typeof value === 'object') {
    for (const [key, part] of Object.entries(value)) {
      if (key.length > 30) texts.add(key);
      addTexts(part, texts);
    }
  }
}

/** Hears all that the server tells, and can hold its answers back. */
class Line {
  /** What was told while somebody was signed in, and what after that. */
  readonly told = { before: new Set<string>(), after: new Set<string>() };
  private phase: keyof Line['told'] = 'before';
  private readonly held = new Set<Request>();
  private readonly deliveries: Promise<void>[] = [];
  private release = () => {};

  constructor(private readonly page: Page) {
    page.on('response', async response => {
      const texts = this.told[this.held.has(response.request()) ? 'before' : this.phase];
      const answer = response.headers()['content-type']?.includes('json') ? await response.json().catch(() => {}) : {};
      addTexts(answer, texts);
    });
    page.on('websocket', socket =>
      socket.on('framereceived', ({ payload }) => {
        const [, event] = /^\d+(\[.*)$/su.exec(String(payload)) ?? [];
        if (event) addTexts(JSON.parse(event), this.told[this.phase]);
      }),
    );
  }

  /** From now on, the server does what it is asked, but nobody hears of it until `deliver`. A sign-out ends that. */
  async hold() {
    const released = new Promise<void>(resolve => (this.release = resolve));
    const holdOne = async (route: Route) => {
      if (this.phase === 'after' || route.request().method() !== 'POST') return route.continue();
      const response = await route.fetch();
      if (route.request().url().endsWith('/logout')) {
        this.phase = 'after';
        return route.fulfill({ response });
      }
      this.held.add(route.request());
      // Whoever asked may have given up meanwhile.
      const delivery = released.then(() => route.fulfill({ response })).catch(() => {});
      this.deliveries.push(delivery);
      return delivery;
    };
    await this.page.route('**/*', holdOne);
  }

  async deliver() {
    this.release();
    await Promise.all(this.deliveries);
    return this.deliveries.length;
  }
}

/** All that the browser keeps for the app, deleted rows in files included. Icons from the network stay in its storage. */
const readStorage = (page: Page) =>
  page.evaluate(async () => {
    const texts = Object.entries(localStorage).flatMap(entry => (entry[0].includes('URI_CACHE_') ? [] : entry));
    const folders = [await navigator.storage.getDirectory()];
    for (const folder of folders) {
      for await (const entry of folder.values()) {
        if (entry instanceof FileSystemDirectoryHandle) folders.push(entry);
        else texts.push(await (await (entry as FileSystemFileHandle).getFile()).text());
      }
    }
    return texts.join('\n');
  });

const readScripts = () => {
  const folder = join(workshopSite, '_expo/static/js/web');
  return readdirSync(folder)
    .filter(name => name.endsWith('.js'))
    .map(name => readFileSync(join(folder, name), 'utf8'))
    .join('\n')
    .replace(/\\u([0-9a-f]{4})/g, (_, code: string) => String.fromCharCode(parseInt(code, 16)));
};

test('who signs out after using everything leaves nothing behind, and no late answer brings it back', async ({
  openAppAs,
  server,
}) => {
  test.slow();
  const page = await openAppAs('emma', { permissions: ['geolocation', 'notifications'] });
  const line = new Line(page);
  await page.reload();
  await hasWorkshop(page);
  const everywhere = async (pause: number) => {
    for (const place of places) {
      // It starts the app anew.
      if (place.name === ScreenConstant.SPLASH) continue;
      await openPlace(page, place, server.url);
      await page.waitForTimeout(pause);
    }
    await page.evaluate(() => openAnything.closeAll());
  };
  await everywhere(200);
  await line.hold();
  await everywhere(20);

  await openPlace(page, { kind: 'route', name: ScreenConstant.SETTING, params: {} }, server.url);
  // An overlay may lie above it all, for an answer that is held back.
  await button(page, 'Sign Out').dispatchEvent('click');
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).dispatchEvent('click');
  await mainTab(page, 'My Vemo').waitFor();
  await expect(button(page, 'Log In')).toBeVisible();
  expect(await line.deliver()).toBeGreaterThan(50);
  await page.evaluate(() => new Promise(resolve => requestIdleCallback(resolve)));

  const scripts = readScripts();
  const { before, after } = line.told;
  const isPersonal = (text: string) =>
    before.has(text) && !after.has(text) && !STAYS.test(text) && !refusals.has(text) && !scripts.includes(text);
  await expect(async () => {
    const stored = await readStorage(page);
    expect([...before].filter(text => stored.includes(text) && isPersonal(text))).toEqual([]);
  }).toPass({ timeout: 60_000 });
  // Until it renders again, React holds the last update of a page that has closed.
  await mainTab(page, 'Chat').click();
  await expect(mainTab(page, 'Chat')).toHaveAttribute('aria-selected', 'true');
  const kept = [...(await readModuleMemory(page))].filter(([text]) => isPersonal(text));
  expect(kept.map(([text, way]) => `${text}: ${way}`)).toEqual([]);
});
