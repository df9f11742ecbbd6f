/*
 * Drives a real root stack through the functions of navigation.ts and checks which pages are open,
 * in what order and with which parameters. Before each test the stack is opened anew with a few
 * small screens of its own, and each test hands `go` a series of steps, then compares the stack
 * with the expected list. `open` and `pages` turn the navigator's state into short strings for
 * that comparison. The screens report what they do through module-level variables, which outlive a
 * single test, so a test that counts from zero has to reset them itself.
 */
import { CommonActions } from '@react-navigation/core';
import { useEffect } from 'react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { getAttempt, keepAttempt } from '@/core/storage/keptAttempts';
import { forgetDraft, getKeptDraft } from '@/core/storage/keptDrafts';
import { forgetPersonal } from '@/core/storage/personal';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import type { AlertOptions } from '@/core/ui/modals/alertOptions';
import { useClearScreen } from '@/core/utils/actions/useClearScreen';
import { isAnyModalOpen, openModals, removeModal } from '@/core/utils/feedback';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { waitToSee } from '@tests/helpers/mount';
import { go, openRootStack, typeInFront } from '@tests/helpers/rootStack';
import { leaveForHome, leavePage } from './formPages';
import { requireLoginAndRun, runPendingActionAfterLogin } from './loginGate';
import * as navigation from './navigation';
import { mainTabs, ScreenConstant as Screen } from './screenConstant';
import { useRouteParams } from './useRouteParams';

/**
 * A mock's factory is moved above the imports, so the object it reads has to be hoisted with it.
 * `isLoggedApp` looks at the object on each call, so a test can sign the person in halfway.
 */
const person = vi.hoisted(() => ({ isSignedIn: false }));
vi.mock('@/core/storage/signInKeys', () => ({ isLoggedApp: () => person.isSignedIn }));

/**
 * `loads` only grows until a test resets it. `backHandlers` is the number registered at this
 * moment, since each unsubscribing takes one off again.
 */
const seen = vi.hoisted(() => ({ loads: 0, backHandlers: 0 }));
vi.mock('@/core/platform/backButton', () => ({
  backButton: {
    onPress() {
      seen.backHandlers += 1;
      return () => void (seen.backHandlers -= 1);
    },
  },
}));

function Chat() {
  useFocusEffectFetchApi(() => void (seen.loads += 1));
  useBackHandlerWhenFocused(() => true);
  return null;
}
function AlbumDetail() {
  // Names two of the screens that lead here. The chat is not among them, so it has to stay in the
  // stack.
  useClearScreen([Screen.PHOTO_PICKER, Screen.ALBUM_LIST_SCREEN]);
  return null;
}
/**
 * The form that was drawn last, for the steps that write in it or submit it from outside React.
 */
let form: ReturnType<typeof useCheckedForm<{ text: string }>>;
function Form() {
  const newest = useCheckedForm({ text: '' }, {}, { keptAs: 'memo' });
  // Without a dependency list this runs after each render, so `form` never holds the values of an
  // earlier one. `void` keeps the assigned form from being returned to React, which expects a
  // clean-up function or nothing.
  useEffect(() => void (form = newest));
  return null;
}
/**
 * The groups for which the screen got valid parameters. A refused opening adds nothing.
 */
const shownFor: string[] = [];
function Translation() {
  const params = useRouteParams(Screen.GROUP_TRANSLATE_SETTING_SCREEN, 'groupId');
  useEffect(() => void (params && shownFor.push(params.groupId)), [params]);
  return null;
}
let unmount: () => Promise<void>;

// The stack is new for each test, but `person` is shared by all, so a test that signs in would
// otherwise change the next one.
beforeEach(async () => {
  person.isSignedIn = false;
  ({ unmount } = await openRootStack({
    [Screen.CHAT]: Chat,
    [Screen.ALBUM_DETAIL]: AlbumDetail,
    [Screen.CREATE_MEMO_SCREEN]: Form,
    [Screen.GROUP_TRANSLATE_SETTING_SCREEN]: Translation,
  }));
});
afterEach(() => unmount());
afterEach(forgetPersonal);

