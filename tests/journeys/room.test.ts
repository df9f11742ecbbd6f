/*
 * Runs the chat room in real browser pages against a running server, mostly as Emma and Daniel. A
 * person acts either through a page from openAppAs or through a Device, which calls the server
 * without a page and so makes messages, bookmarks and pins that the page has to learn about.
 * States that are slow or hard to reach, such as old messages or an expired folder, are written
 * straight into server.backend.db, often before the page opens. What a page did is checked on the
 * other person's page, in the database or by a Device call. Lost, late and changed answers are
 * made by intercepting the page's requests.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page, Route } from '@playwright/test';
import sharp from 'sharp';
import type { MessageRow } from '@server/features/messageRecords';
import { removePerson } from '@server/features/removedPeople';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { button, expect, field, goOffline, mainTab, pressUntil, test, today } from './app';
import { pickDay, pickTime } from './pickers';
import { chooseFiles, testPictures } from './pictures';
import {
  bubble,
  chooseOption,
  holdBack,
  messageField,
  messageList,
  openChat,
  rowsWith,
  write,
  writeAndWait,
} from './room';

const [emmaId, danielId] = [personByKey('emma').id, personByKey('daniel').id];
/**
 * The id of the chat between the two is made of both person ids, sorted and joined: ids b and a
 * give a&b, whoever comes first. Without the sort, the result would depend on the order in the
 * line above.
 */
const group_id = [emmaId, danielId].sort().join('&');
/**
 * A narrow window but no touch, so that the mouse and keyboard ways are tested at the width of a
 * phone.
 */
const atDesk = { hasTouch: false, viewport: { width: 390, height: 700 } };

/**
 * Finds a message by its whole text, not by a part of it. After an edit, the old text finds
 * nothing, and a text should be used only once in a test.
 */
const stored = (server: RunningServer, text: string) =>
  server.backend.db.one<MessageRow>(`SELECT * FROM messages WHERE json_extract(content, '$.message') = ?`, text);

/**
 * Writes into the chat of Emma and Daniel, whatever room a page shows. The fields of more land
 * inside content beside the text, which is how a quoteId makes the message a reply.
 */
async function say(device: Device, message: string, more: object = {}): Promise<{ message_id: number }> {
  return device.call('chat/message/send', { group_id, type: 'TEXT', content: { message, ...more } });
}

test('reply, mention and edit, by touch on one side and with mouse and keyboard on the other', async ({
  server,
  openAppAs,
}) => {
  const [emma, daniel] = await Promise.all([openAppAs('emma'), openAppAs('daniel', atDesk)]);
  await Promise.all([openChat(emma, 'Wattle Street'), openChat(daniel, 'Wattle Street')]);

  // Without exact, the name Me would also match any longer name that contains these letters, in
  // either case.
  const suggestion = (name: string) => emma.getByTestId('mentions').getByRole('button', { name, exact: true });
  // Emma sees herself as "Me", and the others must read her name.
  await messageField(emma).fill('Ladder for @me');
  await suggestion('Me').tap();
  // Typed key by key behind what is there, since fill would replace the mention that was just
  // chosen.
  await messageField(emma).pressSequentially('or @Sofí');
  // A tap that comes soon after one at the same place is ignored.
  await expect(async () => {
    // Once a tap has worked, the suggestion is gone, so a further round skips the tap and only
    // checks the text. The short timeouts leave room for several rounds.
    if (await suggestion('Sofía Herrera').isVisible()) await suggestion('Sofía Herrera').tap({ timeout: 1000 });
    await expect(messageField(emma)).toHaveValue('Ladder for @Me or @Sofía Herrera ', { timeout: 500 });
  }).toPass();
  await messageField(emma).press('Backspace');
  // One Backspace takes away the whole mention with the space behind it, not a single character.
  await expect(messageField(emma)).toHaveValue('Ladder for @Me or ');
  await messageField(emma).pressSequentially('nobody');
  await button(emma, 'Send').tap();
  const asked = 'Ladder for @Emma Clarke or nobody';
  await expect.poll(() => stored(server, asked)?.mentions).toBe(JSON.stringify([emmaId]));

  await chooseOption(bubble(daniel, 'Ladder for'), 'Reply');
  await expect(daniel.getByText('Reply Emma Clarke')).toBeVisible();
  // The keyboard calls below name no field and type into whatever has the focus, so the reply must
  // have put it here.
  await expect(messageField(daniel)).toBeFocused();
  await daniel.keyboard.type('In the shed');
  // Shift+Enter breaks the line and Enter alone sends. The edit further down finds both lines in
  // one message.
  await daniel.keyboard.press('Shift+Enter');
  await daniel.keyboard.type('on the lefft');
  await daniel.keyboard.press('Enter');
  await expect(daniel.getByText('Reply Emma Clarke')).toHaveCount(0);
  await expect(bubble(emma, 'lefft').getByRole('button', { name: /^Reply to Me/ })).toContainText('Ladder for');

  // An edit that doesn't get through says so and can be saved again. Then what was being written is there again.
  await messageField(daniel).fill('Mind the');
  // The route ends after one request, so the Save below gets through without an unroute.
  await daniel.route('**/message/update', route => route.abort(), { times: 1 });
  await chooseOption(bubble(daniel, 'lefft'), 'Edit');
  // The text of the message takes the place of the draft "Mind the", which has to be back after
  // the edit is saved.
  await expect(messageField(daniel)).toHaveValue('In the shed\non the lefft');
  await messageField(daniel).fill('On the left');
  await messageField(daniel).press('Enter');
  await expect(daniel.getByText('Your edit was not saved: On the left')).toBeVisible();
  await expect(messageField(daniel)).toHaveValue('On the left');
  await button(daniel, 'Save').click();
  await expect(bubble(emma, 'On the left')).toContainText('Ladder for');
  await expect(messageField(daniel)).toHaveValue('Mind the');
  await expect(rowsWith(emma, 'lefft')).toHaveCount(0);
});

