import { useSyncExternalStore } from 'react';
import { assignDeep } from '@/core/utils/objects';
import type { Theme } from './theme';
import { useTheme } from './ThemeProvider';

/** Where the colours of businesses are kept: records shaped like the app's theme, with what differs. */
export interface BusinessThemes {
  get(businessId: string): object | undefined;
  subscribe(listener: () => void): () => void;
}

let source: BusinessThemes = { get: () => undefined, subscribe: () => () => {} };

/** Called once at start, before anything is drawn. */
export function registerBusinessThemes(themes: BusinessThemes) {
  source = themes;
}

const subscribe = (listener: () => void) => source.subscribe(listener);

const merged = new WeakMap<object, { base: Theme; theme: Theme }>();

/** Made once for all who ask: every row of a business's list does. */
function layOver(base: Theme, own: object) {
  const known = merged.get(own);
  if (known?.base === base) return known.theme;
  const theme = assignDeep({} as Theme, base, own);
  merged.set(own, { base, theme });
  return theme;
}

/** The app's theme with the business's own colours laid over it. */
export function useCustomTheme(businessId?: string | number | null): Theme {
  const theme = useTheme();
  const id = String(businessId ?? '');
  const own = useSyncExternalStore(
    subscribe,
    () => source.get(id),
    () => source.get(id),
  );
  return own ? layOver(theme, own) : theme;
}
