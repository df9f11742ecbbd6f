// Every screen and modal, opened one after the other on the same page, whoever is there and whatever the connection.
import type { Page } from '@playwright/test';
import type { OpenAnything } from '@/app/devGallery/openAnything';
import { eg } from '@/core/i18n/tables/eg';
import { en } from '@/core/i18n/tables/en';
import { es } from '@/core/i18n/tables/es';
import { vi } from '@/core/i18n/tables/vi';
import { mainTabs, ScreenConstant } from '@/core/navigation/screenConstant';
import type { Backend } from '@server/kernel/calls';
import { Device } from '@server/tests/device';
import { routes } from '../phone/routes';
import { expect, goOffline, usedBefore } from './app';
import { workshopSite } from './buildApp';
import { hasWorkshop, hearFaults, openPlace, otherForms, places, pressBack } from './places';
import { findCrowded, findCut, findSlips, findUnnamed } from './textFaults';
import { test } from './workshop';

/**
 * Lives in the page, not in the test's process, so it can be used only within functions that are
 * handed to the page.
 */
declare const openAnything: OpenAnything;

/** In milliseconds, on the page's clock. Many screens fetch or take the focus only after a delay. */
const MOMENT = 1000;
/** More than any request or attempt may take. */
const LONG = 60_000;

/** In the languages in which the app is seen here. */
const appsOwn = new Set<string>([...Object.values(en), ...Object.values(es)]);

/**
 * Set before the walk begins, and again for a place that goes on turning.
 */
const position = { latitude: -37.766, longitude: 144.961 };

/** Going back from these leaves the app. */
const ground = new Set<string>([...mainTabs, ScreenConstant.MAIN]);

/**
 * Routes that may rightly end on a ground screen. Any other route that ends there has not opened.
 */
const leadsToMain = new Set<string>([...ground, ScreenConstant.SPLASH]);

/** What is in front, once nothing turns there any more; until then, nothing. */
function look() {
  // A progress bar that states its value is at work but not turning, so it doesn't hold up the
  // look.
  const turning = document.querySelectorAll('[aria-busy=true], [role=progressbar]:not([aria-valuenow])');
  // Spinners on covered, inert screens or in invisible parts don't count, or one beneath a modal
  // would block the look for good.
  const isTurning = [...turning].some(
    element => !element.closest('[inert]') && element.checkVisibility({ visibilityProperty: true }),
  );
  // False while something turns, which keeps `waitForFunction` polling; `Sight` leaves that false
  // out.
  return !isTurning && openAnything.open();
}

/**
 * Gives a place three chances: after a second of the page's clock, within another real second, and
 * after the page's clock has leapt a minute ahead. Returns undefined if it still turns then, which
 * the caller reports.
 */
async function lookWhenAtRest(page: Page, note: (fault: string) => void) {
  // What a timer throws ends this call, and is heard nowhere else.
  const pass = (time: Promise<void>) => time.catch(error => note(String(error)));
  await pass(page.clock.runFor(MOMENT));
  const atOnce = await page.evaluate(look);
  if (atOnce) return atOnce;
  const soon = await page.waitForFunction(look, undefined, { timeout: 1000 }).catch(() => undefined);
  if (!soon) {
    // This browser tells a position once only, and a map beneath may have taken it.
    await page.context().setGeolocation(position);
    // Lets timeouts and repeated attempts of the app run out at once, instead of waiting a real
    // minute for them.
    await pass(page.clock.fastForward(LONG));
  }
  const late = soon ?? (await page.waitForFunction(look, undefined, { timeout: 60_000 }).catch(() => undefined));
  // `waitForFunction` yields a handle to the object in the page, and the callers need its plain
  // value.
  return late?.jsonValue();
}

type Sight = Exclude<ReturnType<typeof look>, false>;

