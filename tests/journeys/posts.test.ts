// A group's posts and votes, between two browsers.
import type { Locator, Page } from '@playwright/test';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { ask, Device } from '@server/tests/device';
import { button, expect, field, fill, goOffline, loseAnswers, pressUntil, test } from './app';
import { pickDay } from './pickers';
import { loseFiles, pickPictures, testPicture, testPictures } from './pictures';
import { chooseOption, messageList, openChat, rowsWith } from './room';

/**
 * Used both to find the chat on the screen and to look up the group's id in the database, so it
 * must equal the seeded name.
 */
const ROVERS = 'Brunswick Rovers';
/**
 * Pages that lie beneath another stay in the document but are inert. Leaving those out, along with
 * hidden elements, and taking the last match gives the text on the page in front. The exact match
 * applies to strings only; a regular expression decides for itself.
 */
const text = (page: Page, words: string | RegExp) =>
  page.getByText(words, { exact: true }).and(page.locator(':not([inert] *)')).filter({ visible: true }).last();
const box = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true }).last();
/**
 * Matches part of the text, so 'Welcom' still finds the comment after it has become 'Welcome!'.
 */
const comment = (page: Page, words: string) => page.getByRole('listitem').filter({ hasText: words });
const roversId = ({ backend }: RunningServer) =>
  backend.db.one<{ id: string }>('SELECT id FROM groups WHERE name = ?', ROVERS)!.id;

/**
 * The switch holds for one request. The tests use it in a fixed pattern: arm it, press, check that
 * what was typed is still there, and press again, which then succeeds.
 */
const refuseOnce = (server: RunningServer, path: string) =>
  server.backend.switches.set({ name: 'refused', value: 400, path, times: 1 });

/** For buttons that must not be pressed twice. A button ignores a press within 300 ms of the one before. */
async function pressOnce(target: Locator) {
  // 350 ms is just over the 300 ms during which a second press would be ignored. Without the wait,
  // the click could be swallowed and the test would hang on its effect.
  await target.page().waitForTimeout(350);
  await target.click();
}

/**
 * Listening starts before the press, so that even a fast response is caught. Any response ends the
 * wait, a refusal included, so callers have to check the outcome themselves.
 */
const pressFor = (page: Page, name: string, path: string) =>
  Promise.all([page.waitForResponse(`**/${path}`), pressOnce(button(page, name))]);

/** Ends when the device has acknowledged a new message in the group. */
const receiveMessage = (page: Page, server: RunningServer) =>
  Promise.all([
    page.waitForResponse(/message\/(received|seen)/),
    ask(server, 'message', { from: personByKey('kenji').id, group_id: roversId(server), text: 'Anybody there?' }),
  ]);

async function choose(page: Page, more: Locator, entry: string) {
  await pressOnce(more);
  // The search is limited to the dialog, since the page beneath may have a button with the same
  // name.
  await page.getByRole('dialog').getByRole('button', { name: entry, exact: true }).click();
}

async function openFeed(page: Page) {
  await openChat(page, ROVERS);
  await page.getByRole('tab', { name: 'Blog' }).last().click();
  // Waits for a seeded post, so that callers start with a feed that has loaded.
  await expect(button(page, 'Welcome to the Rovers')).toBeVisible();
}

async function openVotes(page: Page) {
  await openChat(page, ROVERS);
  await page.getByRole('tab', { name: 'Option' }).last().click();
  // Only the start of the name is fixed, so the entry is found whatever follows the word.
  await page.getByRole('button', { name: /^Vote/ }).last().click();
  await expect(text(page, 'Player of the month')).toBeVisible();
}

