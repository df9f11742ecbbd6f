import { useEffect, useRef } from 'react';
import type { TextInputHandle } from '@/core/ui/inputs/TextInputView';

/** In milliseconds: how long a dialog takes to come, and to go. */
export const DIALOG_FADE = 500;

/** For the field of a dialog: the keyboard only comes for a field that is given the focus once the dialog stands. */
export function useFocusWhenOpen() {
  const input = useRef<TextInputHandle>(null);
  useEffect(() => {
    const whenOpen = setTimeout(() => input.current?.focus(), DIALOG_FADE);
    return () => clearTimeout(whenOpen);
  }, []);
  return input;
}