/** The open screens, bottom to top. The main screen is listed as its active tab. */
const open = () =>
  navigation.navigationRef
    .getRootState()!
    .routes.map(route => (route.state ? `${route.name}/${route.state.routes[route.state.index!]!.name}` : route.name));

const { MAIN, CHAT, PROFILE_SCREEN, LOGIN, CREATE_MEMO_SCREEN: FORM } = Screen;
const HOME = `${MAIN}/${mainTabs[0]}`;

const { ALBUM_LIST_SCREEN: ALBUMS, PHOTO_PICKER: PICKER } = Screen;
/**
 * These return a step for `go` instead of navigating at once. `room` and `albums` navigate, which
 * may close what lies above an open page; `profile` pushes, which brings the page to the front and
 * keeps the others.
 */
const room = (groupId: string) => () => navigation.navigate(CHAT, { groupId });
const albums = (groupId: string) => () => navigation.navigate(ALBUMS, { groupId });
const profile = (userId: string) => () => navigation.push(PROFILE_SCREEN, { userId });
/**
 * The function among its parameters marks it as a page that answers the one beneath it, so the
 * rules keep the two together.
 */
const pick = () => navigation.navigate(PICKER, { maxSelection: 1, callback() {} });

/** The open pages above the main screen, with what they are about. */
const pages = () =>
  navigation.navigationRef
    .getRootState()!
    .routes.slice(1)
    .map(({ name, params = {} }) =>
      [name, ...Object.values(params)].filter(part => typeof part === 'string').join(' '),
    );

test('a page is open once for each thing: navigating goes back to it, pushing brings it to the front', async () => {
  await go(profile('7'), albums('1'), profile('8'));
  // The stack is main, 7, albums, 8. The push takes 7 from its place and puts it last, and closes
  // nothing.
  await go(profile('7'));
  expect(pages()).toEqual([`${ALBUMS} 1`, `${PROFILE_SCREEN} 8`, `${PROFILE_SCREEN} 7`]);
  // Navigating goes back instead: albums 1 lies right above the main screen, so both profiles
  // above it close.
  await go(albums('1'));
  expect(pages()).toEqual([`${ALBUMS} 1`]);
  // With `merge` the open page's own parameters are filled in before pages are compared. So this
  // finds room 1 although it names no group; without it, the group would be missing and another
  // room would open.
  await go(room('1'), () => navigation.navigate(CHAT, { focusMessage: 5 }, true));
  expect(navigation.getCurrentScreen()?.params).toEqual({ groupId: '1', focusMessage: 5 });
  await go(
    () => navigation.navigate(undefined),
    () => navigation.push(undefined),
  );
  expect(pages()).toEqual([`${ALBUMS} 1`, `${CHAT} 1`]);
});

test('a page that comes to the front past others is drawn anew, unless something is entered in it', async () => {
  // React Navigation draws a page by its key. The same key means that the page has kept its state,
  // a new one that it is mounted afresh.
  const keyOf = (name: string) => navigation.navigationRef.getRootState()!.routes.find(page => page.name === name)!.key;
  await go(room('1'), albums('1'));
  const below = [CHAT, ALBUMS].map(keyOf);
  // Going back from the profile to the albums, and from there to the room, closes what lay above.
  // Neither page overtakes one that stays, so both keep their keys.
  await go(profile('7'), albums('1'), room('1'));
  expect(keyOf(CHAT), 'it has passed none').toBe(below[0]);
  // Here the profile stays and the room moves from below it to above it, so it gets a new key.
  await go(profile('7'), room('1'));
  expect(keyOf(CHAT)).not.toBe(below[0]);
  await go(albums('1'));
  const key = keyOf(ALBUMS);
  typeInFront();
  // The albums overtake the room, but a new key would mount the form again and lose what was
  // entered.
  await go(room('1'), albums('1'));
  expect(keyOf(ALBUMS)).toBe(key);
  const main = keyOf(MAIN);
  await go(() => navigation.navigate(MAIN));
  // The main screen goes to the bottom with its old key, and the form stays in front of it.
  expect([open(), keyOf(MAIN)]).toEqual([[HOME, ALBUMS], main]);
});

