/*
 * Fills a chat on a running server with numbered messages and measures in a real browser whether
 * the message list keeps its place, follows the end or lands on the right row. Messages go
 * straight into the backend instead of through the sender's screen, and the reader's page is then
 * judged by the positions of its rows. A single measurement needs a list that has come to rest,
 * while drift is sampled frame by frame during a disturbance. Rows are found again by their text,
 * so the numbering matters. Steps of one test share a page, and each goes on from the state the
 * last one left.
 */
import type { Locator, Page } from '@playwright/test';
import { addMessage, tellMessage, type NewMessage } from '@server/features/chats';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { button, expect, goOffline, test } from './app';
import { bubble, holdBack, messageField, messageList, openChat, write } from './room';

const authorId = personByKey('daniel').id;
/**
 * The two ids are sorted before they are joined, so the chat has the same id whichever person
 * comes first.
 */
const groupId = [personByKey('emma').id, authorId].sort().join('&');

/** Rows of different heights, so that the list's estimates are wrong. */
const line = (name: string, i: number) => ({ message: `${name} ${i}.${' And so on, and so forth.'.repeat(i % 5)}` });

/**
 * Stores all contents in a single backend write and returns their ids in the same order, so a
 * caller can quote or react to a message it has just made. The type holds for the whole call,
 * which is why a picture and a text need two calls.
 */
function add({ backend }: RunningServer, contents: NewMessage['content'][], type = 'TEXT') {
  return backend.write(() =>
    contents.map(content => {
      const row = addMessage(backend, { groupId, authorId, type, content });
      // The row has to exist before it is announced, as the announcement is made from it.
      tellMessage(backend, row, 'NewMessage');
      return row.message_id;
    }),
  );
}
/**
 * Numbers start at 1, so "Old 123." belongs to index 122 of the ids that add returns. The full
 * stop keeps "Old 1." from matching "Old 10.". Lengths go round in fives: number 5 has no extra
 * sentence, number 9 has four.
 */
const lines = (name: string, count: number) => Array.from({ length: count }, (_, i) => line(name, i + 1));

/**
 * fromEnd is the length hidden below the view: a height of 5000 with 600 visible and scrollTop
 * 4400 gives 0. Browsers may round or keep fractions here, so the tests allow 1.
 */
const scrollState = (page: Page) =>
  messageList(page).evaluate(list => ({
    height: list.scrollHeight,
    fromEnd: list.scrollHeight - list.clientHeight - list.scrollTop,
  }));

/** Resolves once the list has neither scrolled nor grown for some frames. */
const atRest = (page: Page) =>
  messageList(page).evaluate(async list => {
    // Counts frames in a row without a change, and any change sets the count back to 0. The first
    // frame never equals the empty start value, so even a still list takes 21 frames.
    for (let still = 0, last = ''; still < 20;) {
      await new Promise(requestAnimationFrame);
      const now = `${list.scrollTop} ${list.scrollHeight} ${list.clientHeight}`;
      [still, last] = [now === last ? still + 1 : 0, now];
    }
  });

/**
 * The pointer has to be over the list for the wheel to reach it. A positive distance goes towards
 * older messages, and the list is at rest on return, so a caller can measure at once.
 */
async function wheelUp(page: Page, distance: number) {
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, -distance);
  await atRest(page);
}

/** The text in the middle of the list, as "Old 123.". */
const middleText = (page: Page) =>
  messageList(page).evaluate(list => {
    const { top, height } = list.getBoundingClientRect();
    const rows = [...list.querySelectorAll('[data-testid="message"]')];
    // Measured from the top edge of a row, not from its own middle, to the middle of the list.
    const offCentre = (row: Element) => Math.abs(row.getBoundingClientRect().top - top - height / 2);
    // Rows without an "Old" number are passed over. At least one must be in the DOM, or the next
    // line throws.
    const [nearest] = rows.filter(row => /Old \d+\./.test(row.textContent)).sort((a, b) => offCentre(a) - offCentre(b));
    return /Old \d+\./.exec(nearest!.textContent)![0];
  });

