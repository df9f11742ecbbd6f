import type { BackButton } from './types';

const handlers: (() => boolean | null | undefined)[] = [];

/**
 * Browsers have no back-button event, so an extra history entry is pushed on top of the app's own. Going back pops it
 * and fires `popstate`; if a handler consumes the press, the entry is pushed again.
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