test('a post with blocks and files is written, liked, commented on, edited and pinned', async ({
  openAppAs,
  server,
}) => {
  // Reading the clipboard from the page, as the step about copying does, needs permission.
  const permissions = ['clipboard-read', 'clipboard-write'];
  const [emma, daniel] = await Promise.all([openAppAs('emma', { permissions }), openAppAs('daniel')]);
  await openFeed(emma);

  await test.step('what was typed survives “Back”, a picker, a message, a lost picture and a failed save', async () => {
    await button(emma, 'Create post').click();
    await button(emma, 'Save').click();
    await expect(text(emma, 'Post title is required')).toBeVisible();
    await fill(emma, { Title: 'Hà Nội tour', 'Content 1': 'We fly on Friday.' });
    // “Back” asks before it throws the text away; “Cancel” stays in the form.
    await pressOnce(button(emma, 'Back'));
    await button(emma, 'Cancel').click();
    const addPlane = async () => {
      await button(emma, 'Add photo').click();
      await pickPictures(emma, [await testPicture('plane.jpg')]);
    };
    await addPlane();
    // The picture is still listed in the form, but its file can't be read any more. Saving must
    // say so, and the picture has to be deleted and picked again before it can be sent.
    await loseFiles(emma);
    await pressOnce(button(emma, 'Save'));
    await expect(text(emma, /remove them and choose them again/)).toBeVisible();
    await button(emma, 'Delete: plane.jpg').click();
    await addPlane();
    await fill(emma, { 'Content 2': 'Details at https://example.org/tour' });
    // The wait for the file chooser has to stand before the click that opens it, or the event
    // could be missed.
    const [chooser] = await Promise.all([emma.waitForEvent('filechooser'), button(emma, 'Add: Attached file').click()]);
    // The file exists only in memory. Its one word is looked for later, when Daniel opens the
    // attachment.
    await chooser.setFiles({ name: 'packing list.txt', mimeType: 'text/plain', buffer: Buffer.from('Boots') });
    await expect(text(emma, '1/5')).toBeVisible();
    // The message must have reached the device before saving, or the test wouldn't show that the
    // form outlasts its arrival.
    await receiveMessage(emma, server);
    refuseOnce(server, 'event/create');
    await pressFor(emma, 'Save', 'event/create');
    await expect(field(emma, 'Content 1')).toHaveValue('We fly on Friday.');
    await pressFor(emma, 'Save', 'event/create');
    await expect(button(emma, 'Hà Nội tour')).toBeVisible();
  });

  await test.step('Daniel finds it, likes it and mentions Emma, at the second try', async () => {
    await openFeed(daniel);
    await button(daniel, 'Search posts').click();
    // Typed without accents or capitals, the words must still find 'Hà Nội tour'.
    await fill(daniel, { 'Search posts': 'ha noi' });
    await expect(text(daniel, 'Search results')).toBeVisible();
    // The results replace the feed while the person is typing, and the field must not lose the
    // focus through that.
    await expect(field(daniel, 'Search posts')).toBeFocused();
    await expect(text(daniel, 'Welcome to the Rovers')).toHaveCount(0);
    await text(daniel, 'Hà Nội tour').click();
    await expect(button(daniel, 'plane.jpg')).toBeVisible();
    // The attachment opens in a window of its own, so the popup is awaited together with the
    // click.
    const [viewer] = await Promise.all([daniel.waitForEvent('popup'), text(daniel, 'packing list.txt').click()]);
    await expect(viewer.getByText('Boots')).toBeVisible();
    await viewer.close();
    await button(daniel, 'Like 0').click();
    await expect(button(daniel, 'Like 1')).toBeVisible();

    await fill(daniel, { 'Write a comment': 'Thanks @emm' });
    await button(daniel, 'Emma Clarke').click();
    refuseOnce(server, 'event/create-comment');
    await pressFor(daniel, 'Send', 'event/create-comment');
    await expect(field(daniel, 'Write a comment')).toHaveValue('Thanks @Emma Clarke ');
    await pressFor(daniel, 'Send', 'event/create-comment');
    // The name has to be an element of its own within the comment, since the exact match would
    // fail on the whole sentence.
    await expect(comment(daniel, 'Thanks').getByText('@Emma Clarke', { exact: true })).toBeVisible();
  });

  await test.step('Emma copies what she reads', async () => {
    await button(emma, 'Hà Nội tour').click();
    await choose(emma, comment(emma, 'Thanks').getByRole('button', { name: 'Options' }), 'Copy');
    // The mention is copied as plain text, just as it was typed. Polling is needed because nothing
    // on the page tells when the clipboard has been written.
    await expect.poll(() => emma.evaluate(() => navigator.clipboard.readText())).toBe('Thanks @Emma Clarke ');
  });

  await test.step('Emma answers, and her edit of the answer survives a failure', async () => {
    await comment(emma, 'Thanks').getByRole('button', { name: 'Reply' }).click();
    await expect(text(emma, 'Replying to Daniel Okafor •')).toBeVisible();
    await fill(emma, { 'Write a comment': 'Welcom' });
    await button(emma, 'Send').click();
    await choose(emma, comment(emma, 'Welcom').getByRole('button', { name: 'Options' }), 'Edit');
    // While a comment is being edited, the field for a new one is gone. It comes back once the
    // update has succeeded.
    await expect(field(emma, 'Write a comment')).toHaveCount(0);
    await fill(emma, { Edit: 'Welcome! @dan' });
    await button(emma, 'Daniel Okafor').click();
    refuseOnce(server, 'event/update-comment');
    await pressFor(emma, 'Update', 'event/update-comment');
    await expect(field(emma, 'Edit')).toHaveValue('Welcome! @Daniel Okafor ');
    await pressFor(emma, 'Update', 'event/update-comment');
    await expect(field(emma, 'Write a comment')).toBeVisible();
    // Daniel's comment and Emma's answer make two, so answers count too.
    await expect(text(emma, 'Comments 2')).toBeVisible();
  });

  // The post's own button comes before those of its comments, hence the first. A locator is looked
  // up at each use, so this one also serves after the page has changed.
  const options = emma.locator('[aria-label="Options"]:not([inert] *)').first();
  await test.step('she edits and pins the post, which keeps its files and uploads nothing again', async () => {
    // A row is added for each upload, so an equal number before and after shows that no file was
    // sent again.
    const uploads = () => server.backend.db.all('SELECT 1 FROM files').length;
    const before = uploads();
    await choose(emma, options, 'Edit');
    await expect(field(emma, 'Content 1')).toHaveValue('We fly on Friday.');
    await fill(emma, { 'Content 1': 'We fly on Saturday.' });
    // Meanwhile she adds a line on another device.
    const emmasOther = await new Device(server).signInAs('emma');
    // The list begins with the post just written, which the new line must go to.
    const [post] = (await emmasOther.call('chat/event/list', { group_id: roversId(server) })).events;
    const more = [...post.content_list, { content: 'Bring a coat.' }];
    // The list returns some fields nested in `content`, while the update takes them at the top
    // level. The lengthened list has to come last, or the spread would put the old one back.
    await emmasOther.call('chat/event/update', { ...post, ...post.content, content_list: more });
    // Emma's form was filled before the other device added its line. Saving must change only what
    // she edited: her new sentence and the other line both have to be there afterwards.
    await pressFor(emma, 'Save', 'event/update');
    await expect(text(emma, 'Comments 2')).toBeVisible();
    await expect(text(emma, 'Bring a coat.')).toBeVisible();
    // Pinning goes through the same update call as editing, so it too could drop the texts and
    // files. They are checked once more after it.
    await Promise.all([emma.waitForResponse('**/event/update'), choose(emma, options, 'Pin to top of chat')]);
    for (const words of ['We fly on Saturday.', 'packing list.txt']) await expect(text(emma, words)).toBeVisible();
    await expect(button(emma, 'plane.jpg')).toBeVisible();
    expect(uploads()).toBe(before);
  });

  await test.step('Daniel opens it from the room’s pinned bar, and learns when it is gone', async () => {
    // Daniel still has the post open from before. Reloading takes him back to the start, so that
    // he reaches it through the room.
    await daniel.reload();
    await openChat(daniel, ROVERS);
    // The title and the first content stand one after the other, with some white space between.
    const pinned = text(daniel, /Hà Nội tour\s+We fly on Saturday/);
    await pinned.click();
    await expect(comment(daniel, 'Welcome!')).toBeVisible();
    await button(daniel, 'Back').click();
    await daniel.getByRole('tab', { name: 'Blog' }).last().click();
    await expect(button(daniel, 'Hà Nội tour')).toBeVisible();

    await choose(emma, options, 'Delete');
    await expect(text(emma, 'Delete Post')).toBeVisible();
    await pressFor(emma, 'Delete', 'event/delete');
    await expect(text(emma, 'Welcome to the Rovers')).toBeVisible();
    // Daniel does nothing here: the post has to leave his open feed by itself.
    await expect(button(daniel, 'Hà Nội tour')).toHaveCount(0);
    await daniel.getByRole('tab', { name: 'Message' }).last().click();
    await text(daniel, /posted a new update/).click();
    await expect(text(daniel, 'This post has been deleted.')).toBeVisible();
    await button(daniel, 'OK').click();
    // The message about the post outlives it. Opening it leads to the notice, and “OK” leads back
    // to the room where the message stands.
    await expect(text(daniel, /posted a new update/)).toBeVisible();
  });
});