/** Presses the browser's back button, and tells whether that has led away, or whether there is another way. */
async function canLeave(page: Page, before: Sight) {
  const wasIn = { route: before.route, modals: before.modals };
  // Runs in the page, so it can use nothing from this scope but what is passed in as its argument.
  const hasWay = ({ route, modals }: typeof wasIn) => {
    const open = openAnything.open();
    // A question of whether to leave, or a dialog that wants to be answered.
    const answers = document.querySelectorAll('[aria-modal] :is(button, [role=button]):not([aria-disabled=true])');
    // Going from two modals to one counts as leaving, though the route stays. A modal with an
    // enabled button counts even if the press changed nothing, since that button is the other way.
    return open.route !== route || open.modals.length < modals.length || answers.length > 0;
  };
  // Looks at once and then for up to five seconds, because a screen may close with a delay.
  // Running out of time is an answer here, not an error.
  const leaves = async () => {
    await pressBack(page);
    if (await page.evaluate(hasWay, wasIn)) return true;
    return page.waitForFunction(hasWay, wasIn, { timeout: 5000 }).then(
      () => true,
      () => false,
    );
  };
  // The first press may have closed a dialog that opened just then.
  return (await leaves()) || leaves();
}

/** Headers and labels take their room only once they have been measured, so that counts which stays. */
async function findLastingCrowd(page: Page) {
  // Kept outside the poll, so that the last finding is at hand when the poll gives up.
  let found: string[] = [];
  const look = async () => {
    // Names and messages that people wrote may be cut, the app's own words may not. The match is
    // exact, so a text with a value filled in is passed over.
    const cut = (await page.evaluate(findCut)).filter(text => appsOwn.has(text));
    return (found = [...(await page.evaluate(findCrowded)), ...cut.map(text => `"${text}" is cut`)]);
  };
  // Ends as soon as one look finds nothing. If thirty seconds don't bring that, the error is
  // swallowed and the crowd that stayed is returned.
  await expect
    .poll(look, { timeout: 30_000 })
    .toEqual([])
    .catch(() => {});
  return found;
}

/** What goes wrong on the way through all places, each with the place. */
async function faultsOnTheWay(page: Page, url: string) {
  // Faults are gathered instead of thrown, so that one run tells of all places and a bad one
  // doesn't hide those after it.
  const faults: string[] = [];
  let here = 'the start';
  // Reads `here` at the moment of the call, so an error that arrives late is put down to the place
  // that is open by then.
  const note = (what: string) => faults.push(`${here}: ${what}`);
  hearFaults(page, note);

  for (const place of [...places, ...otherForms]) {
    // Set before the place is opened, so that what goes wrong during the opening carries its name.
    here = place.name;
    await openPlace(page, place, url);
    const sight = await lookWhenAtRest(page, note);
    if (!sight) {
      note('something turns for ever');
      // The remaining checks need a sight to judge, so they are skipped, and the back button isn't
      // pressed either.
      continue;
    }
    // `undefined` has no underscore and is reported, `btn_app_save` is reported if it is a key of
    // the table, and other words with an underscore pass, since people may write such things.
    for (const slip of await page.evaluate(findSlips)) if (slip in en || !slip.includes('_')) note(`says "${slip}"`);
    for (const element of await page.evaluate(findUnnamed)) note(`has no name for the ${element}`);
    for (const fault of await findLastingCrowd(page)) note(fault);
    const { route, isUnsaved } = await page.evaluate(() => openAnything.open());
    // The route is compared because a modal lies over some other route, whose unsaved state says
    // nothing about this place.
    if (isUnsaved && route === place.name) note('asks before it closes, though nothing was entered');
    // With a modal on top, even a main tab isn't ground: the back button then has something to
    // close.
    const isGround = sight.modals.length === 0 && ground.has(sight.route ?? '');
    // Comes after the checks of the text, since pressing back takes the place away.
    if (!isGround && !(await canLeave(page, sight))) note('has no way back');
    // Modals are exempt here, because the route beneath them may well be a main tab.
    if (isGround && place.kind === 'route' && !leadsToMain.has(place.name)) note('does not open');
  }
  return faults;
}

/** Little room, long words and the largest letters. */
const cramped = {
  viewport: { width: 320, height: 640 },
  remembers: { ...usedBefore, DARO_LANGUAGE: 'es', FONT_SIZE: 8 },
};

/** The app stands in a column there. */
const computer = { viewport: { width: 1280, height: 800 }, hasTouch: false };

