import type { Locator, Page } from '@playwright/test';
import { startServer } from '@server/start';
import { expect, test as journey } from './app';
import { workshopSite } from './buildApp';

/** Journeys through the page of components. `open` shows one of its sections. */
export const test = journey.extend<{ open: (section: string) => Promise<Page> }>({
  // oxlint-disable-next-line no-empty-pattern -- the runner reads from the pattern what the fixture needs
  server: async ({}, use) => {
    const server = await startServer({ port: 0, quiet: true, siteDir: workshopSite });
    await use(server);
    await server.close();
  },
  open: async ({ openApp }, use) => {
    await use(async section => {
      const page = await openApp({ path: '/#workshop' });
      await choose(page, section);
      return page;
    });
  },
});

export async function choose(page: Page, name: string) {
  const tab = page.getByRole('tab', { name, exact: true }).first();
  await tab.click();
  await expect(tab).toHaveAttribute('aria-selected', 'true');
}

export const text = (page: Page | Locator, words: string) => page.getByText(words, { exact: true }).first();

/** The page shows in a toast what a component has told its owner. */
export const expectTold = (page: Page, ...values: unknown[]) =>
  expect(text(page, JSON.stringify(values))).toBeVisible();
