import { isLoggedApp } from '@/core/storage/signInKeys';
import { getCurrentRoute, navigate, navigationRef, returnTo } from './navigation';
import type { RouteName } from './routeParams';
import { mainTabs, ScreenConstant } from './screenConstant';

interface Pending {
  action?: () => unknown;
  route?: RouteName;
  params?: object;
  waitForScreen: boolean;
  stopListening?: () => void;
}

let pending: Pending = { waitForScreen: false };

function getCorectCurrentScreenName(): RouteName | undefined {
  const name = getCurrentRoute()?.name as RouteName | undefined;
  return name && mainTabs.includes(name) ? ScreenConstant.MAIN : name;
}

function takePending() {
  const { action, stopListening } = pending;
  stopListening?.();
  pending = { waitForScreen: false };
  return action;
}

/**
 * Runs the action if the user is signed in. Otherwise opens the login screen and returns to this screen afterwards; the
 * action then runs only if `waitForScreen` is set.
 */
export function requireLoginAndRun(action: () => unknown, waitForScreen = false) {
  if (isLoggedApp()) {
    action();
    return;
  }
  const route = getCorectCurrentScreenName();
  // On a second tap the login screen is already open, so keep the return route of the first tap.
  const comingFrom =
    route === ScreenConstant.LOGIN
      ? { route: pending.route, params: pending.params }
      : { route, params: route === ScreenConstant.MAIN ? undefined : getCurrentRoute()?.params };
  pending = { action, waitForScreen, stopListening: pending.stopListening, ...comingFrom };
  navigate(ScreenConstant.LOGIN);
}

/** Called once a sign-in is complete and the main screen is open. */
export function runPendingActionAfterLogin() {
  const { action, route, params = {}, waitForScreen } = pending;
  if (!action || !route || !navigationRef.isReady()) return;
  returnTo({ name: route, params }, route !== ScreenConstant.MAIN);
  pending.stopListening?.();
  if (!waitForScreen) {
    takePending();
    return;
  }
  pending.stopListening = navigationRef.addListener('state', () => {
    if (getCorectCurrentScreenName() === pending.route) takePending()?.();
  });
}