test("what was typed for a group doesn't come along into the chat with one of its members", async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Wattle Street');
  await messageField(page).fill('Only for the neighbours');
  // Starts watching before the click, because the wrong name might show only for a moment. If it
  // never shows, the wait fails in the end, and that failure is turned into false.
  const isUnnamed = page
    .waitForFunction(() => document.body.innerText.includes('Unknown name'))
    .then(Boolean, () => false);
  await button(page, 'Profile of Daniel Okafor').click();
  await expect(page.getByRole('heading', { name: 'Daniel Okafor' })).toBeVisible();
  // Asks whether the name has been seen so far, without waiting. A watch that has already come
  // true stands first and wins the race; one that is still running loses to the plain false.
  expect(await Promise.race([isUnnamed, false]), 'for a moment, the page doesn’t know whose it is').toBe(false);
  await button(page, 'Message').click();
  // An empty field proves something only once the messages of the other chat are on the page.
  await expect(bubble(page, 'Captains bring the oranges.').last()).toBeVisible();
  await expect(messageField(page)).toHaveValue('');
});

test('a chat that is first opened without a connection says so, and fills in by itself', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await mainTab(page, 'Chat').click();
  // The list has to be loaded while there is still a connection, or there would be no row to open
  // afterwards.
  await expect(page.getByRole('button', { name: /^The Clarkes/ })).toBeVisible();
  const goOnline = await goOffline(page);
  await openChat(page, 'The Clarkes');
  await expect(page.getByText("The messages can't be loaded right now.")).toBeVisible();
  await goOnline();
  // Between the return of the connection and this check, nothing is pressed or reloaded.
  await expect(bubble(page, 'Ladder returned')).toBeVisible();
});

test('the chat of a plan says why it doesn’t open, and begins anew once it was deleted', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  const open = () => button(page, 'Enter Chat Room').click();
  const isEmpty = page.getByText('No messages yet. Write the first one.');
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Planner').click();
  await page.getByRole('button', { name: new RegExp(`^${today()}`) }).click();
  await button(page, 'Paint the clubrooms').click();
  const goOnline = await goOffline(page);
  await open();
  await expect(page.getByText('Cannot connect to the server. Please try again later.')).toBeVisible();
  await goOnline();
  await button(page, 'Back').click();
  // If the planner's request is lost, the room asks by itself.
  await page.route('**/group/detail-calendar', route => route.abort(), { times: 1 });
  await open();
  await expect(isEmpty).toBeVisible();
  await writeAndWait(page, 'Who brings the ladder?');

  const { id } = server.backend.db.one<{ id: string }>(`SELECT id FROM groups WHERE id LIKE 'planner_%'`)!;
  // The room is deleted from another device of Emma's, so the open page learns of it only from the
  // server.
  await (await new Device(server).signInAs('emma')).call('chat/group/delete', { group_id: id });
  // The field goes away when the deletion has reached the page. Going back before that could open
  // the old room again.
  await expect(messageField(page)).toHaveCount(0);
  await button(page, 'Back').click();
  await open();
  await expect(isEmpty).toBeVisible();
  await writeAndWait(page, 'And the paint?');
});

