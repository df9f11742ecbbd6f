import type { TextInput } from 'react-native';

/** In a browser, a field is the page's own element. */
export const setCursor = (input: TextInput | null, start: number, end = start) =>
  (input as unknown as HTMLInputElement | null)?.setSelectionRange(start, end);
