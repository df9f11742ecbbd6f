import {
  BaseNavigationContainer,
  createNavigatorFactory,
  StackRouter,
  TabRouter,
  useNavigationBuilder,
  type NavigationState,
} from '@react-navigation/core';
import { act, Fragment, useEffect, type ComponentType } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useClearScreen } from '@/core/utils/actions/useClearScreen';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { mount } from '@tests/helpers/mount';
import { requireLoginAndRun, runPendingActionAfterLogin } from './loginGate';
import * as navigation from './navigation';
import { forgetUnsaved, keepForms, noteUnsaved } from './openForms';
import { mainTabs, ScreenConstant as Screen, type ScreenName } from './screenConstant';
import { useRouteParams } from './useRouteParams';

const person = vi.hoisted(() => ({ isSignedIn: false }));
vi.mock('@/core/storage/signInKeys', () => ({ isLoggedApp: () => person.isSignedIn }));

const seen = vi.hoisted(() => ({ loads: 0, backHandlers: 0 }));
vi.mock('@/core/platform/backButton', () => ({
  backButton: {
    onPress() {
      seen.backHandlers += 1;
      return () => void (seen.backHandlers -= 1);
    },
  },
}));

/** Navigators without UI. All their screens stay mounted, as on a phone. */
const navigator = (router: any): Record<'Navigator' | 'Screen', ComponentType<any>> =>
  createNavigatorFactory(function Navigator(props: any) {
    const { state, descriptors, NavigationContent } = useNavigationBuilder(router, props);
    return (
      <NavigationContent>
        {state.routes.map(({ key }) => (
          <Fragment key={key}>{descriptors[key]!.render()}</Fragment>
        ))}
      </NavigationContent>
    );
  } as any)() as any;

const Stack = navigator(StackRouter);
const Tabs = navigator(TabRouter);
const Empty = () => null;
function Chat() {
  useFocusEffectFetchApi(() => void (seen.loads += 1));
  useBackHandlerWhenFocused(() => true);
  return null;
}
function AlbumDetail() {
  useClearScreen([Screen.PHOTO_PICKER, Screen.ALBUM_LIST_SCREEN]);
  return null;
}
const shownFor: string[] = [];
function Translation() {
  const params = useRouteParams(Screen.GROUP_TRANSLATE_SETTING_SCREEN, 'groupId');
  useEffect(() => void (params && shownFor.push(params.groupId)), [params]);
  return null;
}
const MainTabs = () => (
  <Tabs.Navigator>
    {mainTabs.map(name => (
      <Tabs.Screen key={name} name={name} component={Empty} />
    ))}
  </Tabs.Navigator>
);
const others: ScreenName[] = [
  Screen.LOGIN,
  Screen.PROFILE_SCREEN,
  Screen.FRIEND_SEARCH_SCREEN,
  Screen.PHOTO_PICKER,
  Screen.ALBUM_LIST_SCREEN,
];

let unmount: () => Promise<void>;

beforeEach(async () => {
  person.isSignedIn = false;
  navigation.routersRef.current = null;
  const remember = (state?: NavigationState) => {
    navigation.routersRef.current = state?.routes ?? null;
  };
  ({ unmount } = await mount(
    <BaseNavigationContainer ref={navigation.navigationRef} onStateChange={remember}>
      <Stack.Navigator UNSTABLE_router={keepForms}>
        <Stack.Screen name={Screen.MAIN} component={MainTabs} />
        <Stack.Screen name={Screen.CHAT} component={Chat} />
        <Stack.Screen name={Screen.ALBUM_DETAIL} component={AlbumDetail} />
        <Stack.Screen name={Screen.GROUP_TRANSLATE_SETTING_SCREEN} component={Translation} />
        {others.map(name => (
          <Stack.Screen key={name} name={name} component={Empty} />
        ))}
      </Stack.Navigator>
    </BaseNavigationContainer>,
  ));
});
afterEach(() => unmount());
afterEach(forgetUnsaved);

const go = (...steps: (() => unknown)[]) =>
  steps.reduce<Promise<unknown>>((before, step) => before.then(() => act(async () => void step())), Promise.resolve());

/** The open screens, bottom to top. The main screen is listed as its active tab. */
const open = () =>
  navigation.navigationRef
    .getRootState()!
    .routes.map(route => (route.state ? `${route.name}/${route.state.routes[route.state.index!]!.name}` : route.name));

const { MAIN, CHAT, PROFILE_SCREEN, LOGIN } = Screen;
const HOME = `${MAIN}/${mainTabs[0]}`;

