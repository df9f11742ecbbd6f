import { useEffect, useState } from 'react';
import { interactions } from '@/core/platform/interactions';

/**
 * False until the screen's opening animation has finished. Wait for it before a large read, so that the animation stays
 * smooth.
 */
export function useAfterInteractions(): boolean {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => interactions.runAfter(() => setIsOver(true)), []);
  return isOver;
}