test('a scheduled message waits, gets another time, and is sent on request', async ({ server, openAppAs }) => {
  const [emma, daniel] = await Promise.all([openAppAs('emma'), openAppAs('daniel')]);
  await Promise.all([openChat(emma, 'Daniel Okafor'), openChat(daniel, 'Emma Clarke')]);
  // Formats in one fixed time zone, whatever zone the machine runs in. With h23, midnight is
  // written 00 and not 24.
  const inSeoul = (date: Date | number, options: Intl.DateTimeFormatOptions) =>
    new Date(date).toLocaleString('en-US', { timeZone: 'Asia/Seoul', hourCycle: 'h23', ...options });
  // Three days ahead, given as month, day and year, such as 05/02/2030. That keeps the times
  // picked below in the future at any hour the test runs.
  const day = inSeoul(Date.now() + 3 * 86_400_000, { year: 'numeric', month: '2-digit', day: '2-digit' });
  const timeOf = (text: string) =>
    inSeoul(stored(server, text)?.schedule_at ?? 0, { hour: '2-digit', minute: '2-digit' });
  async function pick(time: string) {
    await pickDay(emma, day);
    await pickTime(emma, time);
    await button(emma, 'Select').click();
    // The dialog must be gone before the caller goes on to what lies behind it.
    await expect(emma.getByRole('dialog')).toHaveCount(0);
  }

  await button(emma, 'Schedule message').click();
  await pick('09:00');
  await writeAndWait(emma, 'Happy birthday');
  await expect(bubble(emma, 'Happy birthday')).toContainText('Pending Delivery');
  // The chosen time still stands after the message was sent, and it would hold for the next one
  // too. That is why it is cancelled below before a message that should go out at once.
  await expect(emma.getByRole('button', { name: new RegExp(`^${day}, 09:00`) })).toBeVisible();

  // A time edit that was given up must not take the time that is picked for the next message.
  await chooseOption(bubble(emma, 'Happy birthday'), 'Change Time');
  await button(emma, 'Cancel').click();
  await messageField(emma).fill('And many more');
  await button(emma, 'Schedule message').click();
  await pick('11:00');
  await messageField(emma).press('Enter');
  await expect.poll(() => [timeOf('Happy birthday'), timeOf('And many more')]).toEqual(['09:00', '11:00']);

  // A half-written message must survive the change of another message's time, as it is still
  // expected in the field afterwards.
  await messageField(emma).fill('See you th');
  await chooseOption(bubble(emma, 'Happy birthday'), 'Change Time');
  await pick('10:05');
  await expect(bubble(emma, 'Happy birthday')).toContainText(`${day} 10:05`);
  await expect(messageField(emma)).toHaveValue('See you th');

  await button(emma, 'Cancel schedule').click();
  await write(emma, 'Nothing planned');
  // This message comes through, so the missing birthday message on the next line is really held
  // back and not just slow.
  await expect(bubble(daniel, 'Nothing planned')).toBeVisible();
  await expect(rowsWith(daniel, 'Happy birthday')).toHaveCount(0);
  await chooseOption(bubble(emma, 'Happy birthday'), 'Send Now');
  await expect(bubble(daniel, 'Happy birthday')).toBeInViewport();
  await expect(bubble(emma, 'Happy birthday')).not.toContainText('Pending Delivery');

  // What is recalled while it waits goes back to where it was written.
  await chooseOption(bubble(emma, 'And many more'), 'Recall');
  await button(emma, 'Confirm').click();
  await expect(rowsWith(emma, 'Message has been recalled.')).not.toContainText('Pending Delivery');
  // The birthday message went out on request after everything else, so it stays last. The recalled
  // one must not move below it.
  await expect(messageList(emma).getByTestId('message').last()).toContainText('Happy birthday');
});

/**
 * Opens the search and types the term. No Enter is pressed, so the results have to come from
 * typing alone.
 */
async function search(page: Page, text: string) {
  await pressUntil(button(page, 'Search messages'), field(page, 'Enter search term'));
  await field(page, 'Enter search term').click();
  await field(page, 'Enter search term').fill(text);
}

test('search and bookmarks lead to messages far above the loaded ones', async ({ server, openAppAs }) => {
  // The results keep the order of the names, so daniel comes first.
  const [daniel, emmasTablet] = await Promise.all(['daniel', 'emma'].map(key => new Device(server).signInAs(key)));
  const first = await say(daniel!, 'The Gate code is 4711');
  // Makes 151 messages with two hits: "Gate" at the very top and "gate" as number 75 of the 150
  // after it. The different capitals also show that the search ignores case.
  for (let i = 1; i <= 150; i++) await say(daniel!, i === 75 ? 'Shut the gate behind you' : `Filler ${i}.`);
  await emmasTablet!.call('chat/bookmark/create', { group_id, message_id: first.message_id });
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');

  await messageField(page).fill('Half a thought');
  await search(page, 'gate');
  // The field with the draft is gone during the search. The draft itself must be kept, as it is
  // expected again once the reply is opened.
  await expect(messageField(page)).toHaveCount(0);
  await expect(page.getByText('1/2', { exact: true })).toBeVisible();
  // The first of the two results is the older one, so the next result lies further down.
  await expect(bubble(page, '4711')).toBeInViewport();
  await button(page, 'Next result').click();
  await expect(bubble(page, 'behind you')).toBeInViewport();
  // The input is gone while searching, so a reply has to bring it back.
  await chooseOption(bubble(page, 'behind you'), 'Reply');
  await expect(page.getByText('Reply Daniel Okafor')).toBeVisible();
  await expect(messageField(page)).toHaveValue('Half a thought');
  await button(page, 'Cancel reply').click();
  await chooseOption(bubble(page, 'behind you'), 'Bookmark');

  // Two bookmarks: the one from the tablet and the one just made here.
  await button(page, 'My Bookmarks 2').click();
  await button(page, 'Edit').click();
  await page.getByRole('button', { name: 'Rename' }).first().click();
  // The limit is 60, so 61 characters is the shortest name that must be refused.
  await field(page, 'Rename').fill('x'.repeat(61));
  await button(page, 'Confirm').click();
  await expect(page.getByText('Bookmark names must be within 60 characters.')).toBeVisible();
  await field(page, 'Rename').fill('Code');
  await pressUntil(button(page, 'Confirm'), page.getByRole('button', { name: /^Code/ }));
  // Of the two bookmarks, the renamed one has to remain, as it is used next to get back to its
  // message.
  await button(page, 'Delete').click();
  await expect(page.getByRole('button', { name: /^Shut the gate/ })).toHaveCount(0);
  await page.getByRole('button', { name: /^Code/ }).click();
  await expect(bubble(page, '4711')).toBeInViewport();

  // This bookmark was made on another device.
  await chooseOption(bubble(page, '4711'), 'Remove Bookmark');
  await expect(page.getByRole('button', { name: /^My Bookmarks/ })).toHaveCount(0);
  // Asked from the other device, so the bookmark is gone on the server and not only from this
  // page.
  expect(await emmasTablet!.call('chat/bookmark/list', { group_id })).toEqual({ bookmarks: [] });
  await button(page, 'Go to the newest message').click();
  await expect(bubble(page, 'Filler 150.')).toBeInViewport();
});

