import type { TextInput } from 'react-native';

/** Screens beneath the one on top keep their fields. */
const isInReach = (field: HTMLInputElement) => !field.readOnly && !field.closest('[aria-hidden="true"], [inert]');

/** Enter leaves a field. Whoever types on would otherwise write into nothing. */
export function focusNextField(input: TextInput | null) {
  const fields = [...document.querySelectorAll('input')];
  const later = fields.slice(fields.indexOf(input as unknown as HTMLInputElement) + 1);
  later.find(isInReach)?.focus();
}