// Each row has its title, the steps and the pages expected above the main screen. In the third,
// room 2 opens over 7, room 1, albums 1 and 8: the front page is about another chat, so just 8
// stays beneath it. In the row with the picker, the search for the front page steps down from the
// picker to albums 1, and both stay.
test.each<[string, (() => void)[], string[]]>([
  ['the next room takes its place', [room('1'), room('2')], [`${CHAT} 2`]],
  ['what led to the first one stays', [profile('7'), room('1'), room('2')], [`${PROFILE_SCREEN} 7`, `${CHAT} 2`]],
  [
    'from a page above it, the next one leads back there and then to the list',
    [profile('7'), room('1'), albums('1'), profile('8'), room('2')],
    [`${PROFILE_SCREEN} 8`, `${CHAT} 2`],
  ],
  [
    'its own pages lead back to it',
    [profile('7'), room('1'), albums('1'), room('1')],
    [`${PROFILE_SCREEN} 7`, `${CHAT} 1`],
  ],
  ['another page stays when it comes back', [room('1'), profile('7'), room('1')], [`${PROFILE_SCREEN} 7`, `${CHAT} 1`]],
  ['what is opened from there leads back there', [albums('1'), room('1'), albums('1')], [`${CHAT} 1`, `${ALBUMS} 1`]],
  [
    'a picker keeps the page that it answers',
    [room('1'), albums('1'), pick, room('2')],
    [`${ALBUMS} 1`, PICKER, `${CHAT} 2`],
  ],
  [
    'nobody goes back to the PIN, or to the invitation',
    [
      () => navigation.push(Screen.OVERVIEW_OPEN_CHAT, { groupId: '1' }),
      () => navigation.push(Screen.CLIENT_PINCODE_SETUP_SCREEN, { callback() {} }),
      room('1'),
    ],
    [`${CHAT} 1`],
  ],
])('there is one room: %s', async (_, steps, expected) => {
  await go(...steps);
  expect(pages()).toEqual(expected);
});

