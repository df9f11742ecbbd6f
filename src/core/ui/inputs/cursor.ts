import type { TextInput } from 'react-native';

/** Puts the cursor, or what is selected, where it is wanted. */
export const setCursor = (input: TextInput | null, start: number, end = start) => input?.setSelection(start, end);
