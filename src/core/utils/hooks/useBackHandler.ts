import { useEffect } from 'react';
import { backButton } from '@/core/platform/backButton';

/** Handlers are asked newest first, and one that answers true has taken the press. */
export function useBackHandler(handler: () => boolean | null | undefined) {
  useEffect(() => backButton.onPress(handler), [handler]);
}
