/*
 * Stores the height given by each did-show event and resets it at did-hide, so it changes after
 * those events, not ahead of them.
 */
import { useEffect, useState } from 'react';
import { keyboard } from '@/core/platform/keyboard';

/** 0 while there is no keyboard. */
export function useKeyboardHeight() {
  const [height, setHeight] = useState(0);
  useEffect(() => keyboard.onDidShow(setHeight), []);
  useEffect(() => keyboard.onDidHide(() => setHeight(0)), []);
  return height;
}