test('a message’s photos stand in the form of the post that it becomes, and can be taken out, also later', async ({
  openAppAs,
  server,
}) => {
  const emma = await openAppAs('emma');
  await openChat(emma, 'Daniel Okafor');
  await button(emma, 'Gallery').click();
  // The forwarding below needs a message that the server has accepted, so the response is awaited,
  // from before the pictures are picked.
  const sent = emma.waitForResponse('**/message/send');
  await pickPictures(emma, await testPictures(3), 'Send');
  await sent;
  await chooseOption(messageList(emma).getByTestId('message').last(), 'Forward');
  const sheet = emma.getByRole('dialog', { name: 'Forward' });
  await sheet.getByRole('tab', { name: 'Community' }).click();
  await sheet.getByRole('checkbox', { name: 'Film Night' }).click();
  await sheet.getByRole('button', { name: 'Send as post' }).click();

  await fill(emma, { Title: 'Goals', 'Content 1': 'Three of them' });
  await button(emma, 'Delete: photo-2.jpg').click();
  await pressFor(emma, 'Save', 'event/create');
  // Reads what the server has stored, not what the form shows. The post is found by its title,
  // which therefore has to be unique.
  const pictures = () => {
    const { body } = server.backend.db.one<{ body: string }>("SELECT body FROM board_entries WHERE title = 'Goals'")!;
    return (JSON.parse(body) as { images: { origin_name: string }[] }).images.map(({ origin_name }) => origin_name);
  };
  // Taking out the second of three leaves the first and third, in their old order. No polling is
  // needed, as the response to the save has already come.
  expect(pictures()).toEqual(['photo-1.jpg', 'photo-3.jpg']);

  await button(emma, 'Goals').click();
  await choose(emma, emma.locator('[aria-label="Options"]:not([inert] *)').first(), 'Edit');
  await button(emma, 'Delete: photo-1.jpg').click();
  await pressFor(emma, 'Save', 'event/update');
  // The form for editing starts with the two stored pictures; removing one must keep the other.
  expect(pictures()).toEqual(['photo-3.jpg']);
});

