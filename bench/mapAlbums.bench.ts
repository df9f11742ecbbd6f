// A person's map pictures in Chromium: how a day with very many of them scrolls.
import { startTestServer } from '@tests/helpers/server';
import { mainTab } from '@tests/journeys/app';
import { builtSite, launchChromium, longestTask, openSignedIn, reportLongestTask, scrollFor } from './inChromium';

const PICTURES = ['beach', 'bike', 'bridge', 'cake', 'cat', 'garden', 'latte', 'market', 'soup', 'trail'];
/**
 * 50 posts of 10 pictures make the 500 that the printed figure names, so that text has to change
 * along with these numbers.
 */
const [POSTS, PICTURES_EACH] = [50, 10];

const server = await startTestServer({ siteDir: builtSite(), people: ['Ann'] });
const { backend, people } = server;
backend.write(() => {
  for (let i = 0; i < POSTS; i += 1) {
    const id = `post-${i}`;
    // The posts lie a minute apart within one hour, so their pictures gather under a single day.
    backend.db.put('map_posts', {
      id,
      creator_id: people.Ann.uid,
      content: '',
      created_at: Date.UTC(2024, 4, 5, 12, i),
    });
    for (let place = 0; place < PICTURES_EACH; place += 1) {
      // The ten files are shared, but the query gives each post its own addresses, such as
      // `beach.svg?0` and `beach.svg?1`. The browser caches by full address, so one loaded picture
      // doesn't stand in for all 50.
      const url = `${PICTURES[place]}.svg?${i}`;
      const file = JSON.stringify({ url, ratio: 133 });
      backend.db.put('map_images', {
        id: `${id}-${place}`,
        post_id: id,
        url,
        file,
        latitude: 37,
        longitude: 127,
        place,
      });
    }
  }
});

const browser = await launchChromium();
try {
  const page = await openSignedIn(browser, server, people.Ann.uid);
  await mainTab(page, 'My Vemo').click();
  await page.getByRole('button', { name: /^My map album/ }).click();
  await page.getByRole('tab', { name: 'Story', exact: true }).click();
  // The first picture has to be there before the scroll, or the wheel would turn over a list that
  // is still empty.
  await page.getByRole('button', { name: 'Preview' }).first().waitFor();
  await page.waitForTimeout(1500);
  reportLongestTask(
    'Chromium: longest task while a day of 500 pictures scrolls',
    await longestTask(page, () => scrollFor(page, 200)),
  );
} finally {
  // The browser goes first, so no open page is left calling a server that has stopped.
  await browser.close();
  await server.close();
}
