/*
 * Listens for the keyboard being about to hide, and registers again when `callback` changes.
 */
import { useEffect } from 'react';
import { keyboard } from '@/core/platform/keyboard';

export function useKeyBoardWillHide(callback: () => void) {
  useEffect(() => keyboard.onWillHide(callback), [callback]);
}
