import type { TextInput } from 'react-native';

/** What Enter does in a field that sends nothing. On a phone the key says "done", and closing the keyboard is all. */
export const focusNextField: (input: TextInput | null) => void = () => {};
