import type { BackButton } from './types';

const handlers: (() => boolean | null | undefined)[] = [];

/**
 * A browser has no event for its back button, it just goes to the page before. So one more entry stands in its history
 * in front of the app's own: going back from it arrives here, and it is put back when a handler has taken the press.
 */
const GUARD = 'vemochat-back';
const isGuarded = () => history.state === GUARD;
const guard = () => {
  if (!isGuarded()) history.pushState(GUARD, '');
};

function pressed() {
  if (isGuarded()) return;
  const taken = [...handlers].reverse().some(handler => handler() === true);
  if (taken) guard();
  else history.back();
}

export const backButton: BackButton = {
  onPress(handler) {
    if (!globalThis.history) return () => {};
    if (handlers.length === 0) {
      guard();
      window.addEventListener('popstate', pressed);
    }
    const own = () => handler();
    handlers.push(own);
    return () => {
      const index = handlers.indexOf(own);
      if (index >= 0) handlers.splice(index, 1);
    };
  },
  exitApp: () => false,
  showSystemToast: () => false,
};
