/*
 * Drives the chat room in real browser pages against a running server, covering what people do
 * with messages and what rows show for odd content. Tests sign in one or more people, put messages
 * in place either by typing or by writing them straight into the back-end with `plant`, then act
 * on a bubble through its options popup. Results are read from the other person's page, from the
 * server's database, or from both. Each helper works on locators, which search the page again
 * whenever they are used, so a locator made before a message arrives still finds it later.
 */
import type { Locator, Page } from '@playwright/test';
import sharp from 'sharp';
import type { MessageContent } from '@/core/network/answers/messages';
import { wait } from '@/core/utils/timing';
import { shownTypes } from '@/features/chat/constants/messageTypes';
import { addGroup, addMember, addMessage } from '@server/features/chats';
import { sha256 } from '@server/kernel/accounts';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { button, expect, goOffline, mainTab, pressUntil, test } from './app';
import { bubble, chooseOption, messageField, messageList, openChat, rowsWith, write } from './room';

const idOf = (key: string) => personByKey(key).id;
/**
 * Sorts the ids, not the keys, before joining them, so the order of the arguments doesn't matter:
 * both people reach the same chat id.
 */
const personalChat = (...keys: string[]) => keys.map(idOf).sort().join('&');
/**
 * The name has to exist in the server's data already. The `!` only quiets the type check, so a
 * name without a row isn't handled here.
 */
const groupNamed = ({ backend }: RunningServer, name: string) =>
  backend.db.one<{ id: string }>('SELECT id FROM groups WHERE name = ?', name)!.id;

/** Puts a message into a chat without the checks of `message/send`, as another back-end might deliver it. */
const plant = ({ backend }: RunningServer, groupId: string, by: string, type: string, content: unknown) =>
  backend.write(() => addMessage(backend, { groupId, authorId: idOf(by), type, content: content as MessageContent }));

const popup = (page: Page) => page.getByRole('dialog', { name: 'Message options' });

/** Holds a finger on it until the popup opens, which a browser may still count as a tap. */
async function holdWithFinger(target: Locator) {
  const page = target.page();
  // Hovering scrolls the target into view first. The box below is measured relative to the
  // viewport, so measuring before the scroll would put the finger in the wrong place.
  await target.hover();
  const { x, y, width, height } = (await target.boundingBox())!;
  // Playwright's own `tap` presses and releases at once, so a hold needs raw touch events through
  // the DevTools protocol, which ties this helper to Chromium. The finger lands in the middle: a
  // box at x 20 with width 100 is touched at 70.
  const touch = await page.context().newCDPSession(page);
  await touch.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x: x + width / 2, y: y + height / 2 }],
  });
  // The finger stays down for as long as this takes, so no hold time is written here. When the
  // helper returns, the popup is known to be open, and callers can check at once that an option is
  // absent.
  await expect(popup(page)).toBeVisible();
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