test('whoever is removed from a group reads no further in its open posts', async ({ openAppAs, server }) => {
  const daniel = await openAppAs('daniel');
  await openFeed(daniel);
  const emma = await new Device(server).signInAs('emma');
  // Emma acts from another device while Daniel's feed is open, so his page has to learn of the
  // removal without any action of his.
  await emma.call('chat/member/remove', { group_id: roversId(server), members: [personByKey('daniel').id] });
  await expect(text(daniel, /You’re not in this chat/)).toBeVisible();
  await expect(button(daniel, 'Welcome to the Rovers')).toHaveCount(0);
});

test('an open blog and an open list of votes follow what others do', async ({ openAppAs, server }) => {
  // With letters a little larger than usual.
  const emma = await openAppAs('emma', { remembers: { FONT_SIZE: 3 } });
  const omar = await new Device(server).signInAs('omar');
  const group_id = roversId(server);
  // Collects the addresses of all requests from here on. It has to start before the chat is
  // opened, so that the first request for the posts is counted.
  const asked: string[] = [];
  emma.on('request', request => asked.push(request.url()));
  const timesAsked = (path: string) => asked.filter(url => url.endsWith(path)).length;
  // A blog that opens without a connection gets its posts afterwards, though none has changed since.
  await openChat(emma, ROVERS);
  const comeBack = await goOffline(emma);
  await emma.getByRole('tab', { name: 'Blog' }).last().click();
  // The button shows that loading has failed. After the connection returns it isn't pressed: the
  // posts must come without it.
  await expect(button(emma, 'Refresh')).toBeVisible();
  await comeBack();
  await expect(button(emma, 'Welcome to the Rovers')).toBeVisible();
  const { id } = await omar.call('chat/event/create', {
    group_id,
    title: 'Lineup',
    content_list: [{ content: '4-4-2' }],
  });
  await button(emma, 'Lineup').click();
  await expect(text(emma, '4-4-2')).toBeVisible();
  await omar.call('chat/event/delete', { id });
  // Emma is reading the post when it is deleted, so the page itself has to tell her and then
  // close.
  await expect(text(emma, 'This post has been deleted.')).toBeVisible();
  await button(emma, 'OK').click();
  await expect(button(emma, 'Welcome to the Rovers')).toBeVisible();
  await expect(button(emma, 'Lineup')).toHaveCount(0);
  // A creation and a deletion have happened since, and neither may cause the whole list to be
  // fetched again.
  expect(timesAsked('event/list'), 'all posts are asked for only once').toBe(1);

  await emma.getByRole('tab', { name: 'Option' }).last().click();
  await emma.getByRole('button', { name: /^Vote/ }).last().click();
  await expect(button(emma, '3 participants')).toBeVisible();
  // A zoom of 1 means that the label isn't shrunk to fit, even with the larger letters chosen
  // above.
  await expect(button(emma, 'Add').getByText('Add'), 'there is room for it').toHaveCSS('zoom', '1');
  const { events } = await omar.call('chat/poll/list', { group_id });
  const dinner = events.find(({ poll_status }: { poll_status: string }) => poll_status === 'OPEN');
  const voteFor = (option: number) => {
    // Takes the option at the same position in every poll of this vote, as one call has to answer
    // them all. Voting again replaces the earlier choice.
    const polls = dinner.polls.map(({ id: poll_id, options }: any) => ({ poll_id, option_ids: [options[option].id] }));
    return omar.call('chat/poll/vote', { event_id: dinner.id, polls });
  };
  await voteFor(0);
  // Omar had not taken part before, so his first vote changes the number of participants.
  await expect(button(emma, '3 participants')).toHaveCount(0);

  // So does a vote's own page, and keeps what is ticked. The list beneath it rests until it is back.
  const timesListed = timesAsked('poll/list');
  await button(emma, 'Participate').click();
  await box(emma, 'Pizza at the clubhouse').click();
  await voteFor(1);
  const place = emma.getByRole('group', { name: /^Where/ }).last();
  // The digit at the end is the count, which follows the name directly. Omar's move to option 1
  // raises it to 2. Emma's tick doesn't count, as she hasn't sent it.
  await expect(place).toContainText('Pizza at the clubhouse2');
  const goOnline = await goOffline(emma);
  // Omar moves back to option 0 while Emma is offline. She misses this, so the count falls to 1
  // only if the page catches up once it is online.
  await voteFor(0);
  await goOnline();
  await expect(place).toContainText('Pizza at the clubhouse1');
  await expect(box(emma, 'Pizza at the clubhouse')).toBeChecked();
  // The closing time is written straight into the database, since it is to pass while Emma has the
  // page open. Her ticks must then be locked.
  server.backend.db.update('board_entries', { close_time: Date.now() }, 'id = ?', dinner.id);
  await expect(box(emma, 'Pizza at the clubhouse')).toBeDisabled();
  // All these changes went to the page in front; the list beneath it must not have been fetched
  // for them. It catches up on “Back”, where the closed vote no longer invites anybody.
  expect(timesAsked('poll/list')).toBe(timesListed);
  await button(emma, 'Back').click();
  await expect(button(emma, 'Participate')).toHaveCount(0);
});