test('from the day in view, the search leads to the day before and the day after', async ({ server, openAppAs }) => {
  const daniel = await new Device(server).signInAs('daniel');
  const { id } = await daniel.call('chat/group/create', { group_type: 'NORMAL', name: 'Picnic', members: [emmaId] });
  // Goes from the oldest day to today, so that the order of sending agrees with the dates that are
  // set below. Twelve messages on each of six days make 72.
  for (let day = 5; day >= 0; day--) {
    for (let i = 1; i <= 12; i++) {
      // The dot after the number keeps a look for "1." from also finding 10, 11 or 12.
      const content = { message: `${day} days ago, ${i}.` };
      const sent = await daniel.call('chat/message/send', { group_id: id, type: 'TEXT', content });
      // The server takes the message as sent now, and then its time is moved back by whole days.
      // For day 0 it stays today.
      const delivered_at = Date.now() - day * 24 * 60 * 60_000;
      server.backend.db.update('messages', { delivered_at }, 'id = ?', sent.id);
    }
  }
  // It tells that the group was made today.
  server.backend.db.run(`DELETE FROM messages WHERE group_id = ? AND type = 'HISTORY'`, id);
  const page = await openAppAs('emma', atDesk);
  await openChat(page, 'Picnic');
  await button(page, 'Search messages').click();
  // Starts at today, so the presses lead to days 1, 2, 1, 2 and 3. Turning round in between shows
  // that each press counts from the day that was reached.
  for (const [press, day] of [
    ['Previous day', 1],
    ['Previous day', 2],
    ['Next day', 1],
    ['Previous day', 2],
    ['Previous day', 3],
  ] as const) {
    await button(page, press).click();
    await expect(bubble(page, `${day} days ago, 1.`)).toBeInViewport();
  }
  // The wheel acts on what is under the pointer, so the pointer has to be over the list first.
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, -10_000);
  await expect(bubble(page, '5 days ago, 1.')).toBeInViewport();
  // The presses ended at day 3, from where the next day would be 2. After scrolling to day 5 by
  // hand, the next day has to be 4: what counts is the day in view.
  await button(page, 'Next day').click();
  await expect(bubble(page, '4 days ago, 1.')).toBeInViewport();
});

test('buttons that float over the list cover no last message, and a recalled one loses its bookmark', async ({
  server,
  openAppAs,
}) => {
  const [daniel, tablet] = await Promise.all(['daniel', 'emma'].map(key => new Device(server).signInAs(key)));
  const { message_id } = await say(daniel!, 'The idea');
  for (let i = 1; i <= 20; i++) await say(daniel!, `Filler ${i}.`);
  // Quotes the first message across 20 others, so a click on the quote has to lead far up.
  await say(daniel!, 'As I said', { quoteId: message_id });
  await tablet!.call('chat/bookmark/create', { group_id, message_id });
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  await bubble(page, 'As I said')
    .getByRole('button', { name: /^Reply to/ })
    .click();
  await expect(bubble(page, 'The idea')).toBeInViewport();
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 10_000);
  // This button is gone only when the list stands at its end, which the measuring below relies on.
  await expect(button(page, 'Go to the newest message')).toHaveCount(0);
  const bookmarks = button(page, 'My Bookmarks 1');
  // The lower edge of the last message, measured anew on each call because the layout may still be
  // moving.
  const bottom = async () => {
    const { y, height } = (await bubble(page, 'As I said').boundingBox())!;
    return y + height;
  };
  for (const floating of [bookmarks, button(page, 'Return to Read Message')]) {
    // The top of the button minus the bottom of the message: 512 against 500 gives 12 and passes,
    // while a negative number would mean that the button covers the message.
    await expect.poll(async () => (await floating.boundingBox())!.y - (await bottom())).toBeGreaterThanOrEqual(0);
  }

  await daniel!.call('chat/message/recall', { group_id, message_id });
  // The quote changes as well, which shows that the recall has reached the page before the
  // bookmarks are opened.
  await expect(bubble(page, 'As I said')).toContainText('recalled');
  await bookmarks.click();
  await button(page, 'Edit').click();
  // The bookmark is still listed after the recall and is removed by hand here. It must be possible
  // to delete it even though its message can't be read any more.
  await button(page, 'Delete').click();
  await expect(page.getByRole('button', { name: /recalled/ })).toHaveCount(0);
  expect(await tablet!.call('chat/bookmark/list', { group_id })).toEqual({ bookmarks: [] });
});

