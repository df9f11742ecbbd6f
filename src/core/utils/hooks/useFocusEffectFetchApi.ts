import { useIsFocused } from '@react-navigation/core';
import { interactions } from '@/core/platform/interactions';
import { useWatchedEffect } from './useWatchedEffect';

/** Loads each time the screen gains focus, and when a watched value changes while it is focused. */
export function useFocusEffectFetchApi(loader: () => unknown, watched: readonly unknown[] = []) {
  const isFocused = useIsFocused();
  useWatchedEffect(() => (isFocused ? interactions.runAfter(loader) : undefined), [isFocused, ...watched]);
}
