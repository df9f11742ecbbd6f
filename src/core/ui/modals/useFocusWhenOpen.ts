import { useEffect, useRef } from 'react';
import type { TextInputHandle } from '../inputs/TextInputView';

/** The duration of a dialog's fade in and out, in milliseconds. */
export const DIALOG_FADE = 500;

/** Focuses a dialog's field after the fade-in. The keyboard doesn't open if it is focused earlier. */
export function useFocusWhenOpen() {
  const input = useRef<TextInputHandle>(null);
  useEffect(() => {
    const whenOpen = setTimeout(() => input.current?.focus(), DIALOG_FADE);
    return () => clearTimeout(whenOpen);
  }, []);
  return input;
}
