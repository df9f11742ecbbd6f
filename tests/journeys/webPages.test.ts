/*
 * Checks that HTML shown inside the app stays shut off from it. One test answers the request for
 * the terms with a page that tries to reach storage, the app around it and the address bar, and
 * reads the outcome from the list the page writes. The other sends a notice with a script through
 * the back-end's switches and looks for traces of that script.
 */
import type { Page } from '@playwright/test';
import { expect, test, usedBefore } from './app';

/** A page that tries what it must not be able to do, and writes down how far it has come. */
const curiousPage = `<!doctype html><h1>Terms</h1><ul></ul><script>
  const tries = {
    storage: () => localStorage.length,
    app: () => parent.localStorage.length,
    address: () => { top.location.href = 'about:blank' },
  };
  for (const [name, run] of Object.entries(tries)) {
    let end = 'reached';
    try { run() } catch { end = 'refused' }
    document.querySelector('ul').innerHTML += '<li>' + name + ' ' + end;
  }
</script>`;

/**
 * The frame is looked up anew at each use, so this may be called before it is there.
 */
const frameOf = (page: Page) => page.locator('iframe').last().contentFrame();

test('a page from the app’s own host can’t reach what the app has stored', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  const asked: string[] = [];
  await page.route('**/general-terms*', route => {
    asked.push(new URL(route.request().url()).search);
    return route.fulfill({ contentType: 'text/html', body: curiousPage });
  });
  await page.getByRole('tab', { name: 'My Vemo' }).click();
  await page.getByRole('button', { name: 'Settings', exact: true }).click();
  await page.getByRole('button', { name: /Terms/ }).click();

  const results = frameOf(page).getByRole('listitem');
  // The list is written by the page's own script, so scripts do run in this frame; it is the three
  // attempts that throw.
  await expect(results).toHaveText(['storage refused', 'app refused', 'address refused']);
  // A single entry also shows that the page was requested just once.
  expect(asked).toEqual([expect.stringMatching(/^\?lang=en&t=\d+$/)]);
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(page.locator('iframe')).toHaveCount(0);
});

test('a notice written as HTML is shown, and runs nothing', async ({ openApp, server }) => {
  const script = "document.querySelector('p').textContent = 'ran'";
  const value = `<p>New colours</p><script>${script}</script><h2>The end</h2>`;
  server.backend.switches.set({ name: 'update_required', value });
  const page = await openApp({ remembers: usedBefore });
  // The heading stands after the script, so once it is there the script has had its turn. Had it
  // run, the paragraph would read 'ran' and not 'New colours'.
  await expect(frameOf(page).getByRole('heading', { name: 'The end' })).toBeVisible();
  await expect(frameOf(page).getByText('New colours')).toBeVisible();
});
