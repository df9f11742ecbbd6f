import { useEffect } from 'react';
import { keyboard } from '@/core/platform/keyboard';

/** Puts the keyboard away each time the flag turns true. */
export function useDismissKeyboard(flag: boolean) {
  useEffect(() => {
    if (flag) keyboard.dismiss();
  }, [flag]);
}