/** Gives everybody and everything a long name. */
function lengthenNames({ db }: Backend) {
  // One word of 35 letters: with no space in it, it can't wrap as several short names would.
  const long = 'Wolfeschlegelsteinhausenbergerdorff';
  db.run(`UPDATE people SET target_language = 'es', name = name || ' ${long}'`);
  // Groups without a name keep the empty one, or they would turn into named groups.
  db.run(`UPDATE groups SET name = name || ' ${long}' WHERE name != ''`);
  db.run(
    `UPDATE business_cards SET card = json_set(card, '$.company_name', '${long}', '$.email', '${long}@cafe.example')`,
  );
}

// `cramped` must be passed as the very object, because the test compares by identity when it
// decides whether to lengthen the names. A copy with the same values would leave them short.
for (const [who, where, device] of [
  ['a member', 'online, on a small phone with long names', cramped],
  ['a member', 'offline', {}],
  ['a member', 'on a computer', computer],
  ['a guest', 'online, on a small phone with long names', cramped],
  ['a guest', 'offline', {}],
] as const) {
  test(`every screen and modal opens for ${who} ${where}`, async ({ openApp, openAppAs, server }) => {
    // A busy machine needs more than a second for each of some two hundred places.
    test.slow();
    // Done before the app opens, so that its first fetch already brings the long names.
    if (device === cramped) lengthenNames(server.backend);
    // Spread after `usedBefore` for a guest, so what `cramped` remembers wins, while the other
    // devices keep the plain `usedBefore`.
    const options = { permissions: ['geolocation', 'notifications'], ...device };
    const page = await (who === 'a guest'
      ? openApp({ remembers: usedBefore, ...options })
      : openAppAs('emma', options));
    await page.context().setGeolocation(position);
    await page.clock.install();
    // Loads the app anew under the installed clock, so that its timers obey `runFor` and
    // `fastForward` from the start.
    await page.reload();
    await hasWorkshop(page);
    // The connection goes only now, because the reload and the workshop still needed it.
    if (where === 'offline') await goOffline(page, workshopSite);
    expect(await faultsOnTheWay(page, server.url)).toEqual([]);
  });
}

const { MAIN, FRIEND_SEARCH_SCREEN, CHAT_TAB_SCREEN, SELECT_ADDRESS, WORKING_TIME_SCREEN } = ScreenConstant;

for (const [language, name, params, text] of [
  ['vi', MAIN, { screen: FRIEND_SEARCH_SCREEN }, vi.title_contact_friend_list_birthday],
  ['vi', MAIN, { screen: CHAT_TAB_SCREEN }, vi.title_folder_chat_myself],
  ['eg', SELECT_ADDRESS, {}, eg.title_address_province],
  ['eg', WORKING_TIME_SCREEN, routes[WORKING_TIME_SCREEN].params, eg.title_app_date_day_names_short_4],
] as const) {
  test(`where there is the least room for it, "${text}" is whole`, async ({ openAppAs, server }) => {
    // The language is set twice: here for the person on the server, and below for what the device
    // remembers.
    server.backend.db.run('UPDATE people SET target_language = ?', language);
    const remembers = { ...cramped.remembers, DARO_LANGUAGE: language };
    // The demo's birthdays go by the back-end's clock, which has another day than Seoul for nine hours.
    const { timeZone: timezoneId } = Intl.DateTimeFormat().resolvedOptions();
    const page = await openAppAs('emma', { ...cramped, remembers, timezoneId });
    await hasWorkshop(page);
    await openPlace(page, { kind: 'route', name, params }, server.url);
    await expect(page.getByText(text, { exact: true })).toBeVisible();
    // Another font would give the text another width, so measuring waits until the fonts have
    // loaded.
    await page.evaluate(() => document.fonts.ready);
    // Being visible isn't enough, as a text that ends in an ellipsis counts as visible too.
    expect(await page.evaluate(findCut)).not.toContain(text);
  });
}

