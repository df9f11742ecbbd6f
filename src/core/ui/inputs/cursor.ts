import type { TextInput } from 'react-native';

/** Puts the cursor, or what is selected, where it is wanted. */
export const setCursor = (input: TextInput | null, start: number, end = start) => input?.setSelection(start, end);

/** Called before a typed text is written in another way. The platform keeps the cursor's place by itself. */
export const keepCursor: (input: TextInput | null) => void = () => {};
