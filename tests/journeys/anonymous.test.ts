/*
 * Proves that another member can't find out who is behind an anonymous profile. Robin's room is
 * made over the back-end's interface, and Daniel joins it as Barn Owl; then he writes, posts,
 * votes and uploads in the app on one device while Robin's device records. Robin afterwards visits
 * the places where he left something, and three collections are searched for his real details: the
 * pages as drawn, the answers and socket messages heard, and the files stored. The recording has
 * to begin before he acts, and the search has to wait until the visits are over. A last step
 * changes his profile and looks again from an empty device.
 */
import type { Page } from '@playwright/test';
import { personByKey } from '@server/seed/people';
import { ask, Device } from '@server/tests/device';
import { button, expect, field, fill, mainTab, pressUntil, test, usedBefore } from './app';
import { showOptions, tab } from './groupPages';
import { pickPictures, testPicture } from './pictures';
import { bubble, chooseOption, openChat, rowsWith, writeAndWait } from './room';

const ROOM = 'Night Birds';
/**
 * Passes over whatever lies inside an inert part of the page, and of several visible matches takes
 * the last, so it never fails as ambiguous.
 */
const shown = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).and(page.locator(':not([inert] *)')).filter({ visible: true }).last();

/** Collects all that the back-end tells a device, over HTTP and over the socket. */
function listenIn(page: Page) {
  // Holds promises, since a body is still being read when its response is reported. The order is
  // that of arrival, and a body that can't be read any more counts as empty text.
  const told: Promise<string>[] = [];
  page.on('response', response => {
    if (response.request().method() !== 'POST') return;
    told.push(
      response.text().then(
        body => `${response.url()} ${body}`,
        () => '',
      ),
    );
  });
  page.on('websocket', socket =>
    socket.on('framereceived', ({ payload }) => told.push(Promise.resolve(String(payload)))),
  );
  return () => Promise.all(told);
}

/** The key-value stores, and the bytes of every file that the app keeps, its database among them. */
const readStorage = (page: Page) =>
  page.evaluate(async () => {
    const texts = [JSON.stringify({ ...localStorage })];
    // Walks the folders of the browser's private file system. Reading as text garbles binary
    // parts, but plain strings inside a database file stay searchable.
    async function read(folder: FileSystemDirectoryHandle) {
      for await (const entry of (folder as unknown as { values(): AsyncIterable<FileSystemHandle> }).values()) {
        if (entry instanceof FileSystemDirectoryHandle) await read(entry);
        else texts.push(await (await (entry as FileSystemFileHandle).getFile()).text());
      }
    }
    await read(await navigator.storage.getDirectory());
    return texts;
  });

