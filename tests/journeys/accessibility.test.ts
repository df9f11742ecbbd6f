// axe-core on the main screens and modals. Each feature adds its own to the table.
import { createRequire } from 'node:module';
import type { Page } from '@playwright/test';
import type axe from 'axe-core';
import type { OpenAnything } from '@/app/devGallery/openAnything';
import { lightTheme } from '@/core/ui/theme/theme';
import { expect, today, usedBefore } from './app';
import { hasWorkshop } from './places';
import { test } from './workshop';

/**
 * This only gives the type. The object itself is a global of the page, so it can be used inside a
 * function handed to page.evaluate, as startOver does, and not in the test's own process.
 */
declare const openAnything: OpenAnything;

/**
 * Taken from the signature of getByRole, so a misspelt role in the table is a type error and not a
 * step that waits in vain.
 */
type Role = Parameters<Page['getByRole']>[0];
/**
 * Without a name, the role alone decides, as with a dialog or the single switch of a form. The
 * press counts only for a step of a way; find reads just the role and the name, so it would have
 * no effect in shows.
 */
type Element = [role: Role, name?: string | RegExp, press?: 'right' | 'long'];

/**
 * The order here is the order in which the rounds are built. The first two aren't signed in, and
 * isAtHome tells them from the others by these very words.
 */
const people = ['newcomer', 'guest', 'emma', 'daniel'] as const;

/**
 * One row of the table, played by open in a fixed order: the steps of the way, then the typing,
 * then the wait for what shows. An empty way means that the place is there as soon as the app has
 * started.
 */
interface Place {
  name: string;
  who: (typeof people)[number];
  /** Pressed one after the other; a name alone is a button's. */
  way: (Element | string)[];
  /** Then written into the last field. */
  types?: string;
  /** Where the device is. */
  at?: { latitude: number; longitude: number };
  /** Is there once the place has loaded. */
  shows: Element;
}

/**
 * The names of the main tabs are matched at their end, so something may stand before the word. The
 * $ also keeps them apart from other tabs: /Chat$/ doesn't match "Chat myself", which is a tab of
 * its own further down.
 */
const chats: Element = ['tab', /Chat$/];
const communities: Element = ['tab', /Community$/];
const map: Element = ['tab', /Map feed$/];
const friends: Element = ['tab', /Friends$/];
const more: Element = ['tab', /My Vemo$/];
/**
 * The ways build on each other by spreading, so a changed step here changes each place behind it.
 * With security, for instance, "a PIN" becomes four clicks: My Vemo, Settings, Security and
 * Account Management, Set PIN Code.
 */
const settings = [more, 'Settings'];
const profile = [...settings, 'My Profile'];
const security = [...settings, 'Security and Account Management'];
/**
 * The type must be written out wherever a way holds a pair in brackets. Left to inference,
 * ['button', /^Saturday Market/] would be an array of strings and expressions, no longer an
 * Element, and the table wouldn't accept it.
 */
const market: Place['way'] = [chats, ['button', /^Saturday Market/]];
const roversFeed: Place['way'] = [chats, ['button', /^Brunswick Rovers/], ['tab', 'Blog']];
const roversVotes: Place['way'] = [chats, ['button', /^Brunswick Rovers/], ['tab', 'Option'], ['button', /^Vote/]];
/**
 * The third entry makes open click with the right mouse button.
 */
const messageOptions: Place['way'] = [...market, ['button', 'Profile of Emma Clarke', 'right']];
const clarkes: Place['way'] = [chats, ['button', /^The Clarkes/]];
const bankAccounts: Place['way'] = [...clarkes, 'Attach', 'Payment account'];
const clarkesAlbums: Place['way'] = [...clarkes, ['tab', 'Option'], ['button', /^Album/]];
const shopping: Place['way'] = [chats, ['tab', /Chat myself/], ['button', /^Shopping/]];
const groupOptions: Place['way'] = [chats, ['button', /^Brunswick Rovers/], ['tab', 'Option']];
const newTask: Place['way'] = [more, 'Planner', 'To-do'];
/**
 * Any month has a 14th, so this finds a day whatever the date of the run. The slashes on both
 * sides keep the 14 from matching inside a longer number.
 */