test('navigating goes back to a screen that is open, pushing opens it once more', async () => {
  await go(
    () => navigation.navigate(CHAT, { groupId: '1' }),
    () => navigation.navigate(PROFILE_SCREEN),
    () => navigation.push(CHAT, { groupId: '2' }),
  );
  expect(open()).toEqual([HOME, CHAT, PROFILE_SCREEN, CHAT]);
  await go(
    () => navigation.navigate(PROFILE_SCREEN, { userId: '7' }),
    () => navigation.navigate(CHAT, { focusMessage: 5 }, true),
  );
  expect(open()).toEqual([HOME, CHAT]);
  expect(navigation.getCurrentScreen()?.params).toEqual({ groupId: '1', focusMessage: 5 });
  await go(
    () => navigation.navigate(undefined),
    () => navigation.push(undefined),
  );
  expect(open()).toEqual([HOME, CHAT]);
});

test('what opens above the others leaves them where they are, but for those that give way', async () => {
  const openAbove = (groupId: string, ...passed: string[]) => {
    const givesWay = ({ name, params }: navigation.OpenScreen) =>
      name === Screen.PHOTO_PICKER || (name === CHAT && passed.includes(String(params?.groupId)));
    return () => navigation.openAbove(CHAT, { groupId }, givesWay);
  };
  await go(() => navigation.push(PROFILE_SCREEN), openAbove('1'));
  expect(open()).toEqual([HOME, PROFILE_SCREEN, CHAT]);
  await go(
    () => navigation.push(Screen.ALBUM_LIST_SCREEN, { groupId: '1' }),
    () => navigation.push(Screen.PHOTO_PICKER, { maxSelection: 1, callback() {} }),
    openAbove('2', '1'),
  );
  expect(open()).toEqual([HOME, PROFILE_SCREEN, Screen.ALBUM_LIST_SCREEN, CHAT]);
  await go(openAbove('3'));
  expect(navigation.getCurrentScreen()?.params).toEqual({ groupId: '3' });
  // What is written there for one chat must neither be lost nor appear as written for another.
  const openList = (groupId: string) => () => navigation.navigate(Screen.ALBUM_LIST_SCREEN, { groupId });
  await go(openList('3'), () => navigation.push(PROFILE_SCREEN), openList('4'));
  expect(open()).toEqual([HOME, PROFILE_SCREEN, Screen.ALBUM_LIST_SCREEN, CHAT, CHAT, Screen.ALBUM_LIST_SCREEN]);
  await go(navigation.goBack, navigation.goBack);
  expect(open()).toEqual([HOME, PROFILE_SCREEN, Screen.ALBUM_LIST_SCREEN, CHAT]);
  expect(navigation.getCurrentScreen()?.params).toEqual({ groupId: '2' });

  // Whoever leaves the chat goes on with what they were doing, but not on a page of that chat.
  const leave = (groupId: string) => () => navigation.closeRoom(groupId);
  await go(openList('2'), leave('2'));
  expect(open()).toEqual([HOME, PROFILE_SCREEN, Screen.ALBUM_LIST_SCREEN]);
  await go(openAbove('1'), leave('1'));
  expect(open()).toEqual([HOME, PROFILE_SCREEN]);
  await go(() => navigation.navigate(CHAT, { groupId: '5' }), leave('5'));
  expect(open()).toEqual([HOME]);
});

test('whatever closes pages leaves a form alone in which something is entered', async () => {
  const { ALBUM_LIST_SCREEN: FORM } = Screen;
  const keyOfFront = () => navigation.getCurrentScreen() as { key?: string };
  await go(
    () => navigation.navigate(CHAT, { groupId: '1' }),
    () => navigation.navigate(FORM, { groupId: '1' }),
  );
  const save = noteUnsaved(keyOfFront().key!);
  await go(() => navigation.navigate(CHAT, { groupId: '2' }));
  expect(open()).toEqual([HOME, FORM, CHAT]);
  // The same form for another chat is another form.
  await go(
    () => navigation.navigate(FORM, { groupId: '2' }),
    () => navigation.pop(3),
  );
  expect(open()).toEqual([HOME, FORM]);
  expect(navigation.getCurrentScreen()?.params).toEqual({ groupId: '1' });
  await go(
    () => navigation.replace(PROFILE_SCREEN, {}),
    () => navigation.navigate(FORM, { groupId: '1' }),
  );
  expect(open()).toEqual([FORM]);
  await go(() => navigation.replace(MAIN));
  expect(open()).toEqual([HOME, FORM]);
  save();
  await go(() => navigation.navigate(MAIN));
  expect(open()).toEqual([HOME]);
});