test('whoever begins a post offline isn’t told about categories that are there', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openFeed(page);
  // The connection is cut only after the feed has loaded and isn't restored, so the form has to
  // manage with the categories already on the device.
  await goOffline(page);
  await button(page, 'Create post').click();
  await expect(text(page, 'General')).toBeVisible();
  await fill(page, { Title: 'Lost property' });
  // Reads the alerts as they are at that moment, without waiting. Each call therefore follows a
  // check that the page has been drawn.
  const complaints = () => page.getByRole('alert').allTextContents();
  expect(await complaints()).toEqual([]);
  await button(page, 'Set category').click();
  await expect(button(page, 'Edit: Fixtures')).toBeVisible();
  expect(await complaints()).toEqual([]);
});

test('what is half written in a chat or under a post is there again until it is sent', async ({ openAppAs }) => {
  const emma = await openAppAs('emma');
  // Locators are looked up when used, so these two stay valid while the test leaves the pages and
  // returns.
  const [message, draft] = [field(emma, 'Enter message'), field(emma, 'Write a comment')];
  const openPost = async () => {
    await openFeed(emma);
    await button(emma, 'Welcome to the Rovers').click();
    await expect(draft).toBeVisible();
  };
  const backToChats = async () => {
    // Three pages have to be left, each by a button of the same name. Without the pause in
    // pressOnce, the second press would come too soon and be ignored.
    for (const _ of ['post', 'blog', 'room']) await pressOnce(button(emma, 'Back'));
  };
  await openPost();
  await draft.fill('I bring the oranges');
  await pressFor(emma, 'Send', 'event/create-comment');
  await choose(emma, comment(emma, 'I bring the oranges').getByRole('button', { name: 'Options' }), 'Edit');
  // The edit is left unsent. On the return it must be open again with the changed text, without
  // “Edit” being chosen once more.
  await field(emma, 'Edit').fill('I bring the lemons');
  await backToChats();
  await openChat(emma, ROVERS);
  await message.fill('Who drives');
  await pressOnce(button(emma, 'Back'));

  await openPost();
  await expect(field(emma, 'Edit')).toHaveValue('I bring the lemons');
  await pressFor(emma, 'Update', 'event/update-comment');
  await expect(comment(emma, 'I bring the lemons')).toBeVisible();
  // From here the new comment is the unsent one. The edit has been sent, so it must not open again
  // next time.
  await draft.fill('And a ball');
  await backToChats();
  await openPost();
  await expect(draft).toHaveValue('And a ball');
  await expect(field(emma, 'Edit')).toHaveCount(0);
  await backToChats();
  await openChat(emma, ROVERS);
  await expect(message).toHaveValue('Who drives');
  await message.press('Enter');
  await pressOnce(button(emma, 'Back'));
  await openChat(emma, ROVERS);
  // Sending must remove the stored text too, not just empty the field. Leaving the room and
  // opening it again would bring back what was still stored.
  await expect(message).toHaveValue('');
});

test('after lost responses, a post and a comment are there once, and a deleted post closes', async ({
  openAppAs,
  server,
}) => {
  const emma = await openAppAs('emma');
  await openFeed(emma);
  await button(emma, 'Create post').click();
  await fill(emma, { Title: 'Lost and found', 'Content 1': 'One blue scarf.' });
  // The server creates the post, but the app doesn't hear of it. It must neither report a loss nor
  // create a second one, which the count of rows checks below.
  await loseAnswers(emma, 'event/create');
  await button(emma, 'Save').click();
  await button(emma, 'Lost and found').click();

  await fill(emma, { 'Write a comment': 'It is mine!' });
  // The app looks for the comment, and gets no response to that either.
  for (const path of ['event/create-comment', 'event/detail']) await loseAnswers(emma, path);
  // Waits until the app's own look for the comment has failed too. Only then can it not know
  // whether the comment arrived, and must keep the text.
  const looked = emma.waitForEvent('requestfailed', request => request.url().endsWith('event/detail'));
  await Promise.all([looked, button(emma, 'Send').click()]);
  await expect(field(emma, 'Write a comment')).toHaveValue('It is mine!');
  // Lets responses through again. The second “Send” must recognize the comment that is already
  // there: the count is 1, not 2.
  await emma.unrouteAll();
  await button(emma, 'Send').click();
  await expect(text(emma, 'Comments 1')).toBeVisible();
  const posts = server.backend.db.all("SELECT 1 FROM board_entries WHERE title = 'Lost and found'");
  expect(posts).toHaveLength(1);

  // Of its deletion, the blog beneath hears before the response is lost.
  await emma.route('**/event/delete', async route => {
    await route.fetch();
    // The order matters: the server deletes the post, the news of it takes the post off the page,
    // and only then does the request fail. The failure must not hide that the deletion worked.
    await expect(emma.getByText('Comments 1')).toHaveCount(0);
    await route.abort();
  });
  await choose(emma, emma.locator('[aria-label="Options"]:not([inert] *)').first(), 'Delete');
  await pressOnce(button(emma, 'Delete'));
  await expect(text(emma, 'This post has been deleted.')).toBeVisible();
  await button(emma, 'OK').click();
  await expect(button(emma, 'Welcome to the Rovers')).toBeVisible();
});

