import type { AppState } from './types';

export const appState: AppState = {
  // A headless client has no `document` and is always active.
  current: () => (globalThis.document?.visibilityState === 'hidden' ? 'background' : 'active'),
  onChange(listener) {
    const tell = () => listener(appState.current());
    globalThis.document?.addEventListener('visibilitychange', tell);
    return () => globalThis.document?.removeEventListener('visibilitychange', tell);
  },
};
