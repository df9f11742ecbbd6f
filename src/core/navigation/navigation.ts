import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
  type ParamListBase,
  type Route,
} from '@react-navigation/core';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { hideLoading } from '@/core/utils/feedback';
import { mainTabs, ScreenConstant, type ScreenName } from './screenConstant';

/** The app's one navigation container. The root navigator attaches it. */
export const navigationRef = createNavigationContainerRef<ParamListBase>();

/** The screens of the root stack, written by the root navigator; nothing until the first change of screen. */
export const routersRef: { current: Route<string>[] | null } = { current: null };

/** A screen that isn't built has no name, and opens nothing. */
type Target = ScreenName | undefined;

export interface OpenScreen {
  name: string;
  params?: Record<string, unknown>;
}

/** Goes back to the screen if it is open already, and opens it otherwise. */
export function navigate(name: Target, params?: object, merge = false, pop = true) {
  if (!name || !navigationRef.isReady()) return;
  const stack = navigationRef.getRootState();
  const mainIsOnTop = stack?.routes[stack.index]?.name === ScreenConstant.MAIN;
  // The container looks for a screen only upwards from the one in focus, so from elsewhere a tab is found through MAIN.
  const throughMain = !mainIsOnTop && mainTabs.includes(name) && !stack?.routeNames.includes(name);
  navigationRef.dispatch(
    throughMain
      ? CommonActions.navigate(ScreenConstant.MAIN, { screen: name, params }, { merge, pop })
      : CommonActions.navigate(name, params, { merge, pop }),
  );
}

/** Opens the screen once more, even if it is open already. */
export function push(name: Target, params?: object) {
  if (name && navigationRef.isReady()) navigationRef.dispatch(StackActions.push(name, params));
}

/** Leaves nothing but this screen, so there is no way back. */
export function replace(name: Target, params?: object) {
  if (name && navigationRef.isReady()) navigationRef.resetRoot({ index: 0, routes: [{ name, params }] });
}

export const navigateToLogin = () => replace(ScreenConstant.LOGIN, {});

export const canGoBack = () => navigationRef.current?.canGoBack() ?? false;

export function goBack() {
  if (navigationRef.isReady() && canGoBack()) navigationRef.goBack();
}

/** Closes the given number of screens, at least one, but never the last. */
export function pop(count = 1) {
  const closing = Math.max(count, 1);
  if (!navigationRef.isReady() || (routersRef.current?.length ?? 0) <= closing) return;
  navigationRef.dispatch(StackActions.pop(closing));
}

/** Kept for a screen that calls it when it closes; nothing is to be done. */
export function popToPreviousScreen() {}

/** The screen in focus at the deepest level, such as a tab of the main screen. */
export const getCurrentRoute = () => (navigationRef.isReady() ? (navigationRef.getCurrentRoute() ?? null) : null);

const screenFromTop = (depth: number) =>
  routersRef.current && (routersRef.current.at(-depth) as OpenScreen | undefined);

export const getCurrentScreen = () => screenFromTop(1);
export const getPreviousScreen = () => screenFromTop(2);
export const getGrandFatherScreen = () => screenFromTop(3);

export const onGotoMain = (params?: object) => navigate(ScreenConstant.MAIN, params);

export const onGotoMore = () => onGotoMain({ screen: ScreenConstant.MORE_SCREEN });

export function onGotoHome() {
  if (isLoggedApp()) onGotoMain({ screen: ScreenConstant.CHAT_TAB_SCREEN, params: { scrollToTop: true } });
}

/** The main screen has no tab for businesses yet: it comes to the front as it was left. */
export const navigateBusinessTab = (businessId?: string, menuType?: string) =>
  onGotoMain({ params: { businessId, menuType } });

export function onGotoMaintainScreen(maintenance?: unknown) {
  replace(ScreenConstant.SYSTEM_MAINTENANCE, { maintenance });
  hideLoading();
}

export function onGotoUpdateScreen(message = '', isRequired = true, version?: number | string) {
  replace(ScreenConstant.SYSTEM_REQUIRED_UPDATE, { message, version, isRequired });
  hideLoading();
}

export const getTabNameByIndex = (index?: number | null): ScreenName =>
  mainTabs[index ?? -1] ?? ScreenConstant.MORE_SCREEN;
