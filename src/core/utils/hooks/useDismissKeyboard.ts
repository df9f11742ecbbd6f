import { useEffect } from 'react';
import { keyboard } from '@/core/platform/keyboard';

/** Dismisses the keyboard each time the flag turns true. */
export function useDismissKeyboard(flag: boolean) {
  useEffect(() => {
    if (flag) keyboard.dismiss();
  }, [flag]);
}