// Emma gets no touch screen, so she works with mouse and keyboard, and she needs the clipboard
// permissions for reading back what was copied. Daniel's page must support touch, because `tap`
// throws without it.
test('one reacts with a finger and one with a mouse, and a recall by keyboard reaches both', async ({ openAppAs }) => {
  const [emma, daniel] = await Promise.all([
    openAppAs('emma', { hasTouch: false, permissions: ['clipboard-read', 'clipboard-write'] }),
    openAppAs('daniel'),
  ]);
  await Promise.all([openChat(emma, 'Daniel Okafor'), openChat(daniel, 'Emma Clarke')]);
  await write(emma, 'Pizza after training?');
  const [sent, received] = [bubble(emma, 'Pizza after'), bubble(daniel, 'Pizza after')];

  await holdWithFinger(received.getByText('Pizza after'));
  // Daniel didn't write the message, so he may react to it but not recall it.
  await expect(popup(daniel).getByRole('button', { name: 'Recall' })).toHaveCount(0);
  await popup(daniel).getByRole('button', { name: '👍' }).tap();
  // Read on Emma's page, so this also shows that Daniel's reaction travels to her without a
  // reload.
  await expect(sent.getByRole('button', { name: '1 👍' })).toBeVisible();
  await sent.click({ button: 'right' });
  await popup(emma).getByRole('button', { name: '❤' }).click();
  await expect(sent.getByRole('button', { name: 'React with ❤ again' })).toBeVisible();

  await received.getByRole('button', { name: /^2/ }).tap();
  const people = daniel.getByRole('dialog', { name: 'People Who Reacted' });
  // A list of expectations fixes both the number of tabs and their order. The `.?` leaves room for
  // the invisible variation selector that can follow the heart.
  await expect(people.getByRole('tab')).toHaveText(['All (2)', /👍 1/, /❤.? 1/]);
  await expect(people.getByText('Emma Clarke')).toBeVisible();
  await people.getByRole('tab', { name: '👍' }).tap();
  await expect(people.getByText('Daniel Okafor (Me)')).toBeVisible();
  await expect(people.getByText('Emma Clarke')).toHaveCount(0);
  await button(daniel, 'Close').tap();

  await chooseOption(sent, 'Copy');
  // Writing to the clipboard is asynchronous, so its content is polled rather than read once.
  await expect.poll(() => emma.evaluate(() => navigator.clipboard.readText())).toBe('Pizza after training?');
  // The popup has to be gone before the next one opens. Otherwise the following step could find
  // the old one, which is still closing.
  await expect(popup(emma)).toHaveCount(0);
  // From here to the confirmation only keys are pressed, so the recall depends on focus reaching
  // the bubble, the popup and the dialog in turn.
  await sent.press('ContextMenu');
  await popup(emma).getByRole('button', { name: 'Recall' }).press('Enter');
  await expect(popup(emma)).toHaveCount(0);
  await button(emma, 'Confirm').press('Enter');
  for (const page of [emma, daniel]) {
    await expect(rowsWith(page, 'Message has been recalled.')).toBeVisible();
    await expect(page.getByText('Pizza after')).toHaveCount(0);
  }
});

test('of several unsent messages, the one that was held is recalled', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  // Waits until the room has loaded its messages before sending is cut off.
  await expect(bubble(page, 'Captains bring the oranges.')).toBeVisible();
  // Each send now fails in the browser, so both texts stay in the room as unsent messages with a
  // Resend button.
  await page.route('**/message/send', route => route.abort());
  for (const text of ['See example.com/first', 'See example.com/second']) await write(page, text);
  await expect(page.getByRole('button', { name: 'Resend' })).toHaveCount(2);

  // The card takes the touch itself, and asks its row for the popup.
  await holdWithFinger(bubble(page, 'first').getByRole('button', { name: /example\.com/ }));
  // Reacting, editing and bookmarking aren't offered for a message that was never sent, while
  // recalling is.
  await expect(popup(page).getByRole('button', { name: /👍|Edit|Bookmark/ })).toHaveCount(0);
  await popup(page).getByRole('button', { name: 'Recall' }).tap();
  await button(page, 'Confirm').tap();
  // The list has one entry, so exactly one row may be left, and it must be the second. Recalling
  // the wrong message, both or none would fail here.
  await expect(rowsWith(page, 'example.com')).toHaveText([/second/]);
});

test('the owner of an open chat hides a message from the others, and shows it again', async ({ server, openAppAs }) => {
  const [name, people] = ['Night Owls', ['jack', 'daniel', 'emma']];
  const groupId = addGroup(server.backend, { group_type: 'OPEN_CHAT', name });
  // The first key becomes the owner, so Jack owns the group. The pages below are opened in the
  // same order, which makes `owner` Jack, `author` Daniel and `other` Emma.
  people.forEach((key, i) => addMember(server.backend, groupId, idOf(key), { role: i === 0 ? 'OWNER' : 'MEMBER' }));
  plant(server, groupId, 'daniel', 'TEXT', { message: 'Cheap watches for sale' });
  const pages = await Promise.all(people.map(person => openAppAs(person)));
  const [owner, author, other] = pages as [Page, Page, Page];
  const openRoom = async (page: Page) => {
    await mainTab(page, 'Chat').click();
    // Picks the tab list by a text it contains, so that a Community tab in another list can't be
    // taken by mistake.
    await page
      .getByRole('tablist')
      .filter({ hasText: 'Chat myself' })
      .getByRole('tab', { name: /^Community/ })
      .click();
    await page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
    // An open chat opens on its board.
    await page.getByRole('tab', { name: 'Message', exact: true }).click();
  };
  await Promise.all(pages.map(openRoom));
  await expect(bubble(other, 'Cheap watches')).toBeVisible();

  await chooseOption(bubble(owner, 'Cheap watches'), 'Hide Message');
  // The owner's bubble is still found by its text, so hiding adds a label for the owner and
  // removes nothing. Emma's row, checked next, keeps the label alone.
  await expect(bubble(owner, 'Cheap watches')).toContainText('Message Hidden');
  await expect(rowsWith(other, 'Message Hidden')).toBeVisible();
  await expect(other.getByText('Cheap watches')).toHaveCount(0);
  // The author also keeps the text, and pressing the label explains what the others can't see.
  await bubble(author, 'Cheap watches').getByRole('button', { name: 'Message Hidden' }).click();
  await expect(author.getByText(/Others will not be able to see the message/)).toBeVisible();

  await chooseOption(bubble(owner, 'Cheap watches'), 'Unhide Message');
  await expect(bubble(other, 'Cheap watches')).toBeVisible();
});