test('the owner keeps the categories, and a swipe over their chips does not leave the feed', async ({
  openAppAs,
  server,
}) => {
  const emma = await openAppAs('emma');
  await openFeed(emma);
  await button(emma, 'Fixtures').click();
  // Choosing a category filters the feed, and the welcome post doesn't belong to this one.
  await expect(text(emma, 'Welcome to the Rovers')).toHaveCount(0);
  await button(emma, 'Add category').click();
  await fill(emma, { 'Category name': 'Photos' });
  refuseOnce(server, 'event/category/create');
  await pressFor(emma, 'OK', 'event/category/create');
  await expect(field(emma, 'Category name')).toHaveValue('Photos');
  await pressFor(emma, 'OK', 'event/category/create');
  // Being in the document is enough, as the row of chips may be too long for the new one to be in
  // view.
  await expect(button(emma, 'Photos')).toBeAttached();
  const emmasOther = await new Device(server).signInAs('emma');
  const photos = async () => {
    const { categories } = await emmasOther.call('chat/event/category/list', { group_id: roversId(server) });
    // Searches by the beginning, so that the category is still found after it has been renamed to
    // 'Photos of us'.
    return categories.find(({ title }: { title: string }) => title.startsWith('Photos'));
  };
  const giveIcon = async (icon_url: string) =>
    emmasOther.call('chat/event/category/update', { ...(await photos()), icon_url });
  await giveIcon('frame.svg');

  await button(emma, 'Create post').click();
  await fill(emma, { Title: 'Half written' });
  await emma.getByRole('button', { name: /^Board category/ }).click();
  await emma.getByRole('dialog').getByText('Fixtures').click();
  await button(emma, 'Apply').click();
  // The response matters for the order: the app must have loaded the list with the first icon
  // before another device changes it below.
  await Promise.all([emma.waitForResponse('**/category/list'), button(emma, 'Set category').click()]);
  await expect(button(emma, 'Edit: General')).toBeVisible();
  await expect(button(emma, 'Delete: General')).toHaveCount(0);
  await button(emma, 'Edit: Photos').click();
  await giveIcon('camera.svg');
  await fill(emma, { 'Edit category name': 'Photos of us' });
  await pressFor(emma, 'OK', 'event/category/update');
  // The form was opened while the icon was still the frame. Renaming must send the title without
  // putting that old icon back over the camera.
  expect(await photos()).toMatchObject({ title: 'Photos of us', icon_url: expect.stringContaining('camera') });
  // This is the category chosen for the unfinished post, and also the feed's filter. Both have to
  // let go of it: the post falls back to General and the feed shows everything.
  await button(emma, 'Delete: Fixtures').click();
  await button(emma, 'Confirm').click();
  await expect(button(emma, 'Edit: Fixtures')).toHaveCount(0);
  await button(emma, 'Back').click();
  await expect(field(emma, 'Title')).toHaveValue('Half written');
  await expect(emma.getByRole('button', { name: /^Board category/ })).toContainText('General');
  await pressOnce(button(emma, 'Back'));
  await button(emma, 'OK').click();
  // The selected category is gone, so all posts show again.
  await expect(text(emma, 'Welcome to the Rovers')).toBeVisible();
  await expect(text(emma, 'The season’s fixtures are out')).toHaveCount(0);

  // Playwright's own touchscreen only taps. A swipe has to be sent to Chromium as single touch
  // events through the DevTools protocol.
  const touch = await emma.context().newCDPSession(emma);
  const swipeOver = async (words: string) => {
    const { y, height } = (await text(emma, words).boundingBox())!;
    const at = (x: number) => [{ x, y: y + height / 2 }];
    await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(250) });
    // The finger travels from 250 to 150 in several moves, 100 to the left, at the middle height
    // of the text.
    for (const x of [230, 200, 150])
      await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(x) });
    // The end of a touch has to be sent with an empty list of points, as no finger is left on the
    // screen.
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  };
  await swipeOver('Photos of us');
  // The same swipe over a post does turn to the messages. It also proves the one before: had that
  // left the feed, this post wouldn't be found in front.
  await swipeOver('Welcome to the Rovers');
  await expect(field(emma, 'Enter message')).toBeVisible();
  await expect(text(emma, 'Photos of us')).toHaveCount(0);
});

