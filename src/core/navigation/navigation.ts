import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
  type NavigationState,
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

/** The keys of the screens that `openAbove` has opened. */
const openedAbove = new Set<string>();

const openRoutes = () => (navigationRef.isReady() && navigationRef.getRootState()?.routes) || [];
const findOpenedAbove = () => openRoutes().findLastIndex(({ key }) => openedAbove.has(key));

/**
 * Whether no such screen has been open since another one opened above the others. Going back to one beneath that would
 * close a form there, or show it with what is meant for another one.
 */
export function isBeneath(isMeant: (screen: OpenScreen) => boolean): boolean {
  return openRoutes().findLastIndex(route => isMeant(route as OpenScreen)) < findOpenedAbove();
}

function dispatchNavigate(name: RouteName | undefined, params?: object, merge = false, pop = true) {
  if (!name || !navigationRef.isReady()) return;
  const stack = navigationRef.getRootState();
  const mainIsOnTop = stack?.routes[stack.index]?.name === ScreenConstant.MAIN;
  // React Navigation only searches upwards from the focused screen, so from outside MAIN a tab is opened through it.
  const throughMain = !mainIsOnTop && mainTabs.includes(name) && !stack?.routeNames.includes(name);
  const goesBack = name === ScreenConstant.MAIN || !isBeneath(screen => screen.name === name);
  navigationRef.dispatch(
    throughMain
      ? CommonActions.navigate(ScreenConstant.MAIN, { screen: name, params }, { merge, pop })
      : CommonActions.navigate(name, params, { merge, pop: pop && goesBack }),
  );
}

/**
 * Goes back to the screen if it is open already, and opens it otherwise. What lies beneath a screen that was opened by
 * `openAbove` stays as it is. Without a name nothing happens.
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

/** Pushes a new instance of the screen, even if one is already open. */
export function push<Name extends RouteName>(name: Name | undefined, ...[params]: ParamsArgument<Name>) {
  if (name && navigationRef.isReady()) navigationRef.dispatch(StackActions.push(name, params));
}

/**
 * Opens the screen above all others, which stay beneath it, but for those that give way. If one of these has the same
 * name, it moves up and takes the new parameters.
 */
export function openAbove<Name extends RouteName>(
  name: Name,
  params: RouteParams[Name],
  givesWay: (screen: OpenScreen) => boolean = () => false,
) {
  const stack = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  if (!stack) return;
  const others = stack.routes.filter(route => !givesWay(route as OpenScreen));
  const open = stack.routes.findLast(route => route.name === name && !others.includes(route));
  const key = open?.key ?? `${name}-${openedAbove.size}`;
  openedAbove.add(key);
  const routes = [...others, { ...open, key, name, params }];
  navigationRef.dispatch(CommonActions.reset({ ...stack, routes, index: others.length } as NavigationState));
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

/**
 * For a room that is no more. If it was opened by `openAbove`, this leads back to what lies beneath it, but for the room's
 * own pages, and else to the main screen.
 */
export function closeRoom(groupId: string) {
  const [routes, end] = [openRoutes() as OpenScreen[], findOpenedAbove()];
  const place = routes.findLastIndex(({ params }, i) => i < end && params?.groupId !== groupId);
  if (place > 0) pop(routes.length - 1 - place);
  else onGotoMain();
}

export const onGotoMore = () => onGotoMain({ screen: ScreenConstant.MORE_SCREEN });

export function onGotoHome() {
  if (isLoggedApp()) onGotoMain({ screen: ScreenConstant.CHAT_TAB_SCREEN, params: { scrollToTop: true } });
}

/** The main screen has no business tab yet, so it opens on its current tab. */
export const navigateBusinessTab = (businessId?: string, menuType?: string) =>
  onGotoMain({ params: { businessId, menuType } });

export function onGotoMaintainScreen(
  maintenance?: RouteParams[typeof ScreenConstant.SYSTEM_MAINTENANCE]['maintenance'],
) {
  replace(ScreenConstant.SYSTEM_MAINTENANCE, { maintenance });
  hideLoading();
}

export function onGotoUpdateScreen(message = '', isRequired = true, version?: number | string) {
  replace(ScreenConstant.SYSTEM_REQUIRED_UPDATE, { message, version, isRequired });
  hideLoading();
}

export const getTabNameByIndex = (index?: number | null): RouteName =>
  mainTabs[index ?? -1] ?? ScreenConstant.MORE_SCREEN;
