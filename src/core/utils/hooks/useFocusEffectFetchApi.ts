import { useIsFocused } from '@react-navigation/core';
import { interactions } from '@/core/platform/interactions';
import { useWatchedEffect } from './useWatchedEffect';

/** Loads each time the screen comes into focus, and at changes while it is. */
export function useFocusEffectFetchApi(loader: () => unknown, watched: readonly unknown[] = []) {
  const isFocused = useIsFocused();
  useWatchedEffect(() => (isFocused ? interactions.runAfter(loader) : undefined), [isFocused, ...watched]);
}