for (const [change, label] of [
  [{ is_recalled: true }, 'Message has been recalled.'],
  [{ is_hide: true }, 'Message Hidden'],
] as const) {
  test(`"${label}" replaces a text in quotes, the pinned bar and the search, though the server sends it`, async ({
    server,
    openAppAs,
  }) => {
    const daniel = await new Device(server).signInAs('daniel');
    const street = server.backend.db.one<{ id: string }>(`SELECT id FROM groups WHERE name = 'Wattle Street'`)!.id;
    const send = (content: object) => daniel.call('chat/message/send', { group_id: street, type: 'TEXT', content });
    // The whole record that the server returns is kept, because the changed message below is built
    // from it.
    const secret = await send({ message: 'The key is under the gnome' });
    await send({ message: 'Mind the key ring', quoteId: secret.message_id });
    await daniel.call('chat/message/pin', { group_id: street, message_id: secret.message_id });
    const page = await openAppAs('emma');
    await openChat(page, 'Wattle Street');
    await expect(page.getByRole('button', { name: 'Daniel Okafor: The key is under the gnome' })).toBeVisible();
    await expect(bubble(page, 'key ring')).toContainText('gnome');
    // The open reply is a further place that shows the text, so the count of zero below covers it
    // too.
    await chooseOption(bubble(page, 'under the gnome'), 'Reply');
    await expect(page.getByText('Reply Daniel Okafor')).toBeVisible();

    // The text stays in the record and only the flag is new. The time is moved on by a minute, so
    // that the record is newer than the one the page has.
    const changed = { ...secret, ...change, updated_at: secret.updated_at + 60_000 };
    // Only Emma's live connection is told, and no row in the messages table is changed here. The
    // page has to hide the text on the strength of the flag alone.
    server.backend.write(() => server.backend.live.tell(emmaId, 'UpdatedMessage', changed));
    await expect(page.getByRole('button', { name: `Daniel Okafor: ${label}` })).toBeVisible();
    await expect(bubble(page, 'key ring')).toContainText(label);
    await expect(page.getByText('gnome')).toHaveCount(0);
    await search(page, 'the key');
    // Both messages contain "the key", so without the change there would be two results. Only the
    // reply may be found.
    await expect(page.getByText('1/1', { exact: true })).toBeVisible();
  });
}

async function attachFile(page: Page, name: string) {
  await button(page, 'Attach').click();
  // The wait for the file chooser has to begin before the click, or the event could pass
  // unnoticed.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button(page, 'File').click()]);
  await chooser.setFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from(`%PDF-1.4 ${name}`) });
  // Waits only for the bubble on the sender's own page, which is there before the upload has
  // ended.
  await expect(bubble(page, name)).toBeVisible();
}

test('a file goes out from a browser whose pages can’t write files, such as Safari 18', async ({ openAppAs }) => {
  const emma = await openAppAs('emma');
  // An init script runs when a page loads, so it takes the method away only with the reload that
  // follows.
  await emma.addInitScript(() => Reflect.deleteProperty(FileSystemFileHandle.prototype, 'createWritable'));
  await emma.reload();
  await openChat(emma, 'Daniel Okafor');
  // Set up before the file is chosen, so that the request can't be missed. Requests without a body
  // give null here, which the question marks let pass.
  const sent = emma.waitForRequest(request => !!request.postDataJSON()?.content?.files);
  await attachFile(emma, 'roster.pdf');
  expect((await sent).postDataJSON().content.files).toHaveLength(1);
});

test('files and replies go out, also after being offline, and typing during an upload is kept', async ({
  openAppAs,
}) => {
  const [emma, daniel] = await Promise.all([openAppAs('emma'), openAppAs('daniel')]);
  await Promise.all([openChat(emma, 'Daniel Okafor'), openChat(daniel, 'Emma Clarke')]);

  // The upload stands still until finishUpload is called, so there is time to type and to see that
  // Daniel has nothing yet.
  const finishUpload = await holdBack(emma, '**/upload');
  await attachFile(emma, 'roster.pdf');
  await messageField(emma).fill('Typed while it uploads');
  await expect(rowsWith(daniel, 'roster.pdf')).toHaveCount(0);
  finishUpload();
  await expect(bubble(daniel, 'roster.pdf')).toBeVisible();
  await expect(messageList(emma).getByRole('progressbar')).toHaveCount(0);
  await expect(messageField(emma)).toHaveValue('Typed while it uploads');

  const goOnline = await goOffline(emma);
  await chooseOption(bubble(emma, 'roster.pdf'), 'Reply');
  await write(emma, 'Page two is new');
  await attachFile(emma, 'map.pdf');
  // Both the reply and the file failed without a connection, and each offers to be sent again.
  // Neither button is pressed: they have to go out by themselves.
  await expect(emma.getByRole('button', { name: 'Resend' })).toHaveCount(2);
  // Written while Emma is away, so her page also has to catch up on what it missed.
  await write(daniel, 'Are you there?');
  await goOnline();
  await expect(bubble(daniel, 'Page two is new')).toContainText('roster.pdf');
  // Exactly one, as sending again after a lost connection must not deliver the file twice.
  await expect(bubble(daniel, 'map.pdf')).toHaveCount(1);
  await expect(bubble(emma, 'Are you there?')).toBeVisible();
  await expect(emma.getByRole('button', { name: 'Resend' })).toHaveCount(0);
});

