import type { TextInput } from 'react-native';

/** In a browser, a `TextInput` ref is the DOM element. */
const element = (input: TextInput | null) => input as unknown as HTMLInputElement | null;

export function setCursor(input: TextInput | null, start: number, end = start) {
  const field = element(input);
  // E-mail inputs don't support selection, and `setSelectionRange` throws on them.
  if (field && field.selectionStart !== null) field.setSelectionRange(start, end);
}

/** Browsers move the cursor to the end when the value is replaced. Restores its distance from the end. */
export function keepCursor(input: TextInput | null) {
  const field = element(input);
  const behind = field ? field.value.length - (field.selectionEnd ?? 0) : 0;
  if (behind > 0) requestAnimationFrame(() => setCursor(input, Math.max((field?.value.length ?? 0) - behind, 0)));
}
