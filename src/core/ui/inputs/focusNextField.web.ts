import type { TextInput } from 'react-native';
import { isInReach } from '../focus/isInReach.web';

/** Enter blurs a field, so focus the next one, or further typing would be lost. */
export function focusNextField(input: TextInput | null) {
  const fields = [...document.querySelectorAll('input')];
  const later = fields.slice(fields.indexOf(input as unknown as HTMLInputElement) + 1);
  later.find(field => !field.readOnly && !field.hidden && isInReach(field))?.focus();
}