test('whatever closes pages leaves a form alone in which something is entered', async () => {
  await go(room('1'), albums('1'));
  const save = typeInFront();
  await go(room('2'));
  expect(pages()).toEqual([`${ALBUMS} 1`, `${CHAT} 2`]);
  // The same form for another chat is another form.
  await go(albums('2'), () => navigation.pop(3));
  // The pop leaves the main screen alone, and the rules put albums 1 back on it. Albums 2 had
  // nothing entered, so it is gone.
  expect(pages()).toEqual([`${ALBUMS} 1`]);
  await go(room('2'), albums('1'));
  expect(pages()).toEqual([`${CHAT} 2`, `${ALBUMS} 1`]);
  // The reset would leave the profile alone, but the form is put back beneath it, as the new page
  // belongs in front. Going back to the form then closes the profile, and no main screen is left.
  await go(() => navigation.replace(PROFILE_SCREEN, {}), albums('1'));
  expect(open()).toEqual([ALBUMS]);
  // The main screen belongs at the bottom, so this time the form goes on top of the page that
  // replaced the stack.
  await go(() => navigation.replace(MAIN));
  expect(open()).toEqual([HOME, ALBUMS]);
  await go(() => navigation.navigate(Screen.CHAT_TAB_SCREEN));
  expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`, ALBUMS]);
  const tabs = navigation.navigationRef.getRootState()!.routes[0]!.state!.key;
  // Addressed to the tabs by their key, the action changes the tab without passing through the
  // root stack's own actions. The stack is then merely told to focus the main screen, which would
  // close the form if `getStateForRouteFocus` did not put it back.
  await go(() => navigation.navigationRef.dispatch({ ...CommonActions.navigate(mainTabs[0]!), target: tabs }));
  expect(open()).toEqual([HOME, ALBUMS]);
  save();
  await go(() => navigation.navigate(MAIN));
  expect(open()).toEqual([HOME]);
});

test('what the back-end asks for unasked leads back to what was open', async () => {
  const maintain = (time: string) => () => navigation.onGotoMaintainScreen({ time });
  // A notice is opened without going back, so the second maintenance notice takes the place of the
  // first, and the last one moves above the update without closing it.
  await go(profile('7'), maintain('noon'), maintain('one'), navigation.onGotoUpdateScreen, maintain('two'));
  expect(pages()).toEqual([`${PROFILE_SCREEN} 7`, `${Screen.SYSTEM_REQUIRED_UPDATE} `, Screen.SYSTEM_MAINTENANCE]);
  // `pages` shows only strings, so the maintenance object is checked here: the newest time has
  // replaced the earlier ones.
  expect(navigation.getCurrentScreen()?.params).toEqual({ maintenance: { time: 'two' } });
  await go(navigation.goBack, navigation.goBack);
  expect(pages()).toEqual([`${PROFILE_SCREEN} 7`]);
});

describe('a form', () => {
  const openForm = () => navigation.push(FORM, {});
  // `form` is read when the step runs, not when it is made, so a step can write in a form that an
  // earlier step of the same `go` has opened.
  const write = (text: string) => () => form.change('text')(text);
  // Presses a button of the modal opened last. Its id is taken before the press, so that a modal
  // opened by the answer is not removed in its place.
  const answer = async (name: string) => {
    const { props, id } = openModals.getState().at(-1)!;
    await go(() => (props as AlertOptions).buttons!.find(({ text }) => text === name)!.onPress?.());
    removeModal(id);
  };

  test('is left without a question until something is entered, and then only if the person agrees', async () => {
    // `onGotoHome` does nothing for whoever is signed out, and the way home is expected to end on
    // the chat tab.
    person.isSignedIn = true;
    // Text that is typed and taken out again does not count as entered, so neither leaving asks a
    // question.
    await go(openForm, leavePage, openForm, write('Milk'), write(''), leavePage);
    expect([open(), isAnyModalOpen()]).toEqual([[HOME], false]);
    await go(openForm, write('Milk'), leavePage);
    expect([open(), isAnyModalOpen()]).toEqual([[HOME, FORM], true]);
    await answer('Cancel');
    // The form now lies beneath a chat, and going home would close it too, so the question has to
    // come although another page is in front.
    await go(() => navigation.navigate(CHAT, { groupId: '1' }), leaveForHome);
    expect(open()).toEqual([HOME, FORM, CHAT]);
    await answer('OK');
    expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`]);
    // Agreeing to leave has to discard the draft as well, or the new form would start with the old
    // text.
    await go(openForm);
    expect(form.values.text).toBe('');
  });

  test('is gone once it is saved, wherever it lies, and however often it was begun', async () => {
    // Another way leads to the same form.
    const openCopy = () => navigation.push(FORM, { onCreateSuccess() {} });
    // The second `openForm` finds the unsaved form below the chat and brings it to the front. The
    // copy takes a function, so a push never counts it as the same page, and two forms are open.
    // Both show "Milk", as they share one draft.
    await go(openForm, write('Milk'), () => navigation.navigate(CHAT, { groupId: '1' }), openForm, openCopy);
    expect(form.values.text).toBe('Milk');
    // `send` replaces this with the function that settles its promise, so the test decides when
    // the server answers. The steps below call it through an arrow, which looks it up only after
    // `send` has run.
    let arrive = (_isSaved: boolean) => {};
    const send = () => new Promise<boolean>(done => (arrive = done));
    // The answer comes while a profile covers the forms. A failed save must close neither of them.
    await go(
      () => void form.submit(send),
      () => navigation.navigate(PROFILE_SCREEN, {}),
      () => arrive(false),
    );
    expect(open()).toEqual([HOME, CHAT, FORM, FORM, PROFILE_SCREEN]);
    keepAttempt('memo', {});
    // A successful save closes both forms from beneath the profile, which stays in front.
    await go(
      () => void form.submit(send),
      () => arrive(true),
    );
    expect(open()).toEqual([HOME, CHAT, PROFILE_SCREEN]);
    // Else the next one would replace what this one has made.
    expect(getAttempt('memo', () => true)).toBeUndefined();
    await go(openForm);
    expect(form.values.text).toBe('');
  });

  test('keeps nothing for whoever signs in next', async () => {
    const signOut = () => {
      forgetPersonal();
      forgetDraft('memo');
    };
    // The form is still open after signing out, so it can be written in once more. That must not
    // bring a draft back for the next person.
    await go(openForm, write('Milk'), signOut, write('Milk and eggs'));
    expect(getKeptDraft('memo')).toBeUndefined();
  });
});