test('holding a vote’s message opens the vote, as there is nothing else to do with it', async ({
  openAppAs,
  server,
}) => {
  const emma = await openAppAs('emma');
  const omar = await new Device(server).signInAs('omar');
  await openChat(emma, ROVERS);
  const polls = [{ title: 'Oranges or apples?', settings: {}, options: [{ text: 'Oranges' }, { text: 'Apples' }] }];
  // The closing time is far in the future, so the vote is open whenever the test runs.
  await omar.call('chat/poll/create', { group_id: roversId(server), polls, close_time: '2999-01-01T00:00:00Z' });
  // The delay keeps the mouse button down for 400 ms, which the app takes for holding and not for
  // a click. The message numbers its options, hence the '2: '.
  await rowsWith(emma, 'Oranges or apples?').getByText('2: Apples').click({ delay: 400 });
  await expect(box(emma, 'Apples')).toBeVisible();
});

test('a vote with texts and days is cast from Seoul and from Los Angeles', async ({ openAppAs, server }) => {
  const [seoul, angeles] = await Promise.all([
    openAppAs('emma', { timezoneId: 'Asia/Seoul' }),
    openAppAs('daniel', { timezoneId: 'America/Los_Angeles' }),
  ]);
  // Counts from today, so that the days lie ahead whenever the test runs. The form is month, day,
  // year with leading zeros: three days after 10 January 2028 gives 01/13/2028.
  const dayIn = (days: number) =>
    new Date(Date.now() + days * 86_400_000).toLocaleDateString('en-US', {
      year: 'numeric',
      month: '2-digit',
      day: '2-digit',
    });
  const [first, second, third] = [dayIn(3), dayIn(4), dayIn(5)];
  const chooseDay = async (page: Page, name: string, day: string) => {
    await button(page, `${name}: Select date`).click();
    // The days of the calendar are radio buttons. Picking waits for them, as the calendar may
    // still be opening.
    await expect(page.getByRole('radio').last()).toBeVisible();
    await pickDay(page, day);
    await button(page, 'Select').click();
    await expect(button(page, `${name}: ${day}`)).toBeVisible();
  };
  await openVotes(seoul);

  await test.step('what was typed survives “Back”, the calendar, a message and a failed save', async () => {
    await button(seoul, 'Add').click();
    await fill(seoul, { Title: 'Which kit?', 'Option 1': 'Green', 'Option 2': 'Stripes' });
    await pressOnce(button(seoul, 'Back'));
    await button(seoul, 'Cancel').click();
    await box(seoul, 'Anonymous vote').click();
    // Adds a second poll to the same vote. Since the helpers take the last match, the title and
    // the settings that follow go to this one, while 'Which kit?' keeps its own.
    await button(seoul, 'Add vote').click();
    await button(seoul, 'Select date').click();
    await button(seoul, 'Apply').click();
    await fill(seoul, { Title: 'Which day?' });
    await box(seoul, 'Allow others to add options').click();
    await chooseDay(seoul, 'Option 1', first);
    await chooseDay(seoul, 'Option 2', second);
    await receiveMessage(seoul, server);
    refuseOnce(server, 'poll/create');
    await pressFor(seoul, 'Save', 'poll/create');
    // Only the first poll has text fields for its options, as those of the second are dates. So
    // this is the first poll's 'Stripes', kept through the refused save.
    await expect(field(seoul, 'Option 2')).toHaveValue('Stripes');
    await pressFor(seoul, 'Save', 'poll/create');
    await expect(text(seoul, 'Which kit?')).toBeVisible();
  });

  await test.step('an edit of a vote that did not load overwrites nothing', async () => {
    refuseOnce(server, 'poll/detail');
    const card = seoul.locator('[tabindex="-1"]', { hasText: 'Which kit?' }).last();
    const options = card.getByRole('button', { name: 'Options' });
    await Promise.all([seoul.waitForResponse('**/poll/detail'), choose(seoul, options, 'Edit vote')]);
    // What was typed into an empty form would be lost once the vote is there.
    await expect(button(seoul, 'Refresh')).toBeVisible();
    await expect(field(seoul, 'Title')).toHaveCount(0);
    await pressFor(seoul, 'Refresh', 'poll/detail');
    // Both polls have a title field, and the last one is found, so the second title shows that the
    // entire vote has loaded.
    await expect(field(seoul, 'Title')).toHaveValue('Which day?');
    await fill(seoul, { 'Option 2': 'Hoops' });
    // Meanwhile Daniel adds a day to the second poll.
    const daniel = await new Device(server).signInAs('daniel');
    const [vote] = (await daniel.call('chat/poll/list', { group_id: roversId(server) })).events;
    // The second poll is the one that allows others to add options. A day is stored as midnight
    // UTC; in Seoul that is nine in the morning of the same date, so it reads 05/01/2090.
    const added = { event_id: vote.id, poll_id: vote.polls[1].id, options: [{ text: '2090-05-01T00:00:00.000Z' }] };
    await daniel.call('chat/poll/option/add', added);
    // Seoul's form doesn't know the day that Daniel has just added. Saving the changed kit must
    // leave it in place.
    await pressFor(seoul, 'Save', 'poll/update');
    await text(seoul, 'Which kit?').click();
    await expect(box(seoul, '05/01/2090')).toBeVisible();
    await box(seoul, 'Hoops').click();
    // Every poll of the vote needs a tick before it can be sent, and the second has none yet.
    await expect(button(seoul, 'Vote')).toBeDisabled();
    await box(seoul, first).click();
    await button(seoul, 'Vote').click();
    // Once cast, the vote can be sent again only after a tick has changed.
    await expect(button(seoul, 'Revote')).toBeDisabled();
  });

  await test.step('Los Angeles sees the same days, and adds one', async () => {
    await openVotes(angeles);
    await text(angeles, 'Which kit?').click();
    await button(angeles, 'Add option').click();
    await button(angeles, 'Confirm').click();
    await expect(text(angeles, 'Please complete all information or selections.')).toBeVisible();
    await chooseDay(angeles, 'Option', second);
    // The second day was chosen in Seoul. That Los Angeles is told to pick another proves that
    // both mean the same date despite their time zones.
    await pressUntil(button(angeles, 'Confirm'), text(angeles, 'Please select different items.'));
    await button(angeles, 'Cancel').click();
    await button(angeles, 'Add option').click();
    await chooseDay(angeles, 'Option', third);
    refuseOnce(server, 'poll/option/add');
    await pressFor(angeles, 'Confirm', 'poll/option/add');
    await pressFor(angeles, 'Confirm', 'poll/option/add');
    // These ticks are set but not sent. They have to last through the like and the comment of the
    // next step, until “Vote” is pressed there.
    await box(angeles, third).click();
    await box(angeles, 'Green').click();
  });

  await test.step('ticks outlast a like and a comment, which can be edited and deleted', async () => {
    await button(angeles, 'Like 0').click();
    await expect(button(angeles, 'Like 1')).toBeVisible();
    await fill(angeles, { 'Write a comment': 'Gren' });
    await button(angeles, 'Send').click();
    const options = angeles.getByRole('listitem').getByRole('button', { name: 'Options' });
    await choose(angeles, options, 'Edit');
    await fill(angeles, { Edit: 'Green, please' });
    await button(angeles, 'Update').click();
    await expect(field(angeles, 'Edit')).toHaveCount(0);
    await expect(comment(angeles, 'Green, please')).toBeVisible();
    await choose(angeles, options, 'Delete');
    await expect(text(angeles, 'Delete Comment')).toBeVisible();
    await pressFor(angeles, 'Delete', 'event/delete-comment');
    await expect(angeles.getByRole('listitem')).toHaveCount(0);
    await expect(box(angeles, third)).toBeChecked();
    await button(angeles, 'Vote').click();
    await expect(button(angeles, '2 participants')).toBeVisible();
  });

  await test.step('voters are named for the days, and not for the anonymous poll', async () => {
    // In a poll that isn't anonymous, a button leads to the people behind each option. Here there
    // must be none.
    await expect(angeles.getByRole('group', { name: 'Which kit?' }).last().getByRole('button')).toHaveCount(0);
    await button(angeles, `Participant list: ${first}`).click();
    await expect(text(angeles, 'Emma Clarke')).toBeVisible();
    await button(angeles, 'Back').click();
    await button(angeles, '2 participants').click();
    await angeles.getByRole('tab', { name: 'Participants' }).click();
    await expect(text(angeles, 'Which day?')).toBeVisible();
    // The overview names the second poll only. Neither the anonymous poll's title nor its options
    // may appear.
    await expect(text(angeles, /Which kit|Hoops/)).toHaveCount(0);
    // Seoul's page has stayed open all the while and must show the day that was added in Los
    // Angeles, and Daniel's like as well.
    await expect(box(seoul, third)).toBeVisible();
    await button(seoul, 'Like 1').click();
  });

  await test.step('a vote that is deleted elsewhere closes its page, and its card says so', async () => {
    const device = await new Device(server).signInAs('emma');
    const { events } = await device.call('chat/poll/list', { group_id: roversId(server) });
    // The newest vote is first in the list. It is deleted by the same call as a post.
    await device.call('chat/event/delete', { id: events[0].id });
    await expect(text(seoul, 'Poll has been deleted')).toBeVisible();
    await button(seoul, 'OK').click();
    await expect(text(seoul, 'Vote list')).toBeVisible();
    // Presses “Back” until the room is reached, however many pages lie between.
    await pressUntil(button(seoul, 'Back'), field(seoul, 'Enter message'));
    await expect(text(seoul, 'Poll has been deleted')).toBeVisible();

    // Daniel has looked at who takes part, on a page above it.
    await button(angeles, 'Back').click();
    await expect(text(angeles, 'Poll has been deleted')).toBeVisible();
    await button(angeles, 'OK').click();
    await expect(text(angeles, 'Vote list')).toBeVisible();
  });
});
