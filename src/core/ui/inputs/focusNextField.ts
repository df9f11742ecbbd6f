import type { TextInput } from 'react-native';

/** Handles Enter in a field that doesn't submit. On Android the "done" key only closes the keyboard. */
export const focusNextField: (input: TextInput | null) => void = () => {};