test('an anonymous member stays anonymous', async ({ server, openAppAs, openDevice }) => {
  // He is in some of the demo rooms under his own name, and everybody is shown those.
  server.backend.db.run(`UPDATE groups SET status = 'DELETED' WHERE group_type = 'OPEN_CHAT'`);
  const account = personByKey('daniel');
  const daniel = await new Device(server).signInAs('daniel');
  const { password } = await ask(server, 'person', { name: 'Robin', phone: '+61491570159' });
  const robin = await new Device(server).signIn('+61491570159', password);

  const { id: group_id } = await robin.call('chat/group/create', {
    group_type: 'OPEN_CHAT',
    name: ROOM,
    info: { allow_anonymous_account: true },
  });
  // The title is repeated in the options, so that "Walk? Yes" and "Fees? Yes" can be told apart by
  // name when both polls are on the screen.
  const poll = (title: string, is_anonymous: boolean) => ({
    title,
    type: 'TEXT',
    options: [{ text: `${title} Yes` }, { text: `${title} No` }],
    settings: { is_anonymous },
  });
  const openAsRobin = () =>
    openDevice(
      { remembers: { ...usedBefore, DARO_UID: robin.uid } },
      { DARO_TOKEN: robin.token, DARO_REFRESH_TOKEN: robin.refreshToken },
    );
  const watcher = await openAsRobin();
  const told = listenIn(watcher);
  // The first load ran before anybody listened, and its socket was open already. Loading again
  // makes the app connect anew, this time with the listeners in place.
  await watcher.reload();

  const { profile_anonymous } = await daniel.call('social/profile-anonymous/create', { name: 'Barn Owl' });
  await daniel.call('chat/member/join-open-chat', { group_id, profile_id: profile_anonymous.id });
  await ask(server, 'message', { from: robin.uid, group_id, text: 'Who is awake?' });
  const close_time = new Date(Date.now() + 86_400_000).toISOString();
  await robin.call('chat/poll/create', { group_id, close_time, polls: [poll('Walk?', false), poll('Fees?', true)] });

  const owl = await openAppAs('daniel');
  await test.step('he forwards, writes, replies and reacts', async () => {
    await openChat(owl, 'Emma Clarke');
    // Written to Emma under his own name and forwarded from there: of his messages in the room,
    // this one comes from a place where he isn't anonymous.
    await writeAndWait(owl, 'Owls at the creek');
    await chooseOption(bubble(owl, 'Owls at the creek'), 'Forward');
    const sheet = owl.getByRole('dialog', { name: 'Forward' });
    await sheet.getByRole('tab', { name: 'Community' }).click();
    await sheet.getByRole('checkbox', { name: ROOM }).click();
    await sheet.getByRole('button', { name: 'Send', exact: true }).click();
    await expect(owl.getByRole('heading', { name: ROOM })).toBeVisible();

    await writeAndWait(owl, 'I am');
    await chooseOption(bubble(owl, 'I am'), 'Reply');
    await writeAndWait(owl, 'Wide awake');
    await bubble(owl, 'Who is awake?').click({ button: 'right', position: { x: 2, y: 12 } });
    // The wait begins together with the press, because an answer that came before it would be
    // missed. The count below needs the reaction saved.
    await Promise.all([
      owl.waitForResponse('**/message/react'),
      owl.getByRole('dialog').getByRole('button', { name: '👍' }).click(),
    ]);
    await bubble(owl, 'Who is awake?').getByRole('button', { name: '1 👍' }).click();
    await expect(owl.getByRole('dialog').getByText('Barn Owl (Me)')).toBeVisible();
    await button(owl, 'Close').click();
  });

  await test.step('he posts, likes and comments', async () => {
    await pressUntil(tab(owl, 'Blog'), button(owl, 'Create post'));
    await button(owl, 'Create post').click();
    await fill(owl, { Title: 'Moon walk', 'Content 1': 'Bring a torch.' });
    await expect(shown(owl, 'General')).toBeVisible();
    await button(owl, 'Save').click();
    await button(owl, 'Moon walk').click();
    await button(owl, 'Like 0').click();
    await fill(owl, { 'Write a comment': 'And boots' });
    await button(owl, 'Send').click();
    await expect(owl.getByRole('listitem').filter({ hasText: 'And boots' })).toBeVisible();
    await button(owl, 'Back').click();
  });

  await test.step('he votes, and adds to an album', async () => {
    await showOptions(owl);
    await button(owl, 'Vote').click();
    await shown(owl, 'Walk?').click();
    // One vote in the open poll, whose participants may be listed, and one in the secret poll,
    // whose voters must stay unknown even by profile.
    for (const name of ['Walk? Yes', 'Fees? No']) await owl.getByRole('checkbox', { name }).last().click();
    await button(owl, 'Vote').click();
    await expect(button(owl, 'Revote')).toBeVisible();
    await pressUntil(button(owl, 'Back'), shown(owl, 'Members'));

    await button(owl, 'Album').click();
    await button(owl, 'Add Album').click();
    await owl.getByRole('dialog').getByRole('textbox').fill('Feathers');
    await button(owl, 'OK').click();
    await owl
      .getByRole('button', { name: /Feathers$/ })
      .first()
      .click();
    await button(owl, 'Add media to this album').click();
    await pickPictures(owl, [await testPicture('feather.jpg')], 'Send to album');
  });

  const drawn: string[] = [];
  // Waits for the text first, as the page may still be loading. What is kept is the whole HTML, so
  // hidden elements and attributes such as picture names are searched too.
  async function look(at: string) {
    await expect(shown(watcher, at)).toBeVisible();
    drawn.push(await watcher.content());
  }

  async function openBlog(page: Page) {
    await mainTab(page, 'Community').click();
    await page
      .getByRole('button', { name: new RegExp(ROOM) })
      .first()
      .click();
    await pressUntil(tab(page, 'Blog'), button(page, 'Moon walk'));
  }

  await test.step('another member looks at all of it', async () => {
    await openBlog(watcher);
    await button(watcher, 'Moon walk').click();
    await look('And boots');
    await button(watcher, 'Back').click();

    await pressUntil(tab(watcher, 'Message'), field(watcher, 'Enter message'));
    await expect(rowsWith(watcher, 'Feathers')).toBeVisible();
    await look('Wide awake');
    await bubble(watcher, 'Who is awake?').getByRole('button', { name: '1 👍' }).click();
    await expect(watcher.getByRole('dialog').getByText('Barn Owl')).toBeVisible();
    await look('Barn Owl');
    await button(watcher, 'Close').click();

    await showOptions(watcher);
    await button(watcher, 'Barn Owl').click();
    await look('Owls at the creek');
    await button(watcher, 'Back').click();
    await button(watcher, 'Vote').click();
    await shown(watcher, 'Walk?').click();
    await button(watcher, 'Participant list: Walk? Yes').click();
    await look('Barn Owl');
  });

  const [heard, stored] = [await told(), await readStorage(watcher)];
  const secrets = [account.name, account.phone, `${account.key}.svg`, account.id];
  // The findings are compared softly, so a leak in one collection doesn't keep the next from being
  // searched, and each failure bears the collection's name.
  for (const [where, texts] of Object.entries({ drawn, heard, stored })) {
    // What is searched does hold what he did.
    expect(texts.join().includes('Wide awake'), where).toBe(true);
    const leaks = texts.flatMap(text =>
      secrets.flatMap(secret => {
        const at = text.indexOf(secret);
        // Shows how the text begins, for an answer its address, and up to 80 characters before the
        // secret. Found at 200, the excerpt starts at 120; found at 30, Math.max gives 0, since
        // slice would count a negative start from the end.
        return at < 0 ? [] : `${text.slice(0, 60)} … ${text.slice(Math.max(at - 80, 0), at + secret.length)}`;
      }),
    );
    expect.soft(leaks, where).toEqual([]);
  }

  const votes = heard
    .filter(text => text.includes('/poll/detail'))
    .map(text => JSON.parse(text.slice(text.indexOf('{'))));
  // An entry is the address, a space and the body, hence the cut at the first brace. The last one
  // is taken because the page was opened after his vote.
  const secretPoll = votes.at(-1).data.event.polls.find(({ title }: { title: string }) => title === 'Fees?');
  // The search above covers his real details alone. In the secret poll even Barn Owl or that
  // profile's id would say too much.
  expect(JSON.stringify(secretPoll)).not.toMatch(new RegExp(`Barn Owl|${profile_anonymous.id}`));

  await test.step('he takes another profile, and what he wrote keeps its name, also on a new device', async () => {
    const { profile_anonymous: wren } = await daniel.call('social/profile-anonymous/create', { name: 'Wren' });
    await daniel.call('chat/member/update-profile', { group_id, profile_id: wren.id });
    // This device starts with nothing stored, so the old name has to come from the server and not
    // from what Robin's first device remembered.
    const tablet = await openAsRobin();
    await openBlog(tablet);
    await expect(tablet.getByText(/^Barn Owl • /)).toBeVisible();
    await tab(tablet, 'Message').click();
    await expect(rowsWith(tablet, 'Owls at the creek')).toContainText('Barn Owl');
    await bubble(tablet, 'Who is awake?').getByRole('button', { name: '1 👍' }).click();
    await expect(tablet.getByRole('dialog').getByText('Barn Owl')).toBeVisible();
    await button(tablet, 'Close').click();
    await rowsWith(tablet, 'Owls at the creek').getByRole('button', { name: 'Profile of Barn Owl' }).click();
    await expect(tablet.getByRole('heading', { name: 'Barn Owl' })).toBeVisible();
    await button(tablet, 'View Profile').click();
    await expect(shown(tablet, 'Report')).toBeVisible();
  });
});