const plannerDay: Place['way'] = [more, 'Planner', ['button', /\/14\//]];
/**
 * No name, so any dialog will do. The places that use it check only that one has opened, not
 * which.
 */
const dialog: Element = ['dialog'];
/**
 * The last step is held down for 900 ms, not clicked, because of its 'long'. The places that
 * spread this way start with the same long press.
 */
const sketch: Place['way'] = [...profile, 'Photo', 'Draw', ['button', 'OK', 'long']];
/**
 * In degrees, as setGeolocation takes them. Only places with an "at" have a position; for the
 * others it is taken away again.
 */
const brunswick = { latitude: -37.766, longitude: 144.961 };

/**
 * The order matters: the places of one person are cut into rounds of eight in the order they have
 * here, and a test is named after the first and the last of its round. A new row in the middle
 * therefore moves later places of that person into other rounds and may rename their tests. A row
 * needs a "shows" that isn't visible before the way has been walked, or the check would begin too
 * early.
 */
const places: Place[] = [
  { name: 'welcome', who: 'newcomer', way: [], shows: ['button', 'Skip'] },
  { name: 'permissions', who: 'newcomer', way: ['Skip'], shows: ['heading', /^Allow access/] },
  { name: 'login', who: 'guest', way: [], shows: ['button', 'Log In'] },
  { name: 'registration', who: 'guest', way: ['Sign Up'], shows: ['textbox', 'Full Name'] },
  { name: 'countries', who: 'guest', way: [['button', /^Choose Country/]], shows: ['radio', /Vietnam/] },
  { name: 'an alert', who: 'guest', way: ['Change'], shows: dialog },
  { name: 'friends', who: 'emma', way: [friends], shows: ['button', /^김민지/] },
  {
    name: 'friend requests',
    who: 'emma',
    way: [friends, ['tab', /^Received invites/]],
    shows: ['button', /^Accept: /],
  },
  {
    name: 'people nearby',
    who: 'emma',
    at: brunswick,
    way: [friends, 'Nearby'],
    shows: ['button', 'Daniel Okafor'],
  },
  {
    name: 'their filter',
    who: 'emma',
    at: brunswick,
    way: [friends, 'Nearby', 'Filter'],
    shows: ['heading', 'Filter'],
  },
  { name: 'the search', who: 'emma', way: [chats, 'Search'], types: 'daniel', shows: ['tab', 'Planner'] },
  { name: 'chats', who: 'emma', way: [chats], shows: ['button', /^김민지/] },
  { name: 'a new group', who: 'emma', way: [chats, 'Create group', ['switch']], shows: ['checkbox', 'Mon'] },
  { name: 'a folder', who: 'daniel', way: [chats, ['tab', 'Bakery']], shows: ['button', 'Copy Link'] },
  { name: "a folder's form", who: 'daniel', way: [chats, ['tab', 'Bakery'], 'Edit Folder'], shows: ['switch'] },
  { name: 'the map', who: 'emma', way: [map], shows: ['button', 'Zoom in'] },
  {
    name: 'the map’s feed',
    who: 'emma',
    way: [map, ['tab', /^Feed$/]],
    shows: ['button', 'Options'],
  },
  {
    name: 'a map post',
    who: 'emma',
    way: [map, ['tab', /^Feed$/], ['button', /^Comment/]],
    shows: ['textbox', 'Write a comment'],
  },
  {
    name: 'a new map post',
    who: 'emma',
    way: [map, ['tab', /^Feed$/], ['button', /^New post$/]],
    shows: ['switch', 'Tag types'],
  },
  { name: 'communities', who: 'emma', way: [communities], shows: ['button', /^Cat People/] },
  {
    name: 'joining a community',
    who: 'emma',
    way: [communities, ['button', /^Home Bakers/], 'Join Group'],
    shows: ['radio', /^Emma/],
  },
  { name: 'a chat room', who: 'emma', way: [chats, ['button', /^김민지/]], shows: ['textbox'] },
  {
    name: "a room's attachments",
    who: 'emma',
    way: [chats, ['button', /^김민지/], ['button', 'Attach']],
    shows: ['button', 'Address'],
  },
  {
    name: 'the search in a room',
    who: 'emma',
    way: [chats, ['button', /^김민지/], ['button', 'Search messages']],
    shows: ['button', 'Next day'],
  },
  {
    name: 'the font size',
    who: 'emma',
    way: [chats, ['button', /^김민지/], ['button', 'Font Size']],
    shows: ['slider'],
  },
  { name: 'the address book', who: 'emma', way: [more, 'Shipping address'], shows: ['button', /^Edit address: /] },
  {
    name: 'an address',
    who: 'emma',
    way: [more, 'Shipping address', 'Add address'],
    shows: ['radio', 'Other requests'],
  },
  { name: 'business cards', who: 'emma', way: [more, 'Business card'], shows: ['button', 'Edit: Clarke Physio'] },
  {
    name: 'the form of a business card',
    who: 'emma',
    way: [more, 'Business card', 'Edit: Clarke Physio'],
    shows: ['textbox', 'Company name'],
  },
  { name: 'bank accounts', who: 'emma', way: bankAccounts, shows: ['button', 'Edit: Emma Clarke'] },
  {
    name: 'the banks',
    who: 'emma',
    way: [...bankAccounts, 'Add account', ['button', /^Bank name/]],
    shows: ['radio', 'Latchkey'],
  },
  { name: 'own map pictures', who: 'emma', way: [more, ['button', /^My map album/]], shows: ['tab', 'Story'] },
  { name: 'the date picker', who: 'emma', way: [...clarkes, 'Schedule message'], shows: ['slider', 'Hour'] },
  { name: 'albums', who: 'emma', way: clarkesAlbums, shows: ['button', 'Add Album'] },
  { name: 'an album', who: 'emma', way: [...clarkesAlbums, ['button', /^3 Mum/]], shows: ['button', 'cat.svg'] },
  { name: 'cards in a room', who: 'emma', way: market, shows: ['button', 'Download'] },
  { name: 'a feed', who: 'emma', way: roversFeed, shows: ['button', 'Welcome to the Rovers'] },
  { name: 'a post', who: 'emma', way: [...roversFeed, ['button', /^Rovers 3/]], shows: ['button', 'Reply'] },
  { name: 'the post editor', who: 'emma', way: [...roversFeed, 'Create post'], shows: ['button', /General$/] },
  { name: 'votes', who: 'emma', way: roversVotes, shows: ['button', 'Participate'] },
  { name: 'a vote', who: 'emma', way: [...roversVotes, 'Participate'], shows: ['checkbox', 'The dumpling house'] },
  { name: 'the vote editor', who: 'emma', way: [...roversVotes, 'Add'], shows: ['textbox', 'Option 2'] },
  { name: 'the options of a message', who: 'emma', way: messageOptions, shows: ['button', 'Forward'] },
  { name: 'the share sheet', who: 'emma', way: [...messageOptions, 'Forward'], shows: ['checkbox', 'Jack Clarke'] },
  { name: 'the share screen', who: 'emma', way: [...messageOptions, 'Chat myself'], shows: ['checkbox', /^Shopping/] },
  { name: 'a group’s options', who: 'emma', way: groupOptions, shows: ['button', 'Members'] },
  { name: 'its QR code', who: 'emma', way: [...groupOptions, 'Share'], shows: ['button', 'Save QR'] },
  { name: 'its members', who: 'emma', way: [...groupOptions, 'Members'], shows: ['button', 'Daniel Okafor'] },
  { name: 'one member', who: 'emma', way: [...groupOptions, 'Daniel Okafor'], shows: ['button', 'Manage member'] },
  { name: 'adding members', who: 'emma', way: [...groupOptions, 'Add'], shows: ['checkbox', 'Ruth Clarke'] },
  { name: 'a new memo', who: 'emma', way: [chats, ['tab', 'Chat myself'], 'New memo'], shows: ['radio', 'Book'] },
  {
    name: 'a new open chat',
    who: 'emma',
    way: [['tab', /Community$/], 'New community'],
    shows: ['radio', 'Emma Clarke'],
  },
  {
    name: 'the place picker',
    who: 'emma',
    way: [...profile, ['button', /^Address/]],
    shows: ['button', 'Search address'],
  },
  { name: 'more', who: 'emma', way: [more], shows: ['button', 'Settings'] },
  { name: 'a profile', who: 'emma', way: [friends, ['button', /^김민지/]], shows: ['button', 'Unfriend'] },
  { name: 'followers', who: 'emma', way: [more, ['button', /Followers$/]], shows: ['tab', /^Following/] },
  { name: 'the planner’s month', who: 'emma', way: [more, 'Planner'], shows: ['button', 'Next month'] },
  { name: 'the planner’s day', who: 'emma', way: plannerDay, shows: ['heading', /^To-Do/] },
  { name: 'the planner’s settings', who: 'emma', way: [more, 'Planner', 'Set schedule'], shows: ['checkbox', 'Korea'] },
  { name: 'a new task', who: 'emma', way: newTask, shows: ['textbox', 'Write To-do'] },
  {
    name: 'a task',
    who: 'emma',
    way: [more, 'Planner', ['button', new RegExp(`^${today()}`)], 'Paint the clubrooms'],
    shows: ['button', 'Enter Chat Room'],
  },
  { name: 'who shares a task', who: 'emma', way: [...newTask, 'Add'], shows: ['checkbox', 'Jack Clarke'] },
  {
    name: 'how a task repeats',
    who: 'emma',
    way: [...newTask, 'Does not repeat', ['radio', 'Monthly']],
    shows: ['radio', 'Always'],
  },
  { name: 'notifications', who: 'emma', way: [more, ['button', /^Notification/]], shows: ['button', /Knock, knock!/] },
  {
    name: 'the scanner',
    who: 'emma',
    way: [friends, 'Scan QR', 'OK'],
    shows: ['button', 'Choose from gallery'],
  },
  { name: 'settings', who: 'emma', way: settings, shows: ['button', 'My Profile'] },
  { name: 'languages', who: 'emma', way: [...settings, 'Languages'], shows: ['radio', 'English'] },
  { name: 'notification settings', who: 'emma', way: [...settings, 'Notifications'], shows: ['switch'] },
  { name: 'terms in a frame', who: 'emma', way: [...security, 'Delete Account'], shows: ['checkbox'] },
  { name: 'a PIN', who: 'emma', way: [...security, 'Set PIN Code'], shows: ['textbox'] },
  { name: 'own profile', who: 'emma', way: profile, shows: ['button', 'Update name'] },
  { name: 'the photo picker', who: 'emma', way: [...profile, 'Photo'], shows: ['button', 'Choose files'] },
  { name: 'the sketch editor', who: 'emma', way: sketch, shows: ['button', 'Eraser'] },
  {
    name: 'its stickers',
    who: 'emma',
    way: [...sketch, 'Emoji', 'Puppy', 'Sticker 1', 'Rainbow'],
    shows: ['button', 'Sticker 12'],
  },
  { name: 'its layers', who: 'emma', way: [...sketch, 'Layer 1'], shows: ['radio', 'Layer 3'] },
  { name: 'a picture', who: 'emma', way: [...clarkes, 'Photo'], shows: ['button', 'View in chat'] },
  { name: 'a new note', who: 'emma', way: [...shopping, 'Write a note'], shows: ['textbox', 'Title'] },
  {
    name: 'a word found in a memo',
    who: 'emma',
    way: [...shopping, 'Search messages'],
    types: 'honey',
    shows: ['button', 'Next result'],
  },
  { name: 'an input dialog', who: 'emma', way: [...profile, 'Update name'], shows: dialog },
  { name: 'an action sheet', who: 'emma', way: [...profile, 'Gender Female'], shows: dialog },
  {
    name: 'the shop in a profile',
    who: 'emma',
    way: [...settings, 'Ads in profile', ['switch', 'Show my shop on profile'], ['radio', /^External business/]],
    shows: ['button', 'Pay & Save'],
  },
  {
    name: 'the own businesses',
    who: 'emma',
    way: [...settings, 'Ads in profile', ['switch', 'Show my shop on profile'], 'Select Tovik Business'],
    shows: ['radio', /^Merri Cycles/],
  },
  { name: 'purchases', who: 'emma', way: [more, 'Purchase history'], shows: ['tab', '1 Week'] },
  { name: 'the wallet', who: 'emma', way: [more, 'Wallet'], shows: ['button', /Recharge V/] },
  { name: 'tags', who: 'emma', way: [more, 'Wallet', ['tab', 'Stickers']], shows: ['button', /^Watch an ad/] },
  {
    name: 'packs of points',
    who: 'emma',
    way: [more, 'Wallet', 'Recharge V points'],
    shows: ['radio', /50/],
  },
];

/**
 * Most pairs below take their colours from the theme itself, so they follow when it changes. Those
 * written as hex codes don't and have to be changed by hand.
 */
const { color } = lightTheme;

/** The theme is given, and these of its colours fall short of the contrast asked for. Any other pair is a finding. */
const excusedContrasts: [text: string, background: string][] = [
  [color.text[60], color.background.primary],
  [color.text[60], color.interface[20]],
  [color.tab.inactive, color.background.primary],
  [color.secondary, color.background.primary],
  // A link in a text.
  ['#0E7AFE', color.background.primary],
  [color.primary, color.chat.background],
  // The state of an order.
  [color.accents.secondaryTertiary, color.background.primary],
  [color.secondaryGreen, color.background.primary],
  // The priority of a finished task.
  [color.text[40], '#E6E6E6'],
  // A finished plan and a birthday in the planner's month.
  [color.text[40], '#F5F6F8'],
  [color.text[0], '#E83F6D'],
  // The button that saves a task has the colour of its priority.
  [color.text[0], '#FB8500'],
  // The step that a task is at, and those that it hasn't reached.
  [color.text[0], '#0095FF'],
  [color.text[60], '#E0E0E0'],
];

/**
 * For a contrast finding, axe puts the two measured colours into the data of the first check under
 * "any". Where there is no check or no data, the text compared is "undefined,undefined", which
 * equals no pair, so such a node stays a finding.
 */
function isExcused({ any: [check] }: axe.NodeResult) {
  const { fgColor, bgColor } = (check?.data ?? {}) as { fgColor?: string; bgColor?: string };
  // The pair is joined by a comma and put in lower case, since axe reports its colours that way:
  // ['#0E7AFE', '#FFFFFF'] would become "#0e7afe,#ffffff". The text comes first and the background
  // second; a pair in the wrong order excuses nothing. The match is exact, so a colour that is one
  // step off, as in the middle of a fade, isn't excused.
  return excusedContrasts.some(pair => pair.join().toLowerCase() === `${fgColor},${bgColor}`);
}

/**
 * A path on the disk, found through the module resolution of Node. An ES module has no require of
 * its own, so one is created from the URL of this module.
 */
const checker = createRequire(import.meta.url).resolve('axe-core/axe.min.js');

/**
 * Gives one line of text for each element at fault and an empty list when there is none. The test
 * asks for it repeatedly until it is empty, so it must be possible to call it any number of times
 * on the same page.
 */
async function seriousFindings(page: Page) {
  // The script lives as long as the document. It is still there for the next place when startOver
  // could close everything, and gone after a reload, so the page is asked each time.
  if (!(await page.evaluate(() => 'axe' in window))) await page.addScriptTag({ path: checker });
  // This function runs in the browser and sees nothing of this module, and what it returns is
  // copied back as plain data. That is why the filter with the excused colours comes afterwards,
  // out here.
  const { violations } = await page.evaluate(async () => {
    // What is still fading in has paler colours. A spinner never finishes.
    const ending = document.getAnimations().filter(({ effect }) => effect?.getTiming().iterations !== Infinity);
    // The promise of an animation rejects when it is cancelled, for instance because its element
    // goes away. With Promise.all, that would fail the whole check; allSettled just waits until
    // each has come to an end of some kind.
    await Promise.allSettled(ending.map(animation => animation.finished));
    // The type of window knows nothing of the added script, hence the cast. The option keeps the
    // full details to the violations, the only part that is read.
    return (window as unknown as { axe: typeof axe }).axe.run({ resultTypes: ['violations'] });
  });
  // Lesser impacts are dropped as a whole, but contrasts are excused element by element. If one
  // violation lists three texts and two of them have an excused pair, one line is left; if all
  // three have, the violation leaves nothing.
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) =>
      nodes
        .filter(node => id !== 'color-contrast' || !isExcused(node))
        .map(({ html, failureSummary }) => `${id}: ${failureSummary} ${html}`),
    );
}

