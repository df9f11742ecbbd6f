/*
 * Turns the keyboard's show and hide events into a flag, false at first.
 */
import { useState } from 'react';
import { useKeyBoardHandler } from './useKeyBoardHandler';

export function useIsKeyboardShown() {
  const [isShown, setIsShown] = useState(false);
  useKeyBoardHandler(setIsShown);
  return isShown;
}
