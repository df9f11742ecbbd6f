// A group's feed and that of the map in Chromium: how long ones open and scroll.
import type { Page } from '@playwright/test';
import { categoriesOf } from '@server/features/postCategories';
import { startTestServer } from '@tests/helpers/server';
import { mainTab } from '@tests/journeys/app';
import { percentile } from './databaseMessages';
import {
  builtSite,
  launchChromium,
  longestTask,
  openSignedIn,
  reportLongestTask,
  reportRatio,
  scrollFor,
} from './inChromium';
import { timeUntilShown } from './roomProbes';

const OPENINGS = 9;
/**
 * The keys are also the names of the groups, so one name finds the size, the group and the list of
 * times.
 */
const sizes = { Small: 50, Large: 1000 };
const names = ['Small', 'Large'] as const;
const PICTURES = ['beach', 'bike', 'bridge', 'cake', 'cat', 'garden', 'latte', 'market', 'soup', 'trail'];

const server = await startTestServer({
  siteDir: builtSite(),
  people: ['Ann', 'Bo'],
  groups: { Small: ['Ann', 'Bo'], Large: ['Ann', 'Bo'] },
});
const { backend, people, groups } = server;
backend.write(() => {
  for (const name of names) {
    const [category] = categoriesOf(backend.db, groups[name]);
    for (let i = 0; i < sizes[name]; i += 1) {
      // Each entry is an hour older than the one before, so post 0 is the newest. `openFeed`
      // relies on this when it waits for that title.
      const [id, person_id, at] = [`${name}-${i}`, people.Bo.uid, Date.UTC(2024, 0) - i * 3_600_000];
      // Even posts get a picture, and halving `i` walks the list without gaps: posts 0, 2 and 4
      // get beach, bike and bridge, and post 20 starts over at beach.
      const image = i % 2 ? undefined : { url: `${PICTURES[(i / 2) % PICTURES.length]}.svg`, ratio: 133 };
      const blocks = [{ content: 'We meet at the north gate. '.repeat(12), image }];
      backend.db.put('board_entries', {
        id,
        person_id,
        group_id: groups[name],
        kind: 'POST',
        message_id: i + 1,
        category_id: category.id,
        title: `${name} post ${i}`,
        body: JSON.stringify({ blocks, images: [], attachment_files: [] }),
        created_at: at,
        updated_at: at,
      });
      backend.db.put('board_likes', { entry_id: id, person_id });
      backend.db.put('board_comments', {
        id,
        entry_id: id,
        person_id,
        content: 'Fine',
        tag_user_ids: '[]',
        updated_at: at,
      });
    }
  }
});

backend.write(() => {
  for (let i = 0; i < 1000; i += 1) {
    const [id, at] = [`map-${i}`, Date.UTC(2024, 0) - i * 3_600_000];
    // The sentence is repeated 0 to 8 times, so the texts differ in length from post to post.
    const post = { id, creator_id: people.Bo.uid, content: `Map post ${i}. ${'What a day! '.repeat(i % 9)}` };
    backend.db.put('map_posts', { ...post, privacy: '[100,101]', created_at: at });
    // Posts get one, two or three pictures in turn: post 0 has one, post 1 two, post 2 three, post
    // 3 one again.
    for (let place = 0; place <= i % 3; place += 1) {
      // Adding `place` gives the pictures of one post different files: post 1 gets bike and
      // bridge.
      const url = `${PICTURES[(i + place) % PICTURES.length]}.svg`;
      const file = JSON.stringify({ url, ratio: 133 });
      backend.db.put('map_images', { id: `${id}-${place}`, post_id: id, url, file, place });
    }
    backend.db.put('map_likes', { target_id: id, person_id: people.Ann.uid });
  }
});

async function back(page: Page) {
  // Buttons ignore a second press within their debounce time.
  await page.waitForTimeout(700);
  await page.getByLabel('Back', { exact: true }).last().click();
}

/** From the press on the tab until the first card shows. Timed in the page: the back-end holds up this process's clock. */
async function openFeed(page: Page, name: string) {
  await page.getByText(name, { exact: true }).first().click();
  await page.waitForTimeout(700);
  const tab = page.getByRole('tab', { name: 'Blog' }).last();
  // The wait begins before the press. Begun after it, a quick answer could slip by and the wait
  // would run into its timeout.
  const fetched = page.waitForResponse('**/event/list');
  const { ms } = await timeUntilShown(tab, 'button', `${name} post 0`);
  // Awaited only after the timing, so the rest of the request doesn't count towards `ms` but is
  // over before the next step leaves the screen.
  await fetched;
  await page.waitForTimeout(1000);
  return ms;
}

const browser = await launchChromium();
try {
  const page = await openSignedIn(browser, server, people.Ann.uid);
  await mainTab(page, 'Chat').click();

  const times = { Small: [] as number[], Large: [] as number[] };
  for (let i = 0; i < OPENINGS; i += 1) {
    // The two sizes take turns, so a machine that slows down during the run affects both alike.
    for (const name of names) {
      times[name].push(await openFeed(page, name));
      // `openFeed` presses the group's name and then the tab. Two steps back undo both, so the
      // next round finds the names again.
      await back(page);
      await back(page);
    }
  }
  // Nine openings give index 4, the fifth fastest, so a few slow ones don't move the result.
  const [small, large] = [percentile(times.Small, 0.5), percentile(times.Large, 0.5)];
  reportRatio('Chromium: opening a feed of 1,000 posts, beside one of 50', large, small, 1.3);

  await openFeed(page, 'Large');
  // 200 steps of 120 pixels turn the wheel by 24,000 pixels in all.
  const longest = await longestTask(page, () => scrollFor(page, 200));
  reportLongestTask('Chromium: longest task while a feed of 1,000 posts scrolls', longest);
  // Counted after the scroll, so cards that had been passed but kept in the page would show up
  // here. The pattern is anchored at both ends to match whole titles only.
  const cards = await page.getByText(/^Large post \d+$/).count();
  console.log(JSON.stringify({ name: 'Chromium: cards in the page, of 1,000', count: cards, limit: 40 }));
  // Setting the exit code, unlike calling `process.exit`, lets the remaining figures print and the
  // `finally` block run.
  if (cards > 40) process.exitCode = 1;

  // The feed was left open for scrolling, so it takes the same two steps back to reach the main
  // tabs.
  await back(page);
  await back(page);
  await mainTab(page, 'Map feed').click();
  await page.getByRole('tab', { name: 'Feed', exact: true }).click();
  await page.getByText(/^Map post 0\./).waitFor();
  const longestOnMap = await longestTask(page, () => scrollFor(page, 200));
  reportLongestTask('Chromium: longest task while the map’s feed of 1,000 posts scrolls', longestOnMap);
} finally {
  await browser.close();
  await server.close();
}
