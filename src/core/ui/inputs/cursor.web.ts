import type { TextInput } from 'react-native';

/** In a browser, a field is the page's own element. */
const element = (input: TextInput | null) => input as unknown as HTMLInputElement | null;

export function setCursor(input: TextInput | null, start: number, end = start) {
  const field = element(input);
  // A field for e-mail addresses has no cursor that could be set, and trying it is an error.
  if (field && field.selectionStart !== null) field.setSelectionRange(start, end);
}

/** A browser puts the cursor behind a text that is written anew; what stood behind it before shall stand there again. */
export function keepCursor(input: TextInput | null) {
  const field = element(input);
  const behind = field ? field.value.length - (field.selectionEnd ?? 0) : 0;
  if (behind > 0) requestAnimationFrame(() => setCursor(input, Math.max((field?.value.length ?? 0) - behind, 0)));
}