test('pictures that are sent singly go up one by one in their order, and don’t tell where they were taken', async ({
  server,
  openAppAs,
}) => {
  const emma = await openAppAs('emma');
  await openChat(emma, 'Daniel Okafor');
  const pictures = await testPictures(3);
  // A place in the picture's GPS data: 37 degrees, 46 minutes, 0 seconds south, as fractions. The
  // word Brunswick is plain text that can be searched for in the bytes of the file.
  const IFD3 = { GPSLatitudeRef: 'S', GPSLatitude: '37/1 46/1 0/1', GPSMapDatum: 'Brunswick' };
  for (const picture of pictures) picture.buffer = await sharp(picture.buffer).withExif({ IFD3 }).toBuffer();
  // Makes sure that the place is in the picture to begin with. Otherwise its absence at the end
  // would prove nothing.
  expect(pictures[0]?.buffer.includes('Brunswick')).toBe(true);
  const uploads: Route[] = [];
  // Each upload is only noted and stays open until the loop below lets it go on.
  await emma.route('**/upload', route => void uploads.push(route));
  await button(emma, 'Gallery').click();
  await chooseFiles(emma, pictures);
  await emma.getByRole('checkbox', { name: 'Send multiple images simultaneously' }).click();
  await button(emma, 'Send').click();

  for (let count = 1; count <= pictures.length; count += 1) {
    // The list has to grow from 1 to 2 to 3, with one more upload after each that is let through.
    await expect.poll(() => uploads.length).toBe(count);
    await uploads.at(-1)!.continue();
  }
  // Takes the three newest media messages in the order of their ids, so older pictures in the chat
  // don't count.
  const sent = () =>
    server.backend.db
      .all<MessageRow>(`SELECT * FROM messages WHERE group_id = ? AND type = 'MEDIA' ORDER BY message_id`, group_id)
      .slice(-3)
      .map(({ content }) => JSON.parse(content).files[0]);
  await expect.poll(() => sent().map(file => file.origin_name)).toEqual(pictures.map(({ name }) => name));
  const kept = sent().map(({ url }) => readFileSync(join(server.backend.media.folder, url)));
  // The files that the server stored still have their Exif block, but the place is no longer in
  // it.
  expect(kept.map(file => [file.includes('Exif'), file.includes('Brunswick')])).toEqual(
    pictures.map(() => [true, false]),
  );
});

test('a message counts as read only once it is there with its room in front, and then however tall it is', async ({
  server,
  openAppAs,
}) => {
  const daniel = await new Device(server).signInAs('daniel');
  const unread = await say(daniel, 'While you were out');
  const page = await openAppAs('emma');
  await page.clock.install();
  // With the list held back, the page doesn't get the message that was sent before it opened.
  const release = await holdBack(page, '**/message/list');
  // Waits until the page is registered with the server, so that the next message reaches it live
  // and not through the list that is held back.
  await expect.poll(() => server.backend.log.list().map(({ path }) => path)).toContain('Register');
  const live = await say(daniel, 'You are back');
  await openChat(page, 'Daniel Okafor');
  await expect(bubble(page, 'You are back')).toBeInViewport();
  const seen = () =>
    server.backend.db.one<{ latest_seen: number }>(
      'SELECT * FROM members WHERE group_id = ? AND person_id = ?',
      group_id,
      emmaId,
    )!.latest_seen;
  // Plays a page that goes to the background. The property is set on the document itself and stays
  // configurable, so that it can be set again, and the event is sent by hand because changing the
  // value raises none.
  const setVisibility = (value: string) =>
    page.evaluate(state => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, value);

  await page.clock.runFor(2000);
  // The live message is in view, but reporting it would also mark the earlier one as read, which
  // the page doesn't have yet. Only after the release may the mark move on to both.
  expect(seen()).toBeLessThan(unread.message_id);
  release();
  await expect.poll(seen).toBe(live.message_id);

  const before = await say(daniel, 'While you look');
  await expect.poll(seen).toBe(before.message_id);
  await setVisibility('hidden');
  await say(daniel, 'While you are away');
  const last = await say(daniel, 'Still away');
  await expect(bubble(page, 'Still away')).toBeInViewport();
  const reports: string[] = [];
  // Notes each report that the page sends, so that the checks also see one that would leave the
  // stored number unchanged.
  page.on('request', request => request.url().endsWith('/message/seen') && reports.push(request.url()));
  await page.clock.runFor(2000);
  // Two seconds of the page's clock pass without a report, and the mark stays at the message
  // before the page was hidden.
  expect([reports, seen()]).toEqual([[], before.message_id]);
  await setVisibility('visible');
  await expect.poll(seen).toBe(last.message_id);

  // Less than half of it fits on the screen.
  const tallText = 'A long list\n'.repeat(150);
  const tall = await say(daniel, tallText);
  await expect.poll(seen).toBe(tall.message_id);

  await page.getByRole('tab', { name: 'Option', exact: true }).click();
  await expect(page.getByRole('button', { name: /^Vote/ })).toBeVisible();
  // The reports made since the page became visible again are dropped, so that only those under the
  // options count.
  reports.length = 0;
  const covered = await say(daniel, tallText);
  // The second tall message is in the page although the options lie in front. Being there is not
  // enough to count as read.
  await expect(page.getByTestId('message').filter({ hasText: 'A long list' })).toHaveCount(2);
  await page.clock.runFor(2000);
  expect([reports, seen()]).toEqual([[], tall.message_id]);
  await button(page, 'Back').click();
  await expect.poll(seen).toBe(covered.message_id);

  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, -2000);
  await expect(button(page, 'Go to the newest message')).toBeVisible();
  const below = await say(daniel, tallText);
  await expect(page.getByTestId('unread-mark')).toBeVisible();
  await page.clock.runFor(2000);
  // The list is scrolled up and the new message lies below the view, so the mark has to wait until
  // the end is reached.
  expect(seen()).toBe(covered.message_id);
  await button(page, 'Go to the newest message').click();
  await expect.poll(seen).toBe(below.message_id);

  await button(page, 'Back').click();
  const found = await say(daniel, 'A needle');
  // A hundred messages between the found one and the last keep the two from being on the screen
  // together.
  for (let count = 1; count <= 100; count++) await say(daniel, `Hay ${count}`);
  const after = await say(daniel, 'The last straw');
  // On a slow device, the room stands at its end for a while before it is led to the found message.
  const tools = await page.context().newCDPSession(page);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  await button(page, 'Search').click();
  await field(page, 'Search').fill('needle');
  await page
    .getByRole('button', { name: /needle/ })
    .last()
    .click();
  await expect(bubble(page, 'A needle')).toBeInViewport();
  // At least the found message, as those shown right below it may count too. The last one must
  // not, even though the room stood at its end for a moment.
  await expect.poll(seen).toBeGreaterThanOrEqual(found.message_id);
  await page.clock.runFor(2000);
  expect(seen()).toBeLessThan(after.message_id);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await button(page, 'Go to the newest message').click();
  await expect.poll(seen).toBe(after.message_id);

  // Another back-end may count a message that it doesn't give to everybody.
  await button(page, 'Back').click();
  await button(page, 'Back').click();
  const goOnline = await goOffline(page);
  const withheld = await say(daniel, 'Not for Emma');
  // Fetches the real answer but takes Daniel's last message out, and then holds it until
  // answerWithout is called. The rest of the answer stays as the server gave it.
  const answerWithout = await holdBack(page, '**/message/list', async route => {
    const { data, ...answer } = await (await route.fetch()).json();
    const messages = data.messages.filter(({ message_id }: typeof withheld) => message_id !== withheld.message_id);
    await route.fulfill({ json: { ...answer, data: { ...data, messages } } });
  });
  await goOnline();
  await expect(page.getByRole('button', { name: /^Daniel Okafor.*Unread: 1/ })).toBeVisible();
  await openChat(page, 'Daniel Okafor');
  await page.clock.runFor(2000);
  answerWithout();
  // The mark has to reach the number of the message that was left out, or the chat would show one
  // unread message that nobody can open.
  await expect.poll(seen).toBe(withheld.message_id);
});