/** Plays a back-end that only marks the secret messages, and leaves their content in. */
async function markSecrets(page: Page, mark: string) {
  // `JSON.parse` calls this for inner values before outer ones, and for messages at any depth of
  // the answer. An object counts if it has a `message_id` and its content mentions "secret". The
  // spread keeps that content, so hiding it is left to the app. Numbers and strings have no
  // `message_id`, and `?.` covers null, so they pass through unchanged.
  const marked = (_: string, value: { message_id?: unknown; content?: unknown } | null) =>
    value?.message_id && /secret/i.test(JSON.stringify(value.content ?? '')) ? { ...value, [mark]: true } : value;
  // The pattern ends at the path, so an address with a query string isn't caught. Passing the
  // fetched response on keeps its status and headers, and only the body is replaced.
  await page.context().route(/\/(?:message|group)\/(?:list|detail)$/, async route => {
    const response = await route.fetch();
    await route.fulfill({ response, json: JSON.parse(await response.text(), marked) });
  });
}

for (const [mark, label] of [
  ['is_recalled', 'Message has been recalled.'],
  ['is_hide', 'Message Hidden'],
] as const) {
  test(`what stands behind "${label}" is nowhere on another person's screen`, async ({ server, openAppAs }) => {
    const page = await openAppAs('emma', { viewport: { width: 390, height: 1400 } });
    await markSecrets(page, mark);
    const groupId = groupNamed(server, 'Wattle Street');
    // Returns the id of the planted message, which the two replies below need for their `quoteId`.
    const say = (type: string, content: object) => plant(server, groupId, 'sofia', type, content).message_id;
    const text = say('TEXT', { message: 'The secret is nutmeg' });
    say('TEXT', { message: 'Really?', quoteId: text });
    const photo = say('MEDIA', { files: [{ id: 1, url: 'secret.jpg', file_type: 'photo' }] });
    say('MEDIA', { files: [{ id: 2, url: 'cat.svg', file_type: 'photo' }], quoteId: photo });
    say('DOCUMENT', { files: [{ url: 'fixtures.pdf', origin_name: 'Secret.pdf' }] });
    say('ADDRESS', { data: { full_name: 'A secret address' } });
    say('EXTEND_MESSAGE', { title: 'Secret recipe', message: 'More secrets' });
    // Pinning gives the text one more place where it could appear, besides its row, the quote and
    // the chat list.
    server.backend.db.update('groups', { pinned_message_id: text }, 'id = ?', groupId);
    // The listener is attached before the reload, so the requests of the fresh load are included,
    // and a picture fetched in the background shows up even if it is never displayed.
    const requested: string[] = [];
    page.on('request', request => requested.push(request.url()));
    await page.reload();
    const expectNoSecret = async () => {
      // `textContent` also returns text that styles hide, so covering the secret with CSS wouldn't
      // be enough to pass.
      expect(await page.locator('body').textContent()).not.toMatch(/secret/i);
      expect(requested.join()).not.toMatch(/secret/i);
    };

    await mainTab(page, 'Chat').click();
    await expect(page.getByRole('button', { name: /^Wattle Street/ })).toContainText(label);
    await openChat(page, 'Wattle Street');
    // Five messages, and the two replies that quote one.
    await expect(rowsWith(page, label)).toHaveCount(7);
    await expect(page.getByRole('button', { name: `: ${label}` }).first()).toBeVisible();
    await expectNoSecret();

    await button(page, 'Search messages').click();
    // A letter that does find something comes first, to show that the search works and that its
    // counter appears. Without this, the missing counter for "nutmeg" would prove nothing.
    await page.getByRole('textbox', { name: 'Enter search term' }).fill('e');
    const counter = page.getByText(/^\d+\s*\/\s*\d+$/).filter({ visible: true });
    await expect(counter).toBeVisible();
    await page.getByRole('textbox', { name: 'Enter search term' }).fill('nutmeg');
    await expect(counter).toHaveCount(0);

    // A click fails if several elements match, so among the labelled rows there may be just one
    // photo button: the cat's, in the reply that quotes the marked photo. The viewer must not
    // fetch the other picture either.
    await rowsWith(page, label).getByRole('button', { name: 'Photo', exact: true }).click();
    await expect(page.locator('img[src$="/cat.svg"]').first()).toBeVisible();
    await expectNoSecret();
  });
}