test('a tab is reached from everywhere', async () => {
  await go(() => navigation.navigate(Screen.CHAT_TAB_SCREEN));
  expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`]);
  // This name belongs both to the first tab and to a page of the root stack. With the main screen
  // in front, the tab gets it.
  await go(() => navigation.navigate(Screen.FRIEND_SEARCH_SCREEN));
  expect(open()).toEqual([HOME]);
  await go(
    () => navigation.navigate(CHAT, { groupId: '1' }),
    () => navigation.navigate(Screen.CHAT_TAB_SCREEN, { scrollToTop: true }),
  );
  // From a chat the tab is opened through the main screen, which closes the chat and passes the
  // parameters on to the tab.
  expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`]);
  expect(navigation.getCurrentRoute()).toMatchObject({ name: Screen.CHAT_TAB_SCREEN, params: { scrollToTop: true } });
  await go(
    () => navigation.navigate(CHAT, { groupId: '1' }),
    () => navigation.navigate(Screen.FRIEND_SEARCH_SCREEN),
  );
  // From a chat the root stack's own page of that name comes first, so it opens above and the tab
  // stays as it was.
  expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`, CHAT, Screen.FRIEND_SEARCH_SCREEN]);
  await go(() => navigation.navigateBusinessTab('7'));
  // No tab is named, so the main screen comes back on the one it had.
  expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`]);
});

test('closing screens stops at the last one, and replacing leaves no way back', async () => {
  const openThree = [CHAT, PROFILE_SCREEN].map(name => () => navigation.push(name));
  // With three screens open, closing three would leave none, so `pop` does nothing. Zero counts as
  // one below, which closes the profile.
  await go(...openThree, () => navigation.pop(3));
  expect(open()).toHaveLength(3);
  await go(() => navigation.pop(0));
  expect(open()).toEqual([HOME, CHAT]);
  expect(navigation.getPreviousScreen()?.name).toBe(MAIN);
  expect(navigation.getGrandFatherScreen()).toBeUndefined();
  // After the reset there is one route, so `goBack` finds nothing to go back to.
  await go(() => navigation.replace(PROFILE_SCREEN, { userId: '7' }), navigation.goBack);
  expect(open()).toEqual([PROFILE_SCREEN]);
});

test('after signing in people are back on their screen, with what it was showing', async () => {
  const action = vi.fn();
  // Signing in opens the main screen first, which closes the login and the profile. The pending
  // action then has to bring the profile back with its parameters.
  const signIn = () => {
    navigation.navigate(MAIN);
    runPendingActionAfterLogin();
  };
  // The second request finds the login open already and must not add another.
  await go(
    () => navigation.navigate(PROFILE_SCREEN, { userId: '7' }),
    () => requireLoginAndRun(action),
    () => requireLoginAndRun(action),
  );
  expect(open()).toEqual([HOME, PROFILE_SCREEN, LOGIN]);
  await go(signIn);
  expect(open()).toEqual([HOME, PROFILE_SCREEN]);
  expect(navigation.getCurrentScreen()?.params).toEqual({ userId: '7' });
  expect(action).not.toHaveBeenCalled();

  // With `true` the action itself runs after signing in. Opening a chat afterwards must not run it
  // again.
  await go(
    () => requireLoginAndRun(action, true),
    signIn,
    () => navigation.navigate(CHAT, { groupId: '1' }),
  );
  expect(action).toHaveBeenCalledOnce();

  person.isSignedIn = true;
  // Someone who is signed in needs no login, so the action runs within the call and nothing has to
  // be awaited.
  requireLoginAndRun(action);
  expect(action).toHaveBeenCalledTimes(2);
});

test('from a tab, signing in leads back to the main screen as it was left', async () => {
  // The main screen is opened without naming a tab, so it keeps the one from which the login was
  // asked for.
  await go(
    () => navigation.navigate(Screen.MORE_SCREEN),
    () => requireLoginAndRun(() => {}),
    () => navigation.navigate(MAIN),
    runPendingActionAfterLogin,
  );
  expect(open()).toEqual([`${MAIN}/${Screen.MORE_SCREEN}`]);
});