/** These show nothing of a group's, or have nothing left to show: a note says itself that it is gone. */
const showNothing = new Set<string>([
  ScreenConstant.ADD_MEMBER_TO_GROUP_SCREEN,
  ScreenConstant.CATEGORIES_LIST_SCREEN,
  ScreenConstant.CONFIRM_PASSWORD_OPEN_GROUP_SCREEN,
  ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN,
  ScreenConstant.CREATE_EVENT_SCREEN,
  ScreenConstant.CREATE_EXTEND_MESSAGE,
  ScreenConstant.CREATE_VOTE_SCREEN,
  ScreenConstant.EXTEND_MESSAGE_DETAIL,
  ScreenConstant.GROUP_TRANSLATE_SETTING_SCREEN,
  ScreenConstant.OVERVIEW_OPEN_CHAT,
  ScreenConstant.PENDING_ALBUM_LIST_SCREEN,
  ScreenConstant.SETTING_PASSWORD_OPEN_CHAT_SCREEN,
]);

/** The option page comes first, since it closes the media beneath it. */
const groupPages = [
  ...new Set([
    ScreenConstant.CHAT_OPTION_SCREEN,
    ...places.flatMap(({ kind, name, params }) => (kind === 'route' && 'groupId' in params ? name : [])),
  ]),
].filter(name => !showNothing.has(name));

test('when a group ends, its open pages close', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma');
  await hasWorkshop(page);
  const group = server.backend.db.one<{ id: string }>(`SELECT id FROM groups WHERE name = 'Brunswick Rovers'`);
  const screens = page.locator('[data-screen]');
  // Screens that were there before the first group page. The page at `index` is therefore found at
  // `open + index`.
  const open = await screens.count();
  for (const [index, name] of groupPages.entries()) {
    // The group's id comes last and replaces the one from the list, so that all pages show the
    // group that is about to end. A page missing from the list gets the id alone.
    const params = { ...places.find(place => place.name === name)?.params, groupId: group?.id };
    await page.evaluate(([route, given]) => openAnything.route(route as never, given), [name, params] as const);
    // Waits for each page before the next is opened, which keeps the order of the screens equal to
    // that of `groupPages`.
    await expect(screens, name).toHaveCount(open + index + 1);
    await expect(screens.last().getByRole('button', { name: 'Back' }), name).toBeVisible();
  }
  // Another device of the same person ends the group, so the page has to hear of it from the
  // server and can't react to a tap of its own.
  await (await new Device(server).signInAs('emma')).call('chat/group/delete', { group_id: group?.id });
  // Goes through all pages, the covered ones too, since a person would come upon them on the way
  // back.
  for (const [index, name] of groupPages.entries()) {
    await expect(screens.nth(open + index), name).toContainText(/You’re not in this chat/);
  }
});

test('the largest letters keep clear of the border of the narrowest button', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', { ...cramped, remembers: { ...usedBefore, FONT_SIZE: 8 } });
  await hasWorkshop(page);
  await openPlace(
    page,
    places.find(({ name }) => name === 'SendLocationModal')!,
    server.url,
  );
  const title = page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).getByText('Cancel');
  await expect(title).toBeVisible();
  const room = () =>
    title.evaluate(node => {
      // A range measures the letters themselves; the box of the element around them may be wider.
      const letters = document.createRange();
      letters.selectNodeContents(node);
      const [inner, outer] = [letters.getBoundingClientRect(), node.closest('button')!.getBoundingClientRect()];
      // The narrower side counts. With a button from 10 to 110 and letters from 18 to 104, the
      // gaps are 8 and 6, and the result is 6.
      return Math.min(inner.left - outer.left, outer.right - inner.right);
    });
  await expect.poll(room).toBeGreaterThan(4);
});

test('slips of the code are found in every text', async ({ page }) => {
  await page.setContent(`
    <p>Hello undefined, you owe NaN. Nullified</p>
    <p hidden>null</p>
    <p>You have &lt;b>3 tasks, see link[Terms](terms)</p>
    <button aria-label="Call [object Object]"></button>
    <input value="Invalid Date" placeholder="btn_app_save">
  `);
  const found = await page.evaluate(findSlips);
  // Sorted because the order of finding doesn't matter. "Nullified" and the hidden "null" must be
  // absent: a slip is a word of its own, and one that can be seen.
  expect(found.sort()).toEqual(['<b>', 'Invalid Date', 'NaN', '[object Object]', 'btn_app_save', 'link[', 'undefined']);
});