/**
 * Turns both spellings of a step into a locator. Names given as a string must match in full, so
 * 'Add' doesn't hit 'Add account'; for an expression "exact" has no effect. Of several matches the
 * last in the document is taken, which is why a way needs no step to say which one is meant.
 */
function find(page: Page, element: Element | string) {
  const [role, name]: Element = typeof element === 'string' ? ['button', element] : element;
  return page.getByRole(role, { name, exact: true }).last();
}

/**
 * Walks from the start of the app to the place. No waits stand between the steps, because a click
 * waits by itself until its element is there and can be pressed.
 */
async function open(page: Page, { way, types, shows }: Place) {
  for (const step of way) {
    // A string has to be sorted out first: indexing it would give a letter, such as the "i" of
    // 'Skip', and not a missing press.
    const press = typeof step === 'string' ? undefined : step[2];
    // A long press is a left click with 900 ms between down and up. Otherwise the button is
    // 'right' or undefined, and undefined means the left one.
    await find(page, step).click(press === 'long' ? { delay: 900 } : { button: press });
  }
  if (types) await page.getByRole('textbox').last().fill(types);
  // Retries until the element is visible. Without it, the check could look at a screen that is
  // still loading and find nothing wrong because there is nothing on it.
  await expect(find(page, shows)).toBeVisible();
}

