import { isLoggedApp } from '@/core/storage/signInKeys';
import { getCurrentRoute, navigate, navigationRef } from './navigation';
import { mainTabs, ScreenConstant, type ScreenName } from './screenConstant';

interface Pending {
  action?: () => unknown;
  route?: ScreenName;
  params?: object;
  waitForScreen: boolean;
  stopListening?: () => void;
}

let pending: Pending = { waitForScreen: false };

function getCorectCurrentScreenName(): ScreenName | undefined {
  const name = getCurrentRoute()?.name as ScreenName | undefined;
  return name && mainTabs.includes(name) ? ScreenConstant.MAIN : name;
}

function takePending() {
  const { action, stopListening } = pending;
  stopListening?.();
  pending = { waitForScreen: false };
  return action;
}

/**
 * Runs the action for somebody who is signed in. Anybody else is sent to sign in and then brought back to this screen,
 * but the action doesn't run by itself then, unless the caller asked to wait for the screen: people choose again.
 */
export function requireLoginAndRun(action: () => unknown, waitForScreen = false) {
  if (isLoggedApp()) {
    action();
    return;
  }
  const route = getCorectCurrentScreenName();
  // A second tap finds the login screen already open; the way back still leads to where the first tap was.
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
  navigate(route, params, route !== ScreenConstant.MAIN);
  pending.stopListening?.();
  if (!waitForScreen) {
    takePending();
    return;
  }
  pending.stopListening = navigationRef.addListener('state', () => {
    if (getCorectCurrentScreenName() === pending.route) takePending()?.();
  });
}
