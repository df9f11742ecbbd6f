// Posts on the map, between two browsers.
import type { Page } from '@playwright/test';
import { demoPassword } from '@server/seed/demo';
import { FAVOURITE } from '@server/seed/mapPosts';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { button, expect, field, fill, goOffline, mainTab, test, usedBefore } from './app';
import { pickPictures, testPictures } from './pictures';

/**
 * The test looks its posts up by this beginning, so an edited text has to keep it and add to its
 * end.
 */
const TEXT = 'First snow on Wattle Street';
/**
 * Shared by the browsers of these tests. The remembered entry is in place before the app starts,
 * and geolocation is granted, so no prompt comes up.
 */
const device = { remembers: { IS_SHOWED_GUIDELINE_MAP: true }, permissions: ['geolocation'] };

/** Shown in the screen in front. */
const text = (page: Page, words: string | RegExp) =>
  page.getByText(words).and(page.locator(':not([inert] *)')).filter({ visible: true }).first();

/**
 * The Options button belongs to a post, so waiting for it means that the feed has loaded and not
 * just its tab.
 */
async function openFeed(page: Page) {
  await mainTab(page, 'Map feed').click();
  await page.getByRole('tab', { name: 'Feed', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Options' }).first()).toBeVisible();
}

/** In the header; the comments have menus, too. */
const postMenu = (page: Page) =>
  page.getByRole('button', { name: 'Options', exact: true }).and(page.locator(':not([inert] *)')).first();

/** A button ignores a press within 300 ms of the one before. */
async function choose(page: Page, entry: string) {
  // The extra 50 ms keep clear of the 300 ms limit. Without the pause, the second of two choices
  // in a row, such as Delete and then Confirm, could be swallowed.
  await page.waitForTimeout(350);
  await page.getByRole('dialog').getByRole('button', { name: entry, exact: true }).click();
}

/**
 * Reads the database directly, past any filter by audience. The trailing % also finds the text
 * after an edit, so a count of 1 shows that a change made no second post.
 */
const postsOf = ({ backend }: RunningServer, key: string) =>
  backend.db.all<{ id: string; content: string; privacy: string; extra: string }>(
    'SELECT * FROM map_posts WHERE creator_id = ? AND content LIKE ?',
    personByKey(key).id,
    `${TEXT}%`,
  );

test('a post that is written offline goes up by itself, to exactly its audience', async ({ server, openAppAs }) => {
  // Triples the time limit, since the wait for the upload alone may take up to 60 seconds.
  test.slow();
  const emma = await openAppAs('emma', device);
  await openFeed(emma);
  await button(emma, 'New post').click();
  await button(emma, 'Add photo').click();
  await pickPictures(emma, await testPictures(3), 'Post');
  await field(emma, 'Description').fill(TEXT);

  await emma.getByRole('button', { name: /^Viewing permissions/ }).click();
  const sheet = emma.getByRole('dialog');
  await sheet.getByRole('checkbox', { name: 'All' }).click();
  await sheet.getByRole('checkbox', { name: 'Friends' }).click();
  await choose(emma, 'Apply');
  await emma.getByRole('switch', { name: 'Tag types' }).click();
  // Switching the tags on already has Sell ticked; nothing else is chosen here, which is why the
  // stored post has a single sticker.
  await expect(emma.getByRole('checkbox', { name: /^Sell/ })).toBeChecked();

  // goOffline gives back the function that restores the line, so the test decides when the waiting
  // post may go.
  const comeBack = await goOffline(emma);
  await button(emma, 'Send').click();
  await expect(text(emma, 'Pause')).toBeVisible();
  // An empty table shows that the post exists on the device alone so far.
  expect(postsOf(server, 'emma')).toEqual([]);
  await comeBack();
  // Nobody presses anything after the line is back; the post has to leave by itself, and exactly
  // once.
  await expect.poll(() => postsOf(server, 'emma').length, { timeout: 60_000 }).toBe(1);
  await expect(text(emma, 'Pause')).toHaveCount(0);
  // Being in the page isn't enough: the new post must also be scrolled into sight.
  await expect(text(emma, TEXT)).toBeInViewport();
  const [post] = postsOf(server, 'emma');
  // Both columns hold JSON as text. The order counts in this comparison, so [101, 105] would fail.
  expect(JSON.parse(post!.privacy)).toEqual([105, 101]);
  expect(JSON.parse(post!.extra)).toMatchObject({ enable_type_tag: true, stickers: ['SELL_OLD_STUFF'] });

  // Daniel is a friend, Seojun isn't.
  const [daniel, seojun] = await Promise.all([openAppAs('daniel', device), new Device(server).signInAs('seojun')]);
  await openFeed(daniel);
  await expect(text(daniel, TEXT)).toBeVisible();
  // A page of 500 is asked for, so that the post isn't missing merely because it lies on a later
  // page.
  const { posts } = await seojun.call<{ posts: { content: string }[] }>('social/map/post/list', { page_count: 500 });
  expect(posts.some(({ content }) => content === TEXT)).toBe(false);
  // Knowing the id doesn't help either: to somebody outside the audience the post answers as if it
  // didn't exist.
  await expect(seojun.call('social/map/post/detail', { post_id: post!.id })).rejects.toMatchObject({ code: 404 });
});

test('a post is liked, commented on and answered, changed and deleted', async ({ server, openAppAs }) => {
  test.slow();
  const writer = await new Device(server).signInAs('emma');
  const images = [{ url: 'garden.svg', ratio: 133 }];
  await writer.call('social/map/post/create-v2', { content: TEXT, images, privacy_settings: [100, 101] });
  // The writer's own name for the friend. It must replace his real name on her screen, also in the
  // line that says whom she answers.
  await writer.call('social/friend/update', { uid: personByKey('daniel').id, nickname: 'Captain' });
  const [emma, daniel] = await Promise.all([openAppAs('emma', device), openAppAs('daniel', device)]);
  // Both feeds are open before anything happens, so what follows has to reach screens that are
  // already showing the post.
  await Promise.all([openFeed(emma), openFeed(daniel)]);

  await text(emma, TEXT).click();
  await expect(field(emma, 'Write a comment')).toBeVisible();
  await text(daniel, TEXT).click();
  await button(daniel, 'Like').click();
  await expect(button(daniel, 'Like')).toHaveAttribute('aria-pressed', 'true');
  await field(daniel, 'Write a comment').fill('So early!');
  await button(daniel, 'Send').click();
  // An emptied field shows that the comment was taken, before it is looked for in the thread.
  await expect(field(daniel, 'Write a comment')).toHaveValue('');
  await expect(text(daniel, 'So early!')).toBeVisible();

  // The writer's page isn't reloaded: the comment and the like have to arrive while she has the
  // post open.
  await expect(text(emma, 'So early!')).toBeVisible();
  await expect(emma.getByRole('button', { name: /^Liked By/ })).toBeVisible();
  await button(emma, 'Comments').click();
  await expect(text(emma, 'Comment to Captain')).toBeVisible();
  await expect(text(emma, 'Daniel Okafor')).toHaveCount(0);
  await field(emma, 'Write a comment').fill('Boots on.');
  await button(emma, 'Send').click();
  await expect(text(emma, 'Boots on.')).toBeVisible();

  await postMenu(emma).click();
  await choose(emma, 'Edit');
  // fill replaces the whole text, so the old words are written again in front of the new ones.
  await field(emma, 'Description').fill(`${TEXT}, gone by noon`);
  await button(emma, 'Send').click();
  await expect(text(emma, `${TEXT}, gone by noon`)).toBeVisible();
  // The edited text still begins with TEXT, so a second row would be counted here, too.
  expect(postsOf(server, 'emma')).toHaveLength(1);

  await postMenu(emma).click();
  await choose(emma, 'Delete');
  await choose(emma, 'Confirm');
  // Deleting leads back to the feed, and there the post must be gone as well as in the database.
  await expect(emma.getByRole('tab', { name: 'Feed', exact: true })).toBeVisible();
  await expect(text(emma, TEXT)).toHaveCount(0);
  expect(postsOf(server, 'emma')).toEqual([]);

  // Daniel still has it open.
  await button(daniel, 'Like').click();
  // The press on Like is what brings this message to the page that was left open.
  await expect(text(daniel, 'This post has been deleted.')).toBeVisible();
});

test('a post without pictures is shown where the back-end has null for an empty list', async ({
  server,
  openAppAs,
}) => {
  const writer = await new Device(server).signInAs('emma');
  const { post } = await writer.call('social/map/post/create-v2', {
    content: TEXT,
    images: [],
    privacy_settings: [100],
  });
  const daniel = await openAppAs('daniel', device);
  // Changes the answer in this browser only; the post in the database keeps its empty list.
  await daniel.route('**/map/post/detail', async route => {
    // Requests with another method, such as a preflight, pass through unchanged.
    if (route.request().method() !== 'POST') return route.continue();
    const response = await route.fetch();
    const answer = await response.json();
    answer.data.post.files = null;
    // Given the fetched response, fulfill keeps its status and headers and swaps the body alone.
    return route.fulfill({ response, json: answer });
  });
  await daniel.goto(`${server.url}/map_post/${post.id}?`);
  await expect(text(daniel, TEXT)).toBeVisible();
});

test('a guest who wants to chat with a seller signs in first', async ({ openApp }) => {
  // The remembered entries are merged by hand, because a plain spread of device would be
  // overwritten as a whole by the new remembers.
  const page = await openApp({ ...device, remembers: { ...usedBefore, ...device.remembers, DARO_LAST_TAB_INDEX: 2 } });
  const chat = text(page, 'Chat with seller');
  const findOffer = () =>
    expect(async () => {
      // The wheel acts on what lies under the pointer. Each round scrolls on by 2000 and looks for
      // a second, until an offer has come into view.
      await page.mouse.move(200, 400);
      await page.mouse.wheel(0, 2000);
      await expect(chat).toBeVisible({ timeout: 1000 });
    }).toPass();
  await openFeed(page);
  await findOffer();
  await chat.click();
  await fill(page, { 'Phone number': `+${personByKey('emma').phone}`, Password: demoPassword });
  await button(page, 'Log In').click();
  // After signing in, the offer is looked up again and pressed a second time.
  await findOffer();
  await chat.click();
  await expect(field(page, 'Enter message')).toBeVisible();
});

test('a long thread is read to its end, and every liker is listed', async ({ openAppAs }) => {
  test.slow();
  // The post is opened by its path, without going through the feed.
  const page = await openAppAs('emma', { ...device, path: `/map_post/${FAVOURITE}?` });
  await expect(text(page, /벚나무/)).toBeVisible();
  await expect(async () => {
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, 3000);
    await expect(text(page, '김하늘')).toBeVisible({ timeout: 1000 });
  }).toPass();

  // Back up past what was scrolled, to the button with the likers, which stands above the thread.
  await page.mouse.wheel(0, -9000);
  await button(page, 'Liked By +41').click();
  await expect(async () => {
    // The pointer still rests at 200, 400 from the loop above, so the wheel now scrolls the list
    // of likers.
    await page.mouse.wheel(0, 3000);
    await expect(text(page, '김하늘')).toBeVisible({ timeout: 1000 });
  }).toPass();
});
