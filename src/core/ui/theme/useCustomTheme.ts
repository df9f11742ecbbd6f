import { useSyncExternalStore } from 'react';
import { assignDeep } from '@/core/utils/objects';
import type { Theme } from './theme';
import { useTheme } from './ThemeProvider';

/** The source of business themes: partial themes with only the values that differ. */
export interface BusinessThemes {
  get(businessId: string): object | undefined;
  subscribe(listener: () => void): () => void;
}

let source: BusinessThemes = { get: () => undefined, subscribe: () => () => {} };

/** Call it once at startup, before the first render. */
export function registerBusinessThemes(themes: BusinessThemes) {
  source = themes;
}

const subscribe = (listener: () => void) => source.subscribe(listener);

const merged = new WeakMap<object, { base: Theme; theme: Theme }>();

/** Cached, because every row of a business's list needs the same merged theme. */
function layOver(base: Theme, own: object) {
  const known = merged.get(own);
  if (known?.base === base) return known.theme;
  const theme = assignDeep({} as Theme, base, own);
  merged.set(own, { base, theme });
  return theme;
}

/** The app's theme, merged with the business's colours. */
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
