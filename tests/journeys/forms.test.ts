// What is entered in a form stays until it is saved or given up, and goes out once.

import type { Page } from '@playwright/test';
import { personByKey } from '@server/seed/people';
import { Device } from '@server/tests/device';
import { button, expect, field, fill, mainTab, test } from './app';
import { answer } from './groupPages';
import { pickPictures, testPicture } from './pictures';
import { bubble, chooseOption, messageField, openChat } from './room';

const device = { remembers: { IS_SHOWED_GUIDELINE_MAP: true }, permissions: ['geolocation'] };

async function openMemo(page: Page, name: string) {
  await mainTab(page, 'Chat').click();
  await page.getByRole('tab', { name: /Chat myself/ }).click();
  await page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
}

test('a vote, a business card, a community and a photo for the map outlive a reload, and “Back” asks for them', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma', device);
  const keeps = async (openForm: () => Promise<void>, texts: Record<string, string>, begin = async () => {}) => {
    await openForm();
    await begin();
    await fill(page, texts);
    await page.reload();
    await openForm();
    for (const [name, text] of Object.entries(texts)) await expect(field(page, name)).toHaveValue(text);
  };
  const giveUp = async () => {
    await button(page, 'Back').click();
    await answer(page, 'OK');
  };

  await keeps(
    async () => {
      await openChat(page, 'Brunswick Rovers');
      await page.getByRole('tab', { name: 'Option' }).last().click();
      await page.getByRole('button', { name: /^Vote/ }).last().click();
      await button(page, 'Add').click();
    },
    { Title: 'Which colour?', 'Option 2': 'Green' },
  );
  await giveUp();
  await button(page, 'Add').click();
  await expect(field(page, 'Title')).toHaveValue('');

  await page.reload();
  await keeps(
    async () => {
      await mainTab(page, 'My Vemo').click();
      await button(page, 'Business card').click();
      await button(page, 'Create business card').click();
    },
    { 'Company name': 'Clarke Lemons' },
  );
  await giveUp();

  await page.reload();
  await keeps(
    async () => {
      await mainTab(page, 'Community').click();
      await button(page, 'New community').click();
    },
    { 'Community name': 'Night Birds' },
  );
  await giveUp();

  await page.reload();
  await keeps(
    async () => {
      await mainTab(page, 'Map feed').click();
      await page.getByRole('tab', { name: 'Feed', exact: true }).click();
      await button(page, 'New post').click();
    },
    { Description: 'A bus' },
    async () => {
      await button(page, 'Add photo').click();
      await pickPictures(page, [await testPicture('bus.jpg')], 'Post');
    },
  );
  await expect(button(page, 'Delete: bus.jpg')).toBeVisible();
});