/** Measures after every painted frame how far the row with the text, once seen, has moved while `work` ran. */
async function driftOf(page: Page, text: string, work: () => Promise<unknown>) {
  // The handle keeps the state object alive in the page, so the frame loop and the last evaluate
  // below work on the same one.
  const watch = await messageList(page).evaluateHandle((list, wanted) => {
    const [{ top: highest, bottom: lowest }, state] = [list.getBoundingClientRect(), { drift: 0, isOver: false }];
    let start: number | undefined;
    const measure = () => {
      const rows = [...list.querySelectorAll('[data-testid="message"]')];
      // A row that has left the DOM counts as infinitely far away. Before the start that is
      // ignored; afterwards it makes the drift infinite, so losing the row fails the test as
      // surely as moving it.
      const top = rows.find(row => row.textContent.includes(wanted))?.getBoundingClientRect().top ?? Infinity;
      // The first position inside the list's box stays the reference. A row first seen at 300,
      // then at 304 and at 300 again, has a drift of 4, though it ends where it began.
      if (top > highest && top < lowest) start ??= top;
      if (start !== undefined) state.drift = Math.max(state.drift, Math.abs(top - start));
    };
    // Taken before the work begins, so a row already in view is compared with its undisturbed
    // place.
    measure();
    // Resize observers run after animation frames and before the paint, so a new one sees what will be painted.
    const look = () => {
      const observer = new ResizeObserver(() => {
        measure();
        // An observer reports once as soon as it starts to observe, even if no size changes. One
        // report per frame is enough, and the next frame gets a new observer.
        observer.disconnect();
        if (!state.isOver) requestAnimationFrame(look);
      });
      observer.observe(document.body);
    };
    look();
    return state;
  }, text);
  await work();
  // Movement that follows the work, such as a late correction of the scroll position, still
  // counts.
  await atRest(page);
  // Ends the frame loop and reads the result in one go. A row that never came into view gives 0,
  // so the caller has to know that it does.
  return watch.evaluate(state => Object.assign(state, { isOver: true }).drift);
}

test('nothing moves what the reader is looking at', async ({ server, openAppAs }) => {
  const daniel = await new Device(server).signInAs('daniel');
  const numbers = add(server, lines('Old', 400));
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  await expect(bubble(page, 'Old 400.')).toBeInViewport();
  await atRest(page);

  await test.step('older messages loading above', async () => {
    // Each step may move the rows by its own length and no more.
    const STEP = 250;
    const { height } = await scrollState(page);
    // The height grows as older messages are added above, so this goes on until much more than the
    // first load is there.
    while ((await scrollState(page)).height < 2.5 * height) {
      // Chosen anew in each round, as every step pushes the last row 250 further down and soon out
      // of view.
      const text = await middleText(page);
      const top = async () => (await bubble(page, text).boundingBox())!.y;
      const before = await top();
      await wheelUp(page, STEP);
      // Scrolling up moves rows down: from 300 to 550 is 550 - 300 - 250 = 0. Rows inserted above
      // without a correction would show up as the difference.
      expect(Math.abs((await top()) - before - STEP)).toBeLessThanOrEqual(1);
    }
  });

  const text = await middleText(page);
  // The 8 is taken from the id, not from the index: for "Old 200." this starts from numbers[199]
  // and means "Old 192.", as long as ids follow one another.
  const above = numbers[Number(/\d+/.exec(text)) - 1]! - 8;
  // They run in this order on one page and nothing is undone, so the attachments are still open
  // when the window gets lower. Each waits for a visible effect, or the measuring could end before
  // anything has happened.
  const disturbances: Record<string, () => Promise<unknown>> = {
    async 'a reaction above'() {
      await daniel.call('chat/message/react', { group_id: groupId, message_id: above, reaction_type: '👍' });
      await expect(messageList(page).getByText('👍').first()).toBeAttached();
    },
    async 'a burst below'() {
      add(server, lines('New', 100));
      await expect(page.getByTestId('unread-mark')).toBeVisible();
    },
    async 'the input growing'() {
      await messageField(page).fill('One\nTwo\nThree');
      await button(page, 'Attach').click();
      await expect(button(page, 'Address')).toBeInViewport();
    },
    'the keyboard': () => page.setViewportSize({ width: 390, height: 760 }),
  };
  for (const [name, disturb] of Object.entries(disturbances)) {
    // Soft, so that one failure doesn't hide the others. Each call takes a new starting position,
    // so an earlier shift isn't counted twice.
    expect.soft(await driftOf(page, text, disturb), name).toBeLessThanOrEqual(1);
  }

  // Whoever writes wants to see it.
  await write(page, 'Back again');
  await expect(bubble(page, 'Back again')).toBeInViewport();
});