const openAlbumFromForms = [
  () => navigation.push(CHAT, { groupId: '1' }),
  () => navigation.push(Screen.ALBUM_LIST_SCREEN, { groupId: '1' }),
  () => navigation.push(Screen.PHOTO_PICKER, { maxSelection: 1, callback() {} }),
  () => navigation.push(Screen.ALBUM_DETAIL, { groupId: '1', albumId: 'lake' }),
];

test.each([
  ['removes the screens that led to it from the stack', () => {}, []],
  [
    'leaves one that the person has opened again',
    () => navigation.push(Screen.ALBUM_LIST_SCREEN, { groupId: '1' }),
    [Screen.ALBUM_LIST_SCREEN],
  ],
])('a screen %s', async (_, openMore, above) => {
  // In the second row the push leaves the album list above the detail. Clearing must then not take
  // it away, though its name is on the list of screens to clear.
  await go(...openAlbumFromForms, openMore);
  await waitToSee(() => expect(open()).toEqual([HOME, CHAT, Screen.ALBUM_DETAIL, ...above]));
});

test('whoever goes back at once doesn’t even glimpse the screens that led there', async () => {
  // Going back follows in the same series and the stack is checked without waiting, so the picker
  // and the album list must not show up in between.
  await go(...openAlbumFromForms, navigation.goBack);
  expect(open()).toEqual([HOME, CHAT]);
});

test('a covered screen neither loads nor takes the back button', async () => {
  // Chats opened by earlier tests have loaded too. The handlers need no reset, as closing a chat
  // takes its own off.
  seen.loads = 0;
  const becomes = (loads: number, backHandlers: number) =>
    waitToSee(() => expect(seen).toEqual({ loads, backHandlers }));
  await go(() => navigation.navigate(CHAT, { groupId: '1' }));
  await becomes(1, 1);
  await go(() => navigation.navigate(PROFILE_SCREEN));
  // The chat stays mounted beneath the profile but gives up the back button. Coming back registers
  // it again and loads a second time.
  await becomes(1, 0);
  await go(navigation.goBack);
  await becomes(2, 1);
});

test('a screen that lacks a required parameter closes, and leads to the main screen if it was the only one', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const name = Screen.GROUP_TRANSLATE_SETTING_SCREEN;
  // `returnTo` takes a route as it was read, so it can open the screen without the group that
  // `navigate` would demand by its type.
  await go(
    () => navigation.navigate(PROFILE_SCREEN),
    () => navigation.returnTo({ name }),
  );
  expect(open()).toEqual([HOME, PROFILE_SCREEN]);
  await go(() => navigation.push(name, { groupId: '7' }));
  expect(open()).toEqual([HOME, PROFILE_SCREEN, name]);
  // Here the screen is alone in the stack, so closing it cannot lead back and opens the main
  // screen instead.
  await go(() => navigation.replace(name, { groupId: '' }));
  expect(open()).toEqual([HOME]);
  expect(shownFor).toEqual(['7']);
});

test('before there is a screen nothing happens and nothing fails', async () => {
  // Without a container the reference is not ready, and each call below returns before it
  // dispatches anything. The clean-up after the test calls `unmount` a second time.
  await unmount();
  navigation.navigate(CHAT, { groupId: '1' });
  navigation.push(CHAT, { groupId: '1' });
  navigation.goBack();
  navigation.pop();
  navigation.onGotoMaintainScreen({});
  expect(navigation.getCurrentRoute()).toBeNull();
  // An index past the end finds no tab and a missing one is looked up as -1, so both fall back to
  // the screen that is also the last tab.
  expect([0, mainTabs.length - 1, mainTabs.length, undefined].map(navigation.getTabNameByIndex)).toEqual([
    Screen.FRIEND_SEARCH_SCREEN,
    Screen.MORE_SCREEN,
    Screen.MORE_SCREEN,
    Screen.MORE_SCREEN,
  ]);
});