test('an update keeps what is half-written in a post, a note, a to-do and a post for the map', async ({
  openAppAs,
  server,
}) => {
  const groupId = (name: string) =>
    server.backend.db.one<{ id: string }>('SELECT id FROM groups WHERE name = ?', name)!.id;
  const todo = { event_type: 'TASK', title: '', check_list: [] };
  const message = 'I filled two pots this morning, come by if you need some.';
  const postIn = (group_id: string, content = '') => {
    const head = { id: '', group_id, title: '', category_id: '', is_pinned: false };
    return { ...head, content_list: [{ content, images: [] }], images: [], attachment_files: [] };
  };
  const noteOf = (text: string) => ({ title: '', text, medias: [], files: [] });
  const [street, rovers] = [groupId('Wattle Street'), groupId('Brunswick Rovers')];
  const packing = server.backend.db.one<{ text: string }>(
    `SELECT content ->> 'message' text FROM messages WHERE content ->> 'title' = 'What to pack'`,
  )!;
  // As released versions have kept it.
  const drafts = {
    [`POST_${street}`]: { saved: postIn(street, message), changes: { title: 'Water' } },
    [`NOTE_${groupId('Recipes')}_`]: { saved: noteOf('Nutmeg'), changes: { title: 'Soup' } },
    [`POST_${rovers}`]: { saved: postIn(rovers), changes: { title: 'Away game' } },
    [`NOTE_${groupId('Shopping')}_`]: { saved: noteOf(''), changes: { title: 'Marmalade' } },
    PLANNER_ITEM_: { saved: todo, form: { ...todo, title: 'Bake for the fair' } },
    [`PLANNER_ITEM_${packing.text}`]: { saved: todo, form: { ...todo, title: 'Pack the awning' } },
    MAP_POST_: { content: 'A bus' },
  };
  const kept = Object.entries(drafts).map(([name, draft]) => [`DARO_DRAFT_${name}`, draft]);
  const page = await openAppAs('emma', { ...device, remembers: { ...device.remembers, ...Object.fromEntries(kept) } });

  for (const [chat, title] of [
    ['Brunswick Rovers', 'Away game'],
    // Another post was begun there, from a message.
    ['Wattle Street', ''],
  ] as const) {
    await openChat(page, chat);
    await page.getByRole('tab', { name: 'Blog' }).last().click();
    await button(page, 'Create post').click();
    await expect(field(page, 'Title')).toHaveValue(title);
    await page.reload();
  }

  await mainTab(page, 'My Vemo').click();
  await button(page, 'Planner').click();
  await button(page, 'To-do').click();
  await expect(field(page, 'Write To-do')).toHaveValue('Bake for the fair');

  await page.reload();
  await mainTab(page, 'Map feed').click();
  await page.getByRole('tab', { name: 'Feed', exact: true }).click();
  await button(page, 'New post').click();
  await expect(field(page, 'Description')).toHaveValue('A bus');

  await page.reload();
  await openChat(page, 'Wattle Street');
  await chooseOption(bubble(page, message), 'Send to noticeboard');
  await expect(field(page, 'Title')).toHaveValue('Water');

  await page.reload();
  await openChat(page, 'Saturday Market');
  await chooseOption(bubble(page, 'What to pack'), 'Add to Planner');
  await button(page, 'Add To-Do').click();
  await expect(field(page, 'Write To-do')).toHaveValue('Pack the awning');

  for (const [memo, text, title] of [
    ['Shopping', '', 'Marmalade'],
    ['Recipes', '', ''],
    ['Recipes', 'Nutmeg', 'Soup'],
  ] as const) {
    await page.reload();
    await openMemo(page, memo);
    await messageField(page).fill(text);
    await button(page, 'Write a note').click();
    await expect(field(page, 'Title')).toHaveValue(title);
  }

  // What was begun from a message without a text was kept under the empty form's name.
  const note = { group_id: groupId('Recipes'), type: 'EXTEND_MESSAGE', content: { title: 'Tickets' } };
  await (await new Device(server).signInAs('emma')).call('chat/message/send', note);
  const begun = { ...todo, name: 'Tickets', images: [], attachment_files: [] };
  const draft = { saved: begun, form: { ...begun, title: 'Buy them in May' } };
  const other = await openAppAs('emma', { remembers: { DARO_DRAFT_PLANNER_ITEM_: draft } });
  await openMemo(other, 'Recipes');
  await chooseOption(bubble(other, 'Tickets'), 'Add to Planner');
  await button(other, 'Add To-Do').click();
  await expect(field(other, 'Write To-do')).toHaveValue('Buy them in May');
});

test('a post that was being saved when the page went away isn’t overwritten by what its form says later', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  const openForm = async () => {
    await openChat(page, 'Brunswick Rovers');
    await page.getByRole('tab', { name: 'Blog' }).last().click();
    await button(page, 'Create post').click();
  };
  await openForm();
  await fill(page, { Title: 'Away game', 'Content 1': 'We leave at eight.' });
  const arrived = new Promise<void>(done => {
    void page.route('**/event/create', async route => {
      await route.fetch();
      done();
    });
  });
  await Promise.all([arrived, button(page, 'Save').click()]);
  await page.reload();
  // Before, it would let the request go out once more.
  await page.unroute('**/event/create');
  await openForm();
  await field(page, 'Title').fill('Club dinner');
  await button(page, 'Save').click();
  for (const title of ['Away game', 'Club dinner']) await expect(button(page, title)).toBeVisible();
  const written = server.backend.db.all("SELECT 1 FROM board_entries WHERE title IN ('Away game', 'Club dinner')");
  expect(written).toHaveLength(2);
});

test('a dialog keeps what is typed in it until one of its buttons is pressed', async ({ openAppAs }) => {
  const page = await openAppAs('daniel', { path: `/profile/${personByKey('ruth').id}` });
  const text = field(page, 'Write guestbook');
  await button(page, 'Sign guestbook').click();
  await expect(text).toBeVisible();
  await page.mouse.click(5, 5);
  await expect(text).toHaveCount(0);
  await button(page, 'Sign guestbook').click();
  await text.fill('Your tomatoes are the best');
  await page.mouse.click(5, 5);
  await page.keyboard.press('Escape');
  await expect(text).toHaveValue('Your tomatoes are the best');
  await answer(page, 'Cancel');
  await expect(text).toHaveCount(0);
});