test('a message is forwarded to three chats, and the locked one opens only with its PIN', async ({
  server,
  openAppAs,
}) => {
  // A second device of Emma's sets the PIN and locks the chat before her page opens. The call
  // takes the hash of the PIN, while the page is later given the digits themselves.
  const emma = await new Device(server).signInAs('emma');
  await emma.call('auth/pincode/setup', { pincode: sha256('246810') });
  await emma.call('chat/member/lock', { group_id: personalChat('emma', 'minji'), is_lock: true });
  const [page, jack] = await Promise.all([openAppAs('emma'), openAppAs('jack')]);
  const sheet = page.getByRole('dialog', { name: 'Forward' });
  const target = (name: string) => page.getByRole('checkbox', { name });
  const original = 'Do captains bring the oranges?';
  // Reads from the database which chats hold a copy written by Emma. There is one entry per
  // message, so a chat that received it twice would be listed twice. The result is sorted because
  // the order of sending doesn't matter.
  const receivers = () =>
    server.backend.db
      .all<{ group_id: string }>(
        'SELECT group_id FROM messages WHERE author_id = ? AND content LIKE ?',
        emma.uid,
        `%${original}%`,
      )
      .map(({ group_id }) => group_id)
      .sort();

  await openChat(page, 'Daniel Okafor');
  await chooseOption(bubble(page, original), 'Forward');
  // Neither Jack nor Omar has a chat with her yet.
  await target('Jack Clarke').click();
  await expect(target('Omar Hassan')).not.toBeChecked();
  for (const name of ['Omar Hassan', '김민지']) await target(name).click();
  await sheet.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('Security Verification')).toBeVisible();
  // Hidden headings count too, so the locked chat may not even be rendered behind the PIN screen.
  await expect(page.getByRole('heading', { name: '김민지', includeHidden: true })).toHaveCount(0);
  // The copies are sent before the PIN is entered: the lock guards the opening of the chat, not
  // the sending to it.
  expect(receivers()).toEqual(['jack', 'omar', 'minji'].map(key => personalChat('emma', key)).sort());
  await page.getByRole('textbox', { name: 'Enter PIN Code' }).fill('246810');
  await expect(page.getByRole('heading', { name: '김민지' })).toBeVisible();
  await expect(bubble(page, original)).toBeVisible();
  await openChat(jack, 'Emma Clarke');
  await expect(bubble(jack, original)).toBeVisible();

  // The room turns to a chat that isn't locked, and what was typed stays behind.
  await messageField(page).fill('Only for Minji');
  await chooseOption(bubble(page, original), 'Forward');
  // The name must match exactly, since "Chat myself" contains "Chat" as well.
  await sheet.getByRole('tab', { name: 'Chat', exact: true }).click();
  await target('The Clarkes').click();
  await sheet.getByRole('button', { name: 'Send', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'The Clarkes' })).toBeVisible();
  // The draft belongs to the chat it was typed in. An input field that is reused for the next chat
  // without being reset would fail here.
  await expect(messageField(page)).toHaveValue('');

  // The screen takes over the sheet's selection. Offline, the copy waits in its chat.
  await chooseOption(bubble(page, original), 'Forward');
  await target('Jack Clarke').click();
  await sheet.getByRole('button', { name: 'Search' }).click();
  await pressUntil(
    button(page, 'Delete Jack Clarke'),
    page.getByRole('checkbox', { name: 'Jack Clarke', checked: false }),
  );
  // Jack was the whole selection, so once he is removed there is nobody to send to.
  await expect(button(page, 'Send')).toBeDisabled();
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).last();
  await tab('Chat').click();
  await expect(target('The Clarkes')).toContainText(original);
  // The Clarkes' entry previews the forwarded text, but the locked chat received the same text and
  // must not reveal it.
  await expect(target('김민지')).not.toContainText(original);
  await tab('Friends').click();
  await page.getByRole('textbox', { name: 'Search' }).fill('linh');
  // Waits until the search has narrowed the list to one person before choosing.
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await target('Linh').click();
  const goOnline = await goOffline(page);
  await button(page, 'Send').click();
  await expect(page.getByRole('heading', { name: 'Nguyễn Thu Linh' })).toBeVisible();
  await expect(bubble(page, original).getByRole('button', { name: 'Resend' })).toBeVisible();
  await goOnline();
  // Nobody presses Resend: once the connection is back, the waiting message has to go out by
  // itself.
  await expect.poll(receivers).toContain(personalChat('emma', 'linh'));
});