test('a long chat shows its newest messages whenever it comes to the front again', async ({ server, openAppAs }) => {
  add(server, lines('Old', 100));
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  // The check at the top of the second round judges the first return to the chat, and the one
  // after the loop judges the second.
  for (const _ of ['first', 'second']) {
    await expect(bubble(page, 'Old 100.')).toBeInViewport();
    await messageList(page).getByRole('button', { name: 'Profile of Daniel Okafor' }).last().click();
    await button(page, 'View Profile').click();
    await button(page, 'Message').click();
  }
  await expect(bubble(page, 'Old 100.')).toBeInViewport();
});

test('who is at the bottom stays there, and a picture arrives in the space kept for it', async ({
  server,
  openAppAs,
}) => {
  add(server, lines('Old', 60));
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  await expect(bubble(page, 'Old 60.')).toBeInViewport();
  // Waiting for the text comes first: a list that hasn't yet received the message is at rest too,
  // and would pass too early.
  const expectAtEnd = async (text: string) => {
    await expect(bubble(page, text)).toBeInViewport();
    await atRest(page);
    expect((await scrollState(page)).fromEnd).toBeLessThanOrEqual(1);
  };

  add(server, lines('Burst', 100));
  await expectAtEnd('Burst 100.');
  for (const content of lines('Drip', 30)) {
    add(server, [content]);
    // One message per frame leaves the list no time to settle between them, unlike the single ones
    // below.
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  await expectAtEnd('Drip 30.');
  for (let i = 1; i <= 10; i++) {
    add(server, [line('Single', i)]);
    await expectAtEnd(`Single ${i}.`);
  }

  const tall =
    '<svg xmlns="http://www.w3.org/2000/svg" width="300" height="400"><rect width="300" height="400"/></svg>';
  // The picture's request stays open until deliverPicture is called, so the message is laid out
  // without its image. The header lets a page from another origin use the answer.
  const deliverPicture = await holdBack(page, '**/*late.*', route =>
    route.fulfill({ contentType: 'image/svg+xml', body: tall, headers: { 'access-control-allow-origin': '*' } }),
  );
  add(server, [{ files: [{ url: 'late.jpg', file_type: 'photo', ratio: 75 }] }], 'MEDIA');
  add(server, [{ message: 'Below the picture' }]);
  await expectAtEnd('Below the picture');
  // naturalWidth is 0 until the image has been decoded, so a larger value shows that the held
  // answer has arrived.
  const loaded = () =>
    messageList(page)
      .locator('img[src*="late"]')
      .evaluate((image: HTMLImageElement) => image.naturalWidth);
  // The text stands under the picture, so it would move if the loaded image took more or less room
  // than was kept.
  const drift = await driftOf(page, 'Below the picture', async () => {
    deliverPicture();
    await expect.poll(loaded).toBeGreaterThan(0);
  });
  expect(drift).toBeLessThanOrEqual(1);

  await button(page, 'Attach').click();
  await expect(button(page, 'Address')).toBeInViewport();
  await expectAtEnd('Below the picture');
});

test('missed messages and the attachments lead whoever is just above the end to it', async ({ server, openAppAs }) => {
  add(server, lines('Old', 60));
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  await expect(bubble(page, 'Old 60.')).toBeInViewport();
  await atRest(page);

  // The first check makes sure that the wheel really left the end. Without it, a list that never
  // moved would pass the last one.
  const expectToFollow = async (work: () => Promise<unknown>) => {
    await wheelUp(page, 50);
    expect((await scrollState(page)).fromEnd).toBeGreaterThan(1);
    await work();
    await atRest(page);
    expect((await scrollState(page)).fromEnd).toBeLessThanOrEqual(1);
  };
  await expectToFollow(async () => {
    const goOnline = await goOffline(page);
    // Added while the page is offline, so all eight come in together after the return.
    add(server, lines('Missed', 8));
    await goOnline();
    await expect(bubble(page, 'Missed 8.')).toBeInViewport();
  });

  await test.step('a keyboard that closes brings the end near, though nothing scrolls', async () => {
    const upright = page.viewportSize()!;
    const KEYBOARD = 344;
    await page.setViewportSize({ ...upright, height: upright.height - KEYBOARD });
    await atRest(page);
    // 374 are scrolled in the low window. When the list gets its 344 back and keeps its scrollTop,
    // 30 are left below it.
    await wheelUp(page, KEYBOARD + 30);
    await page.setViewportSize(upright);
    // The missing button shows that the list counts this as being at the end, and so the next
    // message has to be followed.
    await expect(button(page, 'Go to the newest message')).toHaveCount(0);
    add(server, [line('New', 1)]);
    await expect(bubble(page, 'New 1.')).toBeInViewport();
    await atRest(page);
    expect((await scrollState(page)).fromEnd).toBeLessThanOrEqual(1);
  });
  await expectToFollow(async () => {
    await button(page, 'Attach').click();
    await expect(button(page, 'Address')).toBeInViewport();
  });
});

for (const reducedMotion of ['no-preference', 'reduce'] as const) {
  test(`a phone with open attachments is turned and turned back at a chat's end (motion: ${reducedMotion})`, async ({
    server,
    openAppAs,
  }) => {
    add(server, lines('Old', 60));
    const page = await openAppAs('emma', { reducedMotion });
    await openChat(page, 'Daniel Okafor');
    await button(page, 'Attach').click();
    await expect(button(page, 'Address')).toBeInViewport();
    await atRest(page);

    // On its side, the phone has a lower panel.
    const upright = page.viewportSize()!;
    await page.setViewportSize({ width: 844, height: 390 });
    await atRest(page);
    // Both turns change the height of the list and of the panel, so a position kept in pixels
    // wouldn't be enough to end at the last message.
    await page.setViewportSize(upright);
    await expect(bubble(page, 'Old 60.')).toBeInViewport();
    await atRest(page);
    expect((await scrollState(page)).fromEnd).toBeLessThanOrEqual(1);
  });
}

/**
 * A box at y 100 with a height of 50 gives 125. An element that isn't visible has no box, and this
 * throws.
 */
const middleOf = async (element: Locator) => {
  const { y, height } = (await element.boundingBox())!;
  return y + height / 2;
};

/** It bounces first. */
const expectInMiddle = (row: Locator) =>
  expect.poll(async () => Math.abs((await middleOf(row)) - (await middleOf(messageList(row.page()))))).toBeLessThan(2);

test('a quote leads to its message 5,000 rows up, and back', async ({ server, openAppAs }) => {
  const daniel = await new Device(server).signInAs('daniel');
  // Comes first, as the quoting message needs its id.
  const [quoteId] = add(server, [{ message: 'The very first idea' }]);
  add(server, [...lines('Old', 5000), { message: 'As I said', quoteId }]);
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  await bubble(page, 'As I said')
    .getByRole('button', { name: /^Reply to/ })
    .click();
  const target = bubble(page, 'The very first idea');
  await expect(target).toBeInViewport();
  await expectInMiddle(target);

  // Nothing has measured these rows, which are lower than the list expects. They will end a little below the screen.
  const newest = add(server, [{ message: 'New' }, { message: 'Newer' }, { message: 'Newest' }]).at(-1);
  const emma = [groupId, personByKey('emma').id] as const;
  const received = 'SELECT latest_received AS number FROM members WHERE group_id = ? AND person_id = ?';
  // The new rows are thousands of rows below the view, so their arrival is read from the reader's
  // membership in the database instead of from the screen.
  await expect.poll(() => server.backend.db.one<{ number: number }>(received, ...emma)?.number).toBe(newest);
  await atRest(page);
  // "Newest" is out of view when the way back begins. It is measured from the first frame that
  // shows it, so the long way itself doesn't count, but a correction after it does.
  const drift = await driftOf(page, 'Newest', async () => {
    await button(page, 'Return to Read Message').click();
    await expect(bubble(page, 'As I said')).toBeInViewport();
  });
  expect(drift).toBeLessThanOrEqual(1);
  await expectInMiddle(bubble(page, 'As I said'));

  // Here, a little above the end, only a new message may move the list.
  const above = { group_id: groupId, message_id: newest! - 14, reaction_type: '👍' };
  const driftAtReaction = await driftOf(page, 'Newest', async () => {
    await daniel.call('chat/message/react', above);
    await expect(messageList(page).getByText('👍').first()).toBeAttached();
  });
  expect(driftAtReaction).toBeLessThanOrEqual(1);
});

/** From now on, the page's timers of at least `from` milliseconds come late, as on a busy phone. */
const makeLate = (page: Page, from: number, by: number) =>
  page.evaluate(
    ([from, by]) => {
      // The present function is kept and wrapped, so a second call adds to the first. After (100,
      // 1500) and then (0, 700), a timer of 50 becomes 750 and then 2250. Timers that are already
      // running keep their time.
      const { setTimeout } = globalThis;
      globalThis.setTimeout = ((run: () => void, ms = 0) =>
        setTimeout(run, ms < from ? ms : ms + by)) as typeof setTimeout;
    },
    [from, by] as const,
  );

test('a jump ends at its message, however tall those around it are, and gives way to the button for the newest', async ({
  server,
  openAppAs,
}) => {
  const tall = { message: 'A long list\n'.repeat(120) };
  add(server, [...lines('Old', 50), tall]);
  // Tall messages stand on both sides of the target, so a position estimated from usual heights
  // would miss it.
  const [quoteId] = add(server, [{ message: 'The idea' }, line('Old', 51), tall, ...lines('Old', 60), tall]);
  add(server, [...lines('Old', 90), { message: 'As I said', quoteId }]);
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  const jump = () =>
    bubble(page, 'As I said')
      .getByRole('button', { name: /^Reply to/ })
      .click();
  await jump();
  await expectInMiddle(bubble(page, 'The idea'));

  await button(page, 'Go to the newest message').click();
  await expect(bubble(page, 'As I said')).toBeInViewport();
  // Made late only after the first jump, so what that one left behind isn't delayed. The second
  // jump is still unfinished when the button is pressed.
  await makeLate(page, 100, 1500);
  await jump();
  await button(page, 'Go to the newest message').click();
  await expect(bubble(page, 'As I said')).toBeInViewport();
  // 2500 outlasts the added 1500 by a second, so delayed timers of the abandoned jump, if up to
  // 1000 long, fire while the row is watched.
  expect(await driftOf(page, 'As I said', () => page.waitForTimeout(2500))).toBeLessThanOrEqual(1);
});

test('jumps and new messages that come at the same time', async ({ server, openAppAs }) => {
  const [quoteId] = add(server, [{ message: 'The idea' }]);
  add(server, [...lines('Old', 9), { message: 'As I said', quoteId }]);
  const page = await openAppAs('emma');
  await openChat(page, 'Daniel Okafor');
  const jump = () =>
    bubble(page, 'As I said')
      .getByRole('button', { name: /^Reply to/ })
      .click();

  await test.step('whoever has returned to the end isn’t pulled back from a new message', async () => {
    await jump();
    await expect(bubble(page, 'The idea')).toBeInViewport();
    await atRest(page);
    // Set before the return, so timers that belong to it are still waiting when the new message
    // arrives.
    await makeLate(page, 100, 1500);
    await button(page, 'Return to Read Message').click();
    await expect(bubble(page, 'As I said')).toBeInViewport();
    await atRest(page);
    add(server, [{ message: `Half a screen.${' And so on, and so forth.'.repeat(20)}` }]);
    await expect(bubble(page, 'Half a screen.')).toBeInViewport();
    expect(await driftOf(page, 'Half a screen.', () => page.waitForTimeout(2500))).toBeLessThanOrEqual(1);
  });

  await test.step('a new message doesn’t end a jump that has just begun', async () => {
    await wheelUp(page, 50);
    // Its animation starts a little late, as on a busy phone.
    await messageList(page).evaluate(list => {
      // The method comes from the prototype. The delayed one is put on this element alone, so
      // deleting that property later brings the original back.
      const { scrollTo } = list;
      // 90 has to stay below the 100 given to makeLate above, or that wrapper would turn it into
      // 1590.
      list.scrollTo = (...to: unknown[]) => void setTimeout(() => Reflect.apply(scrollTo, list, to), 90);
    });
    await jump();
    add(server, [line('Meanwhile', 1)]);
    await expect(bubble(page, 'The idea')).toBeInViewport();
    await atRest(page);
    // Asked again after the rest, as a list that reached the target and was then pulled to the new
    // message would pass the first check.
    await expect(bubble(page, 'The idea')).toBeInViewport();
    await messageList(page).evaluate(list => Reflect.deleteProperty(list, 'scrollTo'));
    // Returns to the end, where the next step expects its new message to be followed.
    await button(page, 'Go to the newest message').click();
  });

  await test.step('a new message holds up no jump', async () => {
    await makeLate(page, 0, 700);
    add(server, [line('New', 1)]);
    await expect(bubble(page, 'New 1.')).toBeInViewport();
    await jump();
    await expect(bubble(page, 'The idea')).toBeInViewport();
    await atRest(page);
    await expect(bubble(page, 'The idea')).toBeInViewport();
  });
});

test("a swipe opens the group's options, and one that drifts opens nothing", async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await openChat(page, 'Wattle Street');
  await atRest(page);
  // Touches are sent through the DevTools protocol, which Playwright offers for Chromium browsers.
  const tools = await page.context().newCDPSession(page);
  // The first half goes straight sideways and the drift comes with the second move: (-160, 50)
  // goes from 300,500 over 220,500 to 140,550.
  async function swipe(dx: number, dy: number) {
    const at = (x: number, y: number) => [{ x: 300 + x, y: 500 + y }];
    // Sent together, so that a slow machine makes no long press of it.
    await Promise.all([
      tools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0, 0) }),
      tools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(dx / 2, 0) }),
      tools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(dx, dy) }),
      tools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
    ]);
  }
  const selected = (name: string) => page.getByRole('tab', { name, selected: true });
  await swipe(-160, 50);
  // Gives a wrongly opened page time to appear before its absence is checked.
  await atRest(page);
  await expect(selected('Option')).toHaveCount(0);
  // The same way to the side with a drift of 5 instead of 50, so the drift alone decides.
  await swipe(-160, 5);
  await expect(selected('Option')).toBeVisible();
});
