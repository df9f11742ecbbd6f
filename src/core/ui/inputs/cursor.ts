import type { TextInput } from 'react-native';

/** Sets the cursor position or the selection. */
export const setCursor = (input: TextInput | null, start: number, end = start) => input?.setSelection(start, end);

/** Call it before reformatting the typed text. Nothing to do on Android, which keeps the cursor in place. */
export const keepCursor: (input: TextInput | null) => void = () => {};