test('the font size is set from the room, and the back key closes one thing at a time', async ({ openAppAs }) => {
  // All that a sign-out leaves of the size.
  const page = await openAppAs('emma', { remembers: { FONT_SIZE: 2 } });
  await openChat(page, 'Daniel Okafor');
  const text = messageList(page).getByText('Captains bring the oranges.').last();
  const size = () => text.evaluate(element => Number.parseFloat(getComputedStyle(element).fontSize));
  const before = await size();
  await button(page, 'Font Size').click();
  await expect(page.getByText('120%')).toBeVisible();
  // Each press adds ten points, so three lead from 120% to 150%. The text has to grow by 6 pixels
  // with it.
  for (let i = 0; i < 3; i++) await page.getByRole('slider').press('ArrowRight');
  await expect(page.getByText('150%')).toBeVisible();
  await button(page, 'Back').click();
  await expect.poll(size).toBeCloseTo(before + 6);

  await button(page, 'Attach').click();
  await expect(button(page, 'Payment account')).toBeVisible();
  await page.goBack();
  await expect(button(page, 'Payment account')).toHaveCount(0);
  await button(page, 'Search messages').click();
  await button(page, 'Previous day').click();
  // Shows that the step to the previous day was taken. It must add nothing for the back key, as a
  // single step back then closes the whole search.
  await expect(button(page, 'Next day')).toBeEnabled();
  await page.goBack();
  await expect(messageField(page)).toBeVisible();
  await page.goBack();
  await expect(messageField(page)).toHaveCount(0);
});

test('on a phone that is turned on its side, every attachment can be reached', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  await button(page, 'Attach').click();
  const last = button(page, 'Payment account');
  // At least nine tenths of the button have to be in view, so one that is cut off at the edge
  // fails.
  await expect(last).toBeInViewport({ ratio: 0.9 });
  await page.setViewportSize({ width: 844, height: 390 });
  const expectInReach = async () => {
    // By hand: the browser's own scrolling also moves what people can't.
    await page.mouse.move(422, 370);
    // Each round of toPass turns the wheel again, so a panel that was not ready at first gets
    // another try.
    await page.mouse.wheel(0, 500);
    await expect(last).toBeInViewport({ ratio: 0.9, timeout: 500 });
  };
  await expect(expectInReach).toPass();
  await page.goBack();
  // The first time the phone was turned with the panel open. Here the panel is opened when the
  // phone already lies on its side.
  await button(page, 'Attach').click();
  await expect(expectInReach).toPass();
});