/**
 * Closes all that is open. Where the app asks about that, and before the sign-in, only a new start leads back, without what
 * was entered.
 */
async function startOver(page: Page, place: Place) {
  if (isAtHome(place)) await hasWorkshop(page);
  // The order of the two conditions matters: for a newcomer or a guest the page isn't asked at
  // all, and the function goes on to the reload.
  const isBack =
    isAtHome(place) &&
    (await page.evaluate(() => {
      // Closing and counting happen in one go on the page. A screen that asks before it closes
      // leaves the depth above 0, and then the reload below does the work.
      openAnything.closeAll();
      return openAnything.open().depth === 0;
    }));
  if (isBack) return;
  // This must come before the reload, or the app could start with what was entered at the last
  // place. Object.keys gives a finished list, so removing entries during the loop skips none.
  await page.evaluate(() => {
    for (const key of Object.keys(localStorage)) if (key.includes('DRAFT')) localStorage.removeItem(key);
  });
  await page.reload();
}

/**
 * Signed in or not. It decides how the app is opened for a round and whether startOver may try to
 * close the screens without a reload. That it stands below startOver does no harm, as that runs
 * only once the module has been loaded.
 */
const isAtHome = ({ who }: Place) => who !== 'newcomer' && who !== 'guest';
/** Places that are opened one after the other on one device. */
const rounds = people.flatMap(person => {
  // Filtered by person first, so a round never mixes two of them. That is what allows the test to
  // open the app only for the first place of a round.
  const own = places.filter(({ who }) => who === person);
  // With 17 places the length is ceil(17 / 8) = 3, and the slices hold 8, 8 and 1. Someone without
  // a place gets no round at all, so no round is empty.
  return Array.from({ length: Math.ceil(own.length / 8) }, (_, i) => own.slice(8 * i, 8 * i + 8));
});

