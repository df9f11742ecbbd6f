// Ordering in Chromium: what a press in a long menu renders, and how merging a group's orders grows with their number.
import { startServer } from '@server/start';
import { workshopSite } from '@tests/journeys/buildApp';
import { buildWebApp } from '../scripts/webBuild';
import { launchChromium, reportRatio } from './inChromium';
import { countWork, installProbes } from './roomProbes';
import type { Workshop } from './workshop';

declare const workshop: Workshop;

const DISHES = 1000;
const ORDERS = 1000;
const MANY_ORDERS = 9999;

const server = await startServer({
  port: 0,
  quiet: true,
  siteDir: process.env.SITE_DIR ? workshopSite : buildWebApp(workshopSite, { EXPO_PUBLIC_WORKSHOP: 'yes' }),
});
const browser = await launchChromium();
try {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  // tsx wraps named functions in this helper, also those that are sent into the page.
  await page.addInitScript('globalThis.__name = value => value');
  await page.addInitScript(installProbes, '[data-testid="ordering"]');
  await page.goto(`${server.url}/#workshop`);
  await page.getByRole('tab', { name: 'Ordering', exact: true }).waitFor();

  await page.evaluate(count => workshop.timeMergingOrders(count), ORDERS);
  const few = await page.evaluate(count => workshop.timeMergingOrders(count), ORDERS);
  const many = await page.evaluate(count => workshop.timeMergingOrders(count), MANY_ORDERS);
  // Ten times as many take about 13 times as long to sort. Comparing each with each would take 100 times as long.
  reportRatio(`Chromium: merging ${MANY_ORDERS} orders, beside ${ORDERS}`, many, few, 30);

  await page.evaluate(count => workshop.showLongMenu(count), DISHES);
  const dish = page.getByTestId('ordering').nth(DISHES / 2);
  const plus = dish.getByRole('button', { name: 'Increase' });
  await plus.scrollIntoViewIfNeeded();
  // The first press also shows the minus button and the number; the second only counts up.
  for (const press of ['first', 'second']) {
    const { rows } = await countWork(page, () => plus.click());
    // The dish and the cart.
    console.log(
      JSON.stringify({ name: `Chromium: rows that the ${press} press on plus renders`, count: rows, limit: 2 }),
    );
    if (rows !== 2) process.exitCode = 1;
  }
} finally {
  await browser.close();
  await server.close();
}
