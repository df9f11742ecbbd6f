/*
 * Passes true once the keyboard has appeared and false once it has gone. A callback that is new at
 * each render registers both listeners again each time.
 */
import { useEffect } from 'react';
import { keyboard } from '@/core/platform/keyboard';

export function useKeyBoardHandler(callback: (isShown: boolean) => void) {
  useEffect(() => {
    const stopShow = keyboard.onDidShow(() => callback(true));
    const stopHide = keyboard.onDidHide(() => callback(false));
    return () => {
      stopShow();
      stopHide();
    };
  }, [callback]);
}
