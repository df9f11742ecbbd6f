import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
  type ParamListBase,
  type Route,
} from '@react-navigation/core';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { hideLoading } from '@/core/utils/feedback';
import type { ParamsArgument, RouteName, RouteParams } from './routeParams';
import { mainTabs, ScreenConstant } from './screenConstant';

/** The app's one navigation container. The root navigator attaches it. */
export const navigationRef = createNavigationContainerRef<ParamListBase>();

/** The root stack's routes, set by the root navigator. Null until the first navigation. */
export const routersRef: { current: Route<string>[] | null } = { current: null };

export interface OpenScreen {
  name: string;
  params?: Record<string, unknown>;
}

function dispatchNavigate(name: RouteName | undefined, params?: object, merge = false, pop = true) {
  if (!name || !navigationRef.isReady()) return;
  const stack = navigationRef.getRootState();
  const mainIsOnTop = stack?.routes[stack.index]?.name === ScreenConstant.MAIN;
  // React Navigation only searches upwards from the focused screen, so from outside MAIN a tab is opened through it.
  const throughMain = !mainIsOnTop && mainTabs.includes(name) && !stack?.routeNames.includes(name);
  navigationRef.dispatch(
    throughMain
      ? CommonActions.navigate(ScreenConstant.MAIN, { screen: name, params }, { merge, pop })
      : CommonActions.navigate(name, params, { merge, pop }),
  );
}

/**
 * Goes back to the screen if it is open already for the same thing, and opens it otherwise. Without a name nothing
 * happens.
 */
export const navigate: <Name extends RouteName>(
  name: Name | undefined,
  ...rest:
    | ParamsArgument<Name>
    | [params: Partial<RouteParams[Name]>, merge: true, pop?: boolean]
    | [params: RouteParams[Name], merge: boolean, pop?: boolean]
) => void = dispatchNavigate;

/** `navigate` for a route that was read from the navigator's state, whose parameters were checked when it opened. */
export const returnTo = (route: { name: string; params?: object }, merge = false) =>
  dispatchNavigate(route.name as RouteName, route.params, merge);

/** Opens the screen anew above all others. If it was open already for the same thing, it closes there. */
export function push<Name extends RouteName>(name: Name | undefined, ...[params]: ParamsArgument<Name>) {
  if (name && navigationRef.isReady()) navigationRef.dispatch(StackActions.push(name, params));
}

/** Resets the stack to this screen alone. */
export function replace<Name extends RouteName>(name: Name | undefined, ...[params]: ParamsArgument<Name>) {
  if (name && navigationRef.isReady()) navigationRef.resetRoot({ index: 0, routes: [{ name, params }] });
}

/** For a screen's `navigation.dispatch`: replaces only that screen, and keeps those below it. */
export const replaceWith = <Name extends RouteName>(name: Name, ...[params]: ParamsArgument<Name>) =>
  StackActions.replace(name, params);

export const navigateToLogin = () => replace(ScreenConstant.LOGIN, {});

export const canGoBack = () => navigationRef.current?.canGoBack() ?? false;

export function goBack() {
  if (navigationRef.isReady() && canGoBack()) navigationRef.goBack();
}

/** Goes back, or opens the main screen if there is nothing to go back to. */
export const leaveForMain = () => (canGoBack() ? goBack() : replace(ScreenConstant.MAIN));

/** Closes the given number of screens, at least one, but never the last. */
export function pop(count = 1) {
  const closing = Math.max(count, 1);
  if (!navigationRef.isReady() || (routersRef.current?.length ?? 0) <= closing) return;
  navigationRef.dispatch(StackActions.pop(closing));
}

/** Does nothing. Kept for a screen that calls it when it closes. */
export function popToPreviousScreen() {}

/** The screen in focus at the deepest level, such as a tab of the main screen. */
export const getCurrentRoute = () => (navigationRef.isReady() ? (navigationRef.getCurrentRoute() ?? null) : null);

const screenFromTop = (depth: number) =>
  routersRef.current && (routersRef.current.at(-depth) as OpenScreen | undefined);

export const getCurrentScreen = () => screenFromTop(1);
export const getPreviousScreen = () => screenFromTop(2);
export const getGrandFatherScreen = () => screenFromTop(3);

export const onGotoMain = (params?: RouteParams[typeof ScreenConstant.MAIN]) => navigate(ScreenConstant.MAIN, params);

export const onGotoMore = () => onGotoMain({ screen: ScreenConstant.MORE_SCREEN });

export function onGotoHome() {
  if (isLoggedApp()) onGotoMain({ screen: ScreenConstant.CHAT_TAB_SCREEN, params: { scrollToTop: true } });
}

/** The main screen has no business tab yet, so it opens on its current tab. */
export const navigateBusinessTab = (businessId?: string, menuType?: string) =>
  onGotoMain({ params: { businessId, menuType } });

/** The back-end may ask for these at any time, so what is open stays beneath them. At the start nothing is. */
function openNotice<Name extends RouteName>(name: Name, params: RouteParams[Name]) {
  if (routersRef.current) dispatchNavigate(name, params, false, false);
  else replace(name, params);
  hideLoading();
}

export const onGotoMaintainScreen = (
  maintenance?: RouteParams[typeof ScreenConstant.SYSTEM_MAINTENANCE]['maintenance'],
) => openNotice(ScreenConstant.SYSTEM_MAINTENANCE, { maintenance });

export const onGotoUpdateScreen = (message = '', isRequired = true, version?: number | string) =>
  openNotice(ScreenConstant.SYSTEM_REQUIRED_UPDATE, { message, version, isRequired });

export const getTabNameByIndex = (index?: number | null): RouteName =>
  mainTabs[index ?? -1] ?? ScreenConstant.MORE_SCREEN;
