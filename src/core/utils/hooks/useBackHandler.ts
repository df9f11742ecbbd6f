import { useEffect } from 'react';
import { backButton } from '@/core/platform/backButton';

/** Handlers are called newest first; one that returns true consumes the press. */
export function useBackHandler(handler: () => boolean | null | undefined) {
  useEffect(() => backButton.onPress(handler), [handler]);
}