test('a message becomes a note in a new memo and a post, a card a picture, and a post is shared again', async ({
  server,
  openAppAs,
}) => {
  const page = await openAppAs('emma');
  const sheet = page.getByRole('dialog', { name: 'Forward' });
  const original = 'See you all at the stall';
  await openChat(page, 'Saturday Market');
  async function download(card: Locator) {
    // The wait for the download starts before the click, because an event that fires before anyone
    // listens would be missed.
    const [saved] = await Promise.all([
      page.waitForEvent('download'),
      card.getByRole('button', { name: 'Download' }).click(),
    ]);
    return { name: saved.suggestedFilename(), path: await saved.path() };
  }
  expect((await download(rowsWith(page, 'Merri Creek'))).name).toMatch(/^Daniel Okafor.*\.png$/);

  const cafe = rowsWith(page, 'hello@example.com');
  await expect(cafe.locator('img')).toHaveJSProperty('complete', true);
  // A slow device takes its time even for what it has shown already.
  await page.route('**/thumbnail_group-onda.png', route => wait(1000).then(() => route.fallback()));
  // Cuts a single pixel out of the saved picture, where the logo should be. Without alpha it comes
  // out as three bytes, and red 138, green 90 and blue 60 are expected. A picture drawn before the
  // delayed logo arrived would have another colour there.
  const logo = sharp((await download(cafe)).path).extract({ left: 90, top: 40, width: 1, height: 1 });
  expect([...(await logo.removeAlpha().raw().toBuffer())], 'the logo’s brown').toEqual([0x8a, 0x5a, 0x3c]);

  await chooseOption(bubble(page, original), 'Forward');
  await sheet.getByRole('tab', { name: 'Chat myself' }).click();
  await sheet.getByRole('button', { name: 'New memo' }).click();
  await page.getByRole('textbox').last().fill('Stall notes');
  await page.getByRole('radio').first().click();
  await button(page, 'Save').click();
  // The sheet comes back by itself.
  await sheet.getByRole('checkbox', { name: 'Stall notes' }).click();
  await sheet.getByRole('button', { name: 'Send', exact: true }).click();
  // The sheet has a Send button of its own, so it must be gone before the next step looks for a
  // button named Save or Send.
  await expect(sheet).toHaveCount(0);
  await page
    .getByRole('button', { name: /^(?:Save|Send)$/ })
    .last()
    .click();
  await expect(page.getByRole('heading', { name: 'Stall notes' })).toBeVisible();

  await chooseOption(bubble(page, original), 'Chat myself');
  await page.getByRole('checkbox', { name: /^Shopping/ }).click();
  await button(page, 'Send').click();
  await button(page, 'Save').click();
  await expect(page.getByRole('heading', { name: 'Shopping' })).toBeVisible();
  await button(page, 'Back').click();
  await expect(mainTab(page, 'Chat')).toBeVisible();
  await openChat(page, 'Saturday Market');

  await chooseOption(bubble(page, original), 'Forward');
  await sheet.getByRole('tab', { name: 'Community' }).click();
  await sheet.getByRole('checkbox', { name: 'Film Night' }).click();
  await sheet.getByRole('button', { name: 'Send as post' }).click();
  await page.getByRole('textbox', { name: /^Title/ }).fill('Market day');
  await button(page, 'Save').click();
  const groupId = groupNamed(server, 'Film Night');
  // Counts the posts in the group that contain the text. Sending it as a post makes one, and
  // sharing that post again must add a second.
  const posts = () =>
    server.backend.db.all<{ content: string }>(
      "SELECT content FROM messages WHERE group_id = ? AND type = 'EVENT' AND content LIKE ?",
      groupId,
      `%${original}%`,
    );
  await expect.poll(posts).toHaveLength(1);

  await page.goto(server.url);
  await mainTab(page, 'Chat').click();
  await page
    .getByRole('tablist')
    .filter({ hasText: 'Chat myself' })
    .getByRole('tab', { name: /^Community/ })
    .click();
  await page.getByRole('group', { name: 'My communities' }).getByRole('button', { name: 'Film Night' }).click();
  await page.getByRole('tab', { name: 'Message', exact: true }).click();
  await chooseOption(rowsWith(page, 'posted a new update').last(), 'Share chat room again');
  await expect.poll(posts).toHaveLength(2);
  await rowsWith(page, 'posted a new update').last().getByRole('button').click();
  await expect(page.getByRole('heading', { name: 'Market day' }).first()).toBeVisible();
});