// One test for each round. The tests are registered while the module loads, so the rounds must be
// complete by then.
for (const round of rounds) {
  // The cast tells the compiler what the cutting above ensures: a round has at least one place.
  // The same holds for the "!" in the title.
  const [first] = round as [Place];
  // Two newcomer places, for instance, make "no serious finding from welcome to permissions".
  // Playwright refuses two tests with the same title in a file, so the names at the ends of the
  // rounds have to differ.
  test(`no serious finding from ${first.name} to ${round.at(-1)!.name}`, async ({ openApp, openAppAs }) => {
    const remembers = { IS_SHOWED_GUIDELINE_MAP: true };
    // A newcomer's device remembers nothing, which brings up the welcome, while a guest's has been
    // used before and starts at the login. Only those signed in are granted the geolocation here.
    const page = await (isAtHome(first)
      ? openAppAs(first.who, { remembers, permissions: ['geolocation'] })
      : openApp({ remembers: first.who === 'guest' ? usedBefore : {} }));
    for (const place of round) {
      await test.step(place.name, async () => {
        // The first place starts from the app as it was just opened; only the later ones have
        // something to clear away.
        if (place !== first) await startOver(page, place);
        // Set for each place and before its way is walked, since a step may already ask for the
        // position. Null takes away the position of the place before; otherwise Brunswick would
        // stay in force for the rest of the round.
        await page.context().setGeolocation(place.at ?? null);
        await open(page, place);
        // A pressed button takes a moment to get its full colour back.
        await expect.poll(() => seriousFindings(page)).toEqual([]);
      });
    }
  });
}