test('a tab is reached from everywhere', async () => {
  await go(() => navigation.navigate(Screen.CHAT_TAB_SCREEN));
  expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`]);
  await go(() => navigation.navigate(Screen.FRIEND_SEARCH_SCREEN));
  expect(open()).toEqual([HOME]);
  await go(
    () => navigation.navigate(CHAT, { groupId: '1' }),
    () => navigation.navigate(Screen.CHAT_TAB_SCREEN, { scrollToTop: true }),
  );
  expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`]);
  expect(navigation.getCurrentRoute()).toMatchObject({ name: Screen.CHAT_TAB_SCREEN, params: { scrollToTop: true } });
  await go(
    () => navigation.navigate(CHAT, { groupId: '1' }),
    () => navigation.navigate(Screen.FRIEND_SEARCH_SCREEN),
  );
  expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`, CHAT, Screen.FRIEND_SEARCH_SCREEN]);
  await go(() => navigation.navigateBusinessTab('7'));
  expect(open()).toEqual([`${MAIN}/${Screen.CHAT_TAB_SCREEN}`]);
});

test('closing screens stops at the last one, and replacing leaves no way back', async () => {
  const openThree = [CHAT, PROFILE_SCREEN].map(name => () => navigation.push(name));
  await go(...openThree, () => navigation.pop(3));
  expect(open()).toHaveLength(3);
  await go(() => navigation.pop(0));
  expect(open()).toEqual([HOME, CHAT]);
  expect(navigation.getPreviousScreen()?.name).toBe(MAIN);
  expect(navigation.getGrandFatherScreen()).toBeUndefined();
  await go(() => navigation.replace(PROFILE_SCREEN, { userId: '7' }), navigation.goBack);
  expect(open()).toEqual([PROFILE_SCREEN]);
});

test('after signing in people are back on their screen, with what it was showing', async () => {
  const action = vi.fn();
  const signIn = () => {
    navigation.navigate(MAIN);
    runPendingActionAfterLogin();
  };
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

  await go(
    () => requireLoginAndRun(action, true),
    signIn,
    () => navigation.navigate(CHAT, { groupId: '1' }),
  );
  expect(action).toHaveBeenCalledOnce();

  person.isSignedIn = true;
  requireLoginAndRun(action);
  expect(action).toHaveBeenCalledTimes(2);
});

test('from a tab, signing in leads back to the main screen as it was left', async () => {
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
  await go(...openAlbumFromForms, openMore);
  await act(() => vi.waitFor(() => expect(open()).toEqual([HOME, CHAT, Screen.ALBUM_DETAIL, ...above])));
});

test('whoever goes back at once doesn’t even glimpse the screens that led there', async () => {
  await go(...openAlbumFromForms, navigation.goBack);
  expect(open()).toEqual([HOME, CHAT]);
});

test('a covered screen neither loads nor takes the back button', async () => {
  seen.loads = 0;
  const becomes = (loads: number, backHandlers: number) =>
    act(() => vi.waitFor(() => expect(seen).toEqual({ loads, backHandlers })));
  await go(() => navigation.navigate(CHAT, { groupId: '1' }));
  await becomes(1, 1);
  await go(() => navigation.navigate(PROFILE_SCREEN));
  await becomes(1, 0);
  await go(navigation.goBack);
  await becomes(2, 1);
});

test('a screen that lacks a required parameter closes, and leads to the main screen if it was the only one', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const name = Screen.GROUP_TRANSLATE_SETTING_SCREEN;
  await go(
    () => navigation.navigate(PROFILE_SCREEN),
    () => navigation.returnTo({ name }),
  );
  expect(open()).toEqual([HOME, PROFILE_SCREEN]);
  await go(() => navigation.push(name, { groupId: '7' }));
  expect(open()).toEqual([HOME, PROFILE_SCREEN, name]);
  await go(() => navigation.replace(name, { groupId: '' }));
  expect(open()).toEqual([HOME]);
  expect(shownFor).toEqual(['7']);
});

test('before there is a screen nothing happens and nothing fails', async () => {
  await unmount();
  navigation.navigate(CHAT, { groupId: '1' });
  navigation.push(CHAT, { groupId: '1' });
  navigation.goBack();
  navigation.pop();
  navigation.onGotoMaintainScreen({});
  expect(navigation.getCurrentRoute()).toBeNull();
  expect([0, mainTabs.length - 1, mainTabs.length, undefined].map(navigation.getTabNameByIndex)).toEqual([
    Screen.FRIEND_SEARCH_SCREEN,
    Screen.MORE_SCREEN,
    Screen.MORE_SCREEN,
    Screen.MORE_SCREEN,
  ]);
});
