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
    // Newest first: a moment later it comes before whatever the screen's parts register as they appear.
    const timer = setTimeout(() => {
      stop = backButton.onPress(() => latest.current());
    }, 10);
    return () => {
      clearTimeout(timer);
      stop?.();
    };
  }, [isFocused, latest]);
}