/**
 * `constructor` is a name that plain objects inherit, so looking it up in a table of types yields
 * a function instead of undefined.
 */
const TYPES = [...Object.keys(shownTypes), 'STICKER', 'HOLOGRAM', 'constructor'];

/** Every field that some bubble reads, with the same wrong value. */
function allFields(value: unknown) {
  const names =
    'id name title text url icon avatar phone email message content members suggestions options type total_images ' +
    'latitude longitude company_name phone_numbers addresses full_name phone_number account_holder bank user';
  // Gives each name the same value, so `allFields(-7)` starts with `id: -7, name: -7` and so on.
  // The first string ends with a space, which keeps `total_images` and `latitude` apart.
  const fields = Object.fromEntries(names.split(' ').map(name => [name, value]));
  // The later keys replace those from the spread, so wrong values also sit one level deeper: with
  // -7, `bank` is -7 at the top but an object full of -7 inside `data`.
  const inner = {
    ...fields,
    bank: fields,
    user: fields,
    options: [fields],
    addresses: [fields],
    phone_numbers: [value],
  };
  const flat = { title: value, quoteId: value, closed_at: value, total_voters: value, action: 'GROUP_ADDED_MEMBERS' };
  return {
    ...fields,
    ...flat,
    webContent: fields,
    files: [fields],
    polls: [inner],
    data: inner,
    contact: inner,
    location: inner,
  };
}

