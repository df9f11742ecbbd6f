import type { AppState } from './types';

export const appState: AppState = {
  // A client without a screen has nobody who could look away.
  current: () => (globalThis.document?.visibilityState === 'hidden' ? 'background' : 'active'),
  onChange(listener) {
    const tell = () => listener(appState.current());
    globalThis.document?.addEventListener('visibilitychange', tell);
    return () => globalThis.document?.removeEventListener('visibilitychange', tell);
  },
};
