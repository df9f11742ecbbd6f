import { useIsFocused } from '@react-navigation/core';
import { useEffect } from 'react';
import { backButton } from '@/core/platform/backButton';
import { useShadowValue } from './useShadowValue';

export function useBackHandlerWhenFocused(handler: () => boolean | null | undefined) {
  const isFocused = useIsFocused();
  const latest = useShadowValue(handler);
  useEffect(() => {
    if (!isFocused) return undefined;
    let stop: (() => void) | undefined;
    // Handlers are called newest first, so the delay puts this one before those that children register at mount.
    const timer = setTimeout(() => {
      stop = backButton.onPress(() => latest.current());
    }, 10);
    return () => {
      clearTimeout(timer);
      stop?.();
    };
  }, [isFocused, latest]);
}