test("the bars and notices follow the group's record", async ({ server, openAppAs }) => {
  const calendar_event = {
    id: 'item',
    title: 'Paint the sign',
    event_type: 'TASK',
    priority: 'A',
    to_date: '2030-05-02 10:00',
  };
  const post = { id: 'post', content: 'A red bike', stickers: [{ sticker_key: 'SELL_OLD_STUFF' }] };
  const hours = { start_time: '09:00', end_time: '18:00', tz: 9 };
  // The data and the settings are kept as JSON text in the row, so they are turned into text
  // before the update.
  const change = {
    data: JSON.stringify({ calendar_event, post }),
    settings: JSON.stringify({ has_check_working_time: true, working_times: [hours] }),
    status: 'TEMPORARILY_FINISHED',
    pinned_message_id: 2,
  };
  server.backend.db.update('groups', change, 'name = ?', 'Captain’s day');
  const page = await openAppAs('emma');
  // Stops the date at 20:00 in the zone of the working times, two hours after they end at 18:00.
  // That brings up the notice about delivery at 09:00.
  await page.clock.setFixedTime(new Date('2030-05-01T20:00+09:00'));
  await mainTab(page, 'Chat').click();
  await page.getByRole('button', { name: /Captain’s day/ }).click();
  await expect(page.getByRole('heading', { name: 'Paint the sign' })).toBeVisible();

  await expect(button(page, 'Paint the sign Priority: A 05/02/2030')).toBeVisible();
  await expect(button(page, 'A red bike Sell used items')).toBeVisible();
  await expect(page.getByText('Messages sent outside of the active hours will be delivered at 09:00.')).toBeVisible();
  // The conversation is marked as finished for now, which takes the field away until it is
  // continued.
  await expect(messageField(page)).toHaveCount(0);
  await button(page, 'Continue conversation').click();
  await expect(messageField(page)).toBeVisible();
  await button(page, 'Pinned message').click();
  await button(page, 'Hide').click();
  await expect(button(page, 'Unpin')).toHaveCount(0);
  const { id } = server.backend.db.one<{ id: string }>('SELECT id FROM groups WHERE name = ?', 'Captain’s day')!;
  await (await new Device(server).signInAs('emma')).call('chat/message/pin', { group_id: id, message_id: 3 });
  // A new pin comes in after the bar was hidden. It has to show up folded and must not open the
  // bar again.
  await expect(button(page, 'Pinned message')).toHaveAttribute('aria-expanded', 'false');
  await button(page, 'Pinned message').click();
  await button(page, 'Unpin').click();
  await expect(button(page, 'Pinned message')).toHaveCount(0);
  await button(page, 'Turn notifications off').click();
  await expect(button(page, 'Turn notifications on')).toBeVisible();
});

test('a room of an expired folder can only be looked at, and one of a deleted folder says so', async ({
  server,
  openAppAs,
}) => {
  // Open at any hour.
  server.backend.db.update('folders', { settings: '{}' }, 'id = ?', 'folder-bakery');
  const [customer, owner] = await Promise.all(['emma', 'daniel'].map(key => new Device(server).signInAs(key)));
  const { id } = await customer!.call('chat/group/create', {
    group_type: 'SUPPORT_FOLDER',
    parent_id: 'folder-bakery',
  });
  await customer!.call('chat/message/send', { group_id: id, type: 'TEXT', content: { message: 'Any rye left?' } });
  const path = `/chat/${id}?`;

  const emma = await openAppAs('emma', { path });
  await expect(messageField(emma)).toBeVisible();

  // Written straight to the database, which tells no page. Daniel's page is therefore opened only
  // afterwards and reads the new state.
  server.backend.db.update('folders', { status: 'EXPIRED' }, 'id = ?', 'folder-bakery');
  const daniel = await openAppAs('daniel', { path });
  await expect(daniel.getByText('Customer name: Emma Clarke')).toBeVisible();
  // A trial click also makes sure that the customer panel doesn't cover the notice.
  await daniel.getByText('Folder Usage Period Expired').last().click({ trial: true });
  await expect(messageList(daniel)).toHaveCSS('overflow-y', 'hidden');
  await expect(messageField(daniel)).toHaveCount(0);

  // Goes through the server as the folder's owner, so Emma's room, which has been open all along,
  // has to learn of it without a reload.
  await owner!.call('chat/group-folder/delete', { group_id: 'folder-bakery' });
  await expect(emma.getByText('You can no longer chat')).toBeVisible();
  await expect(bubble(emma, 'Any rye left?')).toBeVisible();
  await expect(messageField(emma)).toHaveCount(0);
});

test('who writes to a person whose account is deleted learns that nobody reads it', async ({ server, openAppAs }) => {
  const emma = await openAppAs('emma');
  await openChat(emma, 'Daniel Okafor');
  // Only now, with the room already open, so the page still offers the field and the refusal comes
  // as the answer to sending.
  removePerson(server.backend, danielId);
  await write(emma, 'Are you there?');
  const reason = emma.getByText('This person has no account any more.');
  await expect(reason).toBeVisible();
  await expect(bubble(emma, 'Are you there?').getByRole('img', { name: 'Not sent' })).toBeVisible();
  // The notice has to go away by itself first. Otherwise the check after Resend could be met by
  // the old one.
  await expect(reason).toBeHidden();
  await button(emma, 'Resend').click();
  await expect(reason).toBeVisible();
});

test('in a room that stays open overnight, today becomes yesterday', async ({ server, openAppAs }) => {
  const daniel = await new Device(server).signInAs('daniel');
  const { message_id } = await say(daniel, 'Good night');
  const evening = new Date('2020-05-01T21:00+09:00').getTime();
  server.backend.db.update(
    'messages',
    { delivered_at: evening },
    'group_id = ? AND message_id = ?',
    group_id,
    message_id,
  );
  const page = await openAppAs('emma');
  // The page's clock is set to the moment of the message before the room is opened, so the message
  // counts as today's.
  await page.clock.install({ time: evening });
  await openChat(page, 'Daniel Okafor');
  await expect(messageList(page).getByText('Today', { exact: true })).toBeVisible();
  // Four hours after 21:00 it is 01:00 of the next day in the same zone. The room isn't reopened,
  // so the label has to change by itself.
  await page.clock.fastForward('04:00:00');
  await expect(messageList(page).getByText('Yesterday', { exact: true })).toBeVisible();
  await expect(messageList(page).getByText('Today', { exact: true })).toHaveCount(0);
});