test('a screen reader must have a name for everything that can be pressed or filled in', async ({ page }) => {
  const picture = '<svg width="24" height="24"></svg>';
  // Each paragraph starts with a word of its own, by which a finding can be traced to its case.
  // The first five lack a name; the others have one, or need none because they merely scroll, are
  // inert or are hidden.
  await page.setContent(`
    <p>Bare <button>${picture}</button></p>
    <p>Hidden text <a href="/"><span aria-hidden="true">Call</span>${picture}</a></p>
    <p>Only typed <input value="Oranges"></p>
    <p>Picture <img tabindex="0" width="24" height="24"></p>
    <p>Blank <span role="tab" aria-label=" ">…</span></p>
    <p>Labelled <button aria-label="Back">${picture}</button> <button><img alt="Emma"></button></p>
    <p>Pointing <span id="wifi">Wi-Fi</span> <span role="switch" aria-labelledby="wifi">${picture}</span></p>
    <p>Fields <input placeholder="Name"> <label>Town <input></label></p>
    <p>Scrolling <span tabindex="0" style="overflow: auto hidden"></span></p>
    <p inert>Covered <button>${picture}</button></p>
    <p>Gone <button style="visibility: hidden">${picture}</button></p>
  `);
  const found = await page.evaluate(findUnnamed);
  // The part from "at" to "beside" is removed before comparing, so that the expectation rests on
  // the kind of element and the text next to it.
  expect(found.map(element => element.replace(/ at .* beside/, ''))).toEqual([
    'button "Bare"',
    'a "Hidden text Call"',
    'input "Only typed"',
    'img "Picture"',
    'tab "Blank …"',
  ]);
});

test('what has too little room is found', async ({ page }) => {
  // Wider than the body, which is centred and so spans 50 to 370. The frame ends at 280 + 60 + 2 =
  // 342 within a body of 320: beyond the app's column, yet still inside the window. The edge that
  // counts is thus the column's.
  await page.setViewportSize({ width: 420, height: 640 });
  // Starts at 100, so it lies over the title that may be 300 wide, but not over the one of 80. The
  // second title is cut without being crowded.
  const button = '<button style="position: absolute; left: 100px">Save</button>';
  await page.setContent(`
    <style>
      body { width: 320px; margin: 0 auto; transform: translateZ(0) }
      h1 { max-width: 300px; white-space: nowrap; overflow: hidden; text-overflow: ellipsis }
    </style>
    ${button}<h1>The holidays by the lake</h1>
    ${button}<h1 style="width: 80px">The holidays in the hills</h1>
    <p>Right <span style="position: absolute; left: 300px">beyond the edge</span></p>
    <p>Frame <i style="position: absolute; left: 280px; width: 60px; border: 1px solid"></i></p>
    <p>Hand <span style="word-break: break-all; display: inline-block; width: 30px">Female</span></p>
    <p style="word-break: break-all; width: 90px">Turn notifications on</p>
    <p style="display: flex; width: 100px">Wolfeschlegelstein<svg width="24" height="24" style="min-width: 0"></svg></p>
    <p role="tablist" style="width: 90px"><b role="tab"><i style="display: block; overflow: hidden; width: 50px">Publications</i></b></p>
    <p role="tablist" style="width: 90px"><b role="tab"><i style="display: block; overflow: hidden; width: 0">Closed</i></b></p>
    <p style="display: -webkit-box; -webkit-box-orient: vertical; -webkit-line-clamp: 2; overflow: clip; text-overflow: ellipsis; width: 90px">One line, another and a third one</p>
    <div style="overflow: auto; width: 200px; white-space: nowrap">A row of chips that goes on and on, and then on</div>
  `);
  // Absent are the tab of no width, which is closed, the clamped paragraph, which ends in an
  // ellipsis, and the row that can be scrolled.
  expect(await page.evaluate(findCrowded)).toEqual([
    'the title "The holidays by the lake" lies over the button "Save"',
    'an icon beside "Wolfeschlegelstein" is squeezed',
    '"beyond the edge" runs off the screen',
    '"Frame" runs off the screen',
    '"Female" is broken',
    '"Turn notifications on" is broken',
    'the tab "Publications" is cut',
  ]);
  // These three end in an ellipsis. The clipped tab has none, which is why it appears among the
  // crowded instead.
  expect(await page.evaluate(findCut)).toEqual([
    'The holidays by the lake',
    'The holidays in the hills',
    'One line, another and a third one',
  ]);
});
