/*
 * Passes on the height when the keyboard is about to show; a new `callback` registers again.
 */
import { useEffect } from 'react';
import { keyboard } from '@/core/platform/keyboard';

export function useKeyBoardWillShow(callback: (height: number) => void) {
  useEffect(() => keyboard.onWillShow(callback), [callback]);
}
