/*
 * Registers a back handler while `enabled` holds. It reads `onBack` through a ref, because
 * registering again for each new callback would move it ahead of newer handlers.
 */
import { useEffect } from 'react';
import { backButton } from '@/core/platform/backButton';
import { useShadowValue } from './useShadowValue';

/** While enabled, going back does nothing but call `onBack`. */
export function useDisableBackHandler(enabled: boolean, onBack?: () => unknown) {
  const latest = useShadowValue(onBack);
  useEffect(() => {
    if (!enabled) return undefined;
    return backButton.onPress(() => {
      latest.current?.();
      return true;
    });
  }, [enabled, latest]);
}
