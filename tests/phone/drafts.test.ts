import { expect, test } from 'vitest';
import { personalGroupId } from '@server/features/people';
import { personByKey } from '@server/seed/people';
import { isField, matches, nameOf, visibleViews } from './screen';
import { openAppAs, openChat, openTab, signIn } from './steps';

test('what is being written stays beneath a chat that a notification opens, and outlasts the end of the app', async () => {
  const { server, phone } = await openAppAs('emma', { hasServices: true });
  const findText = (name: string) =>
    visibleViews(phone.tree.top).findLast(view => isField(view) && matches(nameOf(view), name))?.props.text;
  const holds = (name: string, text: string) =>
    phone.until(`for ${name} to hold "${text}"`, () => findText(name) === text);

  async function openPostForm() {
    await openChat(phone, 'Brunswick Rovers');
    await phone.press('Blog');
    await phone.press('Create post');
  }
  await openPostForm();
  await phone.type('Title', 'Our tour');
  const rovers = server.backend.db.one<{ id: string }>(`SELECT id FROM groups WHERE name = 'Brunswick Rovers'`)!.id;
  async function tapMessageIn(id: string) {
    phone.push({ title: id, body: 'When?', data: { type: 'NEW_MESSAGE', group: JSON.stringify({ id }) } });
    await phone.tapNotification(id);
  }
  const daniels = personalGroupId(personByKey('emma').id, personByKey('daniel').id);
  for (const id of [rovers, daniels]) {
    await tapMessageIn(id);
    await phone.see('Enter message');
    // By then the room has removed what it was opened from.
    await phone.waitAMoment();
    await phone.settle();
    await phone.press('Blog');
    await phone.press('Create post');
    if (id === daniels) {
      await phone.until('for a new form', () => findText('Title') === '');
      await phone.back();
      await phone.back();
      await phone.back();
    }
    await holds('Title', 'Our tour');
  }

  const { id } = personByKey('daniel');
  const knock = { type: 'FRIEND_KNOCK', from_user: JSON.stringify({ id }) };
  const shareWith = [
    async () => {
      await phone.press(/^Daniel Okafor/);
      await phone.press('Send');
    },
    async () => {
      await phone.press('Search');
      await phone.press(/^Daniel Okafor/);
      await phone.press('Send');
    },
    async () => {
      await phone.press('Chat myself');
      await phone.press(/^Shopping/);
      await phone.press('Send');
      await phone.see('New note');
      await phone.press('Save');
    },
  ];
  for (const send of shareWith) {
    phone.share({ text: 'Bring a knife' });
    await send();
    await phone.see('Enter message');
    await phone.waitAMoment();
    await phone.settle();
    await phone.back();
    await holds('Title', 'Our tour');
  }

  const begin = async (tab: string, target: RegExp, button: string, title = '') => {
    phone.share({ text: 'Bring a knife' });
    await phone.press(tab);
    await phone.press(target);
    await phone.press(button);
    await holds('Title', title);
  };
  await begin('Chat', /^Brunswick Rovers/, 'Send as post');
  await phone.type('Title', 'Cutlery');
  await phone.press('Save');
  await phone.see('Search posts');
  await phone.back();
  await holds('Title', 'Our tour');
  await begin('Chat myself', /^Shopping/, 'Send');
  await phone.type('Title', 'Cutlery');
  await begin('Chat myself', /^Shopping/, 'Send', 'Cutlery');
  await phone.waitAMoment();
  await phone.back();
  await phone.press('OK');
  await holds('Title', 'Our tour');

  const openProfile = [
    () => {
      phone.push({ title: 'Daniel', body: 'Knock, knock!', data: knock });
      return phone.tapNotification('Daniel');
    },
    () => phone.openLink(`${server.url}/profile/${id}`),
  ];
  for (const open of openProfile) {
    await open();
    await phone.press('Message');
    await phone.see('Enter message');
    await phone.waitAMoment();
    await phone.settle();
    await phone.back();
    await phone.back();
    await holds('Title', 'Our tour');
  }

  const street = server.backend.db.one<{ id: string }>(`SELECT id FROM groups WHERE name = 'Wattle Street'`)!.id;
  await tapMessageIn(street);
  await phone.press('Option');
  await phone.press('Leave');
  await phone.see('Are you sure you want to leave Wattle Street?');
  await phone.press('Confirm');
  await holds('Title', 'Our tour');

  await tapMessageIn(daniels);
  await phone.press('Option');
  await phone.press(/^Album/);
  await phone.press('Go to Home');
  await phone.see(/^All entered information will be lost/);
  await phone.press('Cancel');
  await phone.back();
  await phone.back();
  await phone.back();
  await holds('Title', 'Our tour');

  phone.restart();
  await openPostForm();
  await holds('Title', 'Our tour');
  server.backend.switches.set({ name: 'slow_answer', value: 2000, path: 'event/create', times: 1 });
  await phone.type('Content 1', 'Twelve of us went.');
  await phone.press('Save');
  await tapMessageIn(daniels);
  await phone.see('Enter message');
  await phone.back();
  await phone.see('Create post');
  expect(findText('Title'), 'it is saved and closed').toBe(undefined);

  phone.restart();
  await openChat(phone, 'Daniel Okafor');
  await phone.hold(/Do captains bring the oranges/);
  await phone.press('Reply');
  await phone.type('Enter message', 'Ten oranges and');
  await tapMessageIn(rovers);
  await phone.until('for the other chat to open', () => !findText('Enter message'));
  // One room turns into the next, and what is written stays with its chat.
  await phone.back();
  await openChat(phone, 'Daniel Okafor');
  await holds('Enter message', 'Ten oranges and');
  phone.restart();
  await openChat(phone, 'Daniel Okafor');
  await holds('Enter message', 'Ten oranges and');
  await phone.hold(/Captains bring the oranges/);
  await phone.press('Edit');
  await phone.type('Enter message', 'Captains bring example.org');
  await phone.press('Save');
  await holds('Enter message', 'Ten oranges and');
  await phone.hold(/Captains bring example.org/);
  await phone.press('Edit');
  await holds('Enter message', 'Captains bring example.org');
  phone.restart();
  await openChat(phone, 'Daniel Okafor');
  await holds('Enter message', 'Ten oranges and');
  await phone.press('Send');
  await phone.settle();
  const sent = server.backend.db.all(
    `SELECT json_extract(content, '$.message') text, json_extract(content, '$.quoteId') answers
     FROM messages WHERE group_id = ? AND text IN ('Ten oranges and', 'Captains bring example.org')`,
    daniels,
  );
  expect(sent).toEqual([
    { text: 'Captains bring example.org', answers: null },
    { text: 'Ten oranges and', answers: expect.any(Number) },
  ]);
  phone.restart();
  await openChat(phone, 'Daniel Okafor');
  await phone.see('Enter message');
  expect(findText('Enter message') ?? '', 'it was sent').toBe('');
  await phone.type('Enter message', 'Not for you');

  const openPlannerForm = async () => {
    await openTab(phone, 'My Vemo');
    await phone.press('Planner');
    await phone.press('To-do');
  };
  phone.restart();
  await openPlannerForm();
  await phone.type('Write To-do', 'Buy oranges');
  phone.share({ text: 'Bring a knife' });
  await phone.press('Planner');
  await phone.press('Add To-Do');
  await phone.until('for a new form', () => findText('Write To-do') !== 'Buy oranges');
  await phone.press('Save');
  await phone.until('for the day to open', () => !findText('Write To-do'));
  await phone.waitAMoment();
  await phone.settle();
  await phone.back();
  await phone.back();
  await holds('Write To-do', 'Buy oranges');
  phone.restart();
  await openPlannerForm();
  await holds('Write To-do', 'Buy oranges');

  phone.restart();
  await openTab(phone, 'My Vemo');
  await phone.press('Settings');
  await phone.press('Sign Out');
  await phone.press('OK');
  await signIn(phone, 'daniel');
  await openChat(phone, 'Emma Clarke');
  await phone.see('Enter message');
  expect(findText('Enter message') ?? '', 'it was Emma who wrote').toBe('');
});

test('a post made of a forwarded message stays when another app shares, and what that shares reaches only its own chat', async () => {
  const { server, phone } = await openAppAs('emma');
  await openChat(phone, 'Daniel Okafor');
  await phone.hold(/Do captains bring the oranges/);
  await phone.press('Forward');
  await phone.press('Search');
  await phone.press('Chat');
  await phone.press(/^Brunswick Rovers/);
  await phone.press('Send as post');
  await phone.type('Title', 'Oranges');

  phone.share({ text: 'Bring a knife' });
  await phone.press('Search');
  await phone.press(/^Daniel Okafor/);
  await phone.press('Send');
  await phone.see('Enter message');
  await phone.waitAMoment();
  await phone.settle();
  const sent = `SELECT group_id FROM messages WHERE json_extract(content, '$.message') = 'Bring a knife'`;
  const daniels = personalGroupId(personByKey('emma').id, personByKey('daniel').id);
  expect(server.backend.db.all(sent)).toEqual([{ group_id: daniels }]);
  await phone.back();
  await phone.see('7/100');
});