test('messages of every type with missing or wrongly typed content fail no row', async ({ server, openAppAs }) => {
  const contents = [
    null,
    'a text',
    {},
    { data: 7, files: 7, polls: 7, contact: [], location: '' },
    allFields({ a: [1] }),
    allFields(-7),
  ];
  const groupId = personalChat('emma', 'jack');
  // The first message goes through the ordinary call, so this chat is used as usual before rows
  // are written straight into it. It also marks the upper end for the scrolling below.
  await (
    await new Device(server).signInAs('jack')
  ).call('chat/message/send', {
    group_id: groupId,
    type: 'TEXT',
    content: { message: 'The first' },
  });
  // Combines every type with every content, six messages for each type. The last message is
  // planted after them, so the odd rows all lie between the two known texts.
  for (const type of TYPES) for (const content of contents) plant(server, groupId, 'jack', type, content);
  plant(server, groupId, 'jack', 'TEXT', { message: 'The last' });

  const page = await openAppAs('emma', { viewport: { width: 390, height: 2000 } });
  const errors: string[] = [];
  // Collects what the page logs as errors. Failed loads are left out, because the made-up
  // addresses of pictures can't be loaded anyway.
  page.on(
    'console',
    line => line.type() === 'error' && !/Failed to load/.test(line.text()) && errors.push(line.text()),
  );
  await openChat(page, 'Jack Clarke');
  await expect(bubble(page, 'The last')).toBeInViewport();
  await expect(rowsWith(page, "This message can't be shown.").first()).toBeVisible();
  await messageList(page).hover();
  // Scrolls up 1500 pixels per attempt and reads the list each time, so that rows are checked on
  // the way and not just at the end. The short timeout lets the next scroll follow quickly until
  // the first message is in view. `match` returns null when nothing is found, hence the empty
  // list.
  await expect(async () => {
    await page.mouse.wheel(0, -1500);
    const shown = await messageList(page).textContent();
    errors.push(...(shown?.match(/undefined|NaN|Invalid Date|\[object|null/g) ?? []));
    await expect(bubble(page, 'The first')).toBeInViewport({ timeout: 200 });
  }).toPass({ intervals: [100] });
  expect(errors).toEqual([]);
});

test('hostile texts and pictures stay inside their bubbles, and keep their menu', async ({ server, openAppAs }) => {
  const say = (type: string, content: object) => plant(server, personalChat('emma', 'daniel'), 'daniel', type, content);
  // One word of over 100,000 letters offers no place to break a line, and the 500 line breaks in
  // the next message test the height instead.
  say('TEXT', { message: `Endless${'x'.repeat(100_000)}` });
  say('TEXT', { message: `Top${'\n'.repeat(500)}Bottom` });
  // The control characters reverse the direction of the text and are never closed, so they could
  // affect whatever follows them. The link shows one address and leads to another.
  say('TEXT', { message: 'Turned \u202Etxet\u202B\u200F and link[bank.example](https://thief.example)' });
  say('MEDIA', { files: [{ id: 1, url: 'cat.svg' }] });
  say('TEXT', {
    message: 'A card',
    webContent: { title: 'Win a prize', url: 'javascript:window.opener.isTaken=true' },
  });
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');

  // Replaces `window.open` with a version that writes the address into the page, so a card that
  // opens its script address leaves the word "Opened" to be found below.
  await page.evaluate(() => void (window.open = address => (document.body.append(`Opened ${address}`), null)));
  await page.getByRole('button', { name: /Win a prize/ }).click();
  const tile = (await button(page, 'Photo').boundingBox())!;
  // With 0 digits the two may differ by less than half a pixel, so the tile has to be square.
  expect(tile.height).toBeCloseTo(tile.width, 0);
  // The real target must be readable next to the label, so the link can't pass for the address it
  // displays.
  await expect(bubble(page, 'Turned')).toContainText(/\[bank\.example]\(.*thief\.example/);
  await expect(page.getByText('Opened')).toHaveCount(0);

  // It is many screens high, so the popup shows only its beginning.
  await messageList(page).hover();
  await page.mouse.wheel(0, -2000);
  await expect(bubble(page, 'A card')).not.toBeInViewport();
  // Clicks a point on the screen rather than a locator, because Playwright would scroll a bubble
  // to its middle first. The whole Bookmark button must then be visible, not just a part of it.
  await page.mouse.click(200, 400, { button: 'right' });
  await expect(popup(page).getByRole('button', { name: 'Bookmark' })).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Escape');
  await expect(popup(page)).toHaveCount(0);

  const endless = bubble(page, 'Endless');
  await expect(async () => {
    await page.mouse.wheel(0, -2000);
    await expect(endless).toBeInViewport({ timeout: 200 });
  }).toPass({ intervals: [100] });
  await expect(endless).toContainText('See more');
  const { x, width } = (await endless.getByText('Endless').boundingBox())!;
  // The right edge has to stay within 390 pixels: a text at x 60 with width 300 ends at 360 and
  // passes.
  expect(x + width).toBeLessThan(390);
  // Sending still works after all this, and the room returns to its end to show the new message.
  await write(page, 'Still here');
  await expect(bubble(page, 'Still here')).toBeInViewport();
});
